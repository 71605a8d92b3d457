/*
 * Shows the ranking window, where a player picks a mode, sees its rows and opens a look, deck or
 * deletion dialog from one of them. The selected tab passes through a delayed switch to
 * useRankingBoard, which opens that mode on a RankingBoard. The board publishes a view holding
 * both the mode and the rows, and the banner, status line and list follow that view rather than
 * the tab. Clicks in the list come back through the opened state, which decides which secondary
 * dialog is shown. Changing the mode or closing the window makes the board drop pending responses.
 */
import { useEffect, useState } from 'react'
import { createPortal } from 'react-dom'
import { pendingFlushedEvent } from '#game/account/ranking/flushPendingScores.ts'
import { audioEngine } from '#game/audio/audioEngine.ts'
import { GamePanel } from '#game/kit/GameDialog.tsx'
import { gameSection } from '#game/kit/gameSection.ts'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import { TabList, tabPanelProps } from '#game/kit/TabList.tsx'
import { useClickOutside } from '#game/kit/useClickOutside.ts'
import { fadeClass, useDelayedSwitch } from '#game/kit/useDelayedSwitch.ts'
import type { RankingRow } from '#game/model/requests/rankingRow.ts'
import type { RankPlacement } from '#game/model/runOutcome.ts'
import { CardsCatalog } from '#game/panels/cards/CardsCatalog.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { type LocalizedString, trilingual } from '#shell/languages.ts'
import { onWindow } from '#shell/onWindow.ts'
import { useObservable } from '#shell/useObservable.ts'
import { DeleteEntryDialog } from './DeleteEntryDialog.tsx'
import { PlayerLookDialog } from './PlayerLookDialog.tsx'
import { type OpenedRow, RankingList } from './RankingList.tsx'
import { type BoardView, RankingBoard } from './rankingBoard.ts'
import './ranking.css'

const texts = {
  name: trilingual('Ranking global', 'Global ranking', 'Ranking global'),
  title: trilingual('RANKING GLOBAL', 'GLOBAL RANKING', 'RANKING GLOBAL'),
  close: trilingual('Fechar ranking', 'Close ranking', 'Cerrar ranking'),
  record: trilingual('NOVO RECORDE GLOBAL!', 'NEW GLOBAL RECORD!', '¡NUEVO RÉCORD GLOBAL!'),
  topTen: trilingual('Top 10! Você ficou em', 'Top 10! You placed', '¡Top 10! Quedaste en'),
  placed: trilingual('Você ficou em', 'You placed', 'Quedaste en'),
  offline: trilingual(
    'O ranking global precisa de internet. Seu recorde local está salvo!',
    'The global ranking needs internet. Your local best is saved!',
    'El ranking global necesita internet. ¡Tu récord local está guardado!',
  ),
  unavailable: trilingual(
    'Ranking indisponível no momento.',
    'Ranking unavailable right now.',
    'Ranking no disponible ahora.',
  ),
  waits: trilingual(
    'O ranking aparecerá assim que o teste de velocidade terminar.',
    'The ranking will appear as soon as the speed test is over.',
    'El ranking aparecerá en cuanto termine la prueba de velocidad.',
  ),
  loading: trilingual('Carregando…', 'Loading…', 'Cargando…'),
  empty: trilingual(
    'Ninguém ainda. Seja o primeiro!',
    'No one yet. Be the first!',
    'Nadie aún. ¡Sé el primero!',
  ),
  deckOf: trilingual('Deck de', 'Deck of', 'Mazo de'),
}

/**
 * The keys double as tab ids. Using satisfies instead of a type annotation keeps the literal keys,
 * so Board accepts just these names. The order of the tabs comes from the array in RankingDialog,
 * so a new key must be added there too.
 */
const boards = {
  classic: trilingual('Clássico', 'Classic', 'Clásico'),
  roguelike: trilingual('Roguelike', 'Roguelike', 'Roguelike'),
} satisfies Record<string, LocalizedString>
type Board = keyof typeof boards

interface RankingDialogProps {
  onClose: () => void
  /** The player's latest entry, which is highlighted on its board. */
  highlight: RankPlacement | null
  /** Whether to open the Roguelike board instead of the Classic one. */
  adv?: boolean
  /** Called when the player has deleted an entry. */
  onDeleted?: (id: string) => void
}

/** The best results of all players, with a board for each mode. */
export function RankingDialog({ onClose, highlight, adv = false, onDeleted }: RankingDialogProps) {
  const { tr } = useI18n()
  const [tab, setTab] = useState<Board>(adv ? 'roguelike' : 'classic')
  // The tab control follows tab at once, while the content follows shownTab, which changes later
  // so that the old board can fade out first.
  const [shownTab, isSwitching] = useDelayedSwitch(tab)
  const board = useRankingBoard(shownTab === 'roguelike', onDeleted)
  // Just after a switch, the view still describes the previous board until the effect in
  // useRankingBoard has opened the new one. The code below therefore reads view.adv, which always
  // matches view.rows, and not shownTab.
  const view = useObservable(board)
  // Holds the row itself and not its index, so a reload that replaces or reorders the rows leaves
  // an open dialog unchanged. The setter keeps its identity between renders, which RankingList
  // requires of onOpen.
  const [opened, setOpened] = useState<OpenedRow | null>(null)
  // A deletion may end after the player has opened another dialog, which must stay open.
  const close = () => setOpened((now) => (now === opened ? null : now))
  // A placement without its own mode counts as belonging to the mode the dialog was opened for.
  // With adv true and a highlight that has no adv, the banner and the highlighted row appear on
  // the Roguelike board and vanish on the Classic one.
  const ownPlacement = (highlight?.adv ?? adv) === view.adv ? highlight : null
  return (
    <GamePanel
      name={tr(texts.name)}
      title={tr(texts.title)}
      icon={<GoalIcon kind="trophy" size={20} />}
      closeLabel={tr(texts.close)}
      className="zorbo-ranking"
      top={
        <TabList
          label={tr(texts.name)}
          tabs={(['classic', 'roguelike'] as const).map((id) => ({ id, label: tr(boards[id]) }))}
          selected={tab}
          onSelect={(id) => {
            audioEngine.sfx('ui')
            setTab(id)
          }}
          controls="zorbo-ranking"
        />
      }
      onClose={onClose}
    >
      <div
        {...tabPanelProps('zorbo-ranking', tab)}
        className={`zorbo-ranking-board ${fadeClass(isSwitching)}`}
      >
        {ownPlacement && <PlacementBanner place={ownPlacement.pos} />}
        <BoardStatus view={view} />
        {view.rows && (
          <RankingList
            key={String(view.adv)}
            rows={view.rows}
            adv={view.adv}
            ownId={ownPlacement?.id ?? null}
            onOpen={setOpened}
          />
        )}
      </div>
      {opened?.dialog === 'look' && (
        <PlayerLookDialog match={toPlayerLook(view.adv, opened.row)} onClose={close} />
      )}
      {opened?.dialog === 'deck' && <PlayerDeck row={opened.row} onClose={close} />}
      {opened?.dialog === 'delete' && <DeleteEntryDialog board={board} id={opened.row.id} onClose={close} />}
    </GamePanel>
  )
}

/** Returns the ranking board, which reloads after a queued result is sent and when the connection returns. */
function useRankingBoard(adv: boolean, onDeleted = (_id: string) => {}): RankingBoard {
  // The initializer runs once, so the same board serves both modes for as long as the dialog is
  // mounted.
  const [board] = useState(() => new RankingBoard())
  // Runs after every render because callers may pass a new function each time. Listing onDeleted
  // as a dependency of the effect below would instead reopen the board, and clear its rows, on
  // each such render.
  useEffect(() => {
    board.onDeleted = onDeleted
  })
  useEffect(() => {
    board.open(adv)
    // The refresh method is an arrow function property, so it keeps its board when it is handed
    // over as a bare listener.
    const stop = onWindow([pendingFlushedEvent, 'online'], board.refresh)
    return () => {
      // Invalidates the request that is still pending. Without this, a Classic response arriving
      // after a switch could still be taken for the current one.
      board.close()
      stop()
    }
  }, [board, adv])
  return board
}

/**
 * Rendered through a portal into the game section, so the deck lies over the whole game and isn't
 * confined to the panel. A click outside the catalog closes it, as does the catalog's own close
 * control.
 */
function PlayerDeck({ row, onClose }: { row: RankingRow; onClose: () => void }) {
  const { tr } = useI18n()
  return createPortal(
    <div className="zorbo-dialog-layer zorbo-ranking-deck" {...useClickOutside(onClose)}>
      <CardsCatalog levels={row.cards ?? {}} title={`${tr(texts.deckOf)} ${row.name}`} onClose={onClose} />
    </div>,
    gameSection(),
  )
}

/**
 * Copies just the fields that make up a look. Relics are passed on for the Roguelike board alone,
 * the same rule that the avatars in the list follow.
 */
function toPlayerLook(adv: boolean, row: RankingRow) {
  const { name, accessory, skin, color, trail, style } = row
  return { name, accessory, skin, color, trail, style, relics: adv ? row.relics : null }
}

function PlacementBanner({ place }: { place: number }) {
  const { tr } = useI18n()
  // Places count from 1. Place 1 shows the record text alone, place 7 gives "Top 10! You placed
  // #7", and place 11 gives "You placed #11!".
  const isTop = place <= 10
  return (
    <p data-top={isTop} className="zorbo-ranking-banner">
      {place === 1 && tr(texts.record)}
      {place > 1 && isTop && `${tr(texts.topTen)} #${place}`}
      {!isTop && `${tr(texts.placed)} #${place}!`}
    </p>
  )
}

/** Explains why there are no rows, or only old ones. */
function BoardStatus({ view: { rows, hasFailed, waitsForTest } }: { view: BoardView }) {
  const { tr } = useI18n()
  // The first match wins. A failure comes first, so it is reported even above rows from an earlier
  // request, and it stays during a retry because only a successful load clears hasFailed. Missing
  // rows mean waiting or loading, and an empty list means that nobody has an entry. With rows and
  // no failure, the paragraph stays in place but empty, so that screen readers notice when text
  // appears in it.
  const message =
    (hasFailed && (navigator.onLine ? texts.unavailable : texts.offline)) ||
    (!rows && (waitsForTest ? texts.waits : texts.loading)) ||
    (rows?.length === 0 && texts.empty)
  return (
    <p role="status" className="zorbo-ranking-news">
      {message && tr(message)}
    </p>
  )
}
