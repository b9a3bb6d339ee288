import { ask, change } from '../http/calls'
import type { LaneConfig, PresetGroup, StoredLaneSteps } from './laneSteps'
import type { ServerId } from './ServerId'

/** A spec's program: the steps on its lanes. */
export const getRecordSteps = (params: { specId: ServerId }) => ask<StoredLaneSteps | null>('/recipe/v2_2/recipe/step/list', { params })
export const getRecordConfig = (params: { recipeId: ServerId }) => ask<LaneConfig | null>('/recipe/recipe/lane/config', { params })
export const getPresetMateriel = (params: { specId: ServerId }) =>
  ask<PresetGroup[] | null>('/recipe/v2/recipe/step/getPresetMateriel', { params })

/** Replaces the spec's whole program; without a spec, that of the recipe's first. */
export const batchUpdateSteps = (data: { recipeId: ServerId; specId?: ServerId; steps: StoredLaneSteps }) =>
  change('/recipe/v2_2/recipe/step/batchUpdate', { data })
