/*
 * Scans the source for quoted game keys and checks each against the table of stored keys, then
 * checks the table for duplicates and foreign prefixes.
 */
import { globSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { storedKeys, tabKeys } from './storedKeys.data.ts'
import { gameKeyPrefix, storedKey } from './storedKeys.ts'

test('every key that the code uses has a row', () => {
  const files = globSync('src/**/*.{ts,tsx}', { exclude: ['**/*.test.*', '**/storedKeys*'] })
  const used = files.flatMap((file) => {
    // A template such as `zorboclimb.day:${id}` yields `zorboclimb.day:`, which `storedKey` can
    // match to a prefix row.
    const names = readFileSync(file, 'utf8').match(/['"`]zorboclimb\.[\w.:-]*/g) ?? []
    return names.map((name) => ({ file, name: name.slice(1) }))
  })
  // An empty scan would pass the next check.
  expect(used.length).toBeGreaterThan(20)
  expect(used.filter(({ name }) => !storedKey(name) && !tabKeys.includes(name))).toEqual([])
})

test('no key has two rows', () => {
  const keys = storedKeys.map(({ key }) => key)
  expect(new Set(keys).size).toBe(keys.length)
  expect(keys.filter((key) => !key.startsWith(gameKeyPrefix))).toEqual([])
})
