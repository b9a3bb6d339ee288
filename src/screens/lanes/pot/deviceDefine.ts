import type { DefineOption, DeviceParamDefine, LoopName, PotField, SceneField } from '@/services/recipes/laneSteps'

export const LOOPS: LoopName[] = ['rgTempLoop', 'fcTempLoop', 'szTempLoop']
export const SCENE_FIELDS: SceneField[] = ['fryTemperature', 'temperatureLevel', 'oilTemperature', 'potTemperature']

/** What a device's pot can do, by the field of a step that each parameter governs. */
export type Defines = { [Field in PotField]?: DeviceParamDefine }

/** Of two defines of one name the first counts. */
export const getDeviceDefine = (list?: DeviceParamDefine[] | null): Defines =>
  Object.fromEntries([...(list ?? [])].reverse().map((define) => [define.name, define]))

/** The loops that can be chosen: none where the pot is set to a temperature of its own. */
export const loopsOf = (defines: Defines): LoopName[] => (defines.temperature ? [] : LOOPS.filter((loop) => defines[loop]))

/** "0" is set. */
export const isSet = <T>(value: T | null | undefined): value is T => value !== null && value !== undefined && value !== ''

export const optionOf = (options: DefineOption[] | null | undefined, value: string | null | undefined) =>
  options?.find((option) => option.value === value)

export const isInBand = ({ range }: DefineOption, value: string): boolean =>
  Boolean(range && range[0] <= Number(value) && Number(value) <= range[1])

export const getCookSceneRefName = (scenes: DefineOption[] | null | undefined, scene: string | null | undefined) =>
  optionOf(scenes, scene)?.refVarName ?? undefined

export const getCookSceneText = (scenes: DefineOption[] | null | undefined, [scene, value]: (string | null | undefined)[]) =>
  optionOf(optionOf(scenes, scene)?.data?.data, value)?.name ?? undefined
