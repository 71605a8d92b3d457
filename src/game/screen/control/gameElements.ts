import { createRef, type RefObject } from 'react'

/** The elements that the game's loops move, resize and draw on. Pass each one as a `ref`. */
export interface GameElements {
  /** The game's section, which contains everything the game shows. */
  section: RefObject<HTMLElement | null>
  canvas: RefObject<HTMLCanvasElement | null>
  /** The scenery around the playfield, in full screen only. */
  backdrop: RefObject<HTMLCanvasElement | null>
  /** The lobby's overlay, which fades in after the splash screen and out when a run starts. */
  home: RefObject<HTMLElement | null>
  dock: RefObject<HTMLElement | null>
  /** The controls at the top right. */
  rightControls: RefObject<HTMLElement | null>
  /** The wordmark, which flies from the middle of the game area to its place. */
  brand: RefObject<HTMLElement | null>
}

export function createGameElements(): GameElements {
  return {
    section: createRef<HTMLElement>(),
    canvas: createRef<HTMLCanvasElement>(),
    backdrop: createRef<HTMLCanvasElement>(),
    home: createRef<HTMLElement>(),
    dock: createRef<HTMLElement>(),
    rightControls: createRef<HTMLElement>(),
    brand: createRef<HTMLElement>(),
  }
}
