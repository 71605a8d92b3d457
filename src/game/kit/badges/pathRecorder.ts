/** The drawing methods of `Path2D` that `PathRecorder` also implements. */
type FigurePath = Pick<
  CanvasPath,
  'moveTo' | 'lineTo' | 'closePath' | 'arc' | 'ellipse' | 'roundRect' | 'bezierCurveTo' | 'quadraticCurveTo'
>

export type DrawFigures = (path: FigurePath) => void

/** Motifs are drawn as large as the badge. This transform shrinks them to fit inside its frame. */
const shrunk = { a: 0.88, d: 0.88, e: 3.84, f: 3.84 }

/** Returns each figure as a separate path, so that overlapping figures add up instead of cutting holes. */
export function recordArtPath(draw: DrawFigures): Path2D[] {
  const recorder = new PathRecorder()
  draw(recorder)
  return recorder.finish()
}

export class PathRecorder implements FigurePath {
  current = new Path2D()
  /** Whether the current figure contains anything. */
  active = false
  parts: Path2D[] = []

  flush(): void {
    if (this.active) this.parts.push(this.current)
    this.current = new Path2D()
    this.active = false
  }

  finish(): Path2D[] {
    this.flush()
    return this.parts.map((part) => {
      const path = new Path2D()
      path.addPath(part, shrunk)
      return path
    })
  }

  moveTo(...point: Parameters<CanvasPath['moveTo']>): void {
    this.flush()
    this.extend().moveTo(...point)
  }

  lineTo(...point: Parameters<CanvasPath['lineTo']>): void {
    this.extend().lineTo(...point)
  }

  arc(...arc: Parameters<CanvasPath['arc']>): void {
    this.extend().arc(...arc)
  }

  bezierCurveTo(...curve: Parameters<CanvasPath['bezierCurveTo']>): void {
    this.extend().bezierCurveTo(...curve)
  }

  quadraticCurveTo(...curve: Parameters<CanvasPath['quadraticCurveTo']>): void {
    this.extend().quadraticCurveTo(...curve)
  }

  closePath(): void {
    this.current.closePath()
    this.flush()
  }

  ellipse(...ellipse: Parameters<CanvasPath['ellipse']>): void {
    this.flush()
    this.extend().ellipse(...ellipse)
    this.flush()
  }

  roundRect(...box: Parameters<CanvasPath['roundRect']>): void {
    this.flush()
    this.extend().roundRect(...box)
    this.flush()
  }

  private extend(): Path2D {
    this.active = true
    return this.current
  }
}
