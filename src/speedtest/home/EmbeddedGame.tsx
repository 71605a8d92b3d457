import { memo, useEffect, useState } from 'react'
import { GameErrorBoundary } from '#game/screen/GameErrorBoundary.tsx'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'
import { LaterPart, partCode } from './LaterPart.tsx'

/** The game's code is fetched when a visitor opens it, never by itself beside a measurement. */
const gameScreen = partCode(async () => (await import('#game/screen/GameScreen.tsx')).GameScreen)

/** The game beside a test, whose live values don't draw it again. */
export const EmbeddedGame = memo(function EmbeddedGame({
  testDone,
  isPinging = false,
}: {
  testDone: boolean
  /** Opening the game now would slow down the pings. One that is open goes on. */
  isPinging?: boolean
}) {
  const [isOpen, setIsOpen] = useState(!isPinging)
  useEffect(() => {
    if (!isPinging) setIsOpen(true)
  }, [isPinging])
  const placeholder = (
    <span className="m-auto animate-breathe">
      <ZorboAvatar size={80} />
    </span>
  )
  return (
    <div className="flex min-h-96 flex-col overflow-hidden rounded-[2rem] border bg-[#7cc8ec] shadow-soft">
      <GameErrorBoundary>
        {isOpen ? (
          <LaterPart code={gameScreen} props={{ testDone, besideTest: true }} placeholder={placeholder} />
        ) : (
          placeholder
        )}
      </GameErrorBoundary>
    </div>
  )
})
