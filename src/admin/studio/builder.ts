import { current, isDraft } from 'immer'
import type { Draftable } from '#admin/config/drafts.ts'
import type { BuilderContent } from '#game/model/live/state.ts'

/** The props of the studio's editors. `content` is read-only; all changes go through `updateBuilder`. */
export interface BuilderEditorProps {
  content: BuilderContent
  updateBuilder: UpdateBuilder
}
export type UpdateBuilder = (mutation: (builder: Draftable<BuilderContent>) => void) => void

/**
 * Changes the latest content, which may be newer than what the page shows: a single click can commit one field's edit
 * and choose a colour. `edit` returns the changed properties.
 */
export function editContent(
  updateBuilder: UpdateBuilder,
  edit: (latest: BuilderContent) => BuilderContent,
): void {
  updateBuilder((builder) => {
    Object.assign(builder, edit((isDraft(builder) ? current(builder) : builder) as BuilderContent))
  })
}
