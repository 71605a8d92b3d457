import type * as crypto from 'node:crypto'
import { vi } from 'vitest'

/** Tests sign in a thousand times, and learn nothing from how long a password is thought about. */
vi.mock('node:crypto', async (load) => {
  const real = await load<typeof crypto>()
  const scrypt = (...[password, salt, length, cost, done]: Parameters<typeof real.scrypt>) =>
    real.scrypt(password, salt, length, { ...cost, N: 1024 }, done)
  return { ...real, scrypt }
})
