import type { LanguageKey, TranslationTable } from './languages'
import { zhTranslation } from './tables/zh'

/** Each table but the small Chinese one is read when its language is needed; English also stands in for missing rows. */
export const loadTable: Record<LanguageKey, () => Promise<TranslationTable>> = {
  zh: async () => zhTranslation,
  en: async () => (await import('./tables/en')).enTranslation,
  es: async () => (await import('./tables/es')).esTranslation,
  fr: async () => (await import('./tables/fr')).frTranslation,
  zhTW: async () => (await import('./tables/zhTW')).zhTWTranslation,
  de: async () => (await import('./tables/de')).deTranslation,
  it: async () => (await import('./tables/it')).itTranslation,
  th: async () => (await import('./tables/th')).thTranslation,
  ja: async () => (await import('./tables/ja')).jaTranslation,
  ko: async () => (await import('./tables/ko')).koTranslation,
}
