import { type ComponentType, useEffect, useEffectEvent, useState } from 'react'

import { type PopupControl, tip } from '@/core/popup'
import { translate } from '@/i18n/translate'

/** A popup whose code is loaded when it first shows; React's `lazy` would hold it back for another 300 ms. */
export function latePopup<P extends PopupControl>(load: () => Promise<ComponentType<P>>): ComponentType<P> {
  let loaded: ComponentType<P> | undefined
  return function LatePopup(props: P) {
    const [Popup, setPopup] = useState(() => loaded)
    const start = useEffectEvent(() => {
      if (Popup) return
      load().then(
        (component) => {
          loaded = component
          setPopup(() => component)
        },
        () => {
          props.destroy()
          tip(translate('当前网络不可用'))
        },
      )
    })
    useEffect(() => start(), [])
    return Popup && <Popup {...props} />
  }
}
