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

/** The machines that the app treats in ways of their own, by the codes of their combinations. */
export const MACHINES = {
  r28: '164c0538938041c7b12ce15a48a1faff',
  studio: '276bd68891db425683758576f0a30cee',
  stirrer: 'e7b0e8c3a8f34f8d9b5c6d7e8f9a0b1c',
  feedBoxes: '1064f5df24465c3e91ebaaa83b98c770',
  drum: '7f15cdfbaab75652b6f9972be5ff032e',
  bluetoothStove: 'ea700c78f6e0424783b6d6e06a136800',
  dispenserStove: 'ae75dc92deb65b5eb66e818812336c97',
  dispenserStove2: '5bed6616ee225a5aa0823ddcedde0008',
  dispenserStove3: 'c8b026fbf3965ff7aa40f4d1f83973b5',
}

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
