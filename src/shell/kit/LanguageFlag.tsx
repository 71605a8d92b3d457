/*
 * Draws a small flag for each language inside one shared frame of 20 by 14 units.
 */
import type { ReactNode } from 'react'
import { type Lang, type Localized, languageOptions } from '#shell/languages.ts'

/** A language's flag as a drawing, because many computers show the flag emoji as letters. */
export function LanguageFlag({ lang }: { lang: Lang }) {
  return (
    <svg aria-hidden="true" viewBox="0 0 20 14" className="inline-block h-3.5 w-5 rounded-[3px]">
      <desc>{languageOptions.find(({ id }) => id === lang)?.flag}</desc>
      {drawings[lang]}
    </svg>
  )
}

/**
 * Later shapes cover earlier ones. In `en`, red strokes 2 units wide at heights 1, 5, 9 and 13
 * leave three white gaps, and the dashes stand for stars. In `es`, the yellow band covers heights
 * 3.5 to 10.5, half of the flag.
 */
const drawings: Localized<ReactNode> = {
  pt: (
    <>
      <path fill="#009739" d="M0 0h20v14H0z" />
      <path fill="#fedd00" d="m10 1.5 8 5.5-8 5.5L2 7z" />
      <circle cx="10" cy="7" r="2.8" fill="#012169" />
    </>
  ),
  en: (
    <>
      <path fill="#fff" d="M0 0h20v14H0z" />
      <path stroke="#c8102e" strokeWidth="2" d="M0 1h20M0 5h20M0 9h20M0 13h20" />
      <path fill="#0a3161" d="M0 0h10v8H0z" />
      <path stroke="#fff" strokeDasharray="1 1.5" d="M1.25 2h8M1.25 4h8M1.25 6h8" />
    </>
  ),
  es: (
    <>
      <path fill="#c60b1e" d="M0 0h20v14H0z" />
      <path fill="#ffc400" d="M0 3.5h20v7H0z" />
    </>
  ),
}
