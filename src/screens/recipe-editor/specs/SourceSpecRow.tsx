import { useRef, useState } from 'react'

import { useLoad } from '@/components/hooks/useLoad'
import { toastGhost } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import type { ServerId } from '@/services/recipes/ServerId'
import { getSpecList, type RecipeSpec } from '@/services/recipes/specs'

import { Chevron, SectionItem } from '../forms/SectionItem'
import { SpecChoiceSheet } from '../forms/SpecChoiceSheet'
import { payOwedWeights } from '../shared/owedWeights'

/** The specs that a recipe offers as a source, with the weights that belong to their foods. */
export function useSourceSpecs(recipeId: ServerId) {
  // The weights are worked out only once: each try is a change, after which `useLoad` asks again, without end if it is refused.
  const paid = useRef<Promise<void>>(undefined)
  async function getSpecs() {
    paid.current ??= payOwedWeights(recipeId)
    try {
      await paid.current
    } catch (failure) {
      paid.current = undefined
      throw failure
    }
    return getSpecList(recipeId)
  }
  return useLoad(getSpecs, recipeId)
}

type Props = { title: string; placeholder: string; specs: RecipeSpec[]; chosen?: RecipeSpec; onChoose: (spec: RecipeSpec) => void }

/** The spec from which a new one is made. */
export function SourceSpecRow({ title, placeholder, specs, chosen, onChoose }: Props) {
  const [isOpen, setOpen] = useState(false)
  const open = () => {
    keyboard.dismiss()
    setOpen(true)
  }
  const choose = (spec: RecipeSpec) => {
    onChoose(spec)
    setOpen(false)
  }
  return (
    <>
      <SectionItem
        isRequired
        noIcon
        {...{ title, placeholder }}
        subtitle={chosen?.specName}
        customIcon={<Chevron to="down" />}
        onPress={open}
      />
      <SpecChoiceSheet show={isOpen} specs={specs} chosen={chosen} onChoose={choose} onCancel={() => setOpen(false)} />
    </>
  )
}

/** Tells the user when none is chosen. */
export function checkSource(chosen?: RecipeSpec): chosen is RecipeSpec {
  if (!chosen) toastGhost({ title: translate('请选择菜谱规格'), duration: 2 })
  return Boolean(chosen)
}
