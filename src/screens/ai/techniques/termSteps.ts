/*
 * Helpers for a technique's steps: they join a step's settings, tell whether it has some, and
 * title it.
 */
import { translate } from '@/i18n/translate'
import type { TermStep, TermVar } from '@/services/recipes/glossary'

/** The fixed ones, then the smart ones. */
export const settingsOf = ({ fixVars, inputVars }: TermStep): TermVar[] => [...(fixVars ?? []), ...(inputVars ?? [])]

export const isSet = (step: TermStep) => settingsOf(step).length > 0

/**
 * Positions count from 0, so position 0 is titled as step 1.
 */
export const stepTitle = (position: number) => translate('步骤{{slot0}}', { slot0: position + 1 })
