import type { Pen } from '#game/art/paint/pen.ts'
import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { parallaxWrap, ramp } from '#game/world/draw/parallax.ts'
import type { Sky } from '#game/world/draw/sky/skyView.ts'

const nodes = 7
const xs = new Float32Array(nodes)
const ys = new Float32Array(nodes)
/**
 * The opacity of each node. Nodes that leave the view at the bottom reappear at the top, so nodes and their connections
 * fade near both edges.
 */
const lights = new Float32Array(nodes)

/** Draws nodes of light, and the pulses between them. */
export function drawNetwork(pen: Pen, { width, height, cameraOffset }: Sky): void {
  const { time } = pen
  for (let node = 0; node < nodes; node += 1) {
    xs[node] = width * seededNoise(node, 261)
    ys[node] = parallaxWrap(height * seededNoise(node, 262), cameraOffset, 0.05, height)
    lights[node] = ramp(Math.min(ys[node]!, height - ys[node]!), 0, 60)
  }
  for (let node = 0; node < nodes; node += 1) {
    const next = (node + 2) % nodes
    const light = lights[node]! * lights[next]!
    for (let progress = 0; progress < 1; progress += 0.03) {
      pen.opacity = light * (0.4 + 0.3 * Math.sin(3 * time + 20 * progress + node))
      const x = xs[node]! + (xs[next]! - xs[node]!) * progress
      const y = ys[node]! + (ys[next]! - ys[node]!) * progress
      pen.box(x, y + 8 * Math.sin(9 * progress + time + node), 2, 2, '#8a5cff')
    }
  }
  for (let node = 0; node < nodes; node += 1) {
    pen.opacity = 0.8 * lights[node]!
    pen.blob(xs[node]!, ys[node]!, 5, '#5fb8ff')
  }
  pen.opacity = 1
}
