/*
 * Lets the user pick the unit system on a `ChoicePage` and keeps it in `Storage`.
 */
import { goBack } from '@/core/navigation'
import { Storage } from '@/core/storage'
import { i18nProxy } from '@/i18n/translate'

import { ChoicePage } from './ChoicePage'

const 制度组 = i18nProxy({ 公制: '公制', 英制: '英制' })

/** In which units recipes name their quantities. */
export const Scheme = () => <ChoicePage choices={制度组} read={() => Storage.get('单位制度', '公制')} apply={applyUnits} />

async function applyUnits(system?: string) {
  // Undefined until the stored system is read; then the page just closes.
  if (system) await Storage.set('单位制度', system)
  goBack()
}
