import type { BuilderElement, ContentKind } from '#game/model/custom/elements.ts'

type NumberKey =
  'minAltitude' | 'maxAltitude' | 'interval' | 'width' | 'speed' | 'amplitude' | 'value' | 'drawback'

export interface ElementField {
  key: NumberKey
  label: string
  min: number
  max: number
}

export const TEMPLATE_LABELS: Readonly<Record<string, string>> = {
  costume: 'Traje',
  accessory: 'Acessório',
  orbit: 'Órbita',
  fall: 'Descida reta',
  zigzag: 'Zigue-zague',
  patrol: 'Patrulha',
  follow: 'Perseguição leve',
  normal: 'Normal',
  moving: 'Móvel',
  double: 'Dois saltos',
  boost: 'Impulso',
  carrot: 'Cenoura',
  ruby: 'Rubi',
  emerald: 'Esmeralda',
  diamond: 'Diamante',
  star: 'Estrela',
  move: 'Mobilidade',
  defense: 'Defesa',
  loot: 'Coleta',
  cosmic: 'Caos Cósmico',
}

export const animationLabels = {
  none: 'Sem animação',
  float: 'Flutuar',
  pulse: 'Respirar',
  sway: 'Balançar',
  spin: 'Girar',
  frames: 'Quadros Pixel Art',
} as const

export const powerLabels = {
  jump: 'Impulso',
  speed: 'Movimento',
  magnet: 'Ímã',
  shield: 'Escudo',
} as const

const maxElementAltitude = 100_000
const casualRunHint = 'Partidas casuais não entram no ranking.'
const tryOnHint =
  'Prova no aparelho: veste o desenho em Pixel Art no seu coelho, por cima do que estiver equipado. Partidas com prova ativa ficam fora do ranking.'

/** Returns an explanation of what elements of this kind do in the game. */
export function elementHint(kind: ContentKind): string {
  switch (kind) {
    case 'enemy':
      return `Nas partidas: empurra o Zorbo ou quebra um escudo. Contato torna a partida casual. ${casualRunHint}`
    case 'collectible':
      return `Nas partidas: concede cenouras, independentemente do desenho escolhido. Coleta torna a partida casual. ${casualRunHint}`
    case 'skin':
    case 'item':
      return tryOnHint
    case 'fur':
      return 'Na loja: quem compra veste o coelho com estas cores.'
    default:
      return 'Prévia no estúdio: este tipo ainda não entra na loja nem nas partidas.'
  }
}

/** Returns the number fields that apply to the element. */
export function elementFields({ kind, template, minAltitude }: BuilderElement): ElementField[] {
  const field = (key: NumberKey, label: string, min: number, max: number) => ({ key, label, min, max })
  const altitudes = [
    field('minAltitude', 'Altitude inicial (m)', 0, maxElementAltitude),
    field('maxAltitude', 'Altitude final (m)', minAltitude, maxElementAltitude),
  ]
  const interval = field('interval', 'Intervalo de aparição (s)', 0.5, 120)
  const power = field('value', 'Intensidade do poder', 0, 1000)
  const isOneOf = (...templates: string[]) => templates.includes(template)
  switch (kind) {
    case 'skin':
      return []
    case 'enemy':
      return [
        ...altitudes,
        interval,
        field('width', 'Largura / contato', 10, 150),
        ...(isOneOf('fall', 'zigzag', 'follow') ? [field('speed', 'Velocidade de descida', 0, 500)] : []),
        ...(isOneOf('zigzag', 'patrol', 'orbit') ? [field('amplitude', 'Alcance lateral', 0, 150)] : []),
      ]
    case 'collectible':
      return [
        ...altitudes,
        interval,
        field('width', 'Tamanho / alcance de coleta', 10, 150),
        // The game itself limits the value to this range.
        field('value', 'Cenouras por coleta', 1, 5),
      ]
    case 'platform':
      return [
        ...altitudes,
        field('width', 'Largura da plataforma', 10, 150),
        ...(isOneOf('moving') ? [field('amplitude', 'Percurso lateral', 0, 150)] : []),
      ]
    case 'card':
      return [power, field('drawback', 'Desvantagem (%)', 0, 100)]
    default:
      return [power]
  }
}
