import { afterEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { GameHealthSection } from './GameHealthSection.tsx'

afterEach(() => vi.restoreAllMocks())

test('rounds halves up', async () => {
  vi.spyOn(window, 'fetch').mockImplementation(async () => Response.json([]))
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
