/*
 * Shows the fields that do not depend on the kind of step: an editable text, one row for the
 * picture and one for the start time. The component keeps no state of its own. It draws what the
 * step and description props hold and hands changes back to its parent. Text and picture edits go
 * out through onChange as partial drafts that name just the fields they touch, while a new time
 * goes out through onStart. The picker, the image chooser and the question popup report back by
 * callback, so nothing changes before the user confirms there.
 */
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Picture } from '@/components/basics/Picture'
import { ACCENT_COLOR, MUTED_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { TextInput } from '@/components/forms/TextInput'
import { chooseImage } from '@/components/media/chooseImage'
import { askBefore } from '@/components/popups/askUser'
import { timePicker } from '@/core/popup'
import { getTimeBySecond } from '@/i18n/timeText'
import { translate } from '@/i18n/translate'
import { generateQiNiuFullUrl } from '@/services/fileStorage'
import { TYPES } from '@/services/recipes/laneSteps'
import { useStore } from '@/store/useStore'

import { STEP_IMAGE_HEIGHT, STEP_IMAGE_WIDTH } from '../program/stepLook'
import { INIT_MAX_TIME_PAGE } from '../program/timeAxis'
import type { ShownStep, StepDraft } from './stepDraft'
import { rowStyles, StepRow } from './StepRows'

/**
 * The width follows from the proportions of a step picture: one of 4 to 3 would give 80 by 60. The
 * same size goes into the image URL and into the style, so the two must stay together.
 */
const THUMBNAIL = { height: 60, width: Math.round((60 * STEP_IMAGE_WIDTH) / STEP_IMAGE_HEIGHT) }

type Props = {
  step: ShownStep
  description: string
  tipLength: number
  onChange: (fields: StepDraft) => void
  onStart: (second: number) => void
}

/** What every step has: a text, a picture and a start. */
export function StepBasics({ step, description, tipLength, onChange, onStart }: Props) {
  const hasText = useStore(({ record }) => record.promptDefine.enable)
  // Clearing the text also comes through here, so an emptied text still counts as the user's own.
  // Only the restore button sends customized as false.
  const write = (text: string) => onChange({ text, customized: true })

  const handleRestoreDefaultTip = () =>
    askBefore({
      title: translate('提示'),
      message: translate('是否确定使用默认提示'),
      yes: { title: translate('确认'), onPress: () => onChange({ text: '', customized: false }) },
    })
  // The new key replaces the whole list instead of joining it, so a step has one picture after a
  // choice.
  const choosePicture = () =>
    chooseImage(
      { CropW: STEP_IMAGE_WIDTH, CropH: STEP_IMAGE_HEIGHT, isGif: true, cropping: true },
      (key) => onChange({ images: [key] }),
      'recipe',
    )
  const chooseTime = () => timePicker({ title: translate('请选择'), initTime: step.index, page: INIT_MAX_TIME_PAGE, onConfirm: onStart })

  // The length limit shrinks with the text: with a tipLength of 90 and a generated text of 120,
  // deleting 20 characters leaves a limit of 100, and it settles at 90. Without pictures, onRemove
  // is undefined, which hides the remove button, and a plus takes the thumbnail's place.
  return (
    <View style={styles.card}>
      {hasText && (
        <View style={rowStyles.line}>
          <TextInput
            multiline
            aria-label={translate('提示')}
            placeholder={translate('添加内容')}
            placeholderTextColor={MUTED_COLOR}
            // A generated text may be longer than what can be typed, and must show whole.
            maxLength={Math.max(tipLength, description.length)}
            value={description}
            onChangeText={write}
            style={styles.input}
          />
          <View>
            {description ? (
              <TrackedTouchable accessibilityLabel={translate('清空')} onPress={() => write('')} style={[rowStyles.end, styles.mark]}>
                <Icon name="times" size={16} color={MUTED_COLOR} />
              </TrackedTouchable>
            ) : null}
            {step.customized && step.type !== TYPES.PROMPT && (
              <TrackedTouchable
                accessibilityLabel={translate('恢复默认')}
                onPress={handleRestoreDefaultTip}
                style={[rowStyles.end, styles.mark]}
              >
                <Icon name="refresh" size={18} color={ACCENT_COLOR} />
              </TrackedTouchable>
            )}
          </View>
        </View>
      )}
      <StepRow
        icon="photo"
        label={translate('图片')}
        onPress={choosePicture}
        onRemove={step.images.length ? () => onChange({ images: [] }) : undefined}
      >
        {step.images.map((key) => (
          <Picture
            key={key}
            label={translate('图片')}
            source={{ uri: generateQiNiuFullUrl(key, THUMBNAIL) ?? '' }}
            style={styles.thumbnail}
          />
        ))}
        {!step.images.length && <Icon name="plus" size={18} color={MUTED_COLOR} />}
      </StepRow>
      <StepRow icon="clock" label={translate('时间（步骤）')} value={getTimeBySecond(step.index)} onPress={chooseTime} />
    </View>
  )
}

/**
 * The input's 92 are three lines of 22 plus 26 of padding, and also the height of two marks of 46
 * stacked beside it.
 */
const styles = StyleSheet.create({
  card: { backgroundColor: '#fff' },
  input: {
    flex: 1,
    minHeight: 92,
    paddingVertical: 13,
    paddingLeft: 16,
    color: TEXT_COLOR,
    fontSize: 16,
    lineHeight: 22,
    textAlignVertical: 'top',
  },
  mark: { height: 46 },
  thumbnail: { ...THUMBNAIL, marginRight: -12, borderRadius: 4 },
})
