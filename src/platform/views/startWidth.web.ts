/** An app on a phone starts upright; a browser may be held sideways, and turned later. */
export const startWidth = (): number => Math.min(innerWidth, screen.width, screen.height)
