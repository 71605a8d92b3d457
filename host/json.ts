/** Far deeper than anything the site stores. Thousands of levels would overflow the database's stack. */
const mostLevels = 100

/** Reads JSON from outside; throws when it is none, or when it is nested too deeply. */
export function parseJson(text: string): unknown {
  const value: unknown = JSON.parse(text)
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
