/**
 * Parses a number in Brazilian notation: 1.500 is more than a thousand, and 0,5 is a half. So is 0.5, as some phone
 * keyboards have no comma.
 */
export function writtenNumber(text: string): number {
  const isGrouped = /^\s*-?[1-9]\d{0,2}(\.\d{3})+(,\d*)?\s*$/.test(text)
  return Number((isGrouped ? text.replaceAll('.', '') : text).replace(',', '.'))
}
