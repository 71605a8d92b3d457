/** What to tell operators if a change may have been stored although it seems to have failed. */
export const lostResponseText = 'Sem resposta do servidor: talvez já esteja feito. Confira a lista.'

/**
 * Whether a request may have been carried out although it failed: there was no response, or only a proxy's. `failure`
 * is a rejected call's error or the backend client's response, which have a status if there was a response.
 */
export function isResponseLost(failure: unknown): boolean {
  const { status = 0 } = failure as { status?: number }
  return [0, 502, 504].includes(status)
}

/** Returns the text for a failed change, which also says if it may have been stored all the same. */
export function describeFailure(text: string, error: unknown): string {
  return isResponseLost(error) ? `${text} ${lostResponseText}` : text
}
