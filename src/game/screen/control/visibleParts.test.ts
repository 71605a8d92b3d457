/*
 * Pins down which parts of the screen a given state shows. `show` lays a few changed fields over
 * the initial state and passes the result to `getVisibleParts`. A table first checks single parts
 * against the screen modes, and the tests after it cover what else decides: an open panel, a
 * countdown, the results of a run, and where the game is embedded.
 */
import { expect, test } from 'vitest'
import { currentSeason } from '#game/model/pass/seasons.ts'
import { loadScreenSettings } from '#game/screen/settings/screenSettings.ts'
import { type GameState, initialGameState, type Panel, type RunResults } from './gameState.ts'
import type { RunMode } from './runModes.ts'
import { getVisibleParts, isLobbyIdle, type VisibleParts } from './visibleParts.ts'

const show = (changes: Partial<GameState>) =>
  getVisibleParts({ ...initialGameState(loadScreenSettings()), ...changes })

/**
 * The order matters: the table's strings must list their modes in this order, because the filtered
 * modes are joined and compared as text.
 */
const modes: readonly RunMode[] = ['ready', 'start', 'intro', 'playing', 'draft', 'paused', 'over']

/** The screen modes in which each part is visible, in Classic and in Roguelike. */
test.each<[keyof VisibleParts, classic: string, roguelike?: string]>([
  ['scoreBar', 'playing draft paused'],
  ['isMenu', 'ready over'],
  ['dock', 'ready intro'],
  ['cooldownColumn', 'intro playing draft paused'],
  ['pauseButton', 'playing'],
  ['resumeButton', 'paused'],
  ['cardRings', '', 'playing draft paused'],
  ['powerUpRings', 'playing draft paused', ''],
  ['setBonusChip', 'playing paused', ''],
  ['nextCard', '', 'playing'],
  ['ownedCards', '', 'playing draft'],
  ['rightControlsVisible', 'ready playing draft paused'],
  ['cardsButton', '', 'ready over'],
  ['lobbyPills', 'ready'],
  ['setBonusButton', 'ready', ''],
  ['goals', 'ready paused'],
  ['hidesCursor', 'playing'],
])('%s shows in Classic: %s', (part, classic, roguelike = classic) => {
  // A row without a third entry expects the same modes in Roguelike as in Classic. An empty string
  // is not replaced by that default, so it means that the part shows in no mode. For `dock`, the
  // filter keeps `ready` and `intro`, which gives 'ready intro' twice.
  const modesShowing = (adventure: boolean) =>
    modes.filter((mode) => show({ mode, adventure })[part]).join(' ')
  expect([modesShowing(false), modesShowing(true)]).toEqual([classic, roguelike])
})

test('hides what would be in the way of a panel', () => {
  const open = (panel: Panel, mode: RunMode = 'ready') => show({ mode, panel })
  expect(open('shop')).toMatchObject({
    panel: 'shop',
    isCovered: true,
    leftControls: false,
    lobbyPills: false,
    notice: false,
  })
  expect(open('wardrobe')).toMatchObject({
    panel: 'wardrobe',
    isCovered: false,
    playButton: false,
    leftControls: true,
  })
  // The season pass covers the lobby like the shop does, yet the notice stays.
  expect(open('pass')).toMatchObject({ panel: 'pass', notice: true })
  expect(open('ranking', 'over')).toMatchObject({ panel: 'ranking', resultsVisible: false })
  // During a pause, the pause screen shows the achievements, so their panel stays closed.
  expect(open('achievements', 'paused')).toMatchObject({
    panel: null,
    pause: 'achievements',
    goals: false,
  })
  expect(open('deck', 'paused').pause).toBe('deck')
  const lobby = {
    mode: 'ready' as const,
    adv: false,
    showShop: false,
    showAchievements: false,
    showHelp: false,
    showRank: false,
    showDeck: false,
    showVisual: false,
  }
  // Called directly, because `getVisibleParts` passes a fixed `showHelp: false` and so can't reach
  // that case.
  expect([
    isLobbyIdle(lobby),
    isLobbyIdle({ ...lobby, showHelp: true }),
    isLobbyIdle({ ...lobby, adv: true }),
  ]).toEqual([true, false, false])
})

test('replaces cards and pause with the countdown', () => {
  expect(show({ mode: 'start' })).toMatchObject({ openingPicks: true, openingCountdown: false })
  expect(show({ mode: 'start', countdown: 'go' })).toMatchObject({
    openingPicks: false,
    openingCountdown: true,
  })
  // The countdown outranks the pause card, and hides the goals even though no panel is open.
  expect(show({ mode: 'paused', countdown: 'ready' })).toMatchObject({
    pause: 'countdown',
    hidesCursor: true,
    goals: false,
  })
})

test('shows the dialogs after a run one by one', () => {
  const pass = { seasonId: currentSeason().id }
  // The cast allows for leaving out fields that the choice of dialog doesn't read. The empty
  // `goals` object still counts as something to show, since only its truthiness is tested.
  const runResults = { goals: {}, journey: [{}], pass } as unknown as RunResults
  const due = (results: Partial<RunResults>) =>
    show({ mode: 'over', results: { ...runResults, ...results } }).afterRun
  // Each case takes away one more dialog, so the next in line appears. An empty `journey` list is
  // skipped just like null.
  expect([
    due({}),
    due({ goals: null }),
    due({ goals: null, journey: [] }),
    due({ goals: null, journey: null, pass: null }),
  ]).toEqual(['goals', 'journey', 'pass', null])
  // Results of a run whose season has ended since. Its pass isn't shown, so badge toasts needn't wait.
  const results = {
    ...runResults,
    goals: null,
    journey: null,
    pass: { ...runResults.pass!, seasonId: 'before' },
  }
  expect(show({ mode: 'over', results })).toMatchObject({ afterRun: null, badgeToast: true })
  // After "End run", nothing can be pressed until the results appear.
  expect(show({ mode: 'paused', results: runResults })).toMatchObject({ pause: 'end', resumeButton: false })
})

test('offers the right exits beside a speed test, in a store and in an app', () => {
  // `changes` is spread last, so a case can still turn `isBesideTest` on.
  const exits = (changes: Partial<GameState>) => {
    const { exit, closeLink, fullScreenButton } = show({ isBesideTest: false, ...changes })
    return [exit, closeLink, fullScreenButton]
  }
  expect(exits({})).toEqual([true, false, true])
  expect(exits({ isBesideTest: true })).toEqual([false, false, true])
  // Full screen brings the exit back even beside a speed test, and removes the button that leads
  // there.
  expect(exits({ isBesideTest: true, isFullScreen: true })).toEqual([true, false, false])
  expect(exits({ isInStore: true })).toEqual([true, true, false])
  expect(exits({ isInApp: true })).toEqual([false, false, true])
  const finished = { mode: 'paused', isTestFinished: true, isBesideTest: true } as const
  // A finished speed test doesn't take away the resume button, which depends only on the mode and
  // the results.
  expect(show(finished)).toMatchObject({ coversPage: false, resumeButton: true, pause: 'card' })
  expect(show({ ...finished, isFullScreen: true }).coversPage).toBe(true)
})
