/*
 * Runs the goals panel and the after-run dialog in a real browser page, with the clock faked and
 * the mission record kept in local storage. Tests read the boards for the fixed time, write
 * progress with `reach`, render a component and press its buttons as a player would. Rewards are
 * checked through the `onReward` callback and the number of claim sounds. Timeouts run only when a
 * test moves the clock, and `flushSync` applies the resulting React updates before the next line
 * runs.
 */
import { flushSync } from 'react-dom'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { afterCloudCheck } from '#game/account/cloud/afterCloudCheck.ts'
import { audioEngine } from '#game/audio/audioEngine.ts'
import { announce } from '#game/model/announce.ts'
import { copyAppearance } from '#game/model/appearance.ts'
import { currentMissionBoards } from '#game/model/missions/boards.ts'
import type { Mission } from '#game/model/missions/drawBoard.ts'
import { claimMission, missionBoardEntry } from '#game/model/missions/progress.ts'
import { loadMissionRecord, saveMissionRecord } from '#game/model/missions/record.ts'
import type { GoalRunEntry } from '#game/model/missions/runProgress.ts'
import '#shell/theme.css'
import '#game/kit/dialog.css'
import { createMissionFormatters } from './createMissionFormatters.ts'
import { GoalsHudButton } from './GoalsHudButton.tsx'
import { GoalsPanel } from './GoalsPanel.tsx'
import { openGoalsPanel } from './openGoalsPanel.ts'
import { RunGoalsDialog } from './RunGoalsDialog.tsx'

// With `spy`, the real function still runs, but its calls can be replaced. One test below uses
// this to hold a claim back.
vi.mock('#game/account/cloud/afterCloudCheck.ts', { spy: true })

// At this time, the Christmas and New Year events are active, and the day ends in 90 minutes.
const evening = Date.parse('2026-12-26T01:30Z')

// Storage is emptied so that progress and claims don't carry over between tests. Timers not listed
// here, such as `setInterval`, stay real.
beforeEach(() => {
  localStorage.clear()
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'], now: evening })
})
// Some tests leave `Storage.prototype.setItem` failing, so it must be restored before the next
// test saves progress.
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const button = (name: string) => page.getByRole('button', { name, exact: true })
const tab = (name: string | RegExp) => page.getByRole('tab', { name })
const dialog = page.getByRole('dialog', { name: 'Metas' })
/**
 * Only works after the test has spied on `audioEngine.sfx`, because `vi.mocked` changes the type
 * but not the function.
 */
const celebrations = () => vi.mocked(audioEngine.sfx).mock.calls.filter(([name]) => name === 'claim').length

/**
 * Sets the missions' progress to a share of their targets: with a target of 900, a share of 1
 * stores 900 and 0.5 stores 450. The record is saved before the announcement, so that components
 * that respond to it read the new progress.
 */
function reach(missions: readonly Mission[], share = 1) {
  const record = loadMissionRecord()
  for (const mission of missions)
    missionBoardEntry(mission, record).p[mission.tpl.id] = mission.target * share
  saveMissionRecord(record)
  announce('zorbo:missions')
}

/**
 * Makes writes to storage fail as if it were full, until the returned spy is restored. Call it
 * after `reach`, which has to save.
 */
function fillStorage() {
  return vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
}

test('shows when each board ends, and the daily board once no event is on', async () => {
  await render(<GoalsPanel visible onReward={() => {}} />)
  flushSync(openGoalsPanel)
  await expect.element(dialog.getByText('Novas metas todo dia')).toBeVisible()
  await expect.element(dialog.getByText('01h 30m')).toBeVisible()

  await tab('Temporada').click()
  vi.advanceTimersByTime(160)
  await expect.element(dialog.getByText('Natal', { exact: true }).last()).toBeVisible()
  expect(dialog.getByRole('listitem').elements()).toHaveLength(7)
  await tab('Ano-Novo').click()
  vi.advanceTimersByTime(160)
  await expect.element(dialog.getByText('Complete todas e ganhe:', { exact: false })).toBeVisible()

  // Jumps past the end of both events without running pending timeouts. The announcement makes the
  // panel look at the boards again, while its selected tab still belongs to an event that is over.
  vi.setSystemTime(Date.parse('2027-01-03T12:00Z'))
  flushSync(() => announce('zorbo:missions'))
  await expect.element(tab('Diárias')).toHaveAttribute('aria-selected', 'true')
  await expect.element(dialog.getByText('Novas metas todo dia')).toBeVisible()
  expect(tab(/Temporada/).elements()).toHaveLength(0)
})

test('pays a goal once, and explains why a reward could not be claimed', async () => {
  vi.spyOn(audioEngine, 'sfx')
  const onReward = vi.fn()
  const { daily, weekly } = currentMissionBoards()
  // Two daily goals and all five weekly ones are completed, which gives the 7 rewards in the
  // button's name below. The third daily goal stays open.
  reach([daily[0]!, daily[1]!, ...weekly])
  const view = (visible: boolean) => (
    <>
      <GoalsHudButton />
      <GoalsPanel visible={visible} onReward={onReward} />
    </>
  )
  const { rerender } = await render(view(true))
  // The total of 22 is made up of 3 daily, 5 weekly and 14 event goals. Completed goals don't
  // count towards the first number until they are claimed.
  await page.getByRole('button', { name: 'Metas · 0/22 · 7 para pegar' }).click()
  const claims = dialog.getByRole('button', { name: 'Pegar' })

  const storage = fillStorage()
  await page.viewport(360, 560)
  await claims.first().click()
  // The message is visible even if the list is longer than the window.
  const refusal = dialog.getByText('Não foi possível guardar o prêmio. Tente novamente.')
  await expect.element(refusal).toBeInViewport()
  await page.viewport(414, 896)
  // A claim that couldn't be stored must neither pay nor celebrate.
  expect([onReward.mock.calls.length, celebrations()]).toEqual([0, 0])
  storage.mockRestore()
  // Keeps the element itself, because `claims` is searched anew at each use and its positions
  // shift once the first button is gone.
  const next = claims.nth(1).element()
  const { top } = next.getBoundingClientRect()
  await claims.first().click()
  // The focus moves to the next reward that can be claimed. Its button stays in place for players who claim quickly.
  expect(document.activeElement).toBe(next)
  expect(next.getBoundingClientRect().top).toBe(top)
  expect([onReward.mock.calls.length, celebrations()]).toEqual([1, 1])
  await expect.element(dialog.getByRole('img', { name: 'Resgatada' })).toBeVisible()
  expect(dialog.getByText('Não foi possível', { exact: false }).elements()).toHaveLength(0)

  // Another tab claims the second goal first. Events are suppressed, so that this page doesn't notice.
  const send = vi.spyOn(window, 'dispatchEvent').mockReturnValue(true)
  // Writes the claim to the shared record directly, so the panel still offers a button for this
  // goal.
  claimMission(daily[1]!)
  send.mockRestore()
  await claims.first().click()
  await expect.poll(() => dialog.getByRole('img', { name: 'Resgatada' }).elements().length).toBe(2)
  // The press finds the goal already claimed. It updates the picture, but both counts stay at 1,
  // as nothing was paid here.
  expect([onReward.mock.calls.length, celebrations()]).toEqual([1, 1])

  // Hides the panel without closing it, so that it is still open when it becomes visible again.
  await rerender(view(false))
  expect(dialog.elements()).toHaveLength(0)
  await rerender(view(true))
  await expect.element(dialog).toBeVisible()
  // Screen readers announce claims, but not the goals that were claimed before the panel appeared.
  expect(dialog.getByRole('status').getByRole('img').elements()).toHaveLength(0)
  flushSync(() => announce('zorbo:close-panels'))
  expect(dialog.elements()).toHaveLength(0)
})

/**
 * By default, the run ended with the goal completed.
 */
const entry = (m: Mission, before: number, after = m.target): GoalRunEntry => ({ m, before, after })

/**
 * Renders the dialog with goals that went from 0 to their target in this run. The sound is spied
 * on before rendering, because the dialog celebrates as soon as it appears. Tests that claim
 * rewards call `reach` first, since the entries passed here don't change the record.
 */
function openRunGoals(done: Mission[], near: GoalRunEntry[] = [], hasGrandPrize = false) {
  vi.spyOn(audioEngine, 'sfx')
  const onClose = vi.fn()
  const onReward = vi.fn()
  const grand = hasGrandPrize ? [{ board: 'weekly' as const, bonus: { coins: 1000 } }] : []
  const screen = render(
    <RunGoalsDialog
      done={done.map((m) => entry(m, 0))}
      near={near}
      grand={grand}
      look={copyAppearance()}
      onReward={onReward}
      onClose={onClose}
    />,
  )
  return screen.then(() => ({ onClose, onReward }))
}

test('after a run, claims everything with one press and closes when the player has seen it', async () => {
  const { weekly } = currentMissionBoards()
  reach(weekly)
  const { onClose, onReward } = await openRunGoals(weekly.slice(0, 2), [], true)
  await expect.element(page.getByText('Todas as metas semanais concluídas!')).toBeVisible()
  // Completing several goals is celebrated only once.
  expect(celebrations()).toBe(1)
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByText('Grande prêmio coletado!')).toBeVisible()
  // The press adds two sounds to the one from opening, so the count is 1 + 2 = 3.
  expect([onReward.mock.calls.length, celebrations()]).toEqual([2, 3])
  expect(page.getByRole('img', { name: 'Resgatada' }).elements()).toHaveLength(2)
  await expect.element(button('Continuar')).toBeVisible()

  // The dialog closes by itself 650 + 240 = 890 ms after the claim. The time is advanced in two
  // steps, so that React applies the updates of the first before the clock moves on.
  flushSync(() => vi.advanceTimersByTime(650))
  expect(onClose).not.toHaveBeenCalled()
  vi.advanceTimersByTime(240)
  expect(onClose).toHaveBeenCalledTimes(1)
})

test('after a run, closes only once if the player leaves while a claim waits for the network', async () => {
  const { daily } = currentMissionBoards()
  reach(daily)
  const { onClose, onReward } = await openRunGoals(daily)
  let pay = () => {}
  // Stores the claim callback instead of calling it, so that the test decides when the check is
  // finished. Only the next call is replaced.
  vi.mocked(afterCloudCheck).mockImplementationOnce((_, claim) => {
    pay = claim
  })
  await button('Resgatar tudo').click()
  await userEvent.keyboard('{Escape}')
  vi.advanceTimersByTime(240)
  expect(onClose).toHaveBeenCalledTimes(1)
  // The check finishes after the dialog has closed. The reward is still paid, but the 890 ms that
  // would close the dialog after a claim must not call `onClose` again.
  flushSync(pay)
  flushSync(() => vi.advanceTimersByTime(650))
  vi.advanceTimersByTime(240)
  expect([onReward.mock.calls.length, onClose.mock.calls.length]).toEqual([1, 1])
})

test('after a run, keeps rewards that could not be stored but lets the player leave', async () => {
  const { daily } = currentMissionBoards()
  reach(daily)
  const { onClose, onReward } = await openRunGoals(daily)
  // Fails only the writes from here on, as the completed goals are already saved.
  fillStorage()
  await button('Resgatar tudo').click()
  await expect.element(page.getByText('Não foi possível guardar', { exact: false })).toBeVisible()
  expect(page.getByRole('button', { name: 'Pegar' }).elements()).toHaveLength(3)
  // The single celebration is the one from opening the dialog.
  expect([onReward.mock.calls.length, celebrations()]).toEqual([0, 1])
  // This is far longer than the 890 ms after which a successful claim closes the dialog, so a
  // refused one must wait for the player.
  vi.advanceTimersByTime(5000)
  expect(onClose).not.toHaveBeenCalled()
  await button('Continuar').click()
  vi.advanceTimersByTime(240)
  expect(onClose).toHaveBeenCalledTimes(1)
})

test('after a run that completed no goal, shows the progress', async () => {
  const [goal] = currentMissionBoards().daily
  // The run took the goal from 10 to 30, which is shown as a gain of 20.
  const { onClose } = await openRunGoals([], [entry(goal!, 10, 30)])
  await expect.element(page.getByRole('dialog', { name: 'Progresso da corrida' })).toBeVisible()
  await expect.element(page.getByText('+20')).toBeVisible()
  expect(celebrations()).toBe(0)
  await userEvent.keyboard('{Escape}')
  vi.advanceTimersByTime(240)
  expect(onClose).toHaveBeenCalledTimes(1)
})

test('shows time in whole minutes', () => {
  // Only the two fields that the formatters read are given. The target of 900 seconds is 15
  // minutes, and 130 seconds are rounded down to 2.
  const { progress, gain } = createMissionFormatters({ tpl: { id: 'time' }, target: 900 } as Mission)
  expect([progress(130), progress(420), gain(120)]).toEqual(['2/15 min', '7/15 min', '+2 min'])
})
