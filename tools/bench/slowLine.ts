import { once } from 'node:events'
import { type AddressInfo, connect, createServer, type Socket } from 'node:net'
import { setTimeout as wait } from 'node:timers/promises'

/**
 * If a timer fires late, the connection may exceed its speed to make up for the delay, but only for this many
 * milliseconds.
 */
const catchUpMs = 100

/** The longest time for which one connection's data can delay the others. */
const turnMs = 5

/**
 * Opens a port that forwards connections to another port at the given speeds, which all connections share. Each
 * direction takes half of the latency.
 */
export async function openSlowLine(port: number, mbps: number, uploadMbps = mbps, latencyMs = 0) {
  const sockets = new Set<Socket>()
  let isDead = false
  const hangIfDead = () => (isDead ? new Promise<void>(() => {}) : undefined)
  const passUp = createGate(uploadMbps, hangIfDead)
  const passDown = createGate(mbps, hangIfDead)
  // Timers with the same delay fire in order, so the bytes stay in order too.
  const arrive = (act: () => void) => void (latencyMs > 0 ? setTimeout(act, latencyMs / 2) : act())
  const server = createServer({ noDelay: true }, (near) => {
    const far = connect({ port, host: '127.0.0.1', noDelay: true })
    for (const socket of [near, far]) {
      sockets.add(socket)
      socket.on('error', () => {})
      socket.on('close', () => sockets.delete(socket))
    }
    // Only closes `far` when `near` closes, not the reverse: when the host closes a connection, its last data must
    // still arrive.
    near.on('close', () => arrive(() => far.destroy()))
    carry(near, far, passUp, arrive)
    carry(far, near, passDown, arrive)
  })
  await once(server.listen(0, '127.0.0.1'), 'listening')
  return {
    port: (server.address() as AddressInfo).port,
    /** Stops all traffic in both directions, but leaves connections open. */
    die() {
      isDead = true
    },
    close() {
      server.close()
      for (const socket of sockets) socket.destroy()
    },
  }
}

async function carry(
  from: Socket,
  to: Socket,
  pass: (chunk: Buffer) => AsyncIterable<Buffer>,
  arrive: (act: () => void) => void,
) {
  try {
    for await (const chunk of from) {
      for await (const part of pass(chunk)) {
        arrive(() => to.write(part))
        if (to.writableNeedDrain) await once(to, 'drain')
      }
    }
    arrive(() => to.end())
  } catch {
    to.destroy()
  }
}

/** Returns a function that passes bytes on in order, at the given speed. */
function createGate(mbps: number, hangIfDead: () => Promise<void> | undefined) {
  const bytesPerMs = (mbps * 1000) / 8
  const partBytes = Math.ceil(bytesPerMs * turnMs)
  let freeAt = 0
  return async function* pass(chunk: Buffer) {
    for (let start = 0; start < chunk.length; start += partBytes) {
      const part = chunk.subarray(start, start + partBytes)
      const now = performance.now()
      freeAt = Math.max(freeAt, now - catchUpMs) + part.length / bytesPerMs
      if (freeAt > now) await wait(freeAt - now)
      await hangIfDead()
      yield part
    }
  }
}

// When run as a child process, this script sends its port to the parent.
if (import.meta.main) {
  const [port, mbps, uploadMbps] = process.argv.slice(2).map(Number)
  const line = await openSlowLine(port!, mbps!, uploadMbps)
  process.send!(line.port)
}
