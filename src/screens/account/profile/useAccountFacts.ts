/*
 * Gathers the account tab's counts and settings whenever the tab gets focus or the user or
 * merchant changes. Each fact loads on its own and fills its field when it arrives, so a slow or
 * failed one doesn't hold up the others. The heavier reload of the user's records is held to once
 * a minute.
 */
import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useRef, useState } from 'react'

import { showFailure } from '@/components/popups/showFailure'
import { Auth, checkAuthority, isLogin } from '@/core/auth'
import { dispatch, getState } from '@/core/state'
import { Storage } from '@/core/storage'
import { getLastSelectedLng } from '@/i18n/languageChoice'
import { dataOf } from '@/services/http/dataOf'
import { getUserPendingApprovalCount } from '@/services/spaceUsers'
import { countMyTask, recentTasksOf } from '@/services/tasks'
import { useStore } from '@/store/useStore'

const first = {
  /** Batch tasks that run. */
  taskCount: 0,
  /** Users who ask to join the space. */
  pendingCount: 0,
  language: '',
  unitSystem: '',
}

const minute = 60_000

/** What the account tab tells beside the user's record; loaded anew each time that the tab shows. */
export function useAccountFacts() {
  const userUid = useStore(({ user }) => user.userInfo.userUid)
  const merchantId = useStore(({ user }) => user.chefInfo.merchantId)
  const [facts, setFacts] = useState(first)
  const lastRefresh = useRef({ of: '', at: 0 })

  useFocusEffect(
    useCallback(() => {
      let isCurrent = true
      // A failed load keeps the value shown before.
      const load = (name: keyof typeof first, value: Promise<string | number>) =>
        value.then(
          (loaded) => isCurrent && setFacts((facts) => ({ ...facts, [name]: loaded })),
          () => {},
        )
      void load('language', getLastSelectedLng())
      void load('unitSystem', Storage.get('单位制度', '公制'))
      void load('taskCount', countTasks(merchantId))
      void load('pendingCount', countPending())
      if (isLogin()) {
        void dispatch({ type: 'app/getUnread' })
        const of = `${userUid} ${merchantId}`
        // A refresh at 0 s is skipped at 40 s and repeated at 60 s, but another user or merchant
        // gets one at once. The initial empty `of` never matches, as the key holds at least a
        // space.
        if (of !== lastRefresh.current.of || Date.now() - lastRefresh.current.at >= minute) {
          // Noted before the requests start, so a failed refresh also waits out the minute.
          lastRefresh.current = { of, at: Date.now() }
          refreshUser().catch(showFailure)
        }
      }
      // Answers that come after blur or a switch of merchant are dropped.
      return () => {
        isCurrent = false
      }
    }, [userUid, merchantId]),
  )
  return facts
}

async function refreshUser() {
  await dispatch({ type: 'user/chefInfo', payload: { from: 'mine' } })
  // Read after the first dispatch, so that the employee is asked for with the ids then in the
  // store.
  const { userInfo, chefInfo } = getState().user!
  await dispatch({ type: 'user/getCurEmployee', payload: { userUid: userInfo.userUid ?? '', merchantId: chefInfo.merchantId ?? '' } })
  await dispatch({ type: 'app/getServicePhone' })
}

/** Conversions and purchases of recipes of the last seven days that still run. */
async function countTasks(merchantId: string | null | undefined): Promise<number> {
  if (!isLogin() || !merchantId) return 0
  const answer = countMyTask({ taskStates: ['TASK_STATUS_DEALING', 'TASK_STATUS_SUBMIT'], ...recentTasksOf(merchantId) })
  const count = await answer.then(dataOf).catch(showFailure)
  return count?.taskCount ?? 0
}

/**
 * Failure quietly counts as 0, whereas `countTasks` reports it.
 */
const countPending = async () => (isLogin() && checkAuthority(Auth.我的空间扫码审核) ? getUserPendingApprovalCount().catch(() => 0) : 0)
