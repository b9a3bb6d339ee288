import { datePicker } from '@/core/popup'
import { translate } from '@/i18n/translate'
import type { MerchantStore } from '@/services/merchants'

/** Where a store stands: in a city of China, or overseas. */
type Region = Pick<MerchantStore, 'regionType' | 'provinceId' | 'cityId'>

/** China's provinces and cities by their codes; the first two digits name the province. */
export const loadRegions = async () => (await import('@vant/area-data')).areaList
type Regions = Awaited<ReturnType<typeof loadRegions>>

/** The name of a region; empty while the regions load. */
export function regionName(regions: Regions | undefined, { regionType, cityId }: Region): string {
  if (regionType === 1) return translate('海外')
  if (!regions || !cityId) return ''
  // The four great cities are provinces of their own, whose name would stand here twice.
  return [...new Set([regions.province_list[provinceOf(cityId)], regions.city_list[cityId]])].join('')
}

const provinceOf = (cityId: string) => `${cityId.slice(0, 2)}0000`

/** Lets the user choose a region on two wheels. */
export async function chooseRegion({ regionType, cityId: oldCityId }: Region, onChosen: (region: Region) => void): Promise<void> {
  const cityId = oldCityId || '110100'
  const { province_list: provinces, city_list: cities } = await loadRegions()
  const overseas = translate('海外')
  const citiesOf = (provinceId: string) => Object.keys(cities).filter((id) => provinceOf(id) === provinceId)
  const offered = Object.entries(provinces).map(([id, name]) => ({ [name]: citiesOf(id).map((city) => cities[city]!) }))
  datePicker({
    title: translate('选择区域'),
    pickerData: [{ [overseas]: [''] }, ...offered],
    initTime: regionType === 1 ? [overseas] : [provinces[provinceOf(cityId)] ?? '', cities[cityId] ?? ''],
    onConfirm([province, city]) {
      const provinceId = Object.keys(provinces).find((id) => provinces[id] === province)
      if (!provinceId) return onChosen({ regionType: 1, provinceId: undefined, cityId: undefined })
      onChosen({ regionType: 0, provinceId, cityId: citiesOf(provinceId).find((id) => cities[id] === city) })
    },
  })
}
