import { produce } from 'immer'
import { editableConfig } from '#game/model/live/keepContentInUse.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { configKey } from '#shell/channel.ts'
import { createObservable, type Observable } from '#shell/observable.ts'
import { sameContent, sameJson } from '#shell/sameJson.ts'
import { type ConfigRow, rowOfChannel } from './configTable.ts'
import type { Changes, SaveResult } from './saveChanges.ts'

/** A channel's configuration while it is being edited in one section of the panel. */
export interface ChannelDraft {
  state: 'loading' | 'absent' | 'ready'
  /** The configuration as last loaded or saved. */
  base: LiveConfig
  working: LiveConfig
  /**
   * Configurations that may have been saved since `base`: no response showed whether the save succeeded. The latest is
   * last.
   */
  unclear: readonly LiveConfig[]
  /** Whether the channel has no configuration yet and uses the web channel's. */
  isFollower: boolean
  /** The progress or result of the last save, as text for the operator. */
  status: string
  /**
   * Whether the status stays visible despite edits: during a save, and after one that doesn't include the latest edits.
   */
  isStatusKept: boolean
  isSaving: boolean
}

export type Change = (config: DeepMutable<LiveConfig>) => void
export type DeepMutable<T> = T extends object ? { -readonly [Name in keyof T]: DeepMutable<T[Name]> } : T

export interface Draft extends Observable<ChannelDraft> {
  /**
   * Loads the newest version, unless there is unsaved work. `mustBeNewest` bypasses the cache. Resolves with false if
   * the channel is neither available from the network nor cached.
   */
  load: (mustBeNewest?: boolean) => Promise<boolean>
  /** Like `load`, but also replaces unsaved work, except for edits made while it is loading. */
  revert: () => Promise<boolean>
  /** Changes the working copy. `change` may modify its argument. */
  update: (change: Change) => void
  /** Resolves with the stored configuration, or null if the save failed. */
  save: () => Promise<LiveConfig | null>
}

/** The functions that drafts get from the rest of the panel. Tests replace them. */
interface DraftDependencies {
  load: (key: string, mustBeNewest?: boolean) => Promise<ConfigRow[] | null>
  save: (key: string, changes: Changes) => Promise<SaveResult>
  /** Returns the id of the panel's owner while they are signed in. */
  operator: () => string | undefined
}

export interface Drafts {
  /** Returns the current operator's draft for an editor and a channel. */
  draftOf: (editor: string, key: string) => Draft
  /** Returns the keys of channels with unsaved work by the current operator, or by anybody if there is none. */
  unsavedChannels: () => string[]
  /** Discards the current operator's drafts, or everybody's if there is none. */
  forget: () => void
}

const statusTexts = {
  saved: 'Salvo — já vale no jogo',
  savedInPart: 'Salvo — já vale no jogo. O que mudou depois ainda não foi salvo.',
  refused: 'Erro ao salvar',
  unclear: 'Erro ao salvar: sem resposta. Talvez tenha sido salvo; salve de novo para ter certeza.',
}

/** Returns whether the working copy differs from what players may have. Edits that were undone don't count. */
export function hasUnsavedWork({ base, working, unclear, isSaving }: ChannelDraft): boolean {
  return isSaving || [base, ...unclear].some((config) => !sameContent(config, working))
}

/**
 * Drafts last as long as the page, so unsaved work survives a visit to another channel or section. Each belongs to
 * the operator who started it. Other operators start from the published version.
 */
export function createDrafts(dependencies: DraftDependencies): Drafts {
  const drafts = new Map<string, { operator: string | undefined; key: string; draft: Draft }>()
  const operatorsDrafts = () => {
    const operator = dependencies.operator()
    return [...drafts].filter(([, entry]) => operator === undefined || entry.operator === operator)
  }
  return {
    draftOf(editor, key) {
      const operator = dependencies.operator()
      const name = JSON.stringify([operator, editor, key])
      const entry = drafts.get(name) ?? { operator, key, draft: createDraft(key, operator, dependencies) }
      drafts.set(name, entry)
      return entry.draft
    },
    unsavedChannels: () =>
      operatorsDrafts().flatMap(([, { key, draft }]) => (hasUnsavedWork(draft.view()) ? [key] : [])),
    forget() {
      for (const [name] of operatorsDrafts()) drafts.delete(name)
    },
  }
}

function createDraft(key: string, operator: string | undefined, dependencies: DraftDependencies): Draft {
  const emptyConfig: LiveConfig = {}
  const store = createObservable<ChannelDraft>({
    state: 'loading',
    base: emptyConfig,
    working: emptyConfig,
    unclear: [],
    isFollower: false,
    status: '',
    isStatusKept: false,
    isSaving: false,
  })
  /** The current save, and the configuration that it saves. */
  let running: { working: LiveConfig; saved: Promise<LiveConfig | null> } | undefined

  /** Count saves and loads, to recognise outdated responses. */
  let saves = 0
  let loads = 0
  let shownLoad = 0

  async function saveWorkingCopy(): Promise<LiveConfig | null> {
    const { base, working, unclear } = store.view()
    saves += 1
    store.change({ isSaving: true, status: 'Salvando…', isStatusKept: true })
    // Refuse to save if another operator has signed in, which may happen in another tab.
    const result =
      dependencies.operator() === operator
        ? await dependencies.save(key, { base, working, unclear })
        : 'refused'
    const isEdited = store.view().working !== working
    if (typeof result === 'string') {
      const doubtful = result === 'unclear' ? [...unclear, working] : unclear
      // Even if this save has definitely failed, an earlier one without a clear response may have reached players.
      const status = statusTexts[doubtful.length > 0 ? 'unclear' : result]
      store.change({ isSaving: false, unclear: doubtful, status, isStatusKept: isEdited })
      return null
    }
    const saved = editableConfig(result)
    store.change({
      isSaving: false,
      unclear: [],
      isFollower: false,
      isStatusKept: isEdited,
      // Edits made during the save are still unsaved.
      ...(isEdited
        ? { base: working, status: statusTexts.savedInPart }
        : { base: saved, working: saved, status: statusTexts.saved }),
    })
    return saved
  }

  /** Loads the newest version, unless there is unsaved work. `dropped` is unsaved work that may be replaced. */
  async function load(mustBeNewest?: boolean, dropped?: LiveConfig): Promise<boolean> {
    const mustKeepDraft = () => {
      const draft = store.view()
      return draft.isSaving || (hasUnsavedWork(draft) && draft.working !== dropped)
    }
    if (mustKeepDraft()) return true
    loads += 1
    const [load, savesBefore] = [loads, saves]
    // Bypass the cache if a save got no clear response: the cached copy may be older than what players have.
    const rows = await dependencies.load(key, mustBeNewest || store.view().unclear.length > 0)
    // Ignore the response if there have been edits, saves or newer loads since the request.
    if (mustKeepDraft() || saves !== savesBefore || load < shownLoad) return true
    const { state, working } = store.view()
    if (!rows) {
      if (state === 'loading') store.change({ state: 'absent' })
      return false
    }
    shownLoad = load
    const loaded = editableConfig(rowOfChannel(rows, key)?.data)
    // Keep the same object if nothing has changed. Otherwise the studio's history would compare its versions again.
    const shown = state === 'ready' && sameJson(loaded, working) ? working : loaded
    const isFollower = key !== configKey('web') && !rows.some((row) => row.key === key)
    store.change({ state: 'ready', base: shown, working: shown, unclear: [], isFollower })
    return true
  }

  return {
    view: store.view,
    subscribe: store.subscribe,
    load: (mustBeNewest) => load(mustBeNewest),
    revert: () => load(false, store.view().working),
    update(change) {
      const { working: before, isStatusKept, status } = store.view()
      const working = produce(before, change as (config: LiveConfig) => void)
      if (working !== before) store.change({ working, status: isStatusKept ? status : '' })
    },
    save() {
      const { working } = store.view()
      // If nothing has been edited since the running save began, return its result. Otherwise, save again after it.
      if (running?.working === working) return running.saved
      const saved = running ? running.saved.then(saveWorkingCopy) : saveWorkingCopy()
      const save = { working, saved }
      running = save
      void saved.finally(() => {
        if (running === save) running = undefined
      })
      return saved
    },
  }
}
