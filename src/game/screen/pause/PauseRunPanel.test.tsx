/*
 * Renders the pause panel, the statistics list and the currency badges in a real browser, since
 * the number of goal rows depends on measured heights. The `pause` helper builds a pause screen of
 * a chosen height around the panel, and `rows` reads what ended up on the page. Missions and
 * achievements come from the stored records, so tests that need progress write it there before
 * they render.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { newRunCounters } from '#game/model/achievements/finishedRun.ts'
import { loadAchievements, recordAchievementCounters } from '#game/model/achievements/record.ts'
import { copyAppearance } from '#game/model/appearance.ts'
import { currentMissionList, missionBoardEntry } from '#game/model/missions/progress.ts'
import { loadMissionRecord, saveMissionRecord } from '#game/model/missions/record.ts'
import { CarrotSpendBadge, CurrencyGainBadge } from '#game/screen/hud/CurrencyBadges.tsx'
import { GameWorld } from '#game/world/gameWorld.ts'
import '#game/screen/stage/game.css'
import { PauseRunPanel } from './PauseRunPanel.tsx'
import { RunStatsList } from './RunStatsList.tsx'

// The test about minutes replaces `Date`; without this, later tests would go on with its clock.
afterEach(() => vi.useRealTimers())

/**
 * A new world fills in the fields not named here, which is why the list test expects zeros for
 * perfects, streak and jumps.
 */
const stats = { ...new GameWorld().stats, height: 19.6, score: 1234, time: 130, carrots: 3 }

/**
 * Puts 100 px above the panel and `heightBelow` under it. The key makes React replace the lower
 * block rather than resize it. The 7 collected carrots differ from the 3 in `stats`, so a test can
 * tell which number the panel shows.
 */
function pause(height: number, start = loadAchievements(), heightBelow = 50) {
  const world = new GameWorld()
  Object.assign(world, { stats, orangeCollected: 7 })
  return (
    <div className="zorbo-game">
      <div className="zorbo-pause-screen" style={{ height, padding: 0, gap: 8 }}>
        <div style={{ height: 100 }} />
        <PauseRunPanel
          engine={world}
          evidence={newRunCounters()}
          look={copyAppearance()}
          start={start}
          onGoals={() => {}}
        />
        <div key={heightBelow} style={{ height: heightBelow }} />
      </div>
    </div>
  )
}

const rows = (part: string) => [...document.querySelectorAll(`.zorbo-pause-${part} .zorbo-pause-row`)]

// A screen of height 0 leaves no room, yet one goal row must stay. The counts are polled because
// the rows settle only after the panel has been measured.
test('shows the run’s stats, and as many goals as fit', async () => {
  await page.viewport(400, 900)
  const screen = await render(pause(0))
  // Takes the thousands separator from the browser's own locale, and expects a height of 19.6 to
  // be rounded down to 19.
  expect(screen.container.textContent).toContain('19 m · 1.234 pts'.replace('.', (1234).toLocaleString()[1]!))
  expect(screen.container.textContent).toContain('Cenouras7')
  await expect.poll(() => rows('goals').length).toBe(1)
  await screen.rerender(pause(800))
  await expect.poll(() => rows('goals').length).toBeGreaterThan(4)
  // Like the button that ends the run, and the question that replaces it.
  for (const heightBelow of [50, 150, 50]) {
    await screen.rerender(pause(800, undefined, heightBelow))
    // Content taller than the screen would make `scrollHeight` exceed `clientHeight`, so this
    // catches one row too many after the block below has changed.
    const { scrollHeight, clientHeight } = document.querySelector('.zorbo-pause-screen')!
    expect(scrollHeight).toBeLessThanOrEqual(clientHeight)
  }
  // The helper passes `onGoals` but no `onAchievements`, so only the first heading has a button.
  expect(
    page
      .getByRole('button')
      .elements()
      .map(({ textContent }) => textContent),
  ).toEqual(['Ver todas as metas'])
})

test('shows goals about time in minutes, and what this run added to them', async () => {
  // Moves the clock forward day by day until the daily goals include one measured in minutes.
  const day = 86_400_000
  const findTimeGoal = (now: number) =>
    currentMissionList(now).find(({ m }) => m.tpl.id === 'time' && m.board === 'daily')
  let now = Date.parse('2026-01-01T15:00Z')
  while (!findTimeGoal(now)) now += day
  // Replaces nothing but `Date`; real timers must go on for rendering and waiting.
  vi.useFakeTimers({ now, toFake: ['Date'] })
  const { m } = findTimeGoal(now)!
  const record = loadMissionRecord()
  // With 70 seconds saved and 130 from this run, the goal stands at 200 seconds. The text shows 3
  // full minutes and a gain of 2, while the progress bar keeps the seconds.
  missionBoardEntry(m, record).p.time = 70
  saveMissionRecord(record)

  await render(pause(900))
  const row = rows('goals').find((row) => row.textContent?.includes('min'))!
  expect(row.querySelector('.zorbo-pause-count')!.textContent).toBe(`3/${m.target / 60} min+2 min`)
  expect(row.querySelector('[role="progressbar"]')).toHaveAttribute('aria-valuenow', '200')
})

test('lists badges earned in the run first', async () => {
  // Must be read before the counters are recorded, as the panel finds new badges by comparing this
  // record with the stored one.
  const before = loadAchievements()
  recordAchievementCounters({}, { height: 160 })
  await render(pause(900, before))
  expect(rows('ach')).toHaveLength(2)
  expect(rows('ach')[0]).toHaveAttribute('data-done', 'true')
  expect(rows('ach')[0]!.textContent).toContain('Concluída')
})

test('lists the stats of a run', async () => {
  const gems = { ruby: 1, emerald: 2, diamond: 3 }
  const screen = await render(
    <RunStatsList stats={{ ...stats, time: 7.9 }} gems={gems} earned={9} streakRecord stars={4} />,
  )
  // An entry's text runs together: 1, 2 and 3 gems and 4 stars read as `1234`. The star for a
  // streak record is an icon and adds no text, and 7.9 seconds are cut to 7.
  expect([...screen.container.querySelectorAll('dd')].map(({ textContent }) => textContent)).toEqual([
    '3+9',
    '1234',
    '0',
    '0×',
    '0:07',
    '0',
  ])
})

test('shows what was gained and spent', async () => {
  const screen = await render(<CurrencyGainBadge r={{ orange: 25, ruby: 2, emerald: 0, diamond: 1 }} pixel />)
  const pills = () =>
    [...screen.container.querySelectorAll<HTMLElement>('.zorbo-reward-pop')].map(
      ({ textContent, style }) => `${textContent} ${style.animationDelay}`,
    )
  // Currencies with 0 are left out and cause no delay: the diamond follows the ruby by one step of
  // 120 ms, although the emerald stands between them.
  expect(pills()).toEqual(['+25 0ms', '+2 120ms', '+1 240ms'])
  await screen.rerender(<CurrencyGainBadge r={{ orange: 0, ruby: 0, emerald: 0, diamond: 0 }} pixel />)
  expect(screen.container.innerHTML).toBe('')
  await screen.rerender(<CarrotSpendBadge n={50} pixel={false} />)
  expect(pills()).toEqual(['−50 0ms'])
})
