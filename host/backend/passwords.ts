import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto'
import { promisify } from 'node:util'

const derive = promisify<string, Buffer, number, object, Buffer>(scrypt)
const keyLength = 32
/** About a tenth of a second and 64 MB for each guess. */
const cost = { N: 2 ** 16, r: 8, p: 1, maxmem: 2 ** 27 }

export async function hashPassword(password: string): Promise<string> {
  const salt = randomBytes(16)
  const key = await derive(password.normalize(), salt, keyLength, cost)
  return `scrypt:${salt.toString('hex')}:${key.toString('hex')}`
}

/** Takes as long without a hash as with one, so that nobody learns which accounts exist. */
export async function passwordMatches(password: string, hash: string | undefined): Promise<boolean> {
  const [, salt = '', key = ''] = (hash ?? '').split(':')
  const given = await derive(password.normalize(), Buffer.from(salt, 'hex'), keyLength, cost)
  const expected = Buffer.from(key, 'hex')
  return expected.length === keyLength && timingSafeEqual(given, expected)
}
