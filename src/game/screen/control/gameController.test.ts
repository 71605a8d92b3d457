/*
 * Runs the controller against a simulated clock and page, so that five minutes of pause pass at
 * once. `lobby` takes a new game past its splash, and `climb` plays on until the run can be
 * steered, then stops the world. The tests act through presses, keys, touches and the clock, and
 * check the state from `view()` or the world's own fields. Many waits end just before or after one
 * of the controller's delays, so a changed delay needs new numbers here.
 */
import { beforeEach, expect, test } from 'vitest'
import { longToastCount } from '#game/kit/Toast.tsx'
import { storeRelics } from '#game/world/sim/playedRun.fixture.ts'
import { SimulatedGame } from './gameHistories.fixture.ts'

beforeEach(() => storeRelics([]))

/** Opens the lobby in Classic or Roguelike mode, after the splash. */
function lobby(adventure = false) {
  const simulation = new SimulatedGame()
  // The logo lasts 2400 ms and its fade 700 ms, so both are over.
  simulation.clock.advance(3200)
  // The controller restores the last mode from local storage, so the mode is set even for Classic.
  // The call does nothing if it already matches.
  simulation.game.switchGameMode(adventure)
  // The spread copies only the instance's own fields, so the instance itself is returned too, for
  // its methods.
  return { ...simulation, simulation, mode: () => simulation.game.view().mode }
}

function climb(adventure = false) {
  const lobbyGame = lobby(adventure)
  lobbyGame.game.pressPlay()
  const { offer } = lobbyGame.game.view()
  if (offer) lobbyGame.game.cards.pick(offer.cards[0]!.id)
  // Covers the countdown after a card pick, about a second, as well as the long intro of less than
  // 2900 ms.
  lobbyGame.clock.advance(4000)
  expect(lobbyGame.mode()).toBe('playing')
  // Freezes the world, so that the run can't end by itself.
  lobbyGame.game.world.step = () => {}
  return lobbyGame
}

test('has a long intro for the first climb, and a short one for the next', () => {
  const { game, clock, simulation, mode } = lobby()
  game.pressPlay()
  clock.advance(2700)
  expect(mode()).toBe('intro')
  clock.advance(200)
  expect(mode()).toBe('playing')
  simulation.act('fall')
  // The results follow 1250 ms after the fall. Until then the mode stays `playing`, though the run
  // is already paid out.
  clock.advance(1200)
  expect(mode()).toBe('playing')
  clock.advance(100)
  expect(mode()).toBe('over')
  game.pressPlayAgain()
  // The lobby returns 220 ms after the press.
  clock.advance(250)
  expect(mode()).toBe('ready')
  game.pressPlay()
  // From the second run on, the intro takes 800 ms.
  clock.advance(950)
  expect(mode()).toBe('playing')
})

test('opens no pop-up while a press may still open something', () => {
  const { game, clock, simulation } = lobby()
  simulation.news.add('season')
  // With the 3200 ms from `lobby`, this makes 8100 ms, just short of the 8200 that `open` passes
  // to the pop-ups after a splash. The press holds the pop-up back at 8700 ms, but no longer at
  // 9300 ms.
  clock.advance(4900)
  game.popups.recordPress()
  clock.advance(600)
  expect(game.view().popup).toBeNull()
  clock.advance(600)
  expect(game.view().popup).toBe('season')
})

test('opens no pop-up under a long toast, which would cover its title', () => {
  const { game, clock, simulation } = lobby()
  simulation.news.add('season')
  longToastCount.set(1)
  clock.advance(9000)
  expect(game.view().popup).toBeNull()
  // The count is shared by the whole module, so it must return to 0 for later tests too. The
  // waiting pop-up is delayed, not dropped.
  longToastCount.set(0)
  clock.advance(600)
  expect(game.view().popup).toBe('season')
})

test('lets a run pause for five minutes, and after that only if the player is away', () => {
  const { game, clock, page, mode } = climb()
  game.pauses.request()
  // Half a second of the 300 is left, which is shown as 1 because the seconds are rounded up.
  clock.advance(299_500)
  expect([mode(), game.view().countdown, game.view().pauseSeconds]).toEqual(['paused', null, 1])
  clock.advance(600)
  expect([game.view().countdown, game.view().pauseSeconds]).toEqual(['ready', 0])
  clock.advance(1000)
  expect(mode()).toBe('playing')
  game.pauses.request()
  expect(mode()).toBe('playing')
  page.hidden = true
  game.pauses.force()
  expect(mode()).toBe('paused')
  // A forced pause without any budget left ends by itself, even while the page is still hidden.
  clock.advance(2100)
  expect(mode()).toBe('playing')
})

test('offers the opening picks that the relics give, then counts down', () => {
  storeRelics(['relic_heart', 'relic_prism'])
  const { game, clock, mode } = lobby(true)
  game.pressPlay()
  const first = game.view().offer!
  expect([first.cards.length, first.opening]).toEqual([4, { left: 2, total: 2 }])
  // After 750 ms, new cards still ignore presses, because the player may be steering.
  clock.advance(750)
  expect(game.view().offer!.takesPresses).toBe(false)
  clock.advance(100)
  expect(game.view().offer!.takesPresses).toBe(true)
  game.cards.pick(first.cards[0]!.id)
  expect([mode(), game.view().offer!.opening]).toEqual(['start', { left: 1, total: 2 }])
  game.cards.pick(game.view().offer!.cards[0]!.id)
  // Counts levels, not cards, because the second pick may upgrade the first card.
  const levels = Object.values(game.view().cards).reduce((sum, level) => sum + level, 0)
  expect([mode(), game.view().countdown, levels]).toEqual(['start', 'ready', 2])
  // Losing the pointer lock during the countdown must not stop it.
  game.pauses.handlePointerUnlock()
  clock.advance(1050)
  expect(mode()).toBe('intro')
})

test('rerolls the cards around a locked one, for carrots of the run', () => {
  const { game, clock } = climb(true)
  const { world } = game
  Object.assign(world, { bonusCoins: 80, rerolls: 3, cards: { dice: 2 }, draftReady: true })
  clock.advance(200)
  const { cards, rerollCost } = game.view().offer!
  expect([cards.length, rerollCost]).toEqual([3, 25])
  const kept = cards[1]!.id
  game.cards.lock(kept)
  // The first reroll costs 25 carrots and the second 50: 80 - 25 = 55, then 55 - 50 = 5.
  for (const coins of [55, 5]) {
    game.cards.reroll()
    const offer = game.view().offer!
    expect([world.runCoins(), offer.coins, offer.locked, offer.cards[1]!.id]).toEqual([
      coins,
      coins,
      kept,
      kept,
    ])
    expect(new Set(offer.cards).size).toBe(3)
  }
  // Has no effect, because the third reroll would cost 100 carrots and only 5 are left.
  game.cards.reroll()
  expect([world.rerolls, world.rerollUsed]).toEqual([1, 2])
})

test('offers the whole deck for a grimoire, without rerolls', () => {
  const { game, clock } = climb(true)
  Object.assign(game.world, { bonusCoins: 80, rerolls: 3, grimoire: true, draftReady: true })
  clock.advance(200)
  const offer = game.view().offer!
  expect(offer.cards.length).toBeGreaterThan(20)
  game.cards.reroll()
  // Compares identity: a refused reroll leaves the very same offer in place.
  expect(game.view().offer).toBe(offer)
  game.cards.pick(offer.cards[0]!.id)
  expect([game.world.grimoire, game.view().mode, game.view().countdown]).toEqual([false, 'paused', 'ready'])
})

test('stays paused after a speed test until the player resumes the run', () => {
  const { game, clock, simulation, mode } = climb()
  game.pauses.setTestDone(true)
  // Longer than the whole pause budget, yet all 300 seconds remain, because this pause doesn't use
  // them up.
  clock.advance(400_000)
  expect([mode(), game.view().isTestFinished, game.view().pauseSeconds]).toEqual(['paused', true, 300])
  simulation.key('p')
  clock.advance(1050)
  expect(mode()).toBe('playing')
  game.pauses.setTestDone(true)
  expect(mode()).toBe('playing')
})

test('pays out a paused climb before anything else when the page closes', () => {
  const { game, simulation } = climb()
  game.pauses.request()
  const payments: number[] = []
  game.subscribe(() => payments.push(simulation.payments.size))
  game.endRun()
  // The first change that a subscriber sees must come after the payment, since the page may be
  // gone before a later one.
  expect(payments[0]).toBe(1)
})

test('gives a late ticket to the run that requested it', async () => {
  const { game, clock, tickets, simulation } = climb()
  const { run } = game.view()
  simulation.act('fall')
  clock.advance(1300)
  tickets[0]!('late')
  // Lets the promise's callback run, which stores the ticket in the run and in the results already
  // shown.
  await null
  expect([run!.ticket, game.view().results!.ticket]).toEqual(['late', 'late'])
})

test('steers with the keys, but ignores shortcuts', () => {
  const { game, input, simulation } = climb()
  const { world } = game
  simulation.key('a')
  simulation.key('ArrowRight')
  input.keyUp({ key: 'a' })
  expect(world.keyDir).toBe(1)
  input.keyUp({ key: 'd' })
  simulation.key('d', { ctrlKey: true })
  simulation.key('ArrowLeft', { isTrusted: false })
  // Ctrl+D neither steers nor counts. The untrusted arrow key does steer, but is counted as fake.
  expect([world.keyDir, game.view().run!.inputs]).toEqual([-1, { real: 2, fake: 1 }])
})

test('steers with the mouse, which acts like a key at the edges', () => {
  const { game, simulation } = climb()
  const { world } = game
  simulation.page.box = { left: 0, width: 720 }
  simulation.moveMouse(300)
  expect(world.targetX).toBe(150)
  simulation.moveMouse(2)
  expect([world.keyDir, world.targetX]).toEqual([-1, 150])
  simulation.moveMouse(200)
  simulation.moveMouse(220)
  // The first move after the edge only sets a new starting point. The next 20 pixels are 10 units
  // at half scale, so 150 becomes 160, not 110.
  expect([world.keyDir, world.targetX]).toEqual([0, 160])
  world.chaosT = 5
  simulation.moveMouse(230)
  // Reversing the controls also sets a new starting point, at 230. Only these 20 pixels count,
  // mirrored: 160 - 10 = 150.
  simulation.moveMouse(250)
  expect(world.targetX).toBe(150)
})

test('steers with the movement of a locked mouse, mirrored while controls are reversed', () => {
  const { game, simulation } = climb()
  const { world } = game
  simulation.page.locked = true
  simulation.moveMouse(simulation.mouseX + 40)
  expect(world.targetX).toBe(180 + 40)
  world.chaosT = 5
  simulation.moveMouse(simulation.mouseX + 40)
  expect(world.targetX).toBe(180)
})

test('unlocks the pointer on touch, because touches have no position while it is locked', () => {
  const { game, simulation, mode } = climb()
  simulation.act('answer the lock')
  expect(simulation.page.locked).toBe(true)
  simulation.touch('press', 200)
  // The unlock that the touch causes must not pause the run.
  expect([simulation.page.locked, mode()]).toEqual([false, 'playing'])
  game.pauses.request()
  game.pressPlay()
  simulation.act('answer the lock')
  // After a touch, resuming doesn't ask for the lock again. Only a mouse press does.
  expect(simulation.page.locked).toBe(false)
  simulation.act('press the mouse')
  simulation.act('answer the lock')
  expect(simulation.page.locked).toBe(true)
})

test('moves the hero further than the finger, mirrored while controls are reversed', () => {
  const { game, simulation } = climb()
  const { world } = game
  simulation.touch('press', 200)
  simulation.touch('move', 300)
  // The finger's 100 pixels count 1.3 times. Once reversed, the move to 300 sets a new starting
  // point, and the next 100 pixels take the 130 back.
  expect(world.targetX).toBe(180 + 130)
  world.chaosT = 5
  simulation.touch('move', 300)
  simulation.touch('move', 400)
  expect(world.targetX).toBe(180)
})
