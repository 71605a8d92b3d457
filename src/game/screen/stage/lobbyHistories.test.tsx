import { flushSync } from 'react-dom'
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { dailyRewardConfig } from '#game/model/daily/dailyConfig.ts'
import { loadDailyRecord } from '#game/model/daily/dailyRewards.ts'
import { seedRange } from '#game/model/histories.fixture.ts'
import { seasonPassLevelRewards } from '#game/model/pass/levels.ts'
import { loadSeasonPassRecord } from '#game/model/pass/record.ts'
import { currentSeason } from '#game/model/pass/seasons.ts'
import { getWardrobe } from '#game/model/progress/wardrobe.ts'
import { onRewardSource } from '#game/model/rewardSource.ts'
import { seededRandom } from '#game/model/seededRandom.ts'
import { DailyRewardsPill } from '#game/panels/daily/DailyRewardsPill.tsx'
import { GoalsHudButton } from '#game/panels/goals/GoalsHudButton.tsx'
import { PassHudButton } from '#game/panels/pass/PassHudButton.tsx'
import { SeasonHudButtons } from '#game/panels/seasons/SeasonHudButtons.tsx'
import { browserEnvironment } from '#game/screen/control/browserPage.ts'
import { GameController } from '#game/screen/control/gameController.ts'
import { createGameElements } from '#game/screen/control/gameElements.ts'
import { GameContext, useGame } from '#game/screen/control/useGame.ts'
import { getVisibleParts } from '#game/screen/control/visibleParts.ts'
import { markTestRunning } from '#shell/testRunning.ts'
import { useObservable } from '#shell/useObservable.ts'
import '#shell/theme.css'
import { GamePopups, useAfterRunDialog } from './GamePopups.tsx'
import { prefetchPanels } from './lazyPanel.tsx'
import { SeasonPassDialog } from './lazyPanels.ts'

const { histories, first } = seedRange(3)
const steps = 40

beforeAll(async () => {
  await prefetchPanels(new AbortController().signal)
  onRewardSource((source, { coins = 0 }) => {
    if (source === 'missions') paidForGoals += coins
  })
})
beforeEach(() => {
  localStorage.clear()
  sessionStorage.setItem('zorboclimb.splash', '1')
  vi.useFakeTimers({
    toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date', 'performance'],
  })
  vi.setSystemTime('2026-12-23T12:00Z')
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test.each(Array.from({ length: histories }, (_, seed) => first + seed))(
  'opens one dialog at a time, pays once, and always lets the player play (%i)',
  async (seed) => {
    const random = seededRandom(seed)
    const lobby = new SimulatedLobby(random)
    await lobby.open()
    const history: string[] = []
    for (let step = 0; step < steps; step++) {
      history.push(await lobby.takeStep())
      expect(lobby.fault(), history.join(', ')).toBeUndefined()
    }
    const [closed, closedAgain] = await lobby.countDialogsOnReturn()
    expect(closed, history.join(', ')).toBeLessThan(7)
    expect(closedAgain, history.join(', ')).toBe(0)
    await lobby.close()
  },
)

/** The lobby with its real dialogs, and a player who uses it. */
class SimulatedLobby {
  private game!: GameController
  private screen!: Awaited<ReturnType<typeof render>>
  private endTest: (() => void) | null = null
  private fullStorage: { mockRestore: () => void } | null = null
  private problem: string | undefined
  private paid = earnings()
  private readonly selfOpened = new Set<string>()
  private readonly random: () => number

  constructor(random: () => number) {
    this.random = random
  }

  private readonly steps: Record<string, () => unknown> = {
    wait: () => vi.advanceTimersByTimeAsync(this.random() * 4000),
    press: () => this.press(),
    escape: () => press(document.activeElement ?? document.body, 'Escape'),
    climb: () => this.climb(),
    'see the next day': () => vi.setSystemTime(Date.now() + 86_400_000),
    'see the next season': () => vi.setSystemTime(currentSeason().end),
    'fill the storage': () => {
      this.fullStorage ??= vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
        throw new DOMException('full', 'QuotaExceededError')
      })
    },
    'make room': () => {
      this.fullStorage?.mockRestore()
      this.fullStorage = null
    },
    'begin a test': () => {
      this.endTest ??= markTestRunning()
    },
    'end the test': () => {
      this.endTest?.()
      this.endTest = null
    },
    'come back': async () => {
      // Dialogs that are still open when the player leaves may open by themselves again.
      if (windows().length > 0) this.selfOpened.clear()
      await this.close()
      await this.open()
    },
  }

  async open(): Promise<void> {
    const environment = browserEnvironment(createGameElements())
    const page = { ...environment.page, isInView: () => true }
    this.game = new GameController({ ...environment, page, takeTicket: async () => null })
    this.game.open({ isBesideTest: true, isInStore: false, isInApp: false })
    window.addEventListener('zorboclimb:daily-open', this.game.popups.openDaily)
    this.screen = await render(<Lobby game={this.game} />)
  }

  async close(): Promise<void> {
    await this.screen.unmount()
    window.removeEventListener('zorboclimb:daily-open', this.game.popups.openDaily)
    this.game.close()
  }

  async takeStep(): Promise<string> {
    // Makes waiting and pressing buttons the most frequent steps.
    const rare = Object.keys(this.steps)
    const names = [...rare, ...Array(8).fill('wait'), ...Array(10).fill('press')]
    const name = names[Math.floor(this.random() * names.length)]!
    const before = windows().length
    const measures = this.endTest !== null
    const pressed = await this.steps[name]!()
    await waitForRender()
    if (name === 'wait' && windows().length > before) this.checkSelfOpened(measures)
    return typeof pressed === 'string' ? `${name} "${pressed}"` : name
  }

  /** Checks that the daily rewards open by themselves at most once a day, and other dialogs at most once a month. */
  private checkSelfOpened(measures: boolean): void {
    const name = windows().at(-1)?.ariaLabel
    const period = new Date().toISOString().slice(0, name === 'Prêmios diários' ? 10 : 7)
    const window = `${name} ${period}`
    if (measures) this.problem = `opens ${window} during a speed test`
    if (this.selfOpened.has(window)) this.problem = `opens ${window} again`
    this.selfOpened.add(window)
  }

  fault(): string | undefined {
    if (windows().length > 1) return `shows ${windows().map((window) => window.ariaLabel)}`
    const { claimed, coins } = earnings()
    const gained = coins - this.paid.coins
    const due = claimed - this.paid.claimed
    this.paid = { claimed, coins }
    return gained === due ? this.problem : `pays ${gained} for claims of ${due}`
  }

  /** Presses a random button that can be reached. Returns its name. */
  private press(): string {
    const buttons = reachableButtons()
    const button = buttons[Math.floor(this.random() * buttons.length)]
    const name = button?.ariaLabel ?? button?.textContent ?? 'nothing'
    flushSync(() => button?.click())
    return name
  }

  /** Plays a short run, if the player can start one. */
  private async climb(): Promise<void> {
    const { game } = this
    if (!reachableButtons().some(({ textContent }) => textContent === 'play')) return
    game.pressPlay()
    game.endIntro()
    if (game.view().mode !== 'playing') return
    Object.assign(game.world.stats, { time: 9, height: Math.floor(this.random() * 400) })
    game.world.over = true
    game.world.onEvent?.('over')
    await vi.advanceTimersByTimeAsync(1300)
  }

  /**
   * Returns to the game twice in a new season, while the storage is full. Resolves with how many dialogs had to be
   * closed each time before the player could play.
   */
  async countDialogsOnReturn(): Promise<[number, number]> {
    await this.steps['end the test']!()
    await this.steps['see the next season']!()
    await this.steps['fill the storage']!()
    const closed: number[] = []
    for (let visit = 0; visit < 2; visit++) {
      await this.steps['come back']!()
      closed.push(await this.closeAll())
    }
    return closed as [number, number]
  }

  private async closeAll(): Promise<number> {
    let closed = 0
    for (let calm = 0; calm < 4 && closed < 10; calm++) {
      await vi.advanceTimersByTimeAsync(1000)
      await waitForRender()
      const closeButton = reachableButtons().find(({ ariaLabel, textContent }) =>
        ['Agora não', 'Fechar'].includes(ariaLabel ?? textContent ?? ''),
      )
      if (!closeButton) continue
      flushSync(() => closeButton.click())
      closed += 1
      calm = 0
    }
    return closed
  }
}

function Lobby({ game }: { game: GameController }) {
  const state = useObservable(game)
  const shown = getVisibleParts(state)
  return (
    <GameContext value={{ game, elements: createGameElements(), state, shown }}>
      <div className="zorbo-game">
        <LobbyParts />
      </div>
    </GameContext>
  )
}

function LobbyParts() {
  const { game, state, shown } = useGame()
  const afterRunDialog = useAfterRunDialog()
  return (
    <>
      {shown.lobbyPills && (
        <>
          <button type="button">play</button>
          <DailyRewardsPill />
          <PassHudButton onOpen={() => game.openPanel('pass')} />
          <GoalsHudButton />
          <SeasonHudButtons onOpen={(season) => game.openPanel('shop', season)} />
        </>
      )}
      {state.panel && state.panel !== 'pass' && (
        <button type="button" onClick={game.closePanel}>
          back
        </button>
      )}
      {shown.panel === 'pass' && <SeasonPassDialog onClose={game.closePanel} />}
      {shown.results && !afterRunDialog && (
        <button type="button" onClick={game.pressPlayAgain}>
          again
        </button>
      )}
      {afterRunDialog}
      <GamePopups />
    </>
  )
}

const windows = () => [...document.querySelectorAll('[aria-modal="true"]')]

function reachableButtons(): HTMLButtonElement[] {
  const top = windows().at(-1) ?? document
  // Leaves out the pass's fifty levels. Otherwise, most of the random presses would hit them.
  return [...top.querySelectorAll<HTMLButtonElement>('button:enabled:not(.zorbo-pass-card)')]
}

function press(target: Element, key: string): void {
  flushSync(() => void target.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true })))
}

/** Waits until React has rendered all changes, because it renders some asynchronously. */
async function waitForRender(): Promise<void> {
  for (let round = 0; round < 5; round++) {
    await new Promise((resolve) => {
      const { port1, port2 } = new MessageChannel()
      port1.onmessage = resolve
      port2.postMessage(null)
    })
  }
}

let paidForGoals = 0

/** Returns how many carrots were claimed, and how many the player has. */
function earnings() {
  const { days } = dailyRewardConfig()
  const daily = Array.from({ length: loadDailyRecord().claims }, (_, claim) => days[claim % 7]!.coins ?? 0)
  const pass = Object.values(loadSeasonPassRecord().seasons).flatMap(({ claimed }) =>
    claimed.map((level) => seasonPassLevelRewards(currentSeason().theme)[level - 1]!.amounts.coins ?? 0),
  )
  const sum = (list: number[]) => list.reduce((a, b) => a + b, 0)
  return { claimed: sum(daily) + sum(pass) + paidForGoals, coins: getWardrobe().coins }
}
