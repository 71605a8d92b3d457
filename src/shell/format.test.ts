/*
 * Checks the rounding, separators and fallback text of `formatMetric` in each language.
 */
import { expect, test } from 'vitest'
import { formatMetric } from './format.ts'

// The decimals depend on the value before rounding: 99.96 is below 100, so it keeps one and
// becomes `100,0`. Spanish leaves four-digit numbers ungrouped.
test.each([
  [12.34, 'ms', undefined, 'pt', '12,3 ms'],
  [150, 'Mbps', undefined, 'en', '150 Mbps'],
  [99.96, 'Mbps', undefined, 'pt', '100,0 Mbps'],
  [1234.5, 'Mbps', undefined, 'pt', '1.235 Mbps'],
  [1234.5, 'Mbps', undefined, 'en', '1,235 Mbps'],
  [1234.5, 'Mbps', undefined, 'es', '1235 Mbps'],
  [3, '%', 0, 'es', '3 %'],
  [undefined, '%', 0, 'es', 'No disponible en esta prueba'],
  [Number.NaN, 'ms', undefined, 'en', 'Not available in this test'],
] as const)('%s %s with %s decimals in %s is "%s"', (value, unit, decimals, lang, text) => {
  expect(formatMetric(value, unit, decimals, lang)).toBe(text)
})
