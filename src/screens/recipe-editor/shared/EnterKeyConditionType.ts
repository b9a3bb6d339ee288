/** What the confirm key of a device may do to a step; each value also leads back to its name. */
export const EnterKeyConditionType = { None: -1, Exit: 0, Begin: 1, All: 2, [-1]: 'None', 0: 'Exit', 1: 'Begin', 2: 'All' } as const
