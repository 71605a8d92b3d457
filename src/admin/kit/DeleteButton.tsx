import { useState } from 'react'
import { sendWithTimeout } from '#admin/cache/requestTimeouts.ts'
import { backend } from '#shell/backend.ts'
import { Button } from '#shell/kit/Button.tsx'
import { isOffline } from '#shell/network.ts'
import { isResponseLost } from './lostResponse.ts'

const failureText = 'Não foi possível apagar.'

/** A button that deletes a table row after a confirmation. If deleting fails, an error appears below the button. */
export function DeleteButton({
  table,
  id,
  question,
  onEnd,
}: {
  table: string
  id: string
  question: string
  /** Reloads the list after the request, even if it failed. */
  onEnd: () => Promise<unknown>
}) {
  const [problem, setProblem] = useState('')
  const [isBusy, setIsBusy] = useState(false)
  async function remove() {
    if (!confirm(question)) return
    setProblem('')
    setIsBusy(true)
    const failure = await deleteRow(table, id)
    setProblem(failure)
    const reload = onEnd()
    // The deleted row stays visible until the list has been reloaded.
    if (!failure) await reload
    setIsBusy(false)
  }
  return (
    <div className="grid shrink-0 justify-items-end gap-1">
      <Button variant="outline" size="sm" disabled={isBusy} aria-busy={isBusy} onClick={remove}>
        {isBusy ? 'Apagando…' : 'Apagar'}
      </Button>
      {problem && (
        <p role="alert" className="max-w-28 text-end text-xs font-semibold text-rating-2">
          {problem}
        </p>
      )}
    </div>
  )
}

/** Resolves with an error message, or with an empty string if the row was deleted. */
async function deleteRow(table: string, id: string): Promise<string> {
  if (isOffline()) return failureText
  const request = async () => sendWithTimeout((await backend()).from(table).delete().eq('id', id))
  const result = await request().catch((error) => ({ error, status: 0 }))
  if (!result.error) return ''
  return isResponseLost(result) ? 'Sem resposta: talvez já esteja apagado.' : failureText
}
