import { useLayoutEffect, useRef, useState } from 'react'
import type { UpdateBuilder } from '#admin/studio/builder.ts'
import type { PixelSprite } from '#game/model/sprites/pixelSprite.ts'
import { createObservable } from '#shell/observable.ts'
import { sameContent } from '#shell/sameJson.ts'
import { useObservable } from '#shell/useObservable.ts'
import { type EditorFrame, type Layer, loadEditorFrames, storeEditorFrames } from './editorFrames.ts'
import { amend, beginHistory, commit, type FrameHistory } from './frameHistory.ts'

export type Drawing = ReturnType<typeof useDrawing>

/**
 * Returns a target's drawing with its history, and functions to change it. Every change immediately updates the draft.
 */
export function useDrawing(target: string, stored: PixelSprite | undefined, updateBuilder: UpdateBuilder) {
  const [loaded] = useState(() => loadEditorFrames(stored))
  const [drawing] = useState(() => createObservable(beginHistory(loaded.frames)))
  const history = useObservable(drawing)
  const [fps, setFps] = useState(loaded.fps)
  /** The drawing that this editor last loaded or stored, to detect changes made elsewhere. */
  const known = useRef(stored)
  // Load the new drawing when saving or refreshing brings in another operator's changes. Otherwise, the next stroke
  // would overwrite them.
  useLayoutEffect(() => {
    const isExternalChange = stored !== known.current && !sameContent(stored, known.current)
    known.current = stored
    if (!isExternalChange) return
    const newer = loadEditorFrames(stored)
    drawing.set(beginHistory(newer.frames))
    setFps(newer.fps)
  }, [stored, drawing])

  function store(frames: readonly EditorFrame[], speed: number) {
    const sprite = storeEditorFrames(frames, speed)
    known.current = sprite
    updateBuilder((builder) => {
      const { [target]: _, ...others } = builder.sprites ?? {}
      Object.assign(builder, { sprites: sprite ? { ...others, [target]: sprite } : others })
    })
  }
  /** Replaces the undo history, and stores the drawing if it has changed. */
  function applyHistory(next: FrameHistory) {
    const before = drawing.view()
    drawing.set(next)
    if (next.frames !== before.frames) store(next.frames, fps)
  }
  /**
   * Changes a layer of the current frame, as a new undo step or, with `isContinued`, as part of the last one. Returns
   * whether anything changed.
   */
  function changeLayer(layer: keyof EditorFrame, change: (cells: Layer) => Layer, isContinued = false) {
    // Use the latest state: a fast pointer can move again before the last change is rendered.
    const now = drawing.view()
    const frame = now.frames[now.current]!
    const changed = change(frame[layer])
    if (changed === frame[layer]) return false
    const next = now.frames.with(now.current, { ...frame, [layer]: changed })
    applyHistory(isContinued ? amend(now, next) : commit(now, next))
    return true
  }
  function setSpeed(speed: number) {
    setFps(speed)
    if (storeEditorFrames(history.frames, speed)) store(history.frames, speed)
  }
  return {
    history,
    frame: history.frames[history.current]!,
    showFrame: (current: number) => drawing.change({ current }),
    applyHistory,
    changeLayer,
    fps,
    setSpeed,
  }
}
