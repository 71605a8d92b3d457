import { useEffect } from 'react'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'
import { LocalizedText } from '#shell/i18n.tsx'
import { holdReload } from '#shell/reloadGuard.ts'

/** The playable game. Until it can be played, the screen says so. */
export function GameScreen(_props: { testDone: boolean }) {
  useEffect(holdReload, [])
  return (
    <div className="flex min-h-96 flex-1 flex-col items-center justify-center gap-4 bg-[linear-gradient(#7cc8ec,#cfeefb)] p-8 text-center text-[#123a4c]">
      <ZorboAvatar size={150} />
      <p className="font-game text-4xl">Zorbo Climb</p>
      <p className="max-w-xs text-lg font-semibold">
        <LocalizedText
          pt="O Zorbo está se aquecendo. O jogo chega em breve!"
          en="Zorbo is warming up. The game is coming soon!"
          es="Zorbo está calentando. ¡El juego llega pronto!"
        />
      </p>
    </div>
  )
}
