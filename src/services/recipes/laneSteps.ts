/** The kinds of step. Each is the key of a list of the program and the `type` of the steps in it. */
export const TYPES = {
  PROMPT: 'promptSteps',
  ING: 'ingredientSteps',
  FEEDBOX: 'feedBoxSteps',
  DEVICE: 'deviceSteps',
  COMPLETE: 'completeSteps',
} as const

export type StepKind = (typeof TYPES)[keyof typeof TYPES]

export type StepIngredient = {
  /** Empty for a custom ingredient that the spec does not plan. */
  ingredientCode?: string | null
  originalIngredientCode?: string | null
  ingredientName?: string | null
  /** Grams. */
  ingredientQuantity?: number | null
  /** 0 food, 1 seasoning. */
  ingredientType?: number | null
  ingredientUnit?: string | null
  custom?: boolean | null
  /** The device dispenses it by itself. */
  auto?: boolean | number | null
  brand?: string | null
}

export type FeedBoxEntry = {
  feedBoxId: string | number
  feedBoxName: string
  defaultShake?: number | null
  shake?: number | null
}

export type ShakeOption = {
  optionIndex?: number | null
  description?: string | null
  shake?: number | null
  speed?: number | null
  stayTime?: number | null
}

export type StepFeedBox = FeedBoxEntry &
  Pick<ShakeOption, 'optionIndex' | 'speed' | 'stayTime'> & { ingredients?: StepIngredient[] | null; hide?: boolean }

export type LoopName = 'rgTempLoop' | 'fcTempLoop' | 'szTempLoop'
export type SceneField = 'fryTemperature' | 'temperatureLevel' | 'oilTemperature' | 'potTemperature'
export type PotValueField =
  'power' | 'temperature' | 'cookScene' | SceneField | 'direction' | 'speed' | 'position' | 'stirState' | 'stirSpeed' | 'relativeDirection'
export type PotField = PotValueField | LoopName

/** Keys that contain "Temperature" hold °C. */
export type LoopValues = Record<string, string | number | null | undefined>

export type DefineOption = {
  name?: string | null
  value: string
  /** The option stands for this band of values, both ends included. */
  range?: [number, number] | null
  disable?: boolean | null
  /** Cook scenes: the parameter that holds the scene's value, and, once linked, that parameter. */
  refVarName?: SceneField | null
  data?: DeviceParamDefine | null
  valueExtend?: LoopValues | null
}

export type LoopParameter = {
  name?: string | null
  unit?: string | null
  scope?: [number, number] | null
  type?: string | null
  select?: string[] | null
}

export type DeviceParamDefine = {
  name: PotField
  displayname?: string | null
  dataType?: string | null
  data?: DefineOption[] | null
  totalRange?: [number, number] | null
  stepSize?: number | null
  valueExtend?: Record<string, LoopParameter> | null
}

/** Values are texts, temperatures °C; "0" counts as set. */
export type DeviceStepData = { [Field in PotValueField]?: string | null } & {
  [Field in LoopName]?: DefineOption | null
}

export type StepData = DeviceStepData & {
  description?: string | null
  customizeDescription?: boolean | null
  images?: string[] | null
  ingredients?: StepIngredient[] | null
  enableRaiseStirArm?: number | null
  feedBoxs?: StepFeedBox[] | null
}

export type LaneStep = {
  id?: string | number | null
  newItemId?: string | null
  type: StepKind
  /** The second at which the step starts; `pointTime` always says the same. */
  index: number
  pointTime: number
  /** The program waits here until the end condition is met. */
  block?: boolean | null
  stopHeating?: boolean | null
  startCondition?: string | null
  endCondition?: string | null
  data?: StepData | null
}

/** A program as the app holds it: every list there, sorted by second. */
export type RecipeLaneSteps = Record<StepKind, LaneStep[]>

/** A step as a server sends it; `readLaneSteps` completes it. */
export type StoredLaneStep = Omit<LaneStep, 'type' | 'index' | 'pointTime'> & {
  type?: StepKind | null
  index?: number | null
  pointTime?: number | null
}
export type StoredLaneSteps = { [Kind in StepKind]?: StoredLaneStep[] | null }

export type IngredientDefine = { enable?: boolean | null; data?: { name?: string | null }[] | null }
export type DeviceDefine = { enable?: boolean | null; data?: DeviceParamDefine[] | null }
export type FeedBoxDefine = {
  enable?: boolean | null
  data?: FeedBoxEntry[] | null
  shakeConfig?: { options?: ShakeOption[] | null } | null
}
export type PromptDefine = { enable?: boolean | null }

export type LaneConfig = {
  ingredient?: IngredientDefine | null
  device?: DeviceDefine | null
  feedBox?: FeedBoxDefine | null
  prompt?: PromptDefine | null
}

/** The group "others" holds loose items; the items of any other group go in together. */
export type PresetGroup = { groupName?: string | null; ingredientList?: StepIngredient[] | null }
