/*
 * Lists the choices as constant data, from which the type of their ids is derived, so the two
 * can't drift apart. The server selection treats `geral` apart: it doesn't look at tags for that
 * id, while it searches a server's tags for the others.
 */
import { trilingual } from '#shell/languages.ts'

/** The purposes that visitors can choose for their test. Servers are tagged with the ids of the purposes they suit. */
export const testPurposes = [
  {
    id: 'geral',
    emoji: '⚡',
    title: trilingual('Uso geral', 'General use', 'Uso general'),
    hint: trilingual(
      'Servidor mais rápido para você',
      'Fastest server for you',
      'Servidor más rápido para ti',
    ),
  },
  {
    id: 'jogos',
    emoji: '🎮',
    title: trilingual('Jogos online', 'Online gaming', 'Juegos en línea'),
    hint: trilingual(
      'Foco em ping, jitter e perda',
      'Focus on ping, jitter and loss',
      'Enfoque en ping, jitter y pérdida',
    ),
  },
  {
    id: 'streaming',
    emoji: '🎬',
    title: trilingual('Netflix, Prime e YouTube', 'Netflix, Prime and YouTube', 'Netflix, Prime y YouTube'),
    hint: trilingual(
      'Foco em download e estabilidade',
      'Focus on download and stability',
      'Enfoque en descarga y estabilidad',
    ),
  },
  {
    id: 'trabalho',
    emoji: '💼',
    title: trilingual('Trabalho e chamadas', 'Work and calls', 'Trabajo y llamadas'),
    hint: trilingual(
      'Foco em upload e estabilidade',
      'Focus on upload and stability',
      'Enfoque en subida y estabilidad',
    ),
  },
] as const

/**
 * The union grows by itself with a new entry. That depends on `as const`, which keeps an id such
 * as 'jogos' a literal instead of widening it to `string`.
 */
export type PurposeId = (typeof testPurposes)[number]['id']
