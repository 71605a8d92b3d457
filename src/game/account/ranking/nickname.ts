const maxLength = 20

/** All but letters, numbers and marks of any script, spaces, and what emoji are made of. */
const unwanted = /[^\p{L}\p{N}\p{M} \p{Extended_Pictographic}\p{Emoji_Component}]/gu

/** What may stand in the field of a player's name. It trims no spaces: the player is still typing. */
export function sanitizeNickname(text: string): string {
  return charactersOf(text.replace(unwanted, '')).slice(0, maxLength).join('')
}

/** As people count them: a flag or a family is one. */
function charactersOf(text: string): string[] {
  if (typeof Intl.Segmenter !== 'function') return [...text]
  return Array.from(new Intl.Segmenter().segment(text), ({ segment }) => segment)
}
