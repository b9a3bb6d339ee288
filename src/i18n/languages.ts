/** One language's texts by key: the Chinese source text, or one of the few other keys. */
export type TranslationTable = Record<string, string>

export type LanguageKey = 'zh' | 'en' | 'es' | 'fr' | 'zhTW' | 'de' | 'it' | 'th' | 'ja' | 'ko'

export const languageConfig: Record<LanguageKey, { label: string; acceptLanguage: string }> = {
  zh: { label: '简体中文', acceptLanguage: 'zh' },
  en: { label: 'English', acceptLanguage: 'en' },
  es: { label: 'Español', acceptLanguage: 'es' },
  fr: { label: 'Français', acceptLanguage: 'fr' },
  zhTW: { label: '繁體中文', acceptLanguage: 'zh-TW' },
  de: { label: 'Deutsch', acceptLanguage: 'de' },
  it: { label: 'Italiano', acceptLanguage: 'it' },
  th: { label: 'ไทย', acceptLanguage: 'th' },
  ja: { label: '日本語', acceptLanguage: 'ja' },
  ko: { label: '한국어', acceptLanguage: 'ko' },
}

export const isLanguageKey = (key: string): key is LanguageKey => Object.hasOwn(languageConfig, key)

/** Every language's name in its own script, in the order in which they are offered. */
export const getLanguageLabelObj = () =>
  Object.fromEntries(Object.entries(languageConfig).map(([key, { label }]) => [key, label])) as Record<LanguageKey, string>
