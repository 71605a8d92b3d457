import { globSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { guideCards } from '#content/guides/guideCards.data.ts'
import { footerColumns, navItems } from '#shell/chrome/navigation.data.ts'
import { KNOWLEDGE_GROUPS } from '#speedtest/home/knowledge.data.ts'
import { radarTargets } from '#speedtest/tools/radarTargets.data.ts'
import { TOOL_CARDS } from '#speedtest/tools/toolCards.data.ts'
import { publicPaths } from './support/publicPaths.ts'

/** These tests catch omissions that types and other tests miss, such as a new page that no menu links to. */

const pages = globSync('src/routes/**/*.tsx').flatMap((file) => {
  const source = readFileSync(file, 'utf8')
  const path = /createFileRoute\('(.+?)\/?'\)/.exec(source)?.[1]
  return path !== undefined && !path.startsWith('/adm') && source.includes('component:') ? [path || '/'] : []
})

test('`publicPaths` lists every page', () => {
  const visited = publicPaths.map((path) => path.replace(/^\/guias\/.+/, '/guias/$slug'))
  expect(pages.sort()).toEqual(visited.sort())
})

test('every page is linked from a menu or the list of tools', () => {
  const footer = footerColumns.flatMap(({ links }): { to: string }[] => [...links])
  const linked = new Set(['/jogo', ...[...navItems, ...footer, ...TOOL_CARDS].map(({ to }) => to)])
  expect(pages.filter((path) => !linked.has(path))).toEqual([])
})

test('the home page lists every guide, once', () => {
  const listed = KNOWLEDGE_GROUPS.flatMap((group) => group.guides)
  expect(listed.sort()).toEqual(guideCards.map(({ slug }) => slug).sort())
})

test('every service on the radar has a unique id', () => {
  expect(new Set(radarTargets.map(({ id }) => id)).size).toBe(radarTargets.length)
})

test('no two test files differ only in their extension', () => {
  // If two files differ only in their extension, the compiler checks just one of them.
  const names = globSync('src/**/*.test.{ts,tsx}').map((file) => file.replace(/x$/, ''))
  expect(names.filter((name, at) => names.indexOf(name) !== at)).toEqual([])
})

test('texts take the engine’s figures from the engine instead of repeating them', () => {
  const figureOfOurs =
    /\d+ (?:\p{L}+ )?(?:medições|measurements|mediciones|samples)|\d+ (?:pequenas|small|pequeñas) |(?:até|up to|hasta|a|to|ou|or|o) \d+ minut/iu
  const written = globSync('src/{content,routes,speedtest}/**/*.{ts,tsx}').flatMap((file) =>
    readFileSync(file, 'utf8')
      .split('\n')
      .flatMap((line, at) => (figureOfOurs.exec(line) ?? []).map((text) => `${file}:${at + 1}: ${text}`)),
  )
  expect(written).toEqual([])
})
