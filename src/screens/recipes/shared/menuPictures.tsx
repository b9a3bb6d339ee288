/*
 * Makes the picture elements once, when the module is loaded, so that every menu shares them.
 */
import { Picture } from '@/components/basics/Picture'

/**
 * In React Native `require` of an image gives a number, hence the type of `source`. The paths must
 * be literal strings, since the bundler resolves them when it builds the app.
 */
const icon = (source: number) => <Picture source={source} style={{ width: 20, height: 20 }} />

/** The `customIcon`s of those entries of the recipe menus for which there is no glyph. */
export const menuPictures = {
  draft: icon(require('@/assets/pictures/menu_draft.png')),
  convert: icon(require('@/assets/pictures/menu_convert.png')),
  editRight: icon(require('@/assets/pictures/menu_edit_right.png')),
  recycleBin: icon(require('@/assets/pictures/menu_recycle_bin.png')),
  storeGroups: icon(require('@/assets/pictures/menu_store_groups.png')),
  assign: icon(require('@/assets/pictures/menu_assign.png')),
  recall: icon(require('@/assets/pictures/menu_recall.png')),
  newRecipe: icon(require('@/assets/pictures/menu_new_recipe.png')),
  aggregate: icon(require('@/assets/pictures/menu_aggregate.png')),
  natural: icon(require('@/assets/pictures/menu_natural.png')),
}
