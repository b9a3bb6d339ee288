/*
 * Gets a login key for the user's WeChat identity and binds such a key to an account. Each
 * authorization is a promise whose reject function is kept in a ref, so that a newer request, the
 * end of the screen or WeChat's silence can end it from outside. Calling giveUp on a settled
 * promise changes nothing, so none of them has to check first.
 */
import { useEffect, useRef, useState } from 'react'

import { EndedError, Failure } from '@/core/Failure'
import { useAppStateChange } from '@/core/useAppStateChange'
import { translate } from '@/i18n/translate'
import { wechat } from '@/platform/vendors/wechat'
import { bindWechatSocialAccount } from '@/services/accounts'
import { getWechatLoginKey, type WechatLoginKey } from '@/services/oauth'

/** How long WeChat's answer may take once the user is back from there. */
const patience = 800

/**
 * isAnswered turns true once WeChat has replied, even with a refusal or while the key is still
 * being fetched.
 */
type Request = { giveUp: (failure: Error) => void; isAnswered: boolean; timer?: ReturnType<typeof setTimeout> }

/** Asks WeChat who the user is, and binds that identity to the signed-in account. */
export function useWechatSocialAccount() {
  const [wechatBinding, setWechatBinding] = useState(false)
  const request = useRef<Request>(undefined)
  useAppStateChange({
    onActive() {
      const open = request.current
      if (!open || open.isAnswered) return
      // Each return to the app starts the wait anew; an older timer left running would cut it
      // short.
      clearTimeout(open.timer)
      open.timer = setTimeout(() => !open.isAnswered && open.giveUp(refused()), patience)
    },
  })
  useEffect(() => () => request.current?.giveUp(new EndedError()), [])

  const authorizeWechat = () =>
    new Promise<WechatLoginKey>((resolve, giveUp) => {
      // One request is open at a time: a second call ends the first with EndedError.
      request.current?.giveUp(new EndedError())
      const open: Request = { giveUp, isAnswered: false }
      request.current = open
      identify(() => (open.isAnswered = true)).then(resolve, () => giveUp(refused()))
    })

  const bind = async <T>(work: () => Promise<T>) => {
    setWechatBinding(true)
    try {
      return await work()
    } finally {
      setWechatBinding(false)
    }
  }

  return {
    wechatBinding,
    /** The key of the user's WeChat identity, and whether an account is bound to it. */
    authorizeWechat,
    bindWechatWithAuth: () =>
      bind(async () => {
        const identity = await authorizeWechat()
        await bindWechatSocialAccount(required(identity.socialAccountKey))
        return identity
      }),
    async bindWechatBySocialAccountKey(socialAccountKey: string) {
      // Checked outside bind, so an empty key fails without wechatBinding ever turning true.
      const key = required(socialAccountKey)
      await bind(() => bindWechatSocialAccount(key))
    },
  }
}

const refused = () => new Failure(translate('微信授权失败'))

function required(socialAccountKey: string): string {
  if (!socialAccountKey) throw new Failure(translate('微信绑定信息缺失'))
  return socialAccountKey
}

async function identify(onAnswer: () => void): Promise<WechatLoginKey> {
  if (!(await wechat.isInstalled())) throw new Error('not installed')
  const state = globalThis.expo.uuidv4()
  const answer = await wechat.identify(state)
  // Has to come before the key request, or a slow server would be taken for a silent WeChat.
  onAnswer()
  if (answer.errCode !== 0 || !answer.code || (answer.state && answer.state !== state)) throw new Error('refused')
  return getWechatLoginKey(answer.code)
}
