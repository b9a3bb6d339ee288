/*
 * Reads the whole file into memory first, because a browser's form needs the content itself.
 */
import type { LocalFile } from '../contracts'

export async function appendFile(form: FormData, part: string, { uri, name, type }: LocalFile): Promise<void> {
  const content = await (await fetch(uri)).arrayBuffer()
  form.append(part, new File([content], name, { type }) as never)
}
