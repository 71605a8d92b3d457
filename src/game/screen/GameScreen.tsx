import { useRouter } from '@tanstack/react-router'
import { useEffect, useLayoutEffect, useState } from 'react'
import { wipeIfOwnerSignedOut } from '#game/account/cloud/cloudSync.ts'
import { hasLocalSession } from '#game/account/session/signedIn.ts'
import { protectWardrobe } from '#game/model/progress/wardrobe.ts'
import { AvatarCanvas } from '#game/world/hero/AvatarCanvas.tsx'
import { provideAvatarCanvas } from '#game/world/ZorboAvatar.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { useObservable } from '#shell/useObservable.ts'
import { browserEnvironment } from './control/browserPage.ts'
import { GameController } from './control/gameController.ts'
import { createGameElements } from './control/gameElements.ts'
import { openGame } from './control/openGame.ts'
import { GameContext } from './control/useGame.ts'
import { getVisibleParts } from './control/visibleParts.ts'
import { GameLayout } from './stage/GameLayout.tsx'

provideAvatarCanvas(AvatarCanvas)

interface GameScreenProps {
  /** Whether the speed test beside the game has finished. */
  testDone: boolean
  /** Called whenever a climb begins or resumes. */
  onPlay?: () => void
  /** Whether the game shares its page with a speed test. */
  besideTest?: boolean
  /** Called once the lobby has been drawn. */
  onOpen?: () => void
}

/** The game, or a placeholder until it is ready to open. */
export function GameScreen(props: GameScreenProps) {
  const [isReady, setIsReady] = useState(false)
  useEffect(() => {
    const prepare = async () => {
      // Removes what a signed-out player has left behind. Once the game is open, this would reload the page.
      if (!hasLocalSession()) await wipeIfOwnerSignedOut()
      // Restores a lost wardrobe before the game opens, because reading the wardrobe may store an empty one.
      await protectWardrobe()
    }
    // Waits 3 seconds at most.
    const timeout = new Promise((resolve) => setTimeout(resolve, 3000))
    Promise.race([prepare(), timeout]).finally(() => setIsReady(true))
  }, [])
  if (isReady) return <ReadyGame {...props} />
  return <div className={`zorbo-sky min-h-96 ${props.besideTest ? '' : 'zorbo-early-logo'}`} />
}

function ReadyGame({ testDone, onPlay, besideTest = false, onOpen }: GameScreenProps) {
  const { lang } = useI18n()
  // Undefined where the game runs without the site's router.
  const router: ReturnType<typeof useRouter> | undefined = useRouter({ warn: false })
  const [elements] = useState(createGameElements)
  const [game] = useState(() => new GameController(browserEnvironment(elements)))
  const state = useObservable(game)
  const [, setIsOpen] = useState(false)

  useLayoutEffect(() => {
    const close = openGame(game, elements, besideTest)
    // Renders the open game before the first paint, so that full screen and the splash are there from the start.
    setIsOpen(true)
    return close
  }, [game, elements, besideTest])
  useEffect(() => {
    game.world.language = lang
    game.onPlay = onPlay
    game.openHome = () => (router ? void router.navigate({ to: '/' }) : location.assign('/'))
  }, [game, lang, onPlay, router])
  useEffect(() => {
    // The lobby is drawn in the first frame, so it is complete by the second.
    requestAnimationFrame(() => requestAnimationFrame(() => onOpen?.()))
  }, [onOpen])
  useEffect(() => game.pauses.setTestDone(testDone), [game, testDone])

  return (
    <GameContext value={{ game, elements, state, shown: getVisibleParts(state) }}>
      <GameLayout />
    </GameContext>
  )
}
