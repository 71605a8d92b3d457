import type { ServerRequest } from 'srvx'
import { announcedBytes, maxBodyBytes } from '../bodies.ts'
import { compress } from '../compress.ts'
import { freeBytes, type StoredData } from '../dataFolder.ts'
import { handleFunction } from '../functions/handleFunction.ts'
import { handleSafely } from '../handleSafely.ts'
import { type Handler, notFound, Refusal } from '../responses.ts'
import { networkOf, visitorOf } from '../visitor.ts'
import { AccountGate } from './accountGate.ts'
import { type Administrator, ensureAdministrator, hasSession } from './accounts.ts'
import { Allowances } from './allowances.ts'
import { createAuth } from './auth.ts'
import { type Caller, type Database, openDatabase } from './database.ts'
import { createGoogleSignIn, type GoogleClient } from './googleSignIn.ts'
import { type DeliverResetLink, type MailSettings, openResetLinks } from './resetLinks.ts'
import { handleRest } from './rest.ts'
import { hasRight } from './rights.ts'
import { createSignIn } from './signIn.ts'
import { signInFolder } from './signInUrls.ts'
import { createTokens, isSignedIn, readSecret } from './tokens.ts'
import { startUpkeep } from './upkeep.ts'

export interface BackendOptions {
  data: StoredData
  /** The first administrator, created if there is none yet. */
  administrator?: Partial<Administrator>
  /** Whether a proxy in front of the host sends the visitor's country. */
  trustProxy?: boolean
  /** The site's URL. */
  getSiteUrl: () => string
  /** This site's registration with Google. */
  googleClient?: GoogleClient
  /** How to send e-mails. Without a mail server, reset links are printed. */
  mail?: MailSettings
  /** Called instead of sending or printing a reset link. */
  deliverResetLink?: DeliverResetLink
  /** Whether the disk has no room left for the data. */
  isDiskFull?: () => boolean
}

/** Tables, accounts and server functions, with the database behind them. */
export interface Backend {
  handler: Handler
  database: Database
  /** Set if the first administrator was created during this startup. */
  newAdministrator?: Administrator
  close(): Promise<void>
}

export async function openBackend(options: BackendOptions): Promise<Backend> {
  const { data, getSiteUrl, mail = {}, trustProxy = false } = options
  const { deliverResetLink = await openResetLinks(mail, getSiteUrl) } = options
  const google = createGoogleSignIn(options.googleClient, getSiteUrl)
  const { folder } = data
  const freeSpace = folder === undefined ? undefined : () => freeBytes(folder)
  const isDiskFull = options.isDiskFull ?? (() => freeSpace?.() === 0)
  if (isDiskFull()) throw new Error("The database can't be opened: the disk is full.")
  const database = await openDatabase(data.database)
  const newAdministrator = await ensureAdministrator(database.admin, {
    email: options.administrator?.email || 'admin@localhost',
    password: options.administrator?.password,
  })
  const secret = await readSecret(database.admin, data.secret)
  const tokens = createTokens(secret)
  const gate = new AccountGate({ accounts: database.admin, tokens, getSiteUrl, deliverResetLink })

  const allowances = new Allowances()

  const routes: { start: string; handler: Handler }[] = [
    {
      start: '/rest/v1/',
      handler: async (request) => handleRest(database, await callerOf(request), request),
    },
    { start: '/auth/v1/', handler: createAuth(gate, tokens) },
    { start: signInFolder, handler: createSignIn(gate, { google, sendsMail: Boolean(mail.server) }) },
    {
      start: '/_serverFn/',
      async handler(request) {
        const { ip, country } = visitorOf(request, { trustProxy })
        const mayStore = allowances.of(networkOf(request.ip))
        const caller = await callerOf(request)
        return handleFunction({ database, caller, ip, country, secret, mayStore }, request)
      },
    },
  ]

  /** Resolves with the caller of a request. Once a session has ended, its token gives no rights. */
  async function callerOf(request: ServerRequest): Promise<Caller> {
    const caller = await tokens.callerOf(request)
    const isOver = isSignedIn(caller) && !(await hasSession(database.admin, caller))
    return isOver ? { role: 'anon', formerUserId: caller.userId } : caller
  }

  /**
   * Resolves with false if the visitor's network has recently sent too much data. Operators have no limit. Bodies
   * larger than a backup aren't checked here: the host later refuses to read them unless an operator sent them.
   */
  async function maySend(request: ServerRequest): Promise<boolean> {
    const bytes = announcedBytes(request)
    if (bytes === 0 || bytes > maxBodyBytes.backup) return true
    if (allowances.of(networkOf(request.ip))('requests', bytes)) return true
    return hasRight(database, await callerOf(request), 'administrators')
  }

  async function routeRequest(request: ServerRequest): Promise<Response> {
    const { pathname } = new URL(request.url)
    // Refuse requests from other sites, which could store data in a visitor's name or use up the visitor's limits.
    if (request.method !== 'GET' && request.headers.get('sec-fetch-site') === 'cross-site') {
      throw new Refusal(403, { message: 'The request came from another site' })
    }
    if (!(await maySend(request))) {
      throw new Refusal(429, {
        message: 'Too much data was sent from this address. Try again in a few minutes.',
      })
    }
    database.setFull(isDiskFull())
    try {
      const route = routes.find(({ start }) => pathname.startsWith(start))
      if (!route) return notFound()
      const response = await route.handler(request)
      // Don't confirm a write before it would survive a power cut.
      if (request.method !== 'GET') await database.admin.flush?.()
      return await compress(response, request)
    } catch (error) {
      if (!diskFullCodes.includes((error as { code?: string }).code ?? '')) throw error
      throw new Refusal(507, { message: 'The disk is full: nothing can be stored at the moment' })
    } finally {
      upkeep.checkFreeSpace()
    }
  }

  const upkeep = startUpkeep(database, freeSpace)

  return {
    handler: (request) => handleSafely(routeRequest, request),
    database,
    newAdministrator,
    close() {
      upkeep.stop()
      return database.close()
    },
  }
}

/** Error codes of a database that can't write: it is read-only, or its disk is full. */
const diskFullCodes = ['25006', '53100']
