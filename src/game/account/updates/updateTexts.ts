/*
 * Holds the update wording in three languages, and `fill` swaps placeholders for values in all
 * three at once.
 */
import { type LocalizedString, trilingual } from '#shell/languages.ts'

/** `{n}` is replaced by a percentage. */
export const updateTexts = {
  downloading: trilingual(
    'Baixando atualização… {n}%',
    'Downloading update… {n}%',
    'Descargando actualización… {n}%',
  ),
  checking: trilingual('Buscando atualização…', 'Checking for updates…', 'Buscando actualizaciones…'),
  check: trilingual('Buscar atualizações', 'Check for updates', 'Buscar actualizaciones'),
  retry: trilingual('Tentar de novo', 'Try again', 'Reintentar'),
  offline: trilingual('Sem conexão com a internet.', 'No internet connection.', 'Sin conexión a internet.'),
}

/**
 * Replaces just the first `{n}` and the first `{v}` in each language. A missing `n` becomes 0 and
 * a missing `v` becomes empty text.
 */
export function fill(text: LocalizedString, values: { n?: number; v?: string }): LocalizedString {
  const put = (line: string) => line.replace('{n}', `${values.n ?? 0}`).replace('{v}', values.v ?? '')
  return trilingual(put(text.pt), put(text.en), put(text.es))
}
