/*
 * Lets an operator search the players, look at a record, and move players between the active list
 * and the trash. `PlayersSection` chooses the list and mounts `Players`, which holds the search,
 * the selected record and the running move. Submitting a search changes the query of
 * `usePlayerList`; its result updates the selected record through an effect. On wide screens the
 * record stands beside the list, on narrow ones inside the open entry.
 */
import { Trash2 } from 'lucide-react'
import { type ReactNode, type SubmitEvent, useEffect, useRef, useState } from 'react'
import { TextField } from '#admin/kit/fields.tsx'
import { keepFocusInList, takeLostFocus } from '#admin/kit/keepFocus.ts'
import { describeFailure } from '#admin/kit/lostResponse.ts'
import { StatusLine } from '#admin/kit/StatusLine.tsx'
import { Tabs } from '#admin/kit/Tabs.tsx'
import { toggleInPlace } from '#admin/kit/toggleInPlace.ts'
import { useIsWide } from '#admin/kit/useIsWide.ts'
import { useKeptStore } from '#admin/shell/sectionMemory.ts'
import type { Platform } from '#admin/shell/sections.ts'
import { useOutcome } from '#admin/shell/useOutcome.ts'
import { Button } from '#shell/kit/Button.tsx'
import { mergeIdKey } from './DeviceMerges.tsx'
import { PlayerEntry } from './PlayerEntry.tsx'
import { type PanelTab, PlayerPanel } from './PlayerPanel.tsx'
import { maxPlayers, type PlayerRecord, playerArchiveKey, playerMatchesChannel } from './playerRecord.ts'
import { callAsAdmin, callWithTimeout, type ListMode } from './players.ts'
import { usePlayerList } from './usePlayerList.ts'

const modes: readonly [ListMode, ReactNode][] = [
  ['active', 'Ativos'],
  [
    'trash',
    <>
      <Trash2 aria-hidden size={16} />
      Lixeira
    </>,
  ],
]
interface PlayersSectionProps {
  channel?: Platform
  /** The initial search. Set if another section opened this one to show a player. */
  initialQuery?: string
}

export function PlayersSection({ channel = 'all', initialQuery = '' }: PlayersSectionProps) {
  // Lives outside `Players`, because it is part of that component's key and has to survive the
  // reset.
  const [mode, setMode] = useState<ListMode>('active')
  // The key resets `Players` when the list changes, or when another section opens a player.
  return (
    <section className="flex flex-col gap-4">
      <h2 className="sr-only">Jogadores</h2>
      <Tabs label="Lista de jogadores" tabs={modes} value={mode} onChange={setMode} />
      <p className="max-w-3xl text-sm text-muted">
        Todos os jogadores aparecem aqui depois de abrir o jogo atualizado. Presentes só chegam para quem está
        conectado com Google (G-…); os de aparelho (D-…) podem ser consultados.
      </p>
      <Players key={`${mode} ${initialQuery}`} mode={mode} channel={channel} initialQuery={initialQuery} />
    </section>
  )
}

function Players({ mode, channel, initialQuery }: Required<PlayersSectionProps> & { mode: ListMode }) {
  // `typed` follows the input, while `query` is what the list was asked for. Keeping them apart
  // means that typing doesn't start a search until the form is submitted.
  const [typed, setTyped] = useState(initialQuery)
  const [query, setQuery] = useState(initialQuery)
  // Keeps the whole record, not just its key, so that it can stay open when a new search no longer
  // finds the player.
  const [selected, setSelected] = useState<PlayerRecord | null>(null)
  // The entry that is unfolded, or '' for none. Narrow screens show the panel if this and
  // `selected` name the same player; wide screens look at `selected` alone.
  const [openKey, setOpenKey] = useState('')
  const [tab, setTab] = useState<PanelTab>('info')
  const [status, setStatus] = useOutcome('players.status', '')
  // The key of the player being moved, or ''. A single value is enough, because `move` refuses to
  // start while another move is running.
  const [movingKey, setMovingKey] = useState('')
  const isWide = useIsWide()
  const { list, isLoading, problem, reload, refetch, removeFromList } = usePlayerList({
    mode,
    query,
    platform: channel,
  })
  // The notice about a full list compares `list` with the maximum, not `shown`: this filter may
  // leave few rows of a list that was cut off.
  const shown = list.filter((record) => playerMatchesChannel(record, channel))

  // Update the open record from the newest list. If the player isn't in it, the record stays open.
  useEffect(() => {
    setSelected((before) => list.find(({ key }) => key === before?.key) ?? before)
  }, [list])

  // Another player's record begins with an empty merge form.
  const typedMergeId = useKeptStore(mergeIdKey, '')
  // The effect below depends on the key, not on the record. A reload replaces the record object of
  // the same player, and that mustn't wipe an ID that is being typed.
  const selectedKey = selected?.key
  // biome-ignore lint/correctness/useExhaustiveDependencies: empty the form whenever the player changes
  useEffect(() => typedMergeId.set(''), [typedMergeId, selectedKey])

  // If another section asked for a player, open their record automatically, but only once.
  const opensFirstResult = useRef(initialQuery !== '')
  const first = shown[0]
  useEffect(() => {
    // The list may still be empty on the first run. The flag is kept until a first result arrives,
    // then cleared, so later lists don't change the selection.
    if (!first || !opensFirstResult.current) return
    opensFirstResult.current = false
    setSelected(first)
    setOpenKey(first.key)
  }, [first])

  function search(event: SubmitEvent) {
    event.preventDefault()
    // The operator has taken over, so a result that comes in later mustn't open by itself.
    opensFirstResult.current = false
    setStatus('')
    // Setting the same query again would change nothing in React, so a repeated search has to
    // reload explicitly.
    if (typed === query) reload()
    else setQuery(typed)
  }
  function choose(record: PlayerRecord) {
    setSelected(record)
    // Pressing the open entry closes it, but the player stays selected. A wide screen therefore
    // keeps showing the record.
    setOpenKey(record.key === openKey ? '' : record.key)
    setTab('info')
    setStatus('')
    // On narrow screens, scroll to the record once it has been rendered below its list entry.
    if (!isWide) {
      // If the press closed the entry, the panel is gone by now and the optional call does
      // nothing.
      setTimeout(() => document.getElementById('player-panel')?.scrollIntoView({ behavior: 'smooth' }), 50)
    }
  }
  async function move(record: PlayerRecord) {
    const isActive = mode === 'active'
    // Active players are addressed by a key computed from the record, archived ones by the key
    // stored in it. Without a key there is nothing to send, so the move stops before asking.
    const key = isActive ? playerArchiveKey(record) : record.archived_key
    if (!key || movingKey || !confirm(confirmationText(record, isActive))) return
    setMovingKey(record.key)
    setStatus('')
    try {
      await callWithTimeout('setPlayerArchived', { key, archived: isActive })
      // Has to be cleared here: the effect on `list` keeps a record open when its player is
      // missing from the list. The check against `before` spares another player whom the operator
      // chose during the call.
      setSelected((before) => (before?.key === record.key ? null : before))
      setOpenKey((before) => (before === record.key ? '' : before))
      removeFromList(record)
      setStatus(isActive ? 'Jogador enviado à lixeira. Os dados foram preservados.' : 'Jogador restaurado.')
    } catch (error) {
      // A failed call may still have taken effect, for instance if the response was lost, so the
      // list is loaded again to show the real state.
      refetch()
      setStatus(describeFailure('Não foi possível alterar o jogador. Tente novamente.', error))
    }
    // Reached after success and failure alike, since the `catch` handles the error. Until then the
    // move buttons stay disabled.
    setMovingKey('')
  }
  // Refreshes the list and, separately, the open record. The second request is needed because the
  // current search may not include this player.
  async function reloadPlayer(userId: string) {
    refetch()
    // A failure becomes an empty list, so `fresh` is undefined and the record on screen stays as
    // it was.
    const [fresh] = await callAsAdmin<PlayerRecord[]>('listPlayers', { q: userId }).catch(() => [])
    // The operator may have chosen someone else while waiting. The answer replaces the record just
    // if the keys still match.
    if (fresh) setSelected((before) => (before?.key === fresh.key ? fresh : before))
  }
  // The key mounts a new panel for another player, so an unfinished gift form can't carry over. A
  // refreshed record has the same key and keeps the form.
  const panel = selected && (
    <PlayerPanel key={selected.key} record={selected} tab={tab} onTab={setTab} onChanged={reloadPlayer} />
  )
  return (
    <>
      <form className="flex max-w-xl gap-2" onSubmit={search}>
        <TextField
          type="search"
          aria-label="Buscar jogador por ID, e-mail ou país"
          placeholder="ID, e-mail ou país"
          maxLength={200}
          value={typed}
          onChange={(event) => setTyped(event.target.value)}
        />
        <Button type="submit">Buscar</Button>
      </form>
      {problem && (
        <p role="alert" className="font-semibold text-rating-2">
          {problem}
        </p>
      )}
      <StatusLine text={status} />
      {list.length >= maxPlayers && (
        <p className="text-sm text-muted">
          Esta lista tem só os {maxPlayers} que jogaram por último. Para achar outros, busque por ID, e-mail
          ou país.
        </p>
      )}
      <div
        ref={takeLostFocus}
        className="grid grid-cols-[minmax(0,1fr)] items-start gap-4 lg:grid-cols-[minmax(0,5fr)_minmax(0,6fr)]"
      >
        <ul ref={keepFocusInList} className="grid grid-cols-[minmax(0,1fr)] gap-2">
          {isLoading && <li>Carregando…</li>}
          {!isLoading && shown.length === 0 && <li>Nenhum jogador encontrado.</li>}
          {shown.map((record) => (
            <li key={record.key}>
              <PlayerEntry
                record={record}
                mode={mode}
                isSelected={record.key === selected?.key}
                isOpen={record.key === openKey}
                isMoving={movingKey !== ''}
                onChoose={(press) => toggleInPlace(press, () => choose(record))}
                onMove={() => move(record)}
              />
              {!isWide && record.key === openKey && record.key === selected?.key && (
                <div className="mt-2">{panel}</div>
              )}
            </li>
          ))}
        </ul>
        {isWide && (
          <div className="sticky top-20 max-h-[calc(100dvh-6rem)] overflow-y-auto rounded-3xl">
            {panel ?? (
              <p className="rounded-3xl border border-dashed px-5 py-16 text-center text-muted">
                Toque em um jogador para ver os dados.
              </p>
            )}
          </div>
        )}
      </div>
    </>
  )
}

/**
 * Takes the direction of the move as `isActive`: true asks about sending the player to the trash,
 * false about restoring them.
 */
function confirmationText({ short }: PlayerRecord, isActive: boolean): string {
  if (!isActive) return `Restaurar ${short} à lista de jogadores?`
  return `Tem certeza que deseja excluir ${short} da lista ativa e enviar à lixeira? A conta e o progresso serão preservados. Você poderá restaurar depois.`
}
