import { useRouter } from '@tanstack/react-router'
import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { listServers } from '#engine/servers.ts'
import { useI18n } from '#shell/i18n.tsx'
import { scrollToElement } from '#shell/kit/scrollToElement.ts'
import { usePanelFocus, useStageChange } from '#shell/kit/stages.ts'
import { trilingual } from '#shell/languages.ts'
import { useHeldReload } from '#shell/reloadGuard.ts'
import { arrivedSession } from '#shell/signInReturn.ts'
import { useObservable } from '#shell/useObservable.ts'
import { EmbeddedGame } from './EmbeddedGame.tsx'
import { useRestoredTest, useStoreTestOnLeave } from './finishedTests.ts'
import { loadInlineGameOpen, saveInlineGameOpen, useInlineGameOpen } from './inlineGame.ts'
import {
  afterLayout,
  changeAboveText,
  disableScrollAnchoring,
  isScrolledPast,
  keepInPlace,
} from './keepInPlace.ts'
import { PurposeServerPicker } from './PurposeServerPicker.tsx'
import { prefetch, prefetchTestCode } from './prefetch.ts'
import type { PurposeId } from './purposes.data.ts'
import { RunBlock, type TestTab } from './RunBlock.tsx'
import { StartBlock, StartFooter } from './StartBlock.tsx'
import type { ServerSelection } from './serverChoice.ts'
import { createTestController, isRunning } from './testController.ts'

const createController = () => createTestController({ prepare: prefetchTestCode })

/**
 * Whether the player has just signed in from the game and has yet to return to it. The session itself doesn't show that:
 * it stays in the tab while the backend doesn't respond.
 */
let hasSignedIn = arrivedSession()?.origin === 'own'

const gaps = 'space-y-[calc(var(--spacing-breath)*1.5)]'
const name = trilingual('Teste de velocidade', 'Speed test', 'Prueba de velocidad')

/**
 * The speed test on the home page: the start button, or a test's live panel and result. The game can be open below:
 * before a test, a button opens it (`isInline`); during and after a test, it is one of the widget's tabs (`tab`).
 */
export function SpeedTestWidget() {
  const { lang, tr } = useI18n()
  const restored = useRestoredTest()
  const [controller, setController] = useState(() => restored?.controller ?? createController())
  const view = useObservable(controller)
  const isDone = view.state === 'done'
  const isStart = !isDone && !isRunning(view.state)
  const [tab, setTab] = useState<TestTab>(restored?.tab ?? 'result')
  const isInline = useInlineGameOpen()
  const hasGame = tab === 'game' || (isStart && isInline)
  const [purpose, setPurpose] = useState<PurposeId>('geral')
  const [selection, setSelection] = useState<ServerSelection>('auto')
  const [servers] = useState(listServers)
  const tabBar = useRef<HTMLDivElement>(null)
  const outcome = useRef<HTMLDivElement>(null)
  const gameButton = useRef<HTMLButtonElement>(null)
  const game = useRef<HTMLDivElement>(null)

  // A layout effect, because a press during hydration is handled before other effects run. They would take the game that
  // it has just opened for one that was open before a reload.
  useLayoutEffect(() => {
    // Players who have just signed in from the game return to it, even if it was open in a finished test's tab.
    if (hasSignedIn) {
      saveInlineGameOpen(true)
      afterLayout(() => gameButton.current?.scrollIntoView({ block: 'start' }))
    }
    hasSignedIn = false
    if (loadInlineGameOpen()) disableScrollAnchoring()
  }, [])
  useEffect(() => {
    // If a test is cancelled or fails while the game's tab is open, the game stays open below the start button.
    if (!isStart || tab !== 'game') return
    saveInlineGameOpen(true)
    setTab('result')
  }, [isStart, tab])
  useStoreTestOnLeave(isDone ? { controller, tab } : undefined)
  useEffect(() => controller.cancel, [controller])
  useHeldReload(!isStart)

  // `view` is a new object for every attempt, so the stage changes even if a test fails immediately. The page then
  // scrolls to the error message.
  const stage = isStart ? view : isDone
  const panel = usePanelFocus(stage)
  useEffect(() => keepInPlace(panel.current!, game), [panel])
  // Replacing the controller cancels its test without a message. The page must change before its scroll position is
  // stored: the visitor will return to the start button, which needs less space than the test.
  const startOver = useCallback(
    (leaving?: Event) => {
      changeAboveText(panel.current!, () => setController(createController))
      // If the browser asks whether to leave, this runs after the answer. Visitors who stay get the former controller
      // back, with its message that the test was cancelled. In Chromium, so do those who leave and return with Back.
      setTimeout(() => leaving?.defaultPrevented && setController(controller))
    },
    [panel, controller],
  )
  useCancelOnLeave(startOver, isRunning(view.state))
  useStageChange(stage, () => {
    const ending = isStart ? outcome : isDone && hasGame ? tabBar : null
    afterLayout(() => {
      // Doesn't scroll for visitors who have already scrolled past the speed test.
      if (panel.current && !isScrolledPast(panel.current)) scrollToElement(ending?.current)
    })
  })

  function start() {
    controller.start({ purpose, selection, lang })
    // Scrolls up to the live panel, which is above the pressed button. Offline, the test has already failed.
    if (isRunning(controller.view().state)) window.scrollTo({ top: 0 })
  }

  function redo() {
    controller.reset()
    setTab('result')
    window.scrollTo({ top: 0 })
  }

  function openTab(next: TestTab) {
    setTab(next)
    afterLayout(() => tabBar.current?.scrollIntoView({ block: 'start' }))
  }

  function setGameOpen(isOpen: boolean) {
    saveInlineGameOpen(isOpen)
    // The game button in the offline notice disappears when it is pressed, so move the focus to the permanent one.
    gameButton.current?.focus({ preventScroll: true })
    afterLayout(() => {
      if (isOpen) (outcome.current ?? gameButton.current)?.scrollIntoView({ block: 'start' })
      // In short windows, closing the game changes the layout, which may move the button out of view.
      else scrollToElement(gameButton.current)
    })
  }

  return (
    <section ref={panel} tabIndex={-1} aria-label={tr(name)} className={`${gaps} outline-none`}>
      {/* Without this element, the sticky message of a cancelled test would follow visitors to the server picker. */}
      <div className={gaps}>
        {isStart ? (
          <StartBlock
            view={view}
            onLaunch={prefetch}
            onStart={start}
            hasGame={hasGame}
            onGame={setGameOpen}
            outcome={outcome}
            gameButton={gameButton}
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
        )}
        {hasGame && (
          <div ref={game}>
            <EmbeddedGame
              testDone={isDone}
              isTransferring={view.state === 'download' || view.state === 'upload'}
              opener={gameButton}
            />
          </div>
        )}
      </div>
      {isStart && (
        <StartFooter
          isFirst={view.state === 'idle'}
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
      )}
    </section>
  )
}

/**
 * Cancels the test when the visitor leaves the page. Otherwise its download would block the next page, because it uses
 * all of the browser's connections to the site.
 */
function useCancelOnLeave(cancel: (leaving?: Event) => void, isActive: boolean): void {
  const router = useRouter()
  useEffect(() => {
    if (!isActive) return
    const stop = router.subscribe('onBeforeNavigate', ({ pathChanged }) => pathChanged && cancel())
    addEventListener('beforeunload', cancel)
    return () => {
      stop()
      removeEventListener('beforeunload', cancel)
    }
  }, [isActive, router, cancel])
}
