import type { Credentials } from '@/services/oauth'

/** An account that reads like a mobile number signs in by phone, any other by its name. */
export const credentialsOf = (account: string, password: string): Credentials =>
  /^1[3-9]\d{9}$/.test(account) ? { mobile: account, password } : { username: account, password }
