import { parentPort } from 'node:worker_threads'
import { type Answer, answerSafely, json } from '../answers.ts'
import { bodyBytes, openRequest, type PassedRequest, type Service } from '../passedRequest.ts'
import type { FromThread, ToThread } from './messages.ts'

const pieceBytes = 65_536

export interface ThreadProgram {
  answer: Answer
  bodyLimit?: Service['bodyLimit']
  /** What the main thread should know at the start. */
  news?: unknown
  close?: () => Promise<void>
}

/** Lets this thread answer the requests that the main thread passes on. */
export function answerFromThread({ answer, bodyLimit, news, close }: ThreadProgram): void {
  const bodies = new Map<
    number,
    { stream: ReadableStream; pieces: AsyncGenerator<Uint8Array<ArrayBuffer>> }
  >()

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
    else drop(message.id)
  })
  tell({ news })

  async function begin(id: number, passed: PassedRequest, answer: Answer) {
    const request = openRequest(passed)
    if (!request) return tell({ id, status: 400, headers: [], hasBody: false })
    const { status, headers, body } = await answerSafely(answer, request)
    if (body) bodies.set(id, { stream: body, pieces: piecesOf(body) })
    tell({ id, status, headers: [...headers], hasBody: body !== null })
  }

  async function sendPiece(id: number) {
    try {
      const next = await bodies.get(id)?.pieces.next()
      if (!next || next.done) {
        bodies.delete(id)
        tell({ id, piece: null })
      } else tell({ id, piece: next.value }, [next.value.buffer])
    } catch (error) {
      console.error('An answer broke off:', error)
      bodies.delete(id)
      tell({ id, isBroken: true })
    }
  }

  function drop(id: number) {
    const body = bodies.get(id)
    bodies.delete(id)
    body?.pieces.return(undefined)
    // Pieces that were never asked for leave their stream, and the file behind it, open.
    body?.stream.cancel().catch(() => {})
  }
}

function tell(message: FromThread, transfer?: ArrayBuffer[]) {
  parentPort!.postMessage(message, transfer)
}

async function* piecesOf(body: ReadableStream<Uint8Array>): AsyncGenerator<Uint8Array<ArrayBuffer>> {
  for await (const chunk of body) {
    for (let at = 0; at < chunk.length; at += pieceBytes) {
      // A copy of its own: a view of the chunk would take all of the memory behind it along.
      yield new Uint8Array(chunk.subarray(at, at + pieceBytes))
    }
  }
}
