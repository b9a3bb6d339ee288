import type { ActionOptions } from '@/components/hooks/useAction'
import { toast } from '@/core/popup'
import { translate } from '@/i18n/translate'

/** Covers the screen with "正在保存" until the work has ended. */
export const whileSaving = <T>(work: Promise<T>): Promise<T> => work.finally(toast({ title: translate('正在保存'), keepsKeyboard: true }))

/** How a failed save of a spec is told. */
export const saveFailed = (): ActionOptions => ({ tell: 'toast', fallback: translate('保存失败') })

/** For the action that saves a form. */
export const saving = (): ActionOptions => ({ ...saveFailed(), cover: 'toast', title: translate('正在保存') })
