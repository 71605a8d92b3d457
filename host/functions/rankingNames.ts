import { sanitizeNickname } from '#game/model/requests/nickname.ts'

/** Invisible characters, such as Hangul fillers, except those that join emoji or form flags. */
const invisible = /(?![\u200d\ufe0f\u{e0020}-\u{e007f}])\p{Default_Ignorable_Code_Point}/gu
/** Four or more combining marks on one letter, which no script needs. */
const stackedMarks = /(\p{M}{3})\p{M}+/gu
const visible = /[^\p{M}\p{Default_Ignorable_Code_Point} ]/u

/** Removes invisible characters, excess accents and whatever the page's input field doesn't accept. */
export function tidyName(name: string): string {
  return sanitizeNickname(name.replace(invisible, '')).replace(stackedMarks, '$1').replace(/\s+/g, ' ').trim()
}

/** Returns whether a name is visible, insults nobody, and doesn't pose as the site's staff. */
export function isNameAllowed(name: string): boolean {
  if (!visible.test(name)) return false
  const words = plainLetters(name).split(' ')
  return !words.some((word) => forbiddenWords.has(word) || forbiddenParts.some((part) => word.includes(part)))
}

/**
 * Returns a name in lower case without accents, with digits in words read as letters (`4dm1n` → `admin`) and three or
 * more of the same letter in a row reduced to one.
 */
function plainLetters(text: string): string {
  return text
    .normalize('NFKD')
    .toLowerCase()
    .replace(/(?<!\S)\d+(?!\S)/g, '')
    .replace(/[013457]/g, (digit) => lettersByDigit[digit]!)
    .replace(/[^a-z ]/g, '')
    .replace(/([a-z])\1{2,}/g, '$1')
}

const lettersByDigit: Readonly<Record<string, string>> = { 0: 'o', 1: 'i', 3: 'e', 4: 'a', 5: 's', 7: 't' }

/** Forbidden only as whole words, since harmless words contain them too. */
const forbiddenWords: ReadonlySet<string> = new Set([
  ...['admin', 'moderador', 'moderator', 'suporte', 'support', 'soporte'],
  ...['cu', 'cuzao', 'rola', 'puta', 'puto', 'putas', 'fdp', 'vsf', 'vtnc', 'pqp', 'viado', 'estupro'],
  ...['ass', 'anal', 'cunt', 'cock', 'fag', 'slut', 'rape', 'nazi'],
  ...['culo', 'verga', 'maricon', 'mierda', 'joder', 'chingar'],
])

const forbiddenParts: readonly string[] = [
  ...['administrador', 'administrator', 'zorbotest'],
  ...['caralho', 'buceta', 'boceta', 'arrombado', 'filhodaputa', 'foder', 'piroca', 'punheta'],
  ...['fuck', 'nigger', 'nigga', 'whore', 'bitch', 'faggot', 'hitler'],
  ...['pendejo', 'hijodeputa'],
]
