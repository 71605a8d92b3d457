export { roundedBox as roundRectPath } from '#game/art/paint/paths.ts'

type Context = CanvasRenderingContext2D

export const displayFontFamily = 'Sora, sans-serif'
export const textFontFamily = 'Manrope, sans-serif'

const minFontSize = 12

/** Sets the largest font, up to `size`, in which the text fits into `maxWidth`. */
export function fitFont(
  context: Context,
  text: string,
  weight: number,
  size: number,
  maxWidth: number,
  family = displayFontFamily,
): void {
  let pixels = size
  context.font = `${weight} ${pixels}px ${family}`
  while (pixels > minFontSize && context.measureText(text).width > maxWidth) {
    pixels -= 1
    context.font = `${weight} ${pixels}px ${family}`
  }
}
