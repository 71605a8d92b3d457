const maxLength = 20

/** Anything except letters, numbers and marks of any script, spaces, and the parts of emoji. */
const unwanted = /[^\p{L}\p{N}\p{M} \p{Extended_Pictographic}\p{Emoji_Component}]/gu

/** Cleans up a player's name while they type it, which is why it doesn't trim spaces. */
export function sanitizeNickname(text: string): string {
  return charactersOf(text.replace(unwanted, '')).slice(0, maxLength).join('')
}

/** Splits a string into characters as people count them: a flag or a family emoji is one. */
function charactersOf(text: string): string[] {
  if (typeof Intl.Segmenter !== 'function') return [...text]
  return Array.from(new Intl.Segmenter().segment(text), ({ segment }) => segment)
}
