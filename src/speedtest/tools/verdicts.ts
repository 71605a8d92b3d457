import { verdictLimits } from '#engine/figures.ts'
import { type Lang, type LocalizedString, trilingual } from '#shell/languages.ts'

const [quick, good, fair] = verdictLimits.pingMs
const [steady, fairlySteady] = verdictLimits.stability

const pingVerdicts: { upToMs: number; text: LocalizedString }[] = [
  {
    upToMs: quick,
    text: trilingual(
      'Resposta muito rápida — ótimo até para jogos competitivos.',
      'Very fast response — great even for competitive gaming.',
      'Respuesta muy rápida — excelente incluso para juegos competitivos.',
    ),
  },
  {
    upToMs: good,
    text: trilingual(
      'Resposta rápida — funciona bem para jogos e chamadas.',
      'Fast response — works well for games and calls.',
      'Respuesta rápida — funciona bien para juegos y llamadas.',
    ),
  },
  {
    upToMs: fair,
    text: trilingual(
      'Resposta razoável — pode haver um pequeno atraso em jogos rápidos.',
      'Reasonable response — there may be a small delay in fast games.',
      'Respuesta razonable — puede haber un pequeño retraso en juegos rápidos.',
    ),
  },
  {
    upToMs: Number.POSITIVE_INFINITY,
    text: trilingual(
      'Resposta lenta — você pode notar atraso em jogos e conversas.',
      'Slow response — you may notice delay in games and conversations.',
      'Respuesta lenta — puedes notar retraso en juegos y conversaciones.',
    ),
  },
]

const noPing = trilingual(
  'Não foi possível medir o ping.',
  "Couldn't measure ping.",
  'No fue posible medir el ping.',
)

const manyUnanswered = trilingual(
  'Muitas medições ficaram sem resposta — jogos e chamadas podem travar.',
  'Many measurements went unanswered — games and calls may freeze.',
  'Muchas mediciones quedaron sin respuesta — los juegos y las llamadas pueden trabarse.',
)

export function pingVerdict(ms: number | null, lang: Lang, lossPercent: number | null = null): string {
  if (ms === null) return noPing[lang]
  if ((lossPercent ?? 0) > verdictLimits.unansweredPercent) return manyUnanswered[lang]
  return pingVerdicts.find(({ upToMs }) => ms <= upToMs)!.text[lang]
}

const lossVerdicts = {
  unknown: trilingual('Não foi possível estimar', "Couldn't estimate", 'No fue posible estimar'),
  none: trilingual('Nenhuma perda detectada', 'No loss detected', 'No se detectó pérdida'),
  small: trilingual('Perda pequena', 'Small loss', 'Pérdida pequeña'),
  large: trilingual('Perda relevante detectada', 'Significant loss detected', 'Pérdida relevante detectada'),
}

export function lossVerdict(percent: number | null, lang: Lang): string {
  if (percent === null) return lossVerdicts.unknown[lang]
  if (percent === 0) return lossVerdicts.none[lang]
  return lossVerdicts[percent <= verdictLimits.lossPercent ? 'small' : 'large'][lang]
}

const stabilityVerdicts = {
  unknown: trilingual(
    'Dados insuficientes para avaliar',
    'Not enough data to evaluate',
    'Datos insuficientes para evaluar',
  ),
  steady: trilingual('Conexão muito estável', 'Very stable connection', 'Conexión muy estable'),
  fairlySteady: trilingual(
    'Conexão razoavelmente estável',
    'Reasonably stable connection',
    'Conexión razonablemente estable',
  ),
  unsteady: trilingual('Conexão instável', 'Unstable connection', 'Conexión inestable'),
}

export function stabilityVerdict(points: number | null, lang: Lang): string {
  if (points === null) return stabilityVerdicts.unknown[lang]
  if (points >= steady) return stabilityVerdicts.steady[lang]
  return stabilityVerdicts[points >= fairlySteady ? 'fairlySteady' : 'unsteady'][lang]
}
