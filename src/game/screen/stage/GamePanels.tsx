import { useEffect, useState } from 'react'
import { CloudSyncDriver } from '#game/account/cloud/CloudSyncDriver.tsx'
import { useGame } from '#game/screen/control/useGame.ts'
import { prefetchPanels } from './lazyPanel.tsx'
import {
  AchievementsDialog,
  CardsCatalog,
  RankingDialog,
  SeasonPassDialog,
  ShopDialog,
} from './lazyPanels.ts'

/** How long the panel area stays open after a panel closes, for the closing animation. */
const closingMs = 240
/** How long the lobby must be idle before the panels' code is preloaded. */
const idleMs = 1500

/** Shows the dock's panels in the space above the dock, and keeps the cloud save running. */
export function GamePanels() {
  const { game, state, shown } = useGame()
  const isOpen = useLinger(shown.isCovered, closingMs)
  const isResting = state.mode === 'ready' && state.panel === null
  useEffect(() => {
    if (!isResting) return
    const leaving = new AbortController()
    const timer = setTimeout(() => prefetchPanels(leaving.signal), idleMs)
    return () => {
      clearTimeout(timer)
      leaving.abort()
    }
  }, [isResting])
  return (
    <div data-open={isOpen} className="zorbo-panels">
      {shown.panel === 'shop' && <ShopDialog focusSeason={state.focusedSeason} onClose={game.closePanel} />}
      {shown.panel === 'achievements' && <AchievementsDialog onClose={game.closePanel} />}
      {shown.panel === 'ranking' && (
        <RankingDialog
          highlight={state.results?.placement ?? null}
          adv={state.adventure}
          onDeleted={game.forgetPlacement}
          onClose={game.closePanel}
        />
      )}
      {shown.panel === 'cards' && <CardsCatalog onClose={game.closePanel} />}
      {shown.panel === 'pass' && <SeasonPassDialog onClose={game.closePanel} />}
      <CloudSyncDriver onSynced={game.refreshProgress} />
    </div>
  )
}

/** Returns true while `value` is true, and for `ms` milliseconds afterwards. */
function useLinger(value: boolean, ms: number): boolean {
  const [lingers, setLingers] = useState(value)
  useEffect(() => {
    const timer = setTimeout(() => setLingers(value), value ? 0 : ms)
    return () => clearTimeout(timer)
  }, [value, ms])
  return value || lingers
}
