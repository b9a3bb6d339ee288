/*
 * Checks names built from the packaged area data: province with city, a municipality named once,
 * an unknown code and overseas.
 */
import { loadRegions, regionName } from './regions'

test.each([
  [{ regionType: 0, cityId: '330200' }, '浙江省宁波市'],
  [{ regionType: 0, cityId: '310100' }, '上海市'],
  [{ regionType: 0, cityId: '990100' }, ''],
  [{ regionType: 1 }, '海外'],
])('%j is %s', async (region, name) => expect(regionName(await loadRegions(), region)).toBe(name))
