import { useOnReturn } from '@/components/hooks/useIsInFront'
import { useLoad } from '@/components/hooks/useLoad'
import { useRight } from '@/components/hooks/useRight'
import { Auth } from '@/core/auth'
import { getRecipeStudioUsers } from '@/services/fileStorage'
import { useStore } from '@/store/useStore'

/** The option number of the machine whose recipes can be written in words. */
export const STUDIO_DEVICE = 51

type Options = {
  /** Whoever has the permission passes, listed or not. */
  authOnly?: boolean
  /** Whatever the device of the recipe. */
  missDevicePass?: boolean
}

/** Whether the user may write recipes in words and with AI. */
export function useAiState({ authOnly = false, missDevicePass = false }: Options = {}) {
  const hasRight = useRight(Auth.菜谱研发室)
  const host = useStore(({ app }) => app.qiniuHostKey)
  const username = useStore(({ user }) => user.userInfo.username) ?? ''
  const isStudioDevice = useStore(({ recipe }) => Number(recipe.recipeData.deviceProduct?.optionalNo) === STUDIO_DEVICE)
  const options = { ready: !authOnly && Boolean(host), tell: 'quiet' } as const
  const { data: listed = [], failed, reload } = useLoad(getRecipeStudioUsers, host, options)
  useOnReturn(() => void (failed && reload()))
  return { pass: hasRight && (authOnly || listed.includes(username)) && (missDevicePass || isStudioDevice) }
}
