import { readHex } from './patternKit.ts'

/** The base hue of the chameleon fur, in degrees. It follows the colour of the sky. */
export let chameleonHue = 120
let source = ''

/** Sets the hue from a colour written as `#rrggbb`, or as `rgb(…)` with whole numbers. */
export function setChameleonHue(colour: string): void {
  if (colour === source) return
  source = colour
  chameleonHue = Math.round(hueOf(colour) / 15) * 15
}

const unreadable = ['128', '160', '140']

function hueOf(colour: string): number {
  const channels = colour.startsWith('#') ? readHex(colour) : (colour.match(/\d+/g) ?? unreadable).map(Number)
  const [red = 0, green = 0, blue = 0] = channels
  const most = Math.max(red, green, blue)
  const range = most - Math.min(red, green, blue)
  if (!range) return 120
  if (most === red) return ((60 * (green - blue)) / range + 360) % 360
  return most === green ? 120 + (60 * (blue - red)) / range : 240 + (60 * (red - green)) / range
}
