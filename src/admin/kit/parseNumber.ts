/**
 * Parses a number in Brazilian notation, with a comma as the decimal separator: "1.500" is 1500, and "0,5" is a half.
 * "0.5" is accepted too, because some phone keyboards have no comma.
 */
export function parseNumber(text: string): number {
  const isGrouped = /^\s*-?[1-9]\d{0,2}(\.\d{3})+(,\d*)?\s*$/.test(text)
  return Number((isGrouped ? text.replaceAll('.', '') : text).replace(',', '.'))
}
