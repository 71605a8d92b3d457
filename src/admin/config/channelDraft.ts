import { produce } from 'immer'
import { useEffect } from 'react'
import type { LiveConfig } from '#game/model/live/state.ts'
import { askBeforeLeaving } from '#shell/leaveQuestion.ts'
import { createObservable, type ObservableState } from '#shell/observable.ts'
import { useObservable } from '#shell/useObservable.ts'
import { loadChannelConfig, rowOfChannel, saveChanges } from './channelConfig.ts'

/** What an editor holds of a channel's configuration. */
export interface ChannelDraft {
  state: 'loading' | 'absent' | 'ready'
  /** As it was loaded or saved last. */
  base: LiveConfig
  working: LiveConfig
  /** How the last save went. Any edit clears it. */
  status: string
  isSaving: boolean
}

const nothing: LiveConfig = {}
const emptyDraft: ChannelDraft = {
  state: 'loading',
  base: nothing,
  working: nothing,
  status: '',
  isSaving: false,
}

/** By editor and channel, for as long as the page lives: unsaved work survives a look at another channel or section. */
const drafts = new Map<string, ObservableState<ChannelDraft>>()

export function hasUnsavedWork({ base, working }: ChannelDraft): boolean {
  return base !== working
}

function draftOf(editor: string, key: string): ObservableState<ChannelDraft> {
  const name = `${editor}/${key}`
  const known = drafts.get(name)
  if (known) return known
  // Once for all: what is unsaved may be lost from any section, also from those without an editor.
  if (drafts.size === 0) {
    askBeforeLeaving(() => [...drafts.values()].some((draft) => hasUnsavedWork(draft.view())))
  }
  const made = createObservable(emptyDraft)
  drafts.set(name, made)
  return made
}

export type Change = (config: Draftable<LiveConfig>) => void
/** The same document, whose members may be assigned to. */
export type Draftable<T> = T extends object ? { -readonly [Name in keyof T]: Draftable<T[Name]> } : T

export interface DraftEditor {
  draft: ChannelDraft
  /** Changes the working copy. `change` may alter what it is given. */
  update: (change: Change) => void
  /** Answers what is stored now; null when nothing could be. */
  save: () => Promise<LiveConfig | null>
}

/** A channel's configuration in the hands of one editor. */
export function useChannelDraft(editor: string, key: string): DraftEditor {
  const store = draftOf(editor, key)
  const draft = useObservable(store)
  useEffect(() => {
    if (!hasUnsavedWork(store.view())) void load(store, key)
  }, [store, key])

  return {
    draft,
    update(change) {
      const before = store.view().working
      const working = produce(before, change as (config: LiveConfig) => void)
      if (working !== before) store.change({ working, status: '' })
    },
    save: () => save(store, key),
  }
}

async function load(store: ObservableState<ChannelDraft>, key: string): Promise<void> {
  const rows = await loadChannelConfig(key)
  const { state, working, base } = store.view()
  // What was begun while this was under way counts.
  if (working !== base) return
  if (!rows) return store.change({ state: state === 'ready' ? 'ready' : 'absent' })
  const loaded = rowOfChannel(rows, key)?.data ?? {}
  store.change({ state: 'ready', base: loaded, working: loaded })
}

/** What each draft is saving. */
const saves = new WeakMap<
  ObservableState<ChannelDraft>,
  { working: LiveConfig; saved: Promise<LiveConfig | null> }
>()

/** Pressed twice, it is still one save. */
function save(store: ObservableState<ChannelDraft>, key: string): Promise<LiveConfig | null> {
  const { working } = store.view()
  const running = saves.get(store)
  if (running?.working === working) return running.saved
  const saved = saveWorking(store, key).finally(() => {
    if (saves.get(store)?.saved === saved) saves.delete(store)
  })
  saves.set(store, { working, saved })
  return saved
}

async function saveWorking(store: ObservableState<ChannelDraft>, key: string): Promise<LiveConfig | null> {
  const { base, working } = store.view()
  store.change({ isSaving: true })
  const saved = await saveChanges(key, base, working)
  const now = store.view()
  const isEdited = now.working !== working
  if (!saved) {
    store.change({ isSaving: false, ...(!isEdited && { status: 'Erro ao salvar' }) })
    return null
  }
  // What was typed meanwhile is still to be saved.
  if (isEdited) store.change({ isSaving: false, base: working })
  else store.change({ isSaving: false, base: saved, working: saved, status: 'Salvo — já vale no jogo' })
  return saved
}
