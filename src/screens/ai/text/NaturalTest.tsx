/*
 * Hands a fixed sample recipe and two colour rules to `ColorText`, below the top safe area.
 */
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Page } from '@/components/page/Page'

import { ColorText } from './ColorText'

const SAMPLE = `热锅至180度
放油80克，温度保持在160度
下牛肉500克，中速搅拌30秒
加姜片10克、蒜末15克、干辣椒5克，低速搅拌10秒，炒出香味
功率调到5千瓦
下青椒0.3千克、洋葱120克，高速搅拌40秒
加生抽20克、蚝油15克、盐2.5克
功率调到3千瓦，中速搅拌20秒
关火出锅`

/**
 * The optional 千 lets the second rule take 0.3千克 as well as 500克; 5千瓦 matches neither.
 */
const RULES = [
  { regex: /\d+(?:\.\d+)?度/, color: '#d8881b' },
  { regex: /\d+(?:\.\d+)?千?克/, color: '#3bb8ff' },
]

/** Shows how a recipe looks in colour. */
export const NaturalTest = () => (
  <Page background="#fff" contentStyle={{ paddingTop: useSafeAreaInsets().top }}>
    <ColorText text={SAMPLE} textStyle={{ fontSize: 16, lineHeight: 22 }} rules={RULES} />
  </Page>
)
