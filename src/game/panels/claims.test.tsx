/**
 * Simulates a player who keeps claiming rewards. Between the claims, in random order, another tab claims rewards too,
 * storage fills up, runs are played, and days, weeks and events end before the page notices.
 */
import { flushSync } from 'react-dom'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { audioEngine } from '#game/audio/audioEngine.ts'
import { notSavedText } from '#game/kit/notSaved.ts'
import { copyAppearance } from '#game/model/appearance.ts'
import { addCosts, type CostRecord, currencies } from '#game/model/cost.ts'
import { dailyRewardConfig } from '#game/model/daily/dailyConfig.ts'
import { claimDailyReward, loadDailyRecord } from '#game/model/daily/dailyRewards.ts'
import {
  boardBonus,
  claimMission,
  currentMissionList,
  missionBoardKey,
} from '#game/model/missions/progress.ts'
import { loadMissionRecord } from '#game/model/missions/record.ts'
import {
  addRunToMissions,
  missionProgressSnapshot,
  missionRunSummary,
} from '#game/model/missions/runProgress.ts'
import type { MissionRun } from '#game/model/missions/templates.ts'
import type { RunGoalsResult } from '#game/model/runOutcome.ts'
import { seededRandom } from '#game/model/seededRandom.ts'
import { readInventory } from '#game/model/wallet/inventory.ts'
import { createObservable } from '#shell/observable.ts'
import { useObservable } from '#shell/useObservable.ts'
import { DailyRewardsDialog } from './daily/DailyRewardsDialog.tsx'
import { DailyRewardsPill } from './daily/DailyRewardsPill.tsx'
import { GoalsHudButton } from './goals/GoalsHudButton.tsx'
import { GoalsPanel } from './goals/GoalsPanel.tsx'
import { RunGoalsDialog } from './goals/RunGoalsDialog.tsx'

beforeEach(() => {
  localStorage.clear()
  vi.useFakeTimers({ now: Date.parse('2026-12-01T12:00Z') })
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const hourMs = 3_600_000

test.each([3, 5])('pays every reward once, and celebrates only payments (seed %d)', async (seed) => {
  const random = seededRandom(seed)
  const pick = <T,>(list: readonly T[]) => list[Math.floor(random() * list.length)]!
  const sounds = vi.spyOn(audioEngine, 'sfx')
  const lobby = new Lobby()
  await lobby.open()
  const ledger = new Ledger()
  const told: string[] = []
  let paid = 0

  const press = (buttons: HTMLButtonElement[]) => {
    const told = lobby.press(pick(buttons), random() < 0.2 ? 2 : 1)
    lobby.wait(pick([0, 300, 1000]))
    return told
  }
  const rewards = () => lobby.buttons().filter(isClaim)
  const steps: (() => unknown)[] = [
    ...Array.from({ length: 8 }, () => () => press(rewards().length > 0 ? rewards() : lobby.buttons())),
    ...Array.from({ length: 4 }, () => () => press(lobby.buttons())),
    ...Array.from({ length: 3 }, () => () => lobby.climb(random())),
    () => lobby.wait(31_000),
    () => lobby.skip(pick([1, 5, 24, 24, 60]) * hourMs),
    () => lobby.inOtherTab(() => claimMission(pick(currentMissionList()).m), random() < 0.5),
    () => lobby.inOtherTab(claimDailyReward, random() < 0.5),
    () => lobby.inOtherTab(() => addRunToMissions(run(random())), random() < 0.5),
    () => lobby.fillStorage(random() < 0.3 ? pick([0, 5, 40, 300]) : Infinity),
    () => (random() < 0.3 ? lobby.reload() : 'rests'),
  ]
  for (let step = 0; step < 60; step++) {
    sounds.mockClear()
    lobby.mayCelebrate = false
    const before = lobby.claims
    told.push(String(await pick(steps)()))
    const story = `step ${step}: ${told.slice(-8).join(' | ')}`
    const { amounts, owed } = ledger.settle()
    expect(amounts, story).toEqual(owed)
    const isPaid = Object.values(owed).some((amount) => amount > 0)
    const celebrated = sounds.mock.calls.some(([name]) => name === 'claim')
    if (isPaid && lobby.claims > before) paid++
    if (lobby.claims === before)
      expect(lobby.failedSilently(), `${story} does not explain why nothing was paid`).toBe(false)
    if (celebrated && !lobby.mayCelebrate) expect(isPaid, `${story} celebrates without a payment`).toBe(true)
  }
  expect(paid).toBeGreaterThan(2)
  await lobby.close()
})

/** Compares the growth of the player's balances with the rewards marked as claimed. */
class Ledger {
  private readonly settled = new Set<string>()
  private readonly rewards = new Map<string, CostRecord>()
  private balance = this.count()

  /**
   * Returns how much the balances have grown since the last call, and the total value of the rewards newly marked as
   * claimed.
   */
  settle() {
    for (const { m } of currentMissionList()) {
      this.rewards.set(`${missionBoardKey(m)} ${m.tpl.id}`, m.reward)
      this.rewards.set(`${missionBoardKey(m)} bonus`, boardBonus(m.board) ?? {})
    }
    const { claims } = loadDailyRecord()
    const claimed = Object.entries(loadMissionRecord()).flatMap(([board, { c, b }]) =>
      [...c, ...(b ? ['bonus'] : [])].map((id) => `${board} ${id}`),
    )
    if (claims > 0) {
      claimed.push(`day ${claims}`)
      this.rewards.set(`day ${claims}`, dailyRewardConfig().days[(claims - 1) % 7]!)
    }
    let owed: CostRecord = noAmounts
    for (const key of claimed) {
      if (this.settled.has(key)) continue
      this.settled.add(key)
      owed = addCosts(owed, this.rewards.get(key)!)
    }
    const balance = this.count()
    const amounts = Object.fromEntries(currencies.map((name) => [name, balance[name] - this.balance[name]]))
    this.balance = balance
    return { amounts, owed }
  }

  private count(): Required<CostRecord> {
    const { wallet, wardrobe, stars } = readInventory()
    const { ruby, emerald, diamond } = wallet
    return { coins: wardrobe.coins, ruby, emerald, diamond, star: stars }
  }
}

const noAmounts = { coins: 0, ruby: 0, emerald: 0, diamond: 0, star: 0 }

/** Renders the lobby's reward buttons and their dialogs, and the dialog with a run's goals. */
class Lobby {
  /** The number of claims paid on this page. */
  claims = 0
  /** Whether the game may celebrate a reward that was paid earlier, such as a grand prize. */
  mayCelebrate = false
  private readonly news = createObservable<RunGoalsResult | null>(null)
  private screen: Awaited<ReturnType<typeof render>> | undefined

  private readonly View = () => {
    const run = useObservable(this.news)
    const onReward = () => void this.claims++
    return (
      <section className="zorbo-game">
        <GoalsHudButton />
        <DailyRewardsPill />
        <GoalsPanel visible={!run} onReward={onReward} />
        <DailyRewardsDialog visible={!run} onReward={onReward} />
        {run && <RunGoalsDialog {...run} onReward={onReward} onClose={() => this.news.set(null)} />}
      </section>
    )
  }

  async open() {
    this.screen = await render(<this.View />)
  }

  async close() {
    await this.screen!.unmount()
    this.news.set(null)
  }

  async reload() {
    await this.close()
    await this.open()
    return 'reloads'
  }

  buttons(): HTMLButtonElement[] {
    const [window = document] = [...document.querySelectorAll('[aria-modal="true"]')].slice(-1)
    return [...window.querySelectorAll<HTMLButtonElement>('button:enabled')]
  }

  press(button: HTMLButtonElement, times: number) {
    const name = button.ariaLabel ?? button.textContent
    this.mayCelebrate = Boolean(this.news.view()?.grand.length)
    for (let click = 1; click <= times; click++) {
      flushSync(() => button.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: click })))
    }
    this.pressed = isClaim(button) ? button : undefined
    return `presses ${name} ${times}×`
  }
  private pressed: HTMLButtonElement | undefined

  /** Returns whether the last claim's button can still be pressed, although no error message is shown. */
  failedSilently(): boolean {
    const button = this.pressed
    this.pressed = undefined
    const canStillBePressed = button?.isConnected && !button.disabled && isClaim(button)
    return canStillBePressed === true && !document.body.textContent.includes(notSavedText.pt)
  }

  wait(ms: number) {
    flushSync(() => vi.advanceTimersByTime(ms))
    return `waits ${ms} ms`
  }

  /** Moves the clock forward without firing any timers, so that the page doesn't notice. */
  skip(ms: number) {
    vi.setSystemTime(Date.now() + ms)
    return `comes back ${ms / hourMs} h later`
  }

  climb(strength: number) {
    if (this.news.view()) return 'still sees the results of a run'
    const before = missionProgressSnapshot()
    const grand = addRunToMissions(run(strength))
    const summary = missionRunSummary(before)
    this.mayCelebrate = true
    if (summary.show || grand.length > 0) {
      flushSync(() => this.news.set({ ...summary, grand, look: copyAppearance() }))
    }
    return `climbs (${strength.toFixed(2)})`
  }

  /** Runs `act` as if in another tab. This page only receives a `storage` event if `sendsEvent` is true. */
  inOtherTab(act: () => unknown, sendsEvent: boolean) {
    const send = vi.spyOn(window, 'dispatchEvent').mockReturnValue(true)
    act()
    send.mockRestore()
    if (sendsEvent) flushSync(() => window.dispatchEvent(new StorageEvent('storage')))
    return `another tab: ${String(act).replace(/\s+/g, ' ').slice(0, 60)}`
  }

  fillStorage(free: number) {
    this.room?.mockRestore()
    this.room = undefined
    if (free === Infinity) return 'storage free'
    const size = () => Object.entries(localStorage).flat().join('').length
    const most = size() + free
    const write = Storage.prototype.setItem
    this.room = vi.spyOn(Storage.prototype, 'setItem').mockImplementation((key, text) => {
      const before = localStorage.getItem(key)
      const growth = text.length - (before === null ? -key.length : before.length)
      if (growth > 0 && size() + growth > most) throw new DOMException('full', 'QuotaExceededError')
      write.call(localStorage, key, text)
    })
    return `storage has room for ${free}`
  }
  private room: { mockRestore(): void } | undefined
}

function isClaim({ textContent }: HTMLElement): boolean {
  return /^(pegar|resgatar|coletar)/i.test(textContent)
}

function run(strength: number): MissionRun {
  const upTo = (most: number) => Math.round(most * strength)
  return {
    adventure: strength > 0.5,
    height: upTo(1500),
    perfects: upTo(200),
    jumps: upTo(900),
    platforms: upTo(900),
    carrots: upTo(400),
    gems: upTo(20),
    stars: upTo(12),
    fever: upTo(20),
    streak: upTo(30),
    hits: 0,
    seconds: upTo(1200),
  }
}
