/*
 * Pairs ingredient screens with their parameters and an expected text; the callbacks do nothing,
 * since the cases check only what is shown.
 */
import type { RouteCases } from '../RouteCases'

const onSelect = () => {}

export const cases: RouteCases = {
  MyIngredientLibrary: { shows: '招牌红油' },
  InputIngredientName: { shows: '请填写调料名称…' },
  AddCustomIngredient: { shows: '自动' },
  SelectIngredientV2: { params: { onSelect }, shows: '鸡胸肉' },
  SelectIngredient: { params: { onSelect, selected: [{ ingredientName: '鸡' }] }, shows: '直接选择“鸡”' },
  SetMaterialInfo: { params: { ingredientName: '野山椒', callback: onSelect }, shows: '野山椒' },
}
