/** Returns the start of a string, without cutting an emoji in half. */
export function cutText(text: string, maxLength: number): string {
  // With the flag `u`, `\p{Surrogate}` matches only halves whose other half is missing.
  return text
    .slice(0, maxLength)
    .replace(/\p{Surrogate}$/u, '')
    .replace(/\p{Surrogate}/gu, '\ufffd')
}
