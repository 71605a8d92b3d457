import { useRouter } from '@tanstack/react-router'
import { useEffect, useRef, useState } from 'react'
import { listServers } from '#engine/servers.ts'
import { useEarlyInput } from '#shell/earlyInput.ts'
import { useI18n } from '#shell/i18n.tsx'
import { scrollToElement } from '#shell/kit/scrollToElement.ts'
import { usePanelFocus } from '#shell/kit/stages.ts'
import { trilingual } from '#shell/languages.ts'
import { useHeldReload } from '#shell/reloadGuard.ts'
import { useObservable } from '#shell/useObservable.ts'
import { bringToTop } from './bringToTop.ts'
import { useKeptTest, useReturnedTest } from './finishedTests.ts'
import { PurposeServerPicker } from './PurposeServerPicker.tsx'
import type { PurposeId } from './purposes.data.ts'
import { RunBlock, type TestTab } from './RunBlock.tsx'
import { StartBlock } from './StartBlock.tsx'
import type { ServerSelection } from './serverChoice.ts'
import { createTestController } from './testController.ts'
import { loadEarly, loadWhatFollows } from './whatFollows.ts'

const name = trilingual('Teste de velocidade', 'Speed test', 'Prueba de velocidad')

/** The speed test as a visitor meets it: start, live panel, result, and a game beside all of it. */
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

  useKeptTest(view.state === 'done' ? { controller, tab } : undefined)
  useEffect(() => controller.cancel, [controller])
  useEarlyInput()

  const isIdle = view.state === 'idle' || view.state === 'error' || view.state === 'cancelled'
  // The last attempt's view is a new one also where a test failed before anything could change.
  const panel = usePanelFocus(isIdle ? view : view.state === 'done')
  useHeldReload(!isIdle)
  useCancelOnLeave(controller.cancel, !isIdle)

  const hasStoppedGame = view.state === 'done' && tab === 'game'
  // The way to the result must be in sight.
  useEffect(() => {
    if (hasStoppedGame) scrollToElement(tabBar.current)
  }, [hasStoppedGame])

  function openTab(next: TestTab) {
    setTab(next)
    bringToTop(tabBar)
  }

  function start() {
    controller.start({ purpose, selection, lang })
    // The live panel stands higher than the button that was pressed.
    window.scrollTo({ top: 0 })
  }

  function redo() {
    controller.reset()
    setTab('result')
    window.scrollTo({ top: 0 })
  }

  const block = isIdle ? (
    <StartBlock
      view={view}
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
      {block}
    </section>
  )
}

/** A download holds all of the browser's connections to the site: the next page would have to wait for its end. */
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
