import { useState } from 'react'
import { readVerifiedAdmin } from '#admin/cache/verifiedAdmin.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { askBeforeLosing } from '#shell/leaveQuestion.ts'
import { createObservable, type ObservableState } from '#shell/observable.ts'
import { sameContent } from '#shell/sameJson.ts'

export type Notice = NonNullable<LiveConfig['notice']>

export interface NoticeDraft {
  /** What the channel ran with when the notice was loaded or saved last. */
  base: LiveConfig
  /** The notice as it was loaded or saved last. */
  saved: Notice
  notice: Notice
  /** Whether the channel still runs with the web's configuration. */
  isFollower: boolean
}

/** Null until the operator has loaded the channel's notice. */
type HeldNotice = ObservableState<NoticeDraft | null>

interface Held {
  operator: string | undefined
  channelKey: string
  draft: HeldNotice
}

/** Notices live as long as the page, by operator and channel. */
const notices = new Map<string, Held>()
let asksBeforeLosing = false

export function isUnsaved(draft: NoticeDraft | null): boolean {
  return draft !== null && !sameContent(draft.saved, draft.notice)
}

/** Returns the current operator's unsaved notices. While nobody is signed in, those of all operators. */
function unsavedNotices() {
  const operator = readVerifiedAdmin()?.uid
  return [...notices].filter(
    ([, held]) => (operator === undefined || held.operator === operator) && isUnsaved(held.draft.view()),
  )
}

/** Returns the channel of an unsaved notice, so that the operator comes back to it. */
export function unsavedNoticeChannel(): string | undefined {
  return unsavedNotices()[0]?.[1].channelKey
}

/** Returns a channel's notice with the operator's unsaved changes. Without any it is empty, and has to be loaded. */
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
  if (held && isUnsaved(held.draft.view())) return held.draft
  const draft: HeldNotice = createObservable<NoticeDraft | null>(null)
  notices.set(name, { operator, channelKey, draft })
  return draft
}
