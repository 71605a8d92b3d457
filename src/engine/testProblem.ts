/*
 * Lets a failure reach visitors in Portuguese, English and Spanish. Code that finds a known
 * problem throws an error built from a trilingual text, and `textsOf` turns whatever was caught
 * back into such a text for display.
 */
import { type LocalizedString, trilingual } from '#shell/languages.ts'

/** A failure with a message in every language, since visitors may switch languages while reading it. */
export class TestProblem extends Error {
  readonly texts: LocalizedString

  constructor(texts: LocalizedString) {
    // `message` holds the Portuguese text only, so logs show that one and tests that match a
    // message must look for Portuguese words.
    super(texts.pt)
    this.texts = texts
  }
}

/** Returns an error's message in every language, or `otherwise` if it has none. */
export function textsOf(error: unknown, otherwise: LocalizedString): LocalizedString {
  if (error instanceof TestProblem) return error.texts
  // Anything can be thrown, so a value that isn't an `Error` counts as having no message and leads
  // to `otherwise`.
  const message = error instanceof Error ? error.message : ''
  // Other errors have a message in one language, which is repeated for all three: `out of memory`
  // reads the same in each.
  return message ? trilingual(message, message, message) : otherwise
}

export const networkFailureText = trilingual(
  'Houve uma falha de rede durante o teste. Pode ter sido uma queda de conexão.',
  'A network failure happened during the test. It may have been a connection drop.',
  'Hubo una falla de red durante la prueba. Puede haber sido una caída de conexión.',
)

export const noResponseText = trilingual(
  'Servidor não respondeu às medições de latência.',
  'The server didn’t answer the latency measurements.',
  'El servidor no respondió a las mediciones de latencia.',
)

export const networkChangeText = trilingual(
  'A conexão caiu por um instante ou trocou de rede durante o teste, por exemplo do Wi-Fi para os dados móveis. O resultado misturaria as duas redes: teste de novo.',
  'The connection dropped for a moment or switched networks during the test, for example from Wi-Fi to mobile data. The result would mix the two, so run the test again.',
  'La conexión se cortó un instante o cambió de red durante la prueba, por ejemplo del Wi-Fi a los datos móviles. El resultado mezclaría las dos redes: repite la prueba.',
)

export const pageSleptText = trilingual(
  'O teste parou no meio: a tela apagou ou você abriu outro app. Teste de novo e deixe esta página aberta até o fim.',
  'The test was interrupted: the screen turned off or you switched to another app. Run the test again and keep this page open until the end.',
  'La prueba se interrumpió: la pantalla se apagó o abriste otra app. Repite la prueba y deja esta página abierta hasta el final.',
)
