import type * as crypto from 'node:crypto'
import { vi } from 'vitest'

/** Makes password hashing fast, since tests sign in a thousand times. Passwords that begin with "slow" take longer. */
vi.mock('node:crypto', async (load) => {
  const real = await load<typeof crypto>()
  const scrypt = (...[password, salt, length, cost, done]: Parameters<typeof real.scrypt>) => {
    const N = String(password).startsWith('slow') ? 2 ** 14 : 1024
    real.scrypt(password, salt, length, { ...cost, N }, done)
  }
  return { ...real, scrypt }
})
