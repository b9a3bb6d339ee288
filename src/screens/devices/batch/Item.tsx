/*
 * Supplies the status options of the filter drawers, their translation into status codes, and the
 * view of one option group.
 */
import { OptionGroup } from '@/components/filters/OptionGroup'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import type { ServerId } from '@/services/recipes/ServerId'

export type Option = { label: string; value: ServerId }

/**
 * Only the label is translated. The value stays the source text, which `statusCodesOf` compares.
 */
export const statusOptions = (): Option[] => ['正式', '草稿'].map((value) => ({ label: translate(value), value }))
/**
 * Every value other than 草稿 gives [0, 1], so a new status needs its own case here.
 */
export const statusCodesOf = (status: ServerId) => (status === '草稿' ? [-1] : [0, 1])

type Props = { title: Translated; list: Option[]; chosen: ServerId[]; onPress: (value: ServerId) => void }

/** One group of a drawer's options. */
export const Item = ({ title, list, chosen, onPress }: Props) => (
  <OptionGroup title={title} options={list.map(({ label, value }) => ({ id: value, name: label }))} chosen={chosen} onPress={onPress} />
)
