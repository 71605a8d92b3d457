import type { Draftable } from '#admin/config/channelDraft.ts'
import type { BuilderContent } from '#game/model/live/state.ts'

/** What every editor of the studio is given: what there is, which it only reads, and the one way to change it. */
export interface BuilderEditorProps {
  content: BuilderContent
  updateBuilder: UpdateBuilder
}
export type UpdateBuilder = (mutation: (builder: Draftable<BuilderContent>) => void) => void
