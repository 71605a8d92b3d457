import { useState } from 'react'
import { inTime } from '#admin/cache/inTime.ts'
import { backend } from '#shell/backend.ts'
import { Button } from '#shell/kit/Button.tsx'

/** Deletes one row of a table after a confirmation, and shows an error below itself if that fails. */
export function DeleteButton({
  table,
  id,
  question,
  onEnd,
}: {
  table: string
  id: string
  question: string
  /** Called after the request, even if it failed. */
  onEnd: () => void
}) {
  const [hasFailed, setHasFailed] = useState(false)
  async function remove() {
    if (!confirm(question)) return
    setHasFailed(false)
    setHasFailed(!(await deleteRow(table, id)))
    onEnd()
  }
  return (
    <div className="grid shrink-0 justify-items-end gap-1">
      <Button variant="outline" size="sm" onClick={remove}>
        Apagar
      </Button>
      {hasFailed && (
        <p role="alert" className="max-w-28 text-end text-xs font-semibold text-rating-2">
          Não foi possível apagar.
        </p>
      )}
    </div>
  )
}

/** Resolves with whether the backend accepted the request. */
async function deleteRow(table: string, id: string): Promise<boolean> {
  try {
    const { error } = await inTime((await backend()).from(table).delete().eq('id', id))
    return !error
  } catch {
    return false
  }
}
