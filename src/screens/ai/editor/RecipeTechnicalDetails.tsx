/*
 * Shows a text in a scrolling sheet, with its quantities and pot movements coloured by
 * `formatStyledText`.
 */
import { ScrollView, StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { TEXT_COLOR } from '@/components/basics/theme'
import { translate } from '@/i18n/translate'
import { useWindowHeight } from '@/platform/views/windowHeight'

import { ColouredPieces } from '../writing/ColouredPieces'
import { formatStyledText } from './formatStyledText'
import { TitledSheet } from './TitledSheet'

/**
 * The caller holds `showTechModal`; the cross, the back action and a press beside the sheet all
 * set it to false.
 */
type Props = { text: string; showTechModal: boolean; setShowTechModal: (show: boolean) => void }

/** How the machine will run the steps. */
export const RecipeTechnicalDetails = ({ text, showTechModal, setShowTechModal }: Props) => (
  <TitledSheet
    show={showTechModal}
    title={translate('技法明细')}
    height={useWindowHeight() * 0.8}
    maskClosable
    onClose={() => setShowTechModal(false)}
  >
    <ScrollView bounces={false} overScrollMode="never">
      <Text style={styles.text}>
        <ColouredPieces pieces={formatStyledText(text)} />
      </Text>
    </ScrollView>
  </TitledSheet>
)

/**
 * The outer text sets size and line height for the coloured pieces nested in it, which flow as one
 * paragraph.
 */
const styles = StyleSheet.create({
  text: { paddingVertical: 8, paddingHorizontal: 16, color: TEXT_COLOR, fontSize: 15, lineHeight: 25 },
})
