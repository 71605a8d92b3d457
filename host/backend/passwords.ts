import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto'
import { promisify } from 'node:util'
import { ConcurrencyLimiter } from '../concurrencyLimiter.ts'
import { Busy } from '../responses.ts'

export const minPasswordLength = 8

const scryptKey = promisify<string, Buffer, number, object, Buffer>(scrypt)
const keyLength = 32
/** Each guess costs about a tenth of a second and 64 MB. */
const cost = { N: 2 ** 16, r: 8, p: 1, maxmem: 2 ** 27 }

/**
 * More than two password checks at the same time would slow everything else down. With a longer queue, people would
 * wait for seconds.
 */
const limiter = new ConcurrencyLimiter({ concurrent: 2, waiting: 20, refuse: () => new Busy() })

async function derive(password: string, salt: Buffer): Promise<Buffer> {
  const leave = await limiter.enter('anybody')
  try {
    return await scryptKey(password.normalize(), salt, keyLength, cost)
  } finally {
    leave()
  }
}

export async function hashPassword(password: string): Promise<string> {
  const salt = randomBytes(16)
  const key = await derive(password, salt)
  return `scrypt:${salt.toString('hex')}:${key.toString('hex')}`
}

/** Takes as long without a hash as with one, so that response times don't reveal which accounts exist. */
export async function passwordMatches(password: string, hash?: string | null): Promise<boolean> {
  const [, salt = '', key = ''] = (hash ?? '').split(':')
  const given = await derive(password, Buffer.from(salt, 'hex'))
  const expected = Buffer.from(key, 'hex')
  return expected.length === keyLength && timingSafeEqual(given, expected)
}
