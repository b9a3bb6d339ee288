/*
 * Pins how each language joins the same kinds of pieces: where a blank goes, where none does, and
 * which Chinese marks are replaced. The language is module state that `joinPieces` reads, so each
 * row sets it, and waits for that, before joining.
 */
import { joinPieces } from './joinPieces'
import { setLanguage } from './translate'

// In the row of 12, "¥/" and "Paket", the digit brings German's blank from `afterNumber`, while
// the slash ending "¥/" holds "Paket" without one. Empty pieces are passed over and not
// remembered, so "ricette" still gets the blank due after 12. Japanese and Chinese have no entry
// in `afterNumber` and join without blanks.
test.each([
  ['de', ['Bitte innerhalb', '00:05', 'bezahlen'], 'Bitte innerhalb 00:05 bezahlen'],
  ['de', ['Sie können lesen', '„Dienstvereinbarung“', 'und'], 'Sie können lesen „Dienstvereinbarung“ und'],
  ['de', ['Ausgewählt: „', 'Stufe 3', '”'], 'Ausgewählt: „Stufe 3”'],
  ['de', ['Verknüpftes Unterkonto (', 3, '）'], 'Verknüpftes Unterkonto (3）'],
  ['de', [12, '¥/', 'Paket'], '12 ¥/Paket'],
  ['de', ['￥', 2, '/Mal'], '￥2/Mal'],
  ['de', ['200 g', ', im Schritt verwendet', '50 g'], '200 g, im Schritt verwendet 50 g'],
  ['de', [180, '°C'], '180°C'],
  ['it', ['N.', 3, '° dosaggio'], 'N. 3° dosaggio'],
  ['it', ['Selezionato “', 'Medio', '”'], 'Selezionato “Medio”'],
  ['it', ['Totale', 12, '', 'ricette', ''], 'Totale 12 ricette'],
  ['it', ['Alias dispositivo: ', 'Wok 1'], 'Alias dispositivo: Wok 1'],
  ['fr', ["Nom d'usage :", 'Wok 1'], "Nom d'usage : Wok 1"],
  ['en', ['Add', 'Ingredient', 3, ' times', 12, 'kWh'], 'Add Ingredient 3 times 12kWh'],
  ['en', ['Beef', '：', '500g', '，', 'Salt'], 'Beef: 500g, Salt'],
  ['ko', ['남음', 12, '회'], '남음 12회'],
  ['ko', ['및', '《개인정보정책》', '을 참조하세요'], '및 《개인정보정책》을 참조하세요'],
  ['th', ['เวลาที่ใช้', 12, 'ชุด'], 'เวลาที่ใช้ 12 ชุด'],
  ['th', ['จัดสรร', 'จำนวนครั้งที่อนุญาต'], 'จัดสรรจำนวนครั้งที่อนุญาต'],
  ['fr', ['Compte', '：', 'noodle'], 'Compte : noodle'],
  ['ja', ['残り', 12, '回'], '残り12回'],
  ['zh', ['请在', '00:05', '内付款'], '请在00:05内付款'],
])('%s joins %j', async (language, pieces, line) => {
  await setLanguage(language)
  expect(joinPieces(...pieces)).toBe(line)
})
