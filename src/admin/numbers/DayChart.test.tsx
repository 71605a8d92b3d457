/*
 * Renders the chart in a real browser and measures its bars, once with numbers above them (7 days)
 * and once without (30 days).
 */
import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import '#shell/theme.css'
import { DayChart } from './DayChart.tsx'

test.each([7, 30])('with %i days, the height of each bar is proportional to its value', async (days) => {
  const bars = Array.from({ length: days }, (_, day) => ({
    label: `${day + 1}/3`,
    value: [50, 95, 100][day] ?? 0,
  }))
  const screen = await render(<DayChart title="Visitas" bars={bars} />)
  const columns = Array.from(screen.getByRole('img').element().children)
  const heights = columns.map((column) => column.lastElementChild!.getBoundingClientRect().height)
  // Heights are compared with the third bar, the highest. The fourth day has the value 0, so its
  // bar has just the minimum height of 2 pixels.
  const shares = heights.slice(0, 3).map((height) => Math.round((100 * height) / heights[2]!))
  expect([...shares, heights[3]]).toEqual([50, 95, 100, 2])
})
