import { useLayoutEffect, useRef, useState } from 'react'
import type { UpdateBuilder } from '#admin/studio/builder.ts'
import type { PixelSprite } from '#game/model/sprites/pixelSprite.ts'
import { createObservable } from '#shell/observable.ts'
import { sameContent } from '#shell/sameJson.ts'
import { useObservable } from '#shell/useObservable.ts'
import { type EditorFrame, type Layer, loadEditorFrames, storeEditorFrames } from './editorFrames.ts'
import { amend, beginHistory, commit, type FrameHistory } from './frameHistory.ts'

export type Drawing = ReturnType<typeof useDrawing>

/** The drawing of one target, with its history. Every change is in the working copy at once. */
export function useDrawing(target: string, stored: PixelSprite | undefined, updateBuilder: UpdateBuilder) {
  const [loaded] = useState(() => loadEditorFrames(stored))
  const [drawing] = useState(() => createObservable(beginHistory(loaded.frames)))
  const history = useObservable(drawing)
  const [fps, setFps] = useState(loaded.fps)
  /** The drawing as it was read or stored here last. */
  const known = useRef(stored)
  // Another operator's drawing may come with a publication, or with a newer copy: drawing on would bring the old one back.
  useLayoutEffect(() => {
    const isOther = stored !== known.current && !sameContent(stored, known.current)
    known.current = stored
    if (!isOther) return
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
  /** Puts the next state of the history in place of the last one. */
  function take(next: FrameHistory) {
    const before = drawing.view()
    drawing.set(next)
    if (next.frames !== before.frames) store(next.frames, fps)
  }
  /** Changes a layer of the current frame, as a step of its own or as more of the last one. Answers whether it did. */
  function changeLayer(layer: keyof EditorFrame, change: (cells: Layer) => Layer, goesOn = false) {
    // A quick pointer moves on before the last change is on the screen.
    const now = drawing.view()
    const frame = now.frames[now.current]!
    const changed = change(frame[layer])
    if (changed === frame[layer]) return false
    const next = now.frames.with(now.current, { ...frame, [layer]: changed })
    take(goesOn ? amend(now, next) : commit(now, next))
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
    take,
    changeLayer,
    fps,
    setSpeed,
  }
}
