/** Whether a new password is strong enough; registration takes any. */
export const isValidPassword = (password: string) => /^(?=.*[a-z])(?=.*[A-Z])(?=.*\d)[a-zA-Z\d$@!%*#?&]{8,20}$/.test(password)
