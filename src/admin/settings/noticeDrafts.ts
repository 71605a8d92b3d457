import { useState } from 'react'
import { readVerifiedAdmin } from '#admin/cache/verifiedAdmin.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { askBeforeLosing } from '#shell/leaveQuestion.ts'
import { createObservable, type ObservableState } from '#shell/observable.ts'
import { sameContent } from '#shell/sameJson.ts'

export type Notice = NonNullable<LiveConfig['notice']>

export interface NoticeDraft {
  /** What the changes are based on: the notice that players saw when it was last loaded or saved. */
  base: LiveConfig
  /** The notice as last loaded or saved. */
  saved: Notice
  notice: Notice
  /** Whether the channel still uses the web's configuration. */
  isFollower: boolean
}

/** Null until the operator has loaded the channel's notice. */
type HeldNotice = ObservableState<NoticeDraft | null>

interface Held {
  operator: string | undefined
  channelKey: string
  draft: HeldNotice
}

/** Drafts of notices, by operator and channel. They last as long as the page. */
const notices = new Map<string, Held>()
let asksBeforeLosing = false

export function isUnsaved(draft: NoticeDraft | null): boolean {
  return draft !== null && !sameContent(draft.saved, draft.notice)
}

/** Returns the current operator's unsaved notices, or everybody's if nobody is signed in. */
function unsavedNotices() {
  const operator = readVerifiedAdmin()?.uid
  return [...notices].filter(
    ([, held]) => (operator === undefined || held.operator === operator) && isUnsaved(held.draft.view()),
  )
}

/** Returns the channel of an unsaved notice, which the settings then show first. */
export function unsavedNoticeChannel(): string | undefined {
  return unsavedNotices()[0]?.[1].channelKey
}

/**
 * Returns the draft of a channel's notice. It is null until it is loaded, unless the operator has unsaved changes.
 */
export function useHeldNotice(channelKey: string): HeldNotice {
  const [draft] = useState(() => hold(channelKey))
  return draft
}

function hold(channelKey: string): HeldNotice {
  if (!asksBeforeLosing) {
    askBeforeLosing({
      exists: () => unsavedNotices().length > 0,
      forget() {
        for (const [name] of unsavedNotices()) notices.delete(name)
      },
    })
  }
  asksBeforeLosing = true
  const operator = readVerifiedAdmin()?.uid
  const name = JSON.stringify([operator, channelKey])
  const held = notices.get(name)
  // React may call this twice for one editor, which has to get the same draft.
  if (held && (!held.draft.view() || isUnsaved(held.draft.view()))) return held.draft
  const draft: HeldNotice = createObservable<NoticeDraft | null>(null)
  notices.set(name, { operator, channelKey, draft })
  return draft
}
