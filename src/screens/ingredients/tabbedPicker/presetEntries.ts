import type { ParamsOf } from '@/core/navigation'
import type { LibraryIngredient } from '@/services/recipes/ingredients'

/** One chip of the presets: an item, or a group that is picked as a whole. */
type PresetEntry = { title: string; items: LibraryIngredient[]; isGroup: boolean }

type Presets = Pick<ParamsOf<'SelectIngredient'>, 'preItems' | 'isOneCallThree' | 'ingredientType'>

/** A group has no kind of its own, so a picker of one kind offers none. */
export function presetEntries({ preItems = [], isOneCallThree, ingredientType }: Presets): PresetEntry[] {
  const entries = preItems.flatMap(({ groupName, ingredientList }): PresetEntry[] => {
    const items = ingredientList ?? []
    if (!isOneCallThree || groupName === 'others' || items.length < 2) {
      return items.map((item) => ({ title: item.ingredientName, items: [item], isGroup: false }))
    }
    const names = items.map(({ ingredientName }) => ingredientName).join('、')
    return [{ title: names.replace(/^[\s、]+|[\s、]+$/g, ''), items, isGroup: true }]
  })
  return entries.filter(({ items, isGroup }) => ingredientType === undefined || (!isGroup && items[0]?.ingredientType === ingredientType))
}
