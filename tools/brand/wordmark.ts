import { drawHead, gameColours } from './mark.ts'

export const wordmarkSize = { width: 1152, height: 576 }

interface Letter {
  text: string
  /** The letter's horizontal centre. `y` is its baseline. */
  x: number
  y: number
  /** Degrees. */
  tilt: number
}

/** "Zorbo", with his head as the first o. */
const name: readonly Letter[] = [
  { text: 'Z', x: 218, y: 290, tilt: -6 },
  { text: 'r', x: 566, y: 286, tilt: -3 },
  { text: 'b', x: 714, y: 284, tilt: 3 },
  { text: 'o', x: 878, y: 290, tilt: 6 },
]
const head = { x: 402, y: 206, size: 0.82 }

const climb: readonly Letter[] = [
  { text: 'C', x: 362, y: 528, tilt: -4 },
  { text: 'l', x: 494, y: 524, tilt: 2 },
  { text: 'i', x: 586, y: 523, tilt: -2 },
  { text: 'm', x: 748, y: 524, tilt: 1 },
  { text: 'b', x: 948, y: 528, tilt: 5 },
]

const ink = '#0b2a38'

/** The logo with the game's name. To find its fonts, the page must be opened in their folder. */
export const wordmarkPage = `<!doctype html>
<link rel="stylesheet" href="fonts.css">
<style>
  body { margin: 0 }
  svg { display: block }
  text { font: 280px "Lilita One"; text-anchor: middle }
</style>
<svg viewBox="0 0 1152 576" width="1152" height="576">
  <defs>
    <linearGradient id="name" x2="0" y2="1"><stop offset="0.6" stop-color="#fff"/><stop offset="0.6" stop-color="#c4ecf8"/></linearGradient>
    <linearGradient id="climb" x2="0" y2="1"><stop offset="0.6" stop-color="#ffd23c"/><stop offset="0.6" stop-color="#ff9a1f"/></linearGradient>
  </defs>
  ${outline(14)}
  ${outline(0)}
  <g transform="translate(${head.x} ${head.y}) scale(${head.size})">${drawHead({ ...gameColours, ground: ink })}</g>
  <g fill="url(#name)">${drawLetters(name)}</g>
  <g fill="url(#climb)">${drawLetters(climb)}</g>
</svg>`

/** Draws an outline that joins the letters and makes them stand out from any sky. */
function outline(drop: number): string {
  return `<g transform="translate(0 ${drop})" fill="${ink}" stroke="${ink}" stroke-width="44" stroke-linejoin="round">
    ${drawLetters(name)}${drawLetters(climb)}
    <circle cx="${head.x}" cy="${head.y}" r="${112 * head.size}"/>
  </g>`
}

function drawLetters(letters: readonly Letter[]): string {
  return letters
    .map(
      ({ text, x, y, tilt }) =>
        `<text transform="translate(${x} ${y}) rotate(${tilt} 0 -90) scale(1.12 1)">${text}</text>`,
    )
    .join('')
}
