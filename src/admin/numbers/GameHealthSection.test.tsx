/*
 * Checks the figures of the section against made-up events and rankings. `fetch` is replaced in
 * each test, so the rankings come from the mock, while the events are passed in as a prop.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { GameHealthSection } from './GameHealthSection.tsx'

afterEach(() => vi.restoreAllMocks())

test('rounds halves up', async () => {
  vi.spyOn(window, 'fetch').mockImplementation(async () => Response.json([]))
  // Ids repeat after `visitors` rows. With 2645 starts by 2300 visitors, the last 345 rows reuse
  // the ids 0 to 344, which makes 2645 / 2300 = 1.15 runs per player.
  const events = (event: string, visitors: number, count = visitors) =>
    Array.from({ length: count }, (_, at) => ({
      ...{ event, visitor_id: `${at % visitors}`, source: null, channel: null },
      created_at: new Date().toISOString(),
    }))
  const all = [
    ...events('page_view', 4000),
    ...events('game_start', 2300, 2645),
    ...events('velmora_click', 6),
  ]
  const screen = await render(<GameHealthSection ev={all} days={1} />)
  // Exactly 1.15, 57.5% and 0.15%.
  for (const [label, value] of [
    ['Partidas por jogador', '1.2'],
    ['Visitantes que jogam', '58%'],
    ['CTR Velmora', '0.2%'],
  ] as const)
    expect.soft(screen.getByText(label).element().parentElement!.textContent).toBe(label + value)
})

test('compares the modes over the same time, even if a ranking has more runs than are read', async () => {
  vi.spyOn(window, 'fetch').mockImplementation(async (url) => {
    const { pathname, searchParams } = new URL(String(url))
    // In any span of time, the classic ranking has two runs for each adventure run, so its share
    // is 2 / 3, or 67%. Comparing all the runs read would give 50%, as both rankings fill the same
    // limit.
    const minutesApart = pathname.endsWith('/zorbo_adv_leaderboard') ? 2 : 1
    const first = Number(searchParams.get('offset'))
    // Every page is full, so reading stops at the limit of runs and not at the end of the table.
    const runs = Array.from({ length: Number(searchParams.get('limit')) }, (_, at) => ({
      ...{ height: 100, style: 'vector', relics: null },
      created_at: new Date(Date.now() - (first + at) * minutesApart * 60_000).toISOString(),
    }))
    return Response.json(runs)
  })
  const screen = await render(<GameHealthSection ev={[]} days={30} />)
  await expect.element(screen.getByText(/· 67%$/)).toBeVisible()
  // All other figures count every run that was read.
  await expect.element(screen.getByText('10.000 · 100%')).toBeVisible()
})
