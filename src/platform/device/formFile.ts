import type { LocalFile } from '../contracts'

/** Adds a file of the phone to a form; the system reads it while it is sent. */
export async function appendFile(form: FormData, part: string, file: LocalFile): Promise<void> {
  form.append(part, file as unknown as Blob)
}
