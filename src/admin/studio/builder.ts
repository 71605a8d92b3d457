import { current, isDraft } from 'immer'
import type { DeepMutable } from '#admin/config/drafts.ts'
import type { BuilderContent } from '#game/model/live/state.ts'

/** The props of the studio's editors. `content` is read-only; all changes go through `updateBuilder`. */
export interface BuilderEditorProps {
  content: BuilderContent
  updateBuilder: UpdateBuilder
}
export type UpdateBuilder = (mutation: (builder: DeepMutable<BuilderContent>) => void) => void

/**
 * Edits the latest content, not the rendered one: clicking a colour may first commit a text field on blur, and both
 * edits must be kept. `edit` returns the changed properties.
 */
export function editContent(
  updateBuilder: UpdateBuilder,
  edit: (latest: BuilderContent) => BuilderContent,
): void {
  updateBuilder((builder) => {
    Object.assign(builder, edit((isDraft(builder) ? current(builder) : builder) as BuilderContent))
  })
}
