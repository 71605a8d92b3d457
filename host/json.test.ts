/*
 * Checks which values `parseJson` changes so that they can be stored, and which texts make it
 * throw.
 */
import { expect, test } from 'vitest'
import { parseJson } from './json.ts'

test.each([
  ['"C:\\\\u0000 \\ud83d\\ude00 \\u0000 \\ud83d"', 'C:\\u0000 \ud83d\ude00 \ufffd \ufffd'],
  ['{"\\ude00":1,"__proto__":{"a":"\\u0000"}}', JSON.parse('{"\ufffd":1,"__proto__":{"a":"\ufffd"}}')],
  ['[1e131071,-1e300,5e-324,-0.25,1767225600000]', [2 ** 53 - 1, 1 - 2 ** 53, 0, -0.25, 1767225600000]],
  ['{"a":[[[]]],"a":1}', { a: 1 }],
])('%s is parsed into a value that can be stored', (text, value) => {
  expect(parseJson(text)).toEqual(value)
})

// The 101 nested arrays are one level more than allowed: the innermost one is reached with no
// levels left.
test.each([
  '',
  '{"a"}',
  // Invalid JSON must not be repaired, because a repair could change its meaning.
  '{"a\\ud8".":1}',
  '['.repeat(101) + ']'.repeat(101),
  `${'{"a":'.repeat(9000)}1${'}'.repeat(9000)}`,
])('%.20s is refused', (text) => {
  expect(() => parseJson(text)).toThrow(SyntaxError)
})
