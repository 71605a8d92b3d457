import { lazy, Suspense } from 'react'
import { GameErrorBoundary } from '#game/screen/GameErrorBoundary.tsx'

/** The game's code is fetched when a visitor opens it, never by itself beside a measurement. */
const GameScreen = lazy(async () => ({
  default: (await import('#game/screen/GameScreen.tsx')).GameScreen,
}))

export function EmbeddedGame({ testDone }: { testDone: boolean }) {
  return (
    <div className="flex min-h-96 flex-col overflow-hidden rounded-[2rem] border bg-[#7cc8ec] shadow-soft">
      <GameErrorBoundary>
        <Suspense>
          <GameScreen testDone={testDone} />
        </Suspense>
      </GameErrorBoundary>
    </div>
  )
}
