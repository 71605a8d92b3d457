/*
 * Checks the wording of the challenge in three languages and the choice of the link in it. The
 * mocked settings share one mutable object with the tests, which set `siteUrl` before they call
 * the code.
 */
import { afterEach, expect, test, vi } from 'vitest'

/**
 * Vitest moves `vi.mock` above the imports, so the object that its factory uses has to be hoisted
 * too.
 */
const settings = vi.hoisted(() => ({ siteUrl: '' }))
vi.mock('#shell/settings.ts', () => ({
  // A getter, so that the module, imported just once, sees the value that each test sets.
  get siteUrl() {
    return settings.siteUrl
  },
  defaultSiteUrl: 'https://default.example',
  previewHosts: { prefixes: ['preview--'], domains: ['preview.example'] },
}))
const { challengeText, siteAddress, siteAddressLabel } = await import('./challengeText.ts')

afterEach(() => vi.unstubAllGlobals())

const run = { height: 12_345, score: 9_200_000 }

test('challenges others in every language, and mentions the position if there is one', () => {
  settings.siteUrl = 'https://www.zorbo.example'
  expect(challengeText(run, 'pt', 3)).toBe(
    'Subi 12.345 m no Zorbo Climb (9.200.000 pontos) e fiquei em #3 no ranking! Duvido você bater meu recorde: https://www.zorbo.example',
  )
  expect(challengeText(run, 'en')).toBe(
    "I climbed 12,345 m in Zorbo Climb (9,200,000 points)! Bet you can't beat my record: https://www.zorbo.example",
  )
  expect(challengeText(run, 'es', 12)).toContain('puntos) y quedé #12 en el ranking! A que no superas')
  expect(siteAddressLabel()).toBe('zorbo.example')
})

test.each([
  ['https://zorbo.example', '', 'https://zorbo.example'],
  ['', 'https://jogo.example', 'https://jogo.example'],
  ['', 'http://localhost:3000', 'https://default.example'],
  ['', 'http://127.0.0.1:3000', 'https://default.example'],
  ['', 'https://preview--17.example', 'https://default.example'],
  ['https://a.preview.example', '', 'https://default.example'],
])('links to a site that others can reach (%s, %s)', (siteUrl, origin, expectedUrl) => {
  // A configured URL takes precedence, and the page's origin counts only if it is empty.
  settings.siteUrl = siteUrl
  vi.stubGlobal('location', { origin })
  expect(siteAddress()).toBe(expectedUrl)
})
