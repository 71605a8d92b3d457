import { once } from 'node:events'
import { type AddressInfo, connect, createServer, type Socket } from 'node:net'
import { setTimeout as wait } from 'node:timers/promises'

/** How far the line may run ahead to make up for timers that fire late. */
const catchUpMs = 100

/** Opens a port that leads to another one over a line of the given speed, shared by all connections. */
export async function openSlowLine(port: number, mbps: number) {
  const sockets = new Set<Socket>()
  let isDead = false
  function openGate() {
    const pass = createGate(mbps)
    return async (bytes: number) => {
      await pass(bytes)
      if (isDead) await new Promise(() => {})
    }
  }
  const passUp = openGate()
  const passDown = openGate()
  const server = createServer({ noDelay: true }, (near) => {
    const far = connect({ port, host: '127.0.0.1', noDelay: true })
    for (const socket of [near, far]) {
      sockets.add(socket)
      socket.on('error', () => {})
      socket.on('close', () => {
        sockets.delete(socket)
        near.destroy()
        far.destroy()
      })
    }
    carry(near, far, passUp)
    carry(far, near, passDown)
  })
  await once(server.listen(0, '127.0.0.1'), 'listening')
  return {
    port: (server.address() as AddressInfo).port,
    /** Lets nothing through any more, in either direction, and closes no connection. */
    die() {
      isDead = true
    },
    close() {
      server.close()
      for (const socket of sockets) socket.destroy()
    },
  }
}

async function carry(from: Socket, to: Socket, pass: (bytes: number) => Promise<void>) {
  try {
    for await (const chunk of from) {
      await pass(chunk.length)
      if (!to.write(chunk)) await once(to, 'drain')
    }
    to.end()
  } catch {
    to.destroy()
  }
}

/** Lets bytes pass one after the other, at the line's speed. */
function createGate(mbps: number) {
  let freeAt = 0
  return async (bytes: number) => {
    const now = performance.now()
    freeAt = Math.max(freeAt, now - catchUpMs) + (bytes * 8) / 1000 / mbps
    if (freeAt > now) await wait(freeAt - now)
  }
}
