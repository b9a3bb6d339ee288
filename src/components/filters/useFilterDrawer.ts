import { useState } from 'react'

import type { FilterSection } from '../basics/CollapsibleSection'

/** Keeps a `RecipeFilterDrawer`, which works on the sections that it is opened with. Closing it with a filter hands that on. */
export function useFilterDrawer<Filter>(onChange: (filter: Filter) => void) {
  const [state, setState] = useState({ visible: false, sectionData: [] as FilterSection[] })
  const close = (filter?: Filter) => {
    setState({ ...state, visible: false })
    if (filter) onChange(filter)
  }
  return {
    open: (sectionData: FilterSection[]) => setState({ visible: true, sectionData }),
    close,
    props: { ...state, onCancel: () => close() },
  }
}
