import { combinations } from '../recipes/combinations'
import { dishes } from '../recipes/dishes'
import type { Cook } from '../recipes/samples'

/** With these the noodle house has more recipes for its stoves than one of them can hold. */
export function addStoveRecipes(cook: Cook) {
  for (let index = 0; index < 28; index++) {
    const dish = dishes[index % dishes.length]!
    const style = ['明档', '小锅', '南派'][Math.floor(index / dishes.length)]
    cook(dish, combinations.stove, { recipeName: style + dish.name, orgId: index < 17 ? '1001-R' : '1001-S' })
  }
}
