import { Fragment, useEffect, useState } from 'react'
import { useFocusOnArrival } from '#game/kit/useFocusOnArrival.ts'
import { useGame } from '#game/screen/control/gameParts.ts'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { fetchLaterParts } from './laterPart.tsx'
import { panelSlots } from './panelSlots.tsx'

/** Panels need the room a little longer than they are open, to close in it. */
const closingMs = 240
/** So long the lobby lies still before it fetches what may be opened next. */
const restMs = 1500

const texts = {
  soon: trilingual('Em breve', 'Coming soon', 'Muy pronto'),
  building: trilingual(
    'O Zorbo ainda está preparando esta parte.',
    'Zorbo is still getting this part ready.',
    'Zorbo todavía está preparando esta parte.',
  ),
  back: trilingual('Voltar', 'Back', 'Volver'),
}

/** The panels of the dock, between the top of the field and the dock, and what is there all the time. */
export function GamePanels() {
  const { game, state, shown } = useGame()
  const { ShopDialog, AchievementsDialog, RankingDialog, CardsCatalog, SeasonPassDialog } = panelSlots
  const { CloudSyncDriver, WhatsNewToast, SupportReplyToast, GiftToast } = panelSlots
  const isOpen = useLinger(shown.isCovered, closingMs)
  const isResting = state.mode === 'ready' && state.panel === null
  useEffect(() => {
    if (!isResting) return
    const leaving = new AbortController()
    const timer = setTimeout(() => fetchLaterParts(leaving.signal), restMs)
    return () => {
      clearTimeout(timer)
      leaving.abort()
    }
  }, [isResting])
  const panel = {
    shop: shown.shop && ShopDialog && (
      <ShopDialog focusSeason={state.focusedSeason} onClose={game.closePanel} />
    ),
    achievements: shown.achievements && AchievementsDialog && (
      <AchievementsDialog onClose={game.closePanel} />
    ),
    ranking: shown.ranking && RankingDialog && (
      <RankingDialog
        highlight={state.results?.placement ?? null}
        adv={state.adventure}
        onDeleted={game.forgetPlacement}
        onClose={game.closePanel}
      />
    ),
    cards: shown.cards && CardsCatalog && <CardsCatalog onClose={game.closePanel} />,
    pass: shown.pass && SeasonPassDialog && <SeasonPassDialog onClose={game.closePanel} />,
  }
  const isMissing = shown.isCovered && state.panel !== null && !panel[state.panel as keyof typeof panel]
  return (
    <div data-open={isOpen} className="zorbo-panels">
      {Object.entries(panel).map(([id, element]) => (
        <Fragment key={id}>{element}</Fragment>
      ))}
      {isMissing && <ComingSoon onClose={game.closePanel} />}
      {CloudSyncDriver && <CloudSyncDriver onSynced={game.refreshProgress} />}
      {WhatsNewToast && <WhatsNewToast />}
      {SupportReplyToast && <SupportReplyToast />}
      {GiftToast && <GiftToast />}
    </div>
  )
}

/** True as long as the value is, and a little longer. */
function useLinger(value: boolean, ms: number): boolean {
  const [lingers, setLingers] = useState(value)
  useEffect(() => {
    const timer = setTimeout(() => setLingers(value), value ? 0 : ms)
    return () => clearTimeout(timer)
  }, [value, ms])
  return value || lingers
}

/** Stands in for a panel that is not there yet. The dock stays at hand, so it is no modal dialog. */
function ComingSoon({ onClose }: { onClose: () => void }) {
  const { tr } = useI18n()
  const back = useFocusOnArrival<HTMLButtonElement>(true)
  return (
    <div
      role="dialog"
      aria-label={tr(texts.soon)}
      className="zorbo-soon"
      onKeyDown={(event) => event.key === 'Escape' && onClose()}
    >
      <ZorboAvatar size={96} />
      <p className="font-game text-2xl">{tr(texts.soon)}</p>
      <p className="text-balance text-muted">{tr(texts.building)}</p>
      <button ref={back} type="button" className="zorbo-settings-button" onClick={onClose}>
        {tr(texts.back)}
      </button>
    </div>
  )
}
