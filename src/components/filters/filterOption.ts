/** A choice of a filter; owners may carry further fields along. */
export type FilterOption = { id: string | number; name: string; selected: boolean }

/** Turns an option over, in place. In a list of which at most one may be chosen, the others are cleared. */
export function toggleOption(options: FilterOption[], pressed: FilterOption, single = false) {
  for (const option of options) {
    if (option === pressed) option.selected = !option.selected
    else if (single) option.selected = false
  }
}

/** Fresh options, marked by what is chosen. */
export const withChosen = <Option extends Pick<FilterOption, 'id'>>(options: Option[], chosen: readonly FilterOption['id'][]) =>
  options.map((option) => ({ ...option, selected: chosen.includes(option.id) }))

export const chosenIds = (options: FilterOption[]) => options.filter(({ selected }) => selected).map(({ id }) => id)
