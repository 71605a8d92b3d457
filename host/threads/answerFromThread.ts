import { parentPort } from 'node:worker_threads'
import { type Answer, answerSafely, json } from '../answers.ts'
import { bodyBytes, openRequest, type PassedRequest, type Service } from '../passedRequest.ts'
import type { FromThread, ToThread } from './messages.ts'

const pieceBytes = 65_536

interface ThreadProgram {
  answer: Answer
  bodyLimit?: Service['bodyLimit']
  /** What the main thread should know at the start. */
  news?: unknown
  close?: () => Promise<void>
}

/** Lets this thread answer the requests that the main thread passes on. */
export function answerFromThread({ answer, bodyLimit, news, close }: ThreadProgram): void {
  const bodies = new Map<number, PieceReader>()

  parentPort!.on('message', async (message: ToThread) => {
    if (message === 'close') {
      await close?.()
      process.exit()
    } else if (message.wants === 'answer') begin(message.id, message.request, answer)
    else if (message.wants === 'bodyLimit') {
      begin(message.id, message.request, async (request) =>
        json((await bodyLimit?.(request)) ?? bodyBytes.ordinary),
      )
    } else if (message.wants === 'more') sendPiece(message.id)
    else {
      bodies.get(message.id)?.cancel()
      bodies.delete(message.id)
    }
  })
  tell({ news })

  async function begin(id: number, passed: PassedRequest, answer: Answer) {
    const request = openRequest(passed)
    if (!request) return tell({ id, status: 400, headers: [], hasBody: false })
    const { status, headers, body } = await answerSafely(answer, request)
    if (body) bodies.set(id, new PieceReader(body))
    tell({ id, status, headers: [...headers], hasBody: body !== null })
  }

  async function sendPiece(id: number) {
    try {
      const piece = (await bodies.get(id)?.next()) ?? null
      if (piece === null) bodies.delete(id)
      tell({ id, piece }, piece ? [piece.buffer] : undefined)
    } catch (error) {
      console.error('An answer broke off:', error)
      bodies.delete(id)
      tell({ id, isBroken: true })
    }
  }
}

function tell(message: FromThread, transfer?: ArrayBuffer[]) {
  parentPort!.postMessage(message, transfer)
}

/** Reads a body in pieces of bounded size. */
class PieceReader {
  readonly #reader: ReadableStreamDefaultReader<Uint8Array>
  #rest: Uint8Array = new Uint8Array()

  constructor(body: ReadableStream<Uint8Array>) {
    this.#reader = body.getReader()
  }

  async next(): Promise<Uint8Array<ArrayBuffer> | null> {
    while (this.#rest.length === 0) {
      const { done, value } = await this.#reader.read()
      if (done) return null
      this.#rest = value
    }
    // A copy of its own: a view of the chunk would take all of the memory behind it along.
    const piece = new Uint8Array(this.#rest.subarray(0, pieceBytes))
    this.#rest = this.#rest.subarray(pieceBytes)
    return piece
  }

  /** Also closes the file behind a body of which nothing was read yet. */
  cancel(): void {
    this.#reader.cancel().catch(() => {})
  }
}
