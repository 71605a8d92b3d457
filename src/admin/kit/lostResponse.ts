/** Shown to operators if a change may have been stored although it seems to have failed. */
export const lostResponseText = 'Sem resposta do servidor: talvez já esteja feito. Confira a lista.'

/**
 * Returns whether a failed request may still have been carried out: there was no response, or only a proxy's. `failure`
 * is a rejected call's error or the backend client's result. Both have a `status` if the host responded.
 */
export function isResponseLost(failure: unknown): boolean {
  const { status = 0 } = failure as { status?: number }
  return [0, 502, 504].includes(status)
}

/** Returns the message for a failed change, with a warning if the change may have been stored after all. */
export function describeFailure(text: string, error: unknown): string {
  return isResponseLost(error) ? `${text} ${lostResponseText}` : text
}
