/*
 * Renders each text inside a `Text` and writes the result back as one string, with the highlighted
 * runs in brackets.
 */
import { render } from '@testing-library/react-native'
import type { ReactTestRendererJSON } from 'react-test-renderer'

import { HighLightText } from './HighLightText'
import { Text } from './Text'

test.each([
  ['a.b.c', '.', 'a[.]b[.]c'],
  ['川菜川菜馆', '川菜', '[川菜][川菜]馆'],
  ['abc', 'A', 'abc'],
  ['abc', '', 'abc'],
  [null, 'a', ''],
])('%j with the keyword %j reads %j', (text, keyword, marked) => {
  const mark = { color: 'red' }
  const line = render(
    <Text>
      <HighLightText text={text} keyword={keyword} highLightStyle={mark} />
    </Text>,
  ).toJSON() as ReactTestRendererJSON
  // A highlighted run is known by carrying the very `mark` object; a null text leaves no children,
  // hence the empty list.
  const runs = (line.children ?? []).map((run) => (typeof run === 'string' ? run : run.props.style === mark && `[${run.children}]`))
  expect(runs.join('')).toBe(marked)
})
