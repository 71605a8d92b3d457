import type { EditorFrame } from './editorFrames.ts'

export const tools = { pen: 'Lápis', eraser: 'Borracha', fill: 'Balde', pick: 'Conta-gotas' } as const
type Tool = keyof typeof tools

/** The settings of the drawing tools. They stay the same when another drawing is opened. */
export interface PixelOptions {
  tool: Tool
  colour: string
  layer: keyof EditorFrame
  showsReference: boolean
  /** In percent. */
  referenceOpacity: number
  hasOnion: boolean
  hasGrid: boolean
  isMirrored: boolean
}

export const defaultOptions: PixelOptions = {
  tool: 'pen',
  colour: '#ff7f8f',
  layer: 'front',
  showsReference: true,
  referenceOpacity: 45,
  hasOnion: true,
  hasGrid: true,
  isMirrored: false,
}
