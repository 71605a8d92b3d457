import { type ComponentType, lazy, memo, Suspense, useState } from 'react'
import { GameErrorBoundary } from '#game/screen/GameErrorBoundary.tsx'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'

interface GameProps {
  testDone: boolean
}

/** The game beside a test, whose live values don't draw it again. */
export const EmbeddedGame = memo(function EmbeddedGame({ testDone }: GameProps) {
  return (
    <div className="flex min-h-96 flex-col overflow-hidden rounded-[2rem] border bg-[#7cc8ec] shadow-soft">
      <GameErrorBoundary>
        <ArrivingGame testDone={testDone} />
      </GameErrorBoundary>
    </div>
  )
})

/** The game's code is fetched when a visitor opens it, never by itself beside a measurement. */
function ArrivingGame({ testDone }: GameProps) {
  const [GameScreen] = useState(() => latestGameScreen)
  return (
    <Suspense
      fallback={
        <span className="m-auto animate-breathe">
          <ZorboAvatar size={80} />
        </span>
      }
    >
      <GameScreen testDone={testDone} />
    </Suspense>
  )
}

let latestGameScreen = lazyGameScreen()

function lazyGameScreen(): ComponentType<GameProps> {
  return lazy(async () => {
    try {
      return { default: (await import('#game/screen/GameScreen.tsx')).GameScreen }
    } catch (error) {
      // A lazy component keeps its failure for good: the visitor's next try needs a new one.
      latestGameScreen = lazyGameScreen()
      throw error
    }
  })
}
