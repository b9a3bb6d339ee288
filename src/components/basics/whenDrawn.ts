import { type ComponentType, createElement } from 'react'

/** A component that is at hand without a network, but whose module is evaluated only when it is first drawn. */
export const whenDrawn = <P extends object>(component: () => ComponentType<P>) =>
  function WhenDrawn(props: P) {
    return createElement(component(), props)
  }
