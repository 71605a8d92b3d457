import { useEffect } from 'react'
import { useReload } from '#admin/cache/refresh.ts'
import { readVerifiedAdmin } from '#admin/cache/verifiedAdmin.ts'
import { askBeforeLosing } from '#shell/leaveQuestion.ts'
import { useObservable } from '#shell/useObservable.ts'
import { loadChannelConfig, saveChannelConfig } from './channelConfig.ts'
import { type ChannelDraft, createDrafts, type Draft } from './drafts.ts'

const drafts = createDrafts({
  load: loadChannelConfig,
  save: saveChannelConfig,
  operator: () => readVerifiedAdmin()?.uid,
})
let asksBeforeLosing = false

export interface DraftEditor extends Pick<Draft, 'update' | 'save'> {
  draft: ChannelDraft
}

/** Returns one editor's draft of a channel's configuration, and the functions to change and save it. */
export function useChannelDraft(editor: string, key: string): DraftEditor {
  const held = drafts.draftOf(editor, key)
  const draft = useObservable(held)
  useEffect(() => {
    // Registered once and never removed: unsaved work could be lost from any section, even one without an editor.
    if (!asksBeforeLosing) askBeforeLosing({ exists: drafts.haveUnsavedWork, forget: drafts.forget })
    asksBeforeLosing = true
    void held.load()
  }, [held])
  useReload(() => void held.load(true))
  return { draft, update: held.update, save: held.save }
}
