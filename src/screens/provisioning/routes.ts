/*
 * Declares which parameters the provisioning screens take and how each screen is loaded. The two
 * parts are tied together by the route names, which have to match in both.
 */
import type { Dayjs } from '@/core/dates'
import type { Screens } from '@/core/navigation'
import type { SeasoningUpkeepRecord } from '@/services/upkeep'

/** The range that a list of upkeep records opens with; the current month when absent. Nobody passes one yet. */
export type PresetRange = { routeStartTime?: Dayjs; routeEndTime?: Dayjs } | undefined

/**
 * Merges into the app-wide RouteParams, so ScreenProps<'SetWiFi'> knows its bleId. Where undefined
 * is allowed, a screen has to cope without parameters, as ScanLu does with `params?.productKey`.
 */
declare module '@/core/navigation' {
  interface RouteParams {
    DeviceConnectTips: { productKey?: string } | undefined
    ScanLu: { productKey?: string } | undefined
    SetWiFi: { bleId: string }
    /**
     * A function can't be saved as JSON, so this route can't be restored from stored state.
     */
    SelectWiFi: { onSelect: (name: string) => void }
    ConnectGuo: { deviceCgid: string }
    Drop: { deviceCgid: string }
    IngredientSetting: { deviceCgid: string }
    DropCalibrate: { deviceCgid: string; slot: number; ingredientName: string }
    GuoMaintain: PresetRange
    SeasoningMaintain: PresetRange
    MaintainRemindRecord: PresetRange
    MaintainDetail: { recordId: string; itemData: SeasoningUpkeepRecord }
  }
}

/**
 * Each import runs when its function is called, not when this table is read. `satisfies` checks
 * the table against Screens but keeps the exact route names in its type.
 */
export const provisioningRoutes = {
  PickProduct: () => import('./stoves/PickProduct'),
  DeviceConnectTips: () => import('./stoves/DeviceConnectTips'),
  ScanLu: () => import('./stoves/ScanLu'),
  SetWiFi: () => import('./stoves/SetWiFi'),
  SelectWiFi: () => import('./stoves/SelectWiFi'),
  ScanGuo: () => import('./woks/ScanGuo'),
  ConnectGuo: () => import('./woks/ConnectGuo'),
  Drop: () => import('./dispenser/Drop'),
  IngredientSetting: () => import('./dispenser/IngredientSetting'),
  DropCalibrate: () => import('./dispenser/DropCalibrate'),
  SeasoningMaintain: () => import('./upkeep/SeasoningMaintain'),
  MaintainDetail: () => import('./upkeep/MaintainDetail'),
  MaintainRemindRecord: () => import('./upkeep/MaintainRemindRecord'),
  GuoMaintain: () => import('./upkeep/GuoMaintain'),
} satisfies Screens
