const maxLength = 20

/**
 * Matches characters that names can't contain: all except letters, numbers and marks of any script, spaces, and emoji.
 */
const unwanted = /[^\p{L}\p{N}\p{M} \p{Extended_Pictographic}\p{Emoji_Component}]/gu

/**
 * Removes unwanted characters from a name and shortens it to `maxLength`. Keeps a space at the end, because the player
 * may still be typing.
 */
export function sanitizeNickname(text: string): string {
  return charactersOf(text.replace(unwanted, '')).slice(0, maxLength).join('')
}

/** Splits a string into graphemes: a flag or a family emoji counts as one character. */
function charactersOf(text: string): string[] {
  if (typeof Intl.Segmenter !== 'function') return [...text]
  return Array.from(new Intl.Segmenter().segment(text), ({ segment }) => segment)
}
