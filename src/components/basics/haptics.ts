import { impactAsync, ImpactFeedbackStyle } from 'expo-haptics'

/** Also where the phone's own touch feedback is off. */
const impact = (strength: ImpactFeedbackStyle) => void impactAsync(strength).catch(() => {})

/** The finger has taken hold of something. */
export const heavyImpact = () => impact(ImpactFeedbackStyle.Heavy)
/** What it holds has reached another place. */
export const lightImpact = () => impact(ImpactFeedbackStyle.Light)
