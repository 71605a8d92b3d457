/*
 * Translates between the game's settings and the props of the settings panel. Values flow down
 * from `state.settings`, and each choice goes back as a partial change through one function,
 * `choose`.
 */
import { gateFlag } from '#game/model/performance.ts'
import { useGame } from '#game/screen/control/useGame.ts'
import { SettingsPanel } from './SettingsPanel.tsx'
import type { FrameCap } from './screenSettings.ts'

/** The settings panel, connected to the game. */
export function GameSettings() {
  const { game, state, shown } = useGame()
  const { style, format, resolution, edges, edgesForced, performance, automatic, frameCap, showsFps } =
    state.settings
  // Passed on without its object, like `pauses.request`, `refreshProgress` and `exitGame` below,
  // so none of them may rely on `this`.
  const choose = game.settings.choose
  // The panel handles the frame cap as text, so '60' is stored as 60. The cast checks nothing, so
  // the panel must offer valid caps only. For `edges`, the value shown also depends on
  // `performance` and `edgesForced`, while the player's plain choice is stored.
  return (
    <SettingsPanel
      fx={style}
      onFx={(style) => choose({ style })}
      showFps={showsFps}
      onFps={(showsFps) => choose({ showsFps })}
      fpsCap={String(frameCap)}
      onFpsCap={(cap) => choose({ frameCap: Number(cap) as FrameCap })}
      bgMode={format}
      onBgMode={(format) => choose({ format })}
      res={resolution}
      onRes={(resolution) => choose({ resolution })}
      perf={performance}
      onPerf={(performance) => choose({ performance })}
      edges={gateFlag(edges, performance, edgesForced)}
      onEdges={(edges) => choose({ edges })}
      auto={automatic}
      onAuto={(automatic) => choose({ automatic })}
      // Without pause time, the climb would go on behind the settings.
      mustClose={state.countdown !== null && !shown.canPause}
      onOpen={game.pauses.request}
      onSynced={game.refreshProgress}
      onExit={shown.exit ? game.exitGame : undefined}
    />
  )
}
