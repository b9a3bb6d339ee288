/** Whether an SMS code can go there. */
export const isPhone = (text: string) => /^1\d{10}$/.test(text)

/** Whether a new account may have this name. */
export const isValidAccount = (name: string) => /^(?=.*[a-zA-Z])[a-zA-Z0-9_]{8,16}$/.test(name)

/** Whether a new password is strong enough; registration takes any. */
export const isValidPassword = (password: string) => /^(?=.*[a-z])(?=.*[A-Z])(?=.*\d)[a-zA-Z\d$@!%*#?&]{8,20}$/.test(password)
