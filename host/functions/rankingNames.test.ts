import { expect, test } from 'vitest'
import { isNameAllowed, tidyName } from './rankingNames.ts'

test.each([
  'Vini Gabriel',
  'Kkkkk',
  'Cassandra',
  'Ana Lúcia',
  'Tucupi',
  '李雷',
  '🐰',
  'Zorbo 10',
  'Bia 455',
  'अनिँ',
  '👩‍🚀',
  '🏴󠁧󠁢󠁥󠁮󠁧󠁿',
])('%s is allowed', (name) => {
  expect(isNameAllowed(tidyName(name))).toBe(true)
})

test.each([
  '',
  ' !? ',
  'ADMIN',
  'Adm1n',
  'fuuuuck',
  'Filho da Puta',
  'p.u.t.a',
  'Búceta',
  '\u3164\u115f',
  '\u200d \ufe0f',
  '\u0301',
  'fu\u3164ck',
])('%j is not allowed', (name) => {
  expect(isNameAllowed(tidyName(name))).toBe(false)
})

test('a letter in a name keeps at most three combining marks', () => {
  expect(tidyName(`A${'\u0301\u0302'.repeat(50)}na`)).toBe('A\u0301\u0302\u0301na')
})
