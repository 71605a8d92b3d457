import type { DrawFigures } from './pathRecorder.ts'

/** The basic figures that badges are made of, in a square of 64 units. */

/** Draws a polygon. Corners are given as x, y, x, y … */
export function artPoly(...corners: readonly number[]): DrawFigures {
  return (path) => {
    for (let at = 0; at + 1 < corners.length; at += 2) {
      if (at === 0) path.moveTo(corners[0]!, corners[1]!)
      else path.lineTo(corners[at]!, corners[at + 1]!)
    }
    path.closePath()
  }
}

export function artRoundRect(x: number, y: number, w: number, h: number): DrawFigures {
  return (path) => path.roundRect(x, y, w, h, 2)
}

export function artCircle(x: number, y: number, r: number): DrawFigures {
  return (path) => {
    path.moveTo(x + r, y)
    path.arc(x, y, r, 0, 2 * Math.PI)
  }
}

export function artEllipse(x: number, y: number, rx: number, ry: number, tilt = 0): DrawFigures {
  return (path) => path.ellipse(x, y, rx, ry, tilt, 0, 2 * Math.PI)
}

/** Draws a star with one point up. `inner` is the radius of its inner corners. */
export function artStar(x: number, y: number, r: number, n = 5, inner = 0.45 * r): DrawFigures {
  const corners = Array.from({ length: 2 * n }, (_, k) => {
    const angle = (k * Math.PI) / n - Math.PI / 2
    const radius = k % 2 ? inner : r
    return [x + radius * Math.cos(angle), y + radius * Math.sin(angle)]
  })
  return artPoly(...corners.flat())
}

export function artBolt(x = 32, y = 30, s = 15): DrawFigures {
  return artPoly(
    ...[x + 3, y - s],
    ...[x - s / 2, y + 2],
    ...[x - 1, y + 2],
    ...[x - 4, y + s],
    ...[x + s / 2, y - 3],
    ...[x + 1, y - 3],
  )
}

/** Draws a line of the given width through the points, given as x, y, x, y … */
export function artLine(width: number, ...points: readonly number[]): DrawFigures {
  const bars: DrawFigures[] = []
  for (let at = 0; at + 3 < points.length; at += 2) {
    const [x0, y0, x1, y1] = points.slice(at, at + 4) as [number, number, number, number]
    const length = Math.hypot(x1 - x0, y1 - y0)
    const [along, across] = [((x1 - x0) / length) * (width / 2), ((y1 - y0) / length) * (width / 2)]
    bars.push(
      artPoly(
        ...[x0 - along - across, y0 - across + along],
        ...[x1 + along - across, y1 + across + along],
        ...[x1 + along + across, y1 + across - along],
        ...[x0 - along + across, y0 - across - along],
      ),
    )
  }
  return figures(...bars)
}

/** Draws a ring as a single figure with a hole. Two separate circles would add up to a disc. */
export function artRing(x: number, y: number, rx: number, ry: number, width: number, tilt = 0): DrawFigures {
  const edge = (a: number, b: number, turn: number) =>
    Array.from({ length: 33 }, (_, k) => {
      const angle = (turn * k * Math.PI) / 16
      const [u, v] = [a * Math.cos(angle), b * Math.sin(angle)]
      return [x + u * Math.cos(tilt) - v * Math.sin(tilt), y + u * Math.sin(tilt) + v * Math.cos(tilt)]
    }).flat()
  return artPoly(...edge(rx, ry, 1), ...edge(rx - width, ry - width, -1))
}

/** Draws an SVG path. Supports the commands M, L, Q, C and Z, and needs spaces between all numbers. */
export function artCurve(outline: string): DrawFigures {
  const steps = outline.match(/[MLQCZ][^MLQCZ]*/g) ?? []
  return (path) => {
    for (const step of steps) {
      const [a, b, c, d, e, f] = step.slice(1).trim().split(/\s+/).map(Number) as number[]
      if (step[0] === 'M') path.moveTo(a!, b!)
      else if (step[0] === 'L') path.lineTo(a!, b!)
      else if (step[0] === 'Q') path.quadraticCurveTo(a!, b!, c!, d!)
      else if (step[0] === 'C') path.bezierCurveTo(a!, b!, c!, d!, e!, f!)
      else path.closePath()
    }
  }
}

export function figures(...parts: readonly DrawFigures[]): DrawFigures {
  return (path) => {
    for (const draw of parts) draw(path)
  }
}

/** Returns the figures scaled by `size`, with the centre of their 64-unit square at (x, y). */
export function placed(draw: DrawFigures, x: number, y: number, size = 1): DrawFigures {
  const atX = (value: number) => x + (value - 32) * size
  const atY = (value: number) => y + (value - 32) * size
  return (path) =>
    draw({
      moveTo: (px, py) => path.moveTo(atX(px), atY(py)),
      lineTo: (px, py) => path.lineTo(atX(px), atY(py)),
      closePath: () => path.closePath(),
      arc: (px, py, r, ...rest) => path.arc(atX(px), atY(py), r * size, ...rest),
      ellipse: (px, py, rx, ry, ...rest) => path.ellipse(atX(px), atY(py), rx * size, ry * size, ...rest),
      roundRect: (px, py, w, h, r) => path.roundRect(atX(px), atY(py), w * size, h * size, Number(r) * size),
      bezierCurveTo: (ax, ay, bx, by, px, py) =>
        path.bezierCurveTo(atX(ax), atY(ay), atX(bx), atY(by), atX(px), atY(py)),
      quadraticCurveTo: (ax, ay, px, py) => path.quadraticCurveTo(atX(ax), atY(ay), atX(px), atY(py)),
    })
}
