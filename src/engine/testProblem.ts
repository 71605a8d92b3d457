import { type LocalizedString, trilingual } from '#shell/languages.ts'

/** A failure with a text of its own in every language: the visitor may change theirs while reading it. */
export class TestProblem extends Error {
  readonly texts: LocalizedString

  constructor(texts: LocalizedString) {
    super(texts.pt)
    this.texts = texts
  }
}

export const networkFailure = trilingual(
  'Houve uma falha de rede durante o teste. Pode ter sido uma queda de conexão.',
  'A network failure happened during the test. It may have been a connection drop.',
  'Hubo una falla de red durante la prueba. Puede haber sido una caída de conexión.',
)
