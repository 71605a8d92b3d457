import { current, isDraft } from 'immer'
import type { Draftable } from '#admin/config/drafts.ts'
import type { BuilderContent } from '#game/model/live/state.ts'

/** What every editor of the studio is given: what there is, which it only reads, and the one way to change it. */
export interface BuilderEditorProps {
  content: BuilderContent
  updateBuilder: UpdateBuilder
}
export type UpdateBuilder = (mutation: (builder: Draftable<BuilderContent>) => void) => void

/**
 * Changes what there is by now, which may be newer than what the page shows: a field that is left and a colour that is
 * chosen can come at once. `edit` answers the members that are different.
 */
export function editContent(
  updateBuilder: UpdateBuilder,
  edit: (held: BuilderContent) => BuilderContent,
): void {
  updateBuilder((builder) => {
    Object.assign(builder, edit((isDraft(builder) ? current(builder) : builder) as BuilderContent))
  })
}
