/** The beginning of a text. A character of two parts, as an emoji, is never cut in half. */
export function cutText(text: string, longest: number): string {
  // With the flag `u`, only halves that have lost their other one are surrogates.
  return text
    .slice(0, longest)
    .replace(/\p{Surrogate}$/u, '')
    .replace(/\p{Surrogate}/gu, '\ufffd')
}
