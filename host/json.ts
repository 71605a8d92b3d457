/** Far deeper than anything the site stores. Thousands of levels would overflow the database's stack. */
const mostLevels = 100

/** NUL and halves of a pair, such as a text that was cut inside of an emoji ends with. No database can hold them. */
const unstorable = /\\u(?:0000|d[89a-f])/i
const escapes = /\\u(d[89ab]..)\\u(d[c-f]..)|\\u(0000|d[89a-f]..)|\\./gi

/** The same JSON with texts that can be stored. */
export function storableJson(text: string): string {
  if (!unstorable.test(text)) return text
  return text.replace(escapes, (sequence, _high, _low, odd) => (odd ? '\\ufffd' : sequence))
}

/** Reads JSON from outside, in a form that can be stored. Throws when it is none, or nested too deeply. */
export function parseJson(text: string): unknown {
  const value: unknown = JSON.parse(storableJson(text))
  if (isDeeperThan(mostLevels, text)) throw new SyntaxError('JSON nested too deeply')
  return value
}

/** Looks at the text, since that is what the database gets: of two members with one name the value keeps the last. */
function isDeeperThan(levels: number, text: string): boolean {
  let depth = 0
  let isInside = false
  for (let at = 0; at < text.length; at += 1) {
    const mark = text[at]
    if (mark === '"') isInside = !isInside
    else if (isInside) at += mark === '\\' ? 1 : 0
    else if (mark === '[' || mark === '{') depth += 1
    else if (mark === ']' || mark === '}') depth -= 1
    if (depth > levels) return true
  }
  return false
}
