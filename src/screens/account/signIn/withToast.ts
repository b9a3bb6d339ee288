import { showFailure } from '@/components/popups/showFailure'
import { toast } from '@/core/popup'

/** Signs in behind the loading toast, which stays until the next screen has come; a failure is told. */
export async function withToast(signIn: () => Promise<void>): Promise<void> {
  const hide = toast()
  await signIn().catch(showFailure)
  setTimeout(hide, 200)
}
