import { expect, test } from 'vitest'
import { formatSyncAge } from './syncStatus.ts'

const now = new Date(2026, 11, 23, 14, 30, 20).getTime()

test.each([
  [null, 'Ainda não sincronizado'],
  [now + 90_000, 'Atualizado agora'],
  [now - 59_000, 'Atualizado agora'],
  [now - 60_000, 'Atualizado há 1 min'],
  [now - 3_599_000, 'Atualizado há 59 min'],
  [new Date(2026, 11, 23, 0, 5).getTime(), 'Atualizado hoje às 00:05'],
  [new Date(2026, 11, 22, 23, 59).getTime(), 'Atualizado 22/12 às 23:59'],
])('describes the time %s as "%s"', (at, text) => {
  expect(formatSyncAge(at, now)).toBe(text)
})
