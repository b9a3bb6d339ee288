import { Button } from '@/components/buttons/Button'
import { keyboard } from '@/platform/device/keyboard'

type Props = { title: string; disabled: boolean; onPress: () => unknown }

/** The button that ends a form of the way into the app. */
export const SignInButton = ({ disabled, ...button }: Props) => (
  <Button
    {...keyboard.keepOpen}
    {...button}
    type="linearGradient"
    debounceDelay={0}
    disabled={disabled}
    hitSlop={0}
    wrapperStyle={{ borderRadius: 24, opacity: disabled ? 0.3 : undefined }}
    textStyle={{ fontSize: 17 }}
  />
)
