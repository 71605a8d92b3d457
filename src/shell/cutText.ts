/** Returns the start of a string, without cutting an emoji in half. */
export function cutText(text: string, maxLength: number): string {
  // With the `u` flag, `\p{Surrogate}` matches only unpaired surrogates, such as half an emoji.
  return text
    .slice(0, maxLength)
    .replace(/\p{Surrogate}$/u, '')
    .replace(/\p{Surrogate}/gu, '\ufffd')
}
