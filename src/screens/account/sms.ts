import { clamp } from '@/core/numbers'
import { dispatch, getState } from '@/core/state'
import { defineModel } from '@/store/modelStore'

/** The wait before the next SMS code: one for the whole app. */
type SmsState = {
  counting: boolean
  /** Whole seconds left. */
  countTime: number
}

declare module '@/core/state' {
  interface RootState {
    sms: SmsState
  }
  interface Actions {
    'sms/updateState': (fields: Partial<SmsState>) => void
    'sms/start': () => Promise<void>
  }
}

const minute = 60_000
let timer: ReturnType<typeof setTimeout>

export const sms = defineModel({
  namespace: 'sms',
  state: { counting: false, countTime: 0 },
  reducers: {},
  effects: {
    /** Begins the wait, also while one runs. */
    async start() {
      clearTimeout(timer)
      count(Date.now() + minute)
    },
  },
})

function count(endTime: number) {
  const rest = endTime - Date.now()
  const countTime = Math.max(Math.ceil(rest / 1000), 0)
  if (countTime !== getState().sms?.countTime) dispatch({ type: 'sms/updateState', payload: { countTime, counting: countTime > 0 } })
  // The seconds change at whole seconds of what is left.
  if (rest > 0) timer = setTimeout(() => count(endTime), clamp(rest % 1000, 50, 500))
}
