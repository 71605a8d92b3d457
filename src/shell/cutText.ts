/** The beginning of a text. A character of two parts, as an emoji, is never cut in half. */
export function cutText(text: string, maxLength: number): string {
  // With the flag `u`, only halves that have lost their other one are surrogates.
  return text
    .slice(0, maxLength)
    .replace(/\p{Surrogate}$/u, '')
    .replace(/\p{Surrogate}/gu, '\ufffd')
}
