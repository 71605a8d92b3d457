import { useRouter } from '@tanstack/react-router'
import { useCallback, useEffect, useMemo, useRef, useState } from 'react'
import { listServers } from '#engine/servers.ts'
import { useEarlyInput } from '#shell/earlyInput.ts'
import { useI18n } from '#shell/i18n.tsx'
import { scrollToElement } from '#shell/kit/scrollToElement.ts'
import { usePanelFocus } from '#shell/kit/stages.ts'
import { trilingual } from '#shell/languages.ts'
import { useHeldReload } from '#shell/reloadGuard.ts'
import { useObservable } from '#shell/useObservable.ts'
import { bringToTop } from './bringToTop.ts'
import { EmbeddedGame } from './EmbeddedGame.tsx'
import { useKeptTest, useReturnedTest } from './finishedTests.ts'
import { keepInPlace } from './keepInPlace.ts'
import { PurposeServerPicker } from './PurposeServerPicker.tsx'
import type { PurposeId } from './purposes.data.ts'
import { RunBlock, type TestTab } from './RunBlock.tsx'
import { StartBlock } from './StartBlock.tsx'
import type { ServerSelection } from './serverChoice.ts'
import { TestOutcome } from './TestOutcome.tsx'
import { createTestController, isRunning } from './testController.ts'
import { loadEarly, loadWhatFollows } from './whatFollows.ts'

const name = trilingual('Teste de velocidade', 'Speed test', 'Prueba de velocidad')

/** The whole speed test on the start page: start button, live panel, result and game. */
export function SpeedTestWidget() {
  const { lang, tr } = useI18n()
  const returned = useReturnedTest()
  const [controller] = useState(
    () => returned?.controller ?? createTestController({ prepare: loadWhatFollows }),
  )
  const view = useObservable(controller)
  const [purpose, setPurpose] = useState<PurposeId>('geral')
  const [selection, setSelection] = useState<ServerSelection>('auto')
  const [servers] = useState(listServers)
  const [tab, setTab] = useState<TestTab>(returned?.tab ?? 'result')
  const tabBar = useRef<HTMLDivElement>(null)
  /** Whether a climb began during a running test. It continues if the test is cancelled or fails. */
  const [hasClimb, setHasClimb] = useState(false)
  const followClimb = useCallback(
    (isOn: boolean) => setHasClimb(isOn && isRunning(controller.view().state)),
    [controller],
  )

  useKeptTest(view.state === 'done' ? { controller, tab } : undefined)
  useEffect(() => controller.cancel, [controller])
  useEarlyInput()

  const isIdle = view.state === 'idle' || view.state === 'error' || view.state === 'cancelled'
  const hasGame = tab === 'game'
  // Every attempt has a new `view`, even if the test fails at once and its state is the same as before.
  const attempt = useMemo(() => ({ view, hasGame }), [view, hasGame])
  const panel = usePanelFocus(isIdle ? attempt : view.state === 'done')
  useHeldReload(!isIdle)
  useCancelOnLeave(controller.cancel, !isIdle)

  const hasStoppedGame = view.state === 'done' && hasGame
  // When a test finishes while the game is open, the tab that shows the result must be in view.
  useEffect(() => {
    if (hasStoppedGame) scrollToElement(tabBar.current)
  }, [hasStoppedGame])

  function openTab(next: TestTab) {
    setTab(next)
    bringToTop(tabBar)
  }

  function start() {
    controller.start({ purpose, selection, lang })
    // If the test failed at once, e.g. offline, the game stays open.
    if (isRunning(controller.view().state)) setTab('result')
    // The live panel is higher up than the button that was pressed.
    window.scrollTo({ top: 0 })
  }

  function redo() {
    controller.reset()
    setTab('result')
    window.scrollTo({ top: 0 })
  }

  const canStart = isIdle && !(hasGame && hasClimb)
  const block = canStart ? (
    <StartBlock
      view={view}
      hasTestsGame={hasGame}
      onCloseTestsGame={() => setTab('result')}
      onLaunch={loadEarly}
      onStart={start}
      picker={
        servers.length > 1 && (
          <PurposeServerPicker
            servers={servers}
            purpose={purpose}
            onPurpose={setPurpose}
            manual={selection}
            onManual={setSelection}
          />
        )
      }
    />
  ) : (
    <RunBlock
      view={view}
      tab={tab}
      tabBar={tabBar}
      onTab={openTab}
      onCancel={controller.cancel}
      onRedo={redo}
    />
  )
  return (
    <section ref={panel} tabIndex={-1} aria-label={tr(name)} className="outline-none">
      {isIdle && !canStart && (
        // Covers the tabs, or the score on phones in landscape, until it has been read: below it, the climb's ground
        // would be out of sight.
        <div className="sticky in-has-[[data-testing]_:focus-visible]:static top-20 landscape-phone:top-2 z-37 mx-auto mb-[max(0.5rem,var(--spacing-breath))] w-fit max-w-md animate-scroll-off rounded-2xl bg-card text-sm shadow-soft *:px-4! *:py-2!">
          <TestOutcome view={view} besideGame />
        </div>
      )}
      {block}
      {hasGame && (
        <div ref={keepInPlace} className="mt-[max(0.5rem,var(--spacing-breath))]">
          <EmbeddedGame
            testDone={view.state === 'done'}
            isTransferring={view.state === 'download' || view.state === 'upload'}
            onClimb={followClimb}
          />
        </div>
      )}
    </section>
  )
}

/**
 * Cancels the test when the visitor leaves, because a download uses all of the browser's connections to the site and
 * would keep the next page waiting.
 */
function useCancelOnLeave(cancel: () => void, isDue: boolean): void {
  const router = useRouter()
  useEffect(() => {
    if (!isDue) return
    const stop = router.subscribe('onBeforeNavigate', ({ pathChanged }) => pathChanged && cancel())
    addEventListener('beforeunload', cancel)
    return () => {
      stop()
      removeEventListener('beforeunload', cancel)
    }
  }, [isDue, router, cancel])
}
