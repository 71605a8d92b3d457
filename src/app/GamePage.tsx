import { useEffect, useState } from 'react'
import { GameErrorBoundary } from '#game/screen/GameErrorBoundary.tsx'
import { GameScreen } from '#game/screen/GameScreen.tsx'
import { channel } from '#shell/channel.ts'

/** The game's page. Detects the distribution channel first, because the game reads it when it starts. */
export function GamePage() {
  const [ready, setReady] = useState(false)
  useEffect(() => {
    channel()
    setReady(true)
  }, [])
  return (
    <div className={`mx-auto flex min-h-dvh flex-col ${ready ? '' : 'zorbo-sky zorbo-early-logo'}`}>
      <h1 className="sr-only">Zorbo Climb</h1>
      {ready && (
        <GameErrorBoundary>
          <GameScreen testDone={false} />
        </GameErrorBoundary>
      )}
    </div>
  )
}
