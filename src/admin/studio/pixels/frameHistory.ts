import type { EditorFrame } from './editorFrames.ts'

type Frames = readonly EditorFrame[]

/** A drawing with its undo and redo steps. */
export interface FrameHistory {
  frames: Frames
  undo: readonly Frames[]
  redo: readonly Frames[]
  /** The index of the frame being edited. */
  current: number
}

const maxUndoSteps = 40

export function beginHistory(frames: Frames): FrameHistory {
  return { frames, undo: [], redo: [], current: 0 }
}

/** Changes the drawing and adds an undo step. */
export function commit(history: FrameHistory, frames: Frames, current = history.current): FrameHistory {
  return { frames, undo: [...history.undo.slice(-maxUndoSteps), history.frames], redo: [], current }
}

/** Changes the drawing without adding an undo step, for example to continue a stroke. */
export function amend(history: FrameHistory, frames: Frames): FrameHistory {
  return { ...history, frames }
}

export function undo(history: FrameHistory): FrameHistory {
  const frames = history.undo.at(-1)
  if (!frames) return history
  return clampCurrent({
    ...history,
    frames,
    undo: history.undo.slice(0, -1),
    redo: [history.frames, ...history.redo],
  })
}

export function redo(history: FrameHistory): FrameHistory {
  const [frames, ...others] = history.redo
  if (!frames) return history
  return clampCurrent({ ...history, frames, undo: [...history.undo, history.frames], redo: others })
}

function clampCurrent(history: FrameHistory): FrameHistory {
  return { ...history, current: Math.min(history.current, history.frames.length - 1) }
}
