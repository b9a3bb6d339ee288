/** Whether a new account may have this name. */
export const isValidAccount = (name: string) => /^(?=.*[a-zA-Z])[a-zA-Z0-9_]{8,16}$/.test(name)
