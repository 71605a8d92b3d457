import { sanitizeNickname } from '#game/account/ranking/nickname.ts'

/** A name as the ranking shows it: nothing but what the page lets people type, with single spaces. */
export function tidyName(name: string): string {
  return sanitizeNickname(name).replace(/\s+/g, ' ').trim()
}

/** Nobody insults the others by his name, or passes for the house. */
export function isNameAllowed(name: string): boolean {
  if (!name) return false
  const words = plainLetters(name).split(' ')
  return !words.some((word) => forbiddenWords.has(word) || forbiddenParts.some((part) => word.includes(part)))
}

/** Lower case without accents, with figures read as the letters they stand for, and no letter drawn out. */
function plainLetters(text: string): string {
  return text
    .normalize('NFKD')
    .toLowerCase()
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
