import { type Mark, MARKS } from '@/screens/recipes/shared/recipeFilter'
import type { RecipeListQuery } from '@/services/recipes/library'

import type { BatchTypeEnum } from '../routes'

type BatchKind = {
  title: string
  /** The most recipes that one press takes. */
  limit: number
  /** Narrows the list to the recipes that the action can change. */
  only?: Pick<RecipeListQuery, 'enabled' | 'recipeStatusIn'>
  /** An organisation can be chosen above the list. */
  hasOrgBar?: true
}

export const batchTypes: Record<BatchTypeEnum, BatchKind> = {
  Share: { title: '分享菜谱', limit: 50 },
  Draft: { title: '设为草稿', limit: 10, only: { recipeStatusIn: [0, 1] } },
  Disable: { title: '停用', limit: 50, only: { enabled: true } },
  Enable: { title: '启用', limit: 50, only: { enabled: false } },
  Delete: { title: '删除', limit: 50 },
  Recycle: { title: '菜谱回收站', limit: 10 },
  Assign: { title: '分配菜谱', limit: 50 },
  Remove: { title: '回收菜谱', limit: 50 },
  RecipeAuth: { title: '设置修改权', limit: 50, hasOrgBar: true },
  Copy: { title: '选择菜谱', limit: 10, hasOrgBar: true },
}

/** The status marks that are left to the user. */
export const marksOf = ({ only }: BatchKind): readonly Mark[] => (!only ? MARKS : only.recipeStatusIn ? ['启用', '停用'] : ['正式', '草稿'])
