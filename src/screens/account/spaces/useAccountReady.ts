import { useEffect, useEffectEvent, useState } from 'react'

import { checkRegisterStatus } from '@/services/accounts'

const pause = 2000

/** Whether the platform has finished setting up the user's account; it is asked until it has. */
export function useAccountReady(onReady: () => void): boolean {
  const [isReady, setReady] = useState(false)
  const ready = useEffectEvent(() => {
    setReady(true)
    onReady()
  })

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined
    let isLeft = false
    async function ask() {
      const answer = await checkRegisterStatus().catch(() => false)
      if (isLeft) return
      if (answer) ready()
      else timer = setTimeout(ask, pause)
    }
    void ask()
    return () => {
      isLeft = true
      clearTimeout(timer)
    }
  }, [])
  return isReady
}
