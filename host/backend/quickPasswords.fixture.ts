import type * as crypto from 'node:crypto'
import { vi } from 'vitest'

/**
 * Tests sign in a thousand times, and seldom learn anything from how long a password is thought about. One that begins
 * with "slow" takes its time.
 */
vi.mock('node:crypto', async (load) => {
  const real = await load<typeof crypto>()
  const scrypt = (...[password, salt, length, cost, done]: Parameters<typeof real.scrypt>) => {
    const N = String(password).startsWith('slow') ? 2 ** 14 : 1024
    real.scrypt(password, salt, length, { ...cost, N }, done)
  }
  return { ...real, scrypt }
})
