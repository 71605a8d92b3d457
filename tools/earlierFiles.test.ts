/*
 * Simulates four builds on chosen days in a temporary folder and compares which files are set
 * aside after each.
 */
import { mkdirSync, mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { setFilesAside } from './earlierFiles.ts'

test('a build’s files are kept for a week after the next build, however old they are', () => {
  const folder = mkdtempSync(join(tmpdir(), 'zorbo-build-'))
  const assets = join(folder, 'client/assets')
  mkdirSync(assets, { recursive: true })
  const build = (file: string, day: number) => {
    setFilesAside(folder, new Date(2027, 0, day))
    writeFileSync(join(assets, file), '')
    return readdirSync(join(folder, 'earlier/assets'))
  }
  // Age counts from the day a file was set aside: `a.js` is stamped on day 20, so it survives day
  // 25 but not day 28.
  expect([build('a.js', 1), build('b.js', 20), build('c.js', 25), build('d.js', 28)]).toEqual([
    [],
    ['a.js'],
    ['a.js', 'b.js'],
    ['b.js', 'c.js'],
  ])
  rmSync(folder, { recursive: true })
})
