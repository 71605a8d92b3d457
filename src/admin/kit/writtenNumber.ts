/** As it is written in Brazil: 1.500 is more than a thousand, 0,5 a half. So is 0.5, which a phone's keys may give. */
export function writtenNumber(text: string): number {
  const isGrouped = /^\s*-?[1-9]\d{0,2}(\.\d{3})+(,\d*)?\s*$/.test(text)
  return Number((isGrouped ? text.replaceAll('.', '') : text).replace(',', '.'))
}
