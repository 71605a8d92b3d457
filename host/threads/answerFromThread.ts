import { parentPort } from 'node:worker_threads'
import { type Answer, answerSafely } from '../answers.ts'
import type { FromThread, PassedRequest, ToThread } from './messages.ts'

const pieceBytes = 65_536

export interface ThreadProgram {
  answer: Answer
  /** What the main thread should know at the start. */
  news?: unknown
  close?: () => Promise<void>
}

/** Lets this thread answer the requests that the main thread passes on. */
export function answerFromThread({ answer, news, close }: ThreadProgram): void {
  const bodies = new Map<number, AsyncGenerator<Uint8Array<ArrayBuffer>>>()

  parentPort!.on('message', async (message: ToThread) => {
    if (message === 'close') {
      await close?.()
      process.exit()
    } else if ('url' in message) begin(message)
    else if (message.wants === 'more') sendPiece(message.id)
    else {
      bodies.get(message.id)?.return(undefined)
      bodies.delete(message.id)
    }
  })
  tell({ news })

  async function begin(passed: PassedRequest) {
    const { id } = passed
    const request = readRequest(passed)
    if (!request) return tell({ id, status: 400, headers: [], hasBody: false })
    const { status, headers, body } = await answerSafely(answer, request)
    if (body) bodies.set(id, piecesOf(body))
    tell({ id, status, headers: [...headers], hasBody: body !== null })
  }

  async function sendPiece(id: number) {
    try {
      const next = await bodies.get(id)?.next()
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
}

function tell(message: FromThread, transfer?: ArrayBuffer[]) {
  parentPort!.postMessage(message, transfer)
}

function readRequest({ url, method, headers, body, ip }: PassedRequest): Request | undefined {
  try {
    return Object.defineProperty(new Request(url, { method, headers, body }), 'ip', { value: ip })
  } catch {
    // There are methods, such as TRACE, that no page can send.
    return undefined
  }
}

async function* piecesOf(body: ReadableStream<Uint8Array>): AsyncGenerator<Uint8Array<ArrayBuffer>> {
  for await (const chunk of body) {
    for (let at = 0; at < chunk.length; at += pieceBytes) {
      // A copy of its own: a view of the chunk would take all of the memory behind it along.
      yield new Uint8Array(chunk.subarray(at, at + pieceBytes))
    }
  }
}
