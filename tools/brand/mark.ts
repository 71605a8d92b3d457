/**
 * Draws the site's logo, 512 units wide: Zorbo's head in the middle of a gauge, with the ear on the right as the
 * needle. All parts are drawn around the gauge's centre.
 */
export function drawMark(colours: Colours, detail: Detail = 'full', { square = false } = {}): string {
  const { place, scaleWidth } = details[detail]
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 512 512">
    <rect width="512" height="512" rx="${square ? 0 : 114}" fill="${colours.ground}"/>
    <g transform="${place}">${drawScale(colours, scaleWidth)}${drawHead(colours, detail)}</g>
  </svg>`
}

export interface Colours {
  ground: string
  /** The colour of the gauge's scale. */
  scale: string
  /** The colour of the part of the scale that the needle has passed. */
  reading: string
  needle: string
  leftEar: string
}

export const siteColours: Colours = {
  ground: '#0e7490',
  scale: '#0a566b',
  reading: '#5eead4',
  needle: '#ff8a3d',
  leftEar: '#cdebf0',
}

export const gameColours: Colours = {
  ground: '#7cc8ec',
  scale: '#58add6',
  reading: '#fff3b0',
  needle: '#ff8a3d',
  leftEar: '#ffd3cf',
}

export const panelColours: Colours = {
  ground: '#0b2530',
  scale: '#1f4a5b',
  reading: '#4cc9e2',
  needle: '#4cc9e2',
  leftEar: '#cfe3ea',
}

const ink = '#0b2530'

/** How detailed the logo is: complete, with bold shapes for about 32 pixels, or only the head for 16 pixels. */
export type Detail = 'full' | 'bold' | 'head'

const details = {
  full: {
    place: 'translate(256 330) scale(1.06)',
    scaleWidth: 38,
    eye: { x: 44, y: -4, width: 16, height: 19 },
    nose: 'M-14 27q14-7 28 0-3 14-14 14t-14-14z',
  },
  bold: {
    place: 'translate(256 330) scale(1.08)',
    scaleWidth: 42,
    eye: { x: 46, y: -2, width: 19, height: 23 },
    nose: 'M-20 34q20-9 40 0-4 20-20 20t-20-20z',
  },
  // Positions the eyes and the nose on whole pixels in the 16-pixel icon.
  head: {
    place: 'translate(256 342) scale(1.36)',
    scaleWidth: 0,
    eye: { x: 59, y: -4, width: 14, height: 25 },
    nose: 'M-24 36h48q-4 26-24 26t-24-26z',
  },
}

/** Degrees from the top, clockwise. */
const leftEarAngle = -20
const needleAngle = 32
export const scaleEnd = 116

export function drawScale({ scale, reading }: Colours, width = details.full.scaleWidth): string {
  if (!width) return ''
  return `<g fill="none" stroke-width="${width}" stroke-linecap="round">
    <path d="${arc(172, -scaleEnd, scaleEnd)}" stroke="${scale}"/>
    <path d="${arc(172, -scaleEnd, needleAngle)}" stroke="${reading}"/>
  </g>`
}

export function drawHead({ ground, leftEar, needle }: Colours, detail: Detail = 'full'): string {
  const { eye, nose } = details[detail]
  const eyes = [-eye.x, eye.x].map(
    (x) => `<ellipse cx="${x}" cy="${eye.y}" rx="${eye.width}" ry="${eye.height}" fill="${ink}"/>
      ${detail === 'head' ? '' : `<circle cx="${x + 5}" cy="${eye.y - 8}" r="6" fill="#fff"/>`}`,
  )
  const mouth = `<path d="M-21 46q10.5 13 21 0 10.5 13 21 0" fill="none" stroke="${ink}" stroke-width="6" stroke-linecap="round"/>`
  return `${drawEar(leftEarAngle, leftEar, ground)}${drawEar(needleAngle, needle, ground)}
    <circle r="112" fill="#fff"/>${eyes.join('')}<path d="${nose}" fill="${needle}"/>${detail === 'full' ? mouth : ''}`
}

/** Draws an ear from the gauge's centre outwards. A border in the background's colour separates it from the scale. */
function drawEar(angle: number, inside: string, ground: string): string {
  return `<g transform="rotate(${angle})">
    <path d="${leaf(20, 246, 53)}" fill="#fff" stroke="${ground}" stroke-width="26" paint-order="stroke"/>
    <path d="${leaf(120, 232, 25)}" fill="${inside}"/>
  </g>`
}

/** Returns the outline of an upright leaf. `from` and `to` are distances from the gauge's centre. */
function leaf(from: number, to: number, width: number): string {
  const belly = from + (to - from) * 0.32
  return `M0 ${-from}C${-width} ${-belly} ${-width * 1.1} ${-to} 0 ${-to}C${width * 1.1} ${-to} ${width} ${-belly} 0 ${-from}Z`
}

function arc(radius: number, from: number, to: number): string {
  const wide = to - from > 180 ? 1 : 0
  return `M${pointAt(radius, from)}A${radius} ${radius} 0 ${wide} 1 ${pointAt(radius, to)}`
}

export function pointAt(radius: number, angle: number): string {
  const radians = (angle * Math.PI) / 180
  return `${(radius * Math.sin(radians)).toFixed(2)} ${(-radius * Math.cos(radians)).toFixed(2)}`
}
