/** A real canvas that also records what is done to it, for testing hundreds of drawings. */
interface RecordingCanvas {
  /** The context to draw on. Its origin is in the middle of the canvas. */
  ctx: CanvasRenderingContext2D
  /** All calls and assignments in order: `['fillRect', 0, 0, 5, 5]`, `['fillStyle', '#ff0000']`. */
  calls: [name: string, ...values: unknown[]][]
  /**
   * Returns the settings that the drawing didn't restore and that would affect the next one: opacity, blending,
   * position, effects, and `save` calls without a `restore`. Colours and line widths may change.
   */
  unrestoredSettings(): Record<string, unknown>
  /** Returns the calls with a number that is `NaN` or infinite, which a canvas silently ignores. */
  brokenCalls(): string[]
  /** Returns the smallest box around everything visible, relative to the origin; null for an empty canvas. */
  paintedBox(): { left: number; top: number; right: number; bottom: number } | null
}

const stateToRestore = [
  'globalAlpha',
  'globalCompositeOperation',
  'filter',
  'shadowBlur',
  'shadowColor',
  'shadowOffsetX',
  'shadowOffsetY',
  'imageSmoothingEnabled',
] as const

export function createRecordingCanvas(width = 240, height = 240): RecordingCanvas {
  const canvas = document.createElement('canvas')
  canvas.width = width
  canvas.height = height
  const real = canvas.getContext('2d', { willReadFrequently: true })!
  real.translate(width / 2, height / 2)
  const calls: RecordingCanvas['calls'] = []
  const state = () => ({
    ...Object.fromEntries(stateToRestore.map((name) => [name, real[name]])),
    lineDash: real.getLineDash().join(),
    transform: real.getTransform().toString(),
  })
  const before: Record<string, unknown> = state()

  const ctx = new Proxy(real, {
    get(_, name: keyof CanvasRenderingContext2D & string) {
      const property: unknown = real[name]
      if (typeof property !== 'function') return property
      return (...values: unknown[]) => {
        calls.push([name, ...values])
        return property.apply(real, values)
      }
    },
    set(_, name: string, value) {
      calls.push([name, value])
      return Reflect.set(real, name, value, real)
    },
  })

  return {
    ctx,
    calls,
    unrestoredSettings() {
      const count = (name: string) => calls.filter(([called]) => called === name).length
      const unrestored = count('save') - count('restore')
      const changed = Object.entries(state()).filter(([name, value]) => value !== before[name])
      return { ...Object.fromEntries(changed), ...(unrestored !== 0 && { unrestored }) }
    },
    brokenCalls: () =>
      calls
        .filter(([, ...values]) =>
          values.some((value) => typeof value === 'number' && !Number.isFinite(value)),
        )
        .map(([name, ...values]) => `${name}(${values.join(', ')})`),
    paintedBox() {
      const { data } = real.getImageData(0, 0, width, height)
      const box = { left: Infinity, top: Infinity, right: -Infinity, bottom: -Infinity }
      for (let at = 0; at < width * height; at++) {
        if (!data[4 * at + 3]) continue
        const x = (at % width) - width / 2
        const y = Math.floor(at / width) - height / 2
        box.left = Math.min(box.left, x)
        box.top = Math.min(box.top, y)
        box.right = Math.max(box.right, x + 1)
        box.bottom = Math.max(box.bottom, y + 1)
      }
      return box.left < Infinity ? box : null
    },
  }
}
