/** What the main thread tells one that answers. An answer's body is sent piece by piece, as it is asked for. */
export type ToThread = PassedRequest | { id: number; wants: 'more' | 'nothing' } | 'close'

export interface PassedRequest {
  id: number
  method: string
  url: string
  headers: [name: string, value: string][]
  /** The visitor's address, which only the main thread can know. */
  ip?: string
  body?: ArrayBuffer
}

export type FromThread =
  /** Said once, when the thread is ready to answer. */
  | { news: unknown }
  | { id: number; status: number; headers: [name: string, value: string][]; hasBody: boolean }
  /** `null` ends the body. */
  | { id: number; piece: Uint8Array | null }
  | { id: number; isBroken: true }
