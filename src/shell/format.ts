import { type Lang, localeTag, trilingual } from './languages.ts'

const notAvailable = trilingual(
  'Não disponível neste teste',
  'Not available in this test',
  'No disponible en esta prueba',
)

export function notAvailableText(lang: Lang = 'pt'): string {
  return notAvailable[lang]
}

/** Formats a measured value with its unit. */
export function formatMetric(
  value: number | null | undefined,
  unit: string,
  decimals?: number,
  lang: Lang = 'pt',
): string {
  if (value == null || !Number.isFinite(value)) return notAvailableText(lang)
  return `${formatFigure(value, decimals, lang)} ${unit}`
}

/** Formats a measured value for a language. Without `decimals`, values below 100 get one decimal, and others none. */
export function formatFigure(value: number, decimals = value >= 100 ? 0 : 1, lang: Lang = 'pt'): string {
  return numberFormat(lang, decimals).format(value)
}

const formats = new Map<string, Intl.NumberFormat>()

function numberFormat(lang: Lang, digits: number): Intl.NumberFormat {
  const key = `${lang}${digits}`
  let format = formats.get(key)
  if (!format) {
    format = new Intl.NumberFormat(localeTag(lang), {
      minimumFractionDigits: digits,
      maximumFractionDigits: digits,
    })
    formats.set(key, format)
  }
  return format
}
