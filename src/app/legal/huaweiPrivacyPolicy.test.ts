/*
 * Pins how a line of plain text becomes an HTML element, and that the finished policy marks its
 * phrases.
 */
import { HUAWEI_PRIVACY_POLICY_HTML, toParagraph } from './huaweiPrivacyPolicy'
import { HIGHLIGHT_PHRASES } from './privacyPolicyText'

// Only the beginning decides: a number inside a sentence leaves it a paragraph, and an ideographic
// space alone counts as blank.
test.each([
  ['十一、附则', '<h2>十一、附则</h2>'],
  ['（二）安全措施', '<h3>（二）安全措施</h3>'],
  ['12. 相机', '<h4>12. 相机</h4>'],
  ['3、蓝牙', '<h4>3、蓝牙</h4>'],
  ['一般情况下，3、4月更新', '<p>一般情况下，3、4月更新</p>'],
  [' \u3000', '<div class="gap"></div>'],
])('the beginning of %j tells its kind', (text, html) => {
  expect(toParagraph(text, [])).toBe(html)
})

test('a phrase inside a longer one is marked only where it stands alone', () => {
  expect(toParagraph('请提供电话、账户和电话，电话保密', ['电话', '账户和电话'])).toBe(
    '<p>请提供<b>电话</b>、<b>账户和电话</b>，<b>电话</b>保密</p>',
  )
})

test('texts and phrases are made safe for the page', () => {
  expect(toParagraph(`<i>"A&B"</i> 'C'`, ['A&B'])).toBe('<p>&lt;i&gt;&quot;<b>A&amp;B</b>&quot;&lt;/i&gt; &#39;C&#39;</p>')
})

test('the policy names every kind of data that is to stand out', () => {
  // Comparing the unmarked phrases with an empty list makes a failure print them.
  expect(HIGHLIGHT_PHRASES.filter((phrase) => !HUAWEI_PRIVACY_POLICY_HTML.includes(`<b>${phrase}</b>`))).toEqual([])
})
