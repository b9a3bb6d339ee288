import { useSyncExternalStore } from 'react'

import type { SourceText, Translated } from '@/core/translated'

import { isLanguageKey, type TranslationTable } from './languages'
import { loadTable } from './tables'

type Values = Record<string, string | number>

let language = 'en'
let table: TranslationTable = {}
let english: TranslationTable = {}
/** A new function for each language, so that whoever holds it notices the change. */
let translator: typeof translate = (key, values) => translate(key, values)
const listeners = new Set<() => void>()

/** The text of a key in the current language, else in English, else the key itself, with its placeholders filled. */
export function translate(key: SourceText, values?: Values): Translated {
  const text = table[key] ?? english[key] ?? key
  return asIs(values ? text.replace(/\{\{(\w+)\}\}/g, (place, name) => (name in values ? String(values[name]) : place)) : text)
}

/** For a text without a translation, such as a name that somebody gave or what a server says. */
export const asIs = (text: string) => text as Translated

/** The language in use: a key of the ten tables or, when the phone's own language has none, that language's code. */
export const getLanguage = (): string => language

/** Reads the tables that a language needs and makes it current. */
export async function setLanguage(next: string): Promise<void> {
  // What the Chinese table lacks shows as its key, the Chinese text itself.
  const [own, fallback] = await Promise.all([isLanguageKey(next) ? loadTable[next]() : {}, next === 'zh' ? {} : loadTable.en()])
  language = next
  table = own
  english = fallback
  translator = (key, values) => translate(key, values)
  listeners.forEach((listener) => listener())
}

function onLanguageChange(listener: () => void): () => void {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

export const useLanguage = (): string => useSyncExternalStore(onLanguageChange, getLanguage, getLanguage)

/** The translator for what stays on screen while the language changes; all else is built anew and calls `translate`. */
export const useTranslate = (): typeof translate => useSyncExternalStore(onLanguageChange, getTranslator, getTranslator)
const getTranslator = () => translator

/** True in simplified and in traditional Chinese. */
export const isChinese = (): boolean => language.includes('zh')
export const useIsZH = (): boolean => useLanguage().includes('zh')

/**
 * A view of a record whose labels are translated as they are read, so that constant lists follow the language.
 * Labels are the Chinese texts: codes stay as they are, even where one is the key of a text, such as "1".
 */
export const i18nProxy = <T extends object>(record: T): T =>
  new Proxy(record, {
    get(target, field, receiver) {
      const value = Reflect.get(target, field, receiver)
      return typeof value === 'string' && /\p{Script=Han}/u.test(value) ? translate(value) : value
    },
  })
