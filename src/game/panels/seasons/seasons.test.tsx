/*
 * Tests the pop-up, the lobby buttons and the results link for limited-time collections together
 * with the real calendar and live configuration. The clock is faked and set to a date in the
 * Christmas season, so each test decides which collections are live and how far a fade-out has
 * come. What was announced is remembered in local storage and by the page itself, so storage is
 * cleared before each test, and the configuration is reset after it.
 */
import { flushSync } from 'react-dom'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { eventById } from '#game/model/calendar/events.ts'
import { markSeasonSeen, nextUnseenSeason } from '#game/model/calendar/seasonCollections.ts'
import { applyLiveConfig } from '#game/model/live/apply.ts'
import { setCurrentLiveConfig } from '#game/model/live/state.ts'
import '#shell/theme.css'
import { NewSeasonPopup } from './NewSeasonPopup.tsx'
import { SeasonHudButtons } from './SeasonHudButtons.tsx'
import { SeasonResultLink } from './SeasonResultLink.tsx'

/** On this day, the collections of Christmas, New Year and summer are on sale. Christmas ends first. */
const christmas = '2026-12-21T12:00Z'

beforeEach(() => {
  localStorage.clear()
  vi.useFakeTimers()
  vi.setSystemTime(christmas)
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  setCurrentLiveConfig({})
})

/**
 * `flushSync` makes React render the state changes of the timers at once, so the next line can
 * read the page without waiting.
 */
const wait = (ms: number) => flushSync(() => vi.advanceTimersByTime(ms))
/**
 * Undefined if no pop-up is open.
 */
const announcedName = () => document.querySelector('[role=dialog]')?.ariaLabel
const press = (name: string | RegExp) =>
  flushSync(() => (page.getByRole('button', { name }).element() as HTMLElement).click())

/**
 * `show` renders the same pop-up again with another visibility, which keeps its state, as in a
 * lobby that is covered for a while.
 */
async function openPopup() {
  const [onShop, onActiveChange] = [vi.fn(), vi.fn()]
  const popup = (visible: boolean) => <NewSeasonPopup {...{ visible, onShop, onActiveChange }} />
  const { rerender } = await render(popup(true))
  return { onShop, onActiveChange, show: (visible: boolean) => rerender(popup(visible)) }
}

test('announces one collection after the other, starting with the one that ends first', async () => {
  const { onShop, onActiveChange, show } = await openPopup()
  expect([announcedName(), document.body.textContent]).toEqual(['Natal', expect.stringContaining('6 dias')])
  press('Agora não')
  // The second press falls into the fade-out and must not skip New Year.
  press('Agora não')
  // A card takes 260 ms to leave if another one follows. After 259 ms the old one is still there,
  // and 1 ms later the next appears.
  wait(259)
  expect(announcedName()).toBe('Natal')
  wait(1)
  expect(announcedName()).toBe('Ano-Novo')
  press('Agora não')
  // Nothing follows this one, so the whole pop-up fades out, which takes 320 ms.
  wait(320)
  expect([announcedName(), onActiveChange.mock.calls, onShop.mock.calls]).toEqual([
    undefined,
    [[true], [false]],
    [],
  ])
  // Becoming visible again starts a new search, which must not find the collections already put
  // off.
  await show(false)
  await show(true)
  expect(announcedName()).toBeUndefined()
})

test('leads to the shop, and announces the next collection another time', async () => {
  const { onShop, show } = await openPopup()
  press('Ver na loja')
  // The shop opens only after the fade-out.
  expect(onShop).not.toHaveBeenCalled()
  wait(320)
  expect([announcedName(), onShop.mock.calls]).toEqual([undefined, [['natal']]])
  // No other collection was announced right after the shop was opened. It takes a new appearance
  // of the pop-up.
  await show(false)
  await show(true)
  expect(announcedName()).toBe('Ano-Novo')
  // Hides the pop-up until the collection has ended.
  await show(false)
  vi.setSystemTime('2027-01-05T12:00Z')
  await show(true)
  expect(announcedName()).toBeUndefined()
})

test('stops announcing a collection that operators have closed when their configuration arrives', async () => {
  await openPopup()
  const { container } = await render(<SeasonResultLink onShop={vi.fn()} />)
  expect([announcedName(), container.textContent]).toEqual(['Natal', expect.stringContaining('Natal')])
  // No timer is advanced here, so both components must react to the configuration itself.
  flushSync(() => applyLiveConfig({ seasons: { natal: false } }))
  expect([announcedName(), container.textContent]).toEqual(['Ano-Novo', expect.stringContaining('Ano-Novo')])
})

test('announces a collection that operators have opened again when their configuration arrives', async () => {
  // Set before the first render, so the pop-up starts with nothing to announce.
  setCurrentLiveConfig({ seasons: { natal: false, anonovo: false, verao: false } })
  await openPopup()
  expect(announcedName()).toBeUndefined()
  flushSync(() => applyLiveConfig({}))
  expect(announcedName()).toBe('Natal')
})

test('marks no collection as seen before it is shown', async () => {
  await openPopup()
  press('Agora não')
  // Closes Christmas while its card fades out. The card stays until its timer ends, so the next
  // press still belongs to Christmas and is ignored. If New Year had replaced it early, that press
  // would have marked New Year as seen.
  flushSync(() => applyLiveConfig({ seasons: { natal: false } }))
  press('Agora não')
  wait(260)
  expect(announcedName()).toBe('Ano-Novo')
})

test('announces nothing twice, even if nothing can be stored', async () => {
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  // A different year than in the other tests, because the page remembers which collections it has announced.
  vi.setSystemTime('2029-12-21T12:00Z')
  await openPopup()
  for (const name of ['Natal', 'Ano-Novo', undefined]) {
    expect(announcedName()).toBe(name)
    if (name) press('Agora não')
    // Longer than both fade-outs, 260 and 320 ms.
    wait(400)
  }
  expect(nextUnseenSeason()).toBeNull()
})

test('remembers the last forty collections', () => {
  const natal = eventById('natal')!
  // Runs through 41 years, 2026 to 2066. Marking each one twice must add a single entry, so only
  // the oldest, 2026, is dropped from the forty.
  for (let year = 2026; year < 2067; year++) {
    vi.setSystemTime(`${year}-12-21T12:00Z`)
    markSeasonSeen(natal)
    markSeasonSeen(natal)
  }
  const seen = JSON.parse(localStorage.getItem('zorboclimb.seasonSeen.v1')!)
  // An entry joins the id and the end of the event, which tells the years apart. Christmas ends on
  // 27 December at 03:00 UTC.
  expect([seen.length, seen[0]]).toEqual([40, `natal:${Date.UTC(2027, 11, 27, 3)}`])
  vi.setSystemTime(christmas)
  // The entry for 2026 was dropped, so that year's Christmas counts as unseen again.
  expect(nextUnseenSeason()).toBe(natal)
})

test('links from the lobby to every collection, and from the results to the one that ends first', async () => {
  // Operators have closed the New Year collection and opened the June one, which gets no link because it has no end
  // date.
  setCurrentLiveConfig({ seasons: { anonovo: false, junina: true } })
  // 5 hours and 20 minutes before the end of Christmas at 03:00 UTC.
  vi.setSystemTime('2026-12-26T21:40Z')
  const onOpen = vi.fn()
  await render(<SeasonHudButtons onOpen={onOpen} />)
  const pills = [...document.querySelectorAll<HTMLElement>('.zorbo-pill')]
  expect(pills.map((pill) => [pill.ariaLabel, pill.dataset.available])).toEqual([['Natal · 05h 20m', 'true']])
  expect(pills[0]?.textContent).toMatch(/05h$/)
  press(/Natal/)

  await render(<SeasonResultLink onShop={onOpen} />)
  press(/Ver na loja/)
  // One call comes from the lobby button, the other from the results link.
  expect(onOpen.mock.calls).toEqual([['natal'], ['natal']])
  setCurrentLiveConfig({ seasons: { anonovo: false, natal: false } })
  const { container } = await render(<SeasonResultLink onShop={onOpen} />)
  expect(container.innerHTML).toBe('')
})
