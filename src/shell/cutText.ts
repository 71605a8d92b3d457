/** The beginning of a text. A character of two parts, as an emoji, is never cut in half. */
export function cutText(text: string, longest: number): string {
  const cut = text.slice(0, longest)
  return cut.isWellFormed() ? cut : cut.slice(0, -1).toWellFormed()
}
