import { useEffect } from 'react'
import { currentOperator } from '#admin/access/adminRole.ts'
import { useReloadOnRefresh } from '#admin/cache/refresh.ts'
import { askBeforeLosing } from '#shell/leaveQuestion.ts'
import { useObservable } from '#shell/useObservable.ts'
import { loadChannelConfig, saveChannelConfig } from './channelConfig.ts'
import { type ChannelDraft, createDrafts, type Draft, type Drafts } from './drafts.ts'

const drafts = createDrafts({
  load: loadChannelConfig,
  save: saveChannelConfig,
  operator: currentOperator,
})
/** Drafts whose unsaved work is already registered with `askBeforeLosing`. */
const registered = new Set<Drafts>()

/** Makes the panel ask before unsaved work in these drafts is lost, even after their editor has closed. */
export function useUnsavedWorkWarning(drafts: Drafts): void {
  useEffect(() => {
    if (registered.has(drafts)) return
    registered.add(drafts)
    askBeforeLosing({ exists: () => drafts.unsavedChannels().length > 0, forget: drafts.forget })
  }, [drafts])
}

export interface DraftEditor extends Pick<Draft, 'update' | 'save'> {
  draft: ChannelDraft
}

/** Returns one editor's draft of a channel's configuration, and the functions to change and save it. */
export function useChannelDraft(editor: string, key: string): DraftEditor {
  const draftStore = drafts.draftOf(editor, key)
  useUnsavedWorkWarning(drafts)
  const draft = useObservable(draftStore)
  useEffect(() => void draftStore.load(), [draftStore])
  useReloadOnRefresh(() => void draftStore.load(true))
  return { draft, update: draftStore.update, save: draftStore.save }
}
