import { ask, askData, change } from '../http/calls'
import type { ServerId } from './ServerId'

/** The least and the most output weight of a spec, in kg. */
export type SpecValueScope = [min: number, max: number]

type DeviceOption = {
  optionalNo: number
  name?: string | null
  productItems?: { productName: string }[] | null
  specValueScope?: SpecValueScope | null
  /** The most specs that a recipe may have. */
  supportMultiSpecSum?: number | null
}

/** A set of machines that recipes are written for. */
export type DeviceCombination = { combinationCode: string; combinationName: string; optional?: DeviceOption[] | null }

/** The combination that one recipe is written for. */
export type DeviceProduct = {
  combinationCode?: string | null
  combinationName?: string | null
  productNameList?: string[] | null
  optionalNo?: number | string | null
}

const COMBINATIONS = '/recipe/product/combination/v3/list'

export const getDeviceListFilter = () => askData<DeviceCombination[] | null>(COMBINATIONS)
export const getCombinationNames = (params?: { merchantId: string }) => ask<DeviceCombination[] | null>(COMBINATIONS, { params })

export const updateDeviceProduct = (data: { recipeId: ServerId; combinationCode: string; productNameList: string[] }) =>
  change('/recipe/v2/recipe/updateDeviceProduct', { data })
