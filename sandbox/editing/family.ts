import type { Family } from '../frame/family'
import { basicHandlers } from './basics'
import { lineHandlers } from './lines'
import { specHandlers } from './specs'

/** What the editor does to the recipes of a kitchen. */
export const editing: Family = {
  business: [basicHandlers, specHandlers, lineHandlers],
  english: {
    份: 'servings',
    盘: 'plates',
    碗: 'bowls',
    '规格{}': 'Spec {}',
    菜谱名称不能为空: 'Please enter a name for the recipe',
    菜谱规格不允许同名: 'The recipe already has a spec of this name',
    '该设备最多支持{}个规格': 'This device takes at most {} specs',
    至少保留一个菜谱规格: 'A recipe keeps at least one spec',
    请输入出品量: 'Please enter the output weight',
  },
}
