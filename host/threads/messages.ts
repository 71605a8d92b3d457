import type { PassedRequest } from '../passedRequest.ts'

/** What the main thread tells one that answers. An answer's body is sent piece by piece, as it is asked for. */
export type ToThread =
  | { id: number; wants: 'answer' | 'bodyLimit'; request: PassedRequest }
  | { id: number; wants: 'more' | 'nothing' }
  | 'close'

export type FromThread =
  /** Said once, when the thread is ready to answer. */
  | { news: unknown }
  | { id: number; status: number; headers: [name: string, value: string][]; hasBody: boolean }
  /** `null` ends the body. */
  | { id: number; piece: Uint8Array | null }
  | { id: number; isBroken: true }
