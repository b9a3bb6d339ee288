/** The chosen ones after a press on one of them: it leaves when it was among them, and else joins at the end. */
export const withToggled = <T>(chosen: T[], pressed: T): T[] =>
  chosen.includes(pressed) ? chosen.filter((other) => other !== pressed) : [...chosen, pressed]
