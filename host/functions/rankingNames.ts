import { sanitizeNickname } from '#game/account/ranking/nickname.ts'

/** What nobody sees, such as the fillers of Hangul, but for what joins emoji and makes flags. */
const invisible = /(?![\u200d\ufe0f\u{e0020}-\u{e007f}])\p{Default_Ignorable_Code_Point}/gu
/** No script needs more than three marks on a letter. */
const towers = /(\p{M}{3})\p{M}+/gu
const visible = /[^\p{M}\p{Default_Ignorable_Code_Point} ]/u

/** A name as the ranking shows it: nothing but what the page lets people type and others can read. */
export function tidyName(name: string): string {
  return sanitizeNickname(name.replace(invisible, '')).replace(towers, '$1').replace(/\s+/g, ' ').trim()
}

/** Nobody insults the others by his name, or passes for the house. */
export function isNameAllowed(name: string): boolean {
  if (!visible.test(name)) return false
  const words = plainLetters(name).split(' ')
  return !words.some((word) => forbiddenWords.has(word) || forbiddenParts.some((part) => word.includes(part)))
}

/** Lower case without accents, with figures in words read as the letters they stand for, and no letter drawn out. */
function plainLetters(text: string): string {
  return text
    .normalize('NFKD')
    .toLowerCase()
    .replace(/(?<!\S)\d+(?!\S)/g, '')
    .replace(/[013457]/g, (figure) => lettersOfFigures[figure]!)
    .replace(/[^a-z ]/g, '')
    .replace(/([a-z])\1{2,}/g, '$1')
}

const lettersOfFigures: Readonly<Record<string, string>> = { 0: 'o', 1: 'i', 3: 'e', 4: 'a', 5: 's', 7: 't' }

/** Short ones, which also occur within harmless words. */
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
