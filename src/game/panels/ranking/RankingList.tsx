/*
 * Renders the rows of one ranking board as a scrolling list that grows in batches. RankingList
 * finds the player's row, makes sure that enough rows are rendered to include it, and centres it
 * before the first paint. Scrolling near the end raises the limit. Each Entry is memoized and
 * reports clicks on its look, deck and delete buttons through onOpen, leaving the dialogs to the
 * parent.
 */
import { Trash2 } from 'lucide-react'
import { memo, type UIEvent, useLayoutEffect, useRef, useState } from 'react'
import { readRankOwnership } from '#game/account/ranking/rankOwnership.ts'
import { formatCount } from '#game/kit/formatCount.ts'
import { CurrencyIcon } from '#game/kit/icons/CurrencyIcon.tsx'
import { GoalIcon, RankMedal } from '#game/kit/icons/GoalIcon.tsx'
import { catalogItem } from '#game/model/catalog/catalog.ts'
import type { RankingRow } from '#game/model/requests/rankingRow.ts'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { relativeDateLabel } from './relativeDateLabel.ts'

/**
 * The number of rows rendered at first, and the number added each time the player nears the end.
 */
const batchSize = 100
/** The number of rows initially shown below the player's row. */
const rowsBelowOwn = 40
/** The distance from the end of the list at which more rows are added, in CSS pixels. */
const loadMoreDistance = 600

/**
 * Entry fills in {name} with a replacer function. A plain replacement string would give sequences
 * such as $& in a player's name a special meaning.
 */
const texts = {
  look: trilingual('Ver visual de {name}', "View {name}'s look", 'Ver aspecto de {name}'),
  deck: trilingual('Ver deck', 'View deck', 'Ver mazo'),
  delete: trilingual('Excluir meu registro', 'Delete my record', 'Eliminar mi registro'),
}

/** A row, and the dialog that was opened from it. */
export interface OpenedRow {
  row: RankingRow
  /**
   * A deck is offered only on the Roguelike board for rows that have cards, and deletion only for
   * entries recorded on this device.
   */
  dialog: 'look' | 'deck' | 'delete'
}

interface RankingListProps {
  /**
   * Must be in ranking order, because a row's index determines its medal and place.
   */
  rows: readonly RankingRow[]
  adv: boolean
  /** The id of the last run's entry. Null if it isn't on this board. */
  ownId: string | null
  /** Must be the same function on every render, or all rows are rendered again. */
  onOpen: (opened: OpenedRow) => void
}

/** The rows of a board. Opens at the player's row, and adds rows while the player scrolls. */
export function RankingList({ rows, adv, ownId, onOpen }: RankingListProps) {
  const list = useRef<HTMLOListElement>(null)
  const [limit, setLimit] = useState(batchSize)
  // Is -1 without an own entry, or when the entry isn't in the list. Then the limit below stays as
  // it is and no row is centred. An own row at index 249 raises the limit from 100 to 289. Setting
  // the state during rendering makes React render again before it commits, so the row exists when
  // the layout effect looks for it.
  const ownIndex = ownId === null ? -1 : rows.findIndex(({ id }) => id === ownId)
  // The limit never shrinks. Otherwise, rows would disappear when players delete their own entry.
  if (limit < ownIndex + rowsBelowOwn) setLimit(ownIndex + rowsBelowOwn)
  // The limit may exceed the number of rows, in which case slice simply returns all of them.
  const shown = rows.slice(0, limit)
  const deviceEntries = readRankOwnership().filter((entry) => entry.adv === adv)

  // A layout effect scrolls before the browser paints, so the list doesn't visibly jump. It runs
  // again only if the player's row moves to another index. Running it whenever the list grows
  // would pull the player back while scrolling.
  useLayoutEffect(() => {
    const row = list.current?.children[ownIndex]
    if (row instanceof HTMLElement) centre(list.current!, row)
  }, [ownIndex])

  function grow({ currentTarget: { scrollHeight, scrollTop, clientHeight } }: UIEvent) {
    const isNearEnd = scrollHeight - scrollTop - clientHeight < loadMoreDistance
    // Several scroll events before the next render compute the same limit, so they add one batch
    // and not several.
    if (isNearEnd && shown.length < rows.length) setLimit(shown.length + batchSize)
  }
  return (
    <ol ref={list} className="zorbo-ranking-list" onScroll={grow}>
      {shown.map((row, index) => (
        <Entry
          key={row.id}
          row={row}
          index={index}
          adv={adv}
          isOwn={index === ownIndex}
          canDelete={deviceEntries.some(({ id }) => id === row.id)}
          onOpen={onOpen}
        />
      ))}
    </ol>
  )
}

/**
 * Scrolls the list alone, whereas scrollIntoView could also move its ancestors. If the row's
 * middle is 625 pixels below the list's top and the list is 500 pixels high, it scrolls down by
 * 625 - 250 = 375. The browser clamps the result, so a row near either end stays off centre.
 */
function centre(list: HTMLElement, row: HTMLElement): void {
  const { top, height } = row.getBoundingClientRect()
  const middle = top + height / 2 - list.getBoundingClientRect().top
  list.scrollTop += middle - list.clientHeight / 2
}

interface EntryProps {
  row: RankingRow
  /** Zero-based. */
  index: number
  adv: boolean
  isOwn: boolean
  canDelete: boolean
  onOpen: RankingListProps['onOpen']
}

/**
 * Thanks to memo, adding a batch doesn't render the existing rows again. This works only while the
 * props stay equal, which is why RankingList passes canDelete as a boolean and not the array of
 * device entries, which is new on each render.
 */
const Entry = memo(function Entry({ row, index, adv, isOwn, canDelete, onOpen }: EntryProps) {
  const { tr, lang } = useI18n()
  // May be missing if the row has no accessory or one that the catalog doesn't know. The button
  // then has no tooltip and the avatar wears none.
  const accessory = catalogItem(row.accessory)
  // Only the first five rows get data-pos, with values from 1 to 5. Using undefined omits an
  // attribute, whereas false would be written out as data-own="false" and still match a selector
  // that tests for its presence.
  return (
    <li data-pos={index < 5 ? index + 1 : undefined} data-own={isOwn || undefined} className="zorbo-rank">
      <span className="zorbo-rank-place">
        <RankMedal i={index} size={20} />
      </span>
      <button
        type="button"
        className="zorbo-rank-look"
        title={accessory ? tr(accessory.name) : undefined}
        aria-label={tr(texts.look).replace('{name}', () => row.name)}
        onClick={() => onOpen({ row, dialog: 'look' })}
      >
        <ZorboAvatar
          size={40}
          still
          lazy
          skin={row.skin}
          fur={row.color}
          accessory={accessory?.id ?? null}
          trail={row.trail}
          relics={adv ? row.relics : null}
          style={row.style}
        />
      </button>
      <div className="zorbo-rank-lines">
        <p className="zorbo-rank-first">
          <span className="zorbo-rank-name" title={row.name}>
            <span>{row.name}</span>
          </span>
          <b>{formatCount(row.height)} m</b>
        </p>
        <div className="zorbo-rank-second">
          <span>{relativeDateLabel(row.created_at, lang)}</span>
          {adv && row.cards && (
            <button type="button" onClick={() => onOpen({ row, dialog: 'deck' })}>
              <GoalIcon kind="cards" size={14} />
              <span>{tr(texts.deck)}</span>
            </button>
          )}
          <span className="zorbo-rank-counts">
            <CurrencyIcon id="carrot" size={14} still />
            {`\u00a0${formatCount(row.carrots)} `}
            <GoalIcon kind="target" size={13} />
            {`\u00a0${formatCount(row.score)}`}
          </span>
        </div>
      </div>
      {canDelete && (
        <button
          type="button"
          className="zorbo-rank-delete"
          aria-label={tr(texts.delete)}
          title={tr(texts.delete)}
          onClick={() => onOpen({ row, dialog: 'delete' })}
        >
          <Trash2 aria-hidden size={17} />
        </button>
      )}
    </li>
  )
})
