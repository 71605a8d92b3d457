import { randomBytes } from 'node:crypto'
import type { ServerRequest } from 'srvx'
import { type Answer, answerSafely, notFound, Refusal } from '../answers.ts'
import { hasRoom, type StoredData } from '../dataFolder.ts'
import { answerFunction } from '../functions/answerFunction.ts'
import { visitorOf } from '../visitor.ts'
import { type Administrator, ensureAdministrator } from './accounts.ts'
import { createAuth } from './auth.ts'
import { type Database, openDatabase } from './database.ts'
import { answerRest } from './rest.ts'
import { createTokens } from './tokens.ts'

export interface BackendOptions {
  /** Without it everything is in memory and gone at the end. */
  data?: StoredData
  /** The first administrator, made when there is none yet. */
  administrator?: Partial<Administrator>
  /** Whether a proxy in front tells the visitor's country. */
  trustProxy?: boolean
  /** The site's own address. */
  siteAddress: () => string
  /** Stands in for the e-mail with a password's reset link; prints it unless told otherwise. */
  deliverResetLink?: (email: string, link: string) => void
  /** Whether the disk has no room left for the data. */
  isDiskFull?: () => boolean
}

/** Tables, accounts and server functions, with the database behind them. */
export interface Backend {
  answer(request: ServerRequest): Promise<Response>
  database: Database
  /** Set when this start made the first administrator. */
  newAdministrator?: Administrator
  close(): Promise<void>
}

export async function openBackend(options: BackendOptions): Promise<Backend> {
  const { data, siteAddress, deliverResetLink = printResetLink, trustProxy = false } = options
  const isDiskFull = options.isDiskFull ?? (() => data !== undefined && !hasRoom(data.folder))
  if (isDiskFull()) throw new Error('The database stays closed: the disk is full.')
  const database = await openDatabase(data?.databaseFolder)
  const newAdministrator = await ensureAdministrator(database.admin, {
    email: options.administrator?.email || 'admin@localhost',
    password: options.administrator?.password,
  })
  const tokens = createTokens(data?.secret ?? randomBytes(32))
  const answerAuth = createAuth({ database, tokens, siteAddress, deliverResetLink })

  const routes: [route: string, answer: Answer][] = [
    ['/rest/v1/', async (request) => answerRest(database, await tokens.callerOf(request), request)],
    ['/auth/v1/', answerAuth],
    [
      '/_serverFn/',
      async (request) => {
        const { country } = visitorOf(request, { trustProxy })
        return answerFunction(database, await tokens.callerOf(request), country, request)
      },
    ],
  ]

  async function answer(request: ServerRequest): Promise<Response> {
    const { pathname } = new URL(request.url)
    const route = routes.find(([start]) => pathname.startsWith(start))
    await database.setFull(isDiskFull())
    try {
      return route ? await route[1](request) : notFound()
    } catch (error) {
      if ((error as { code?: string }).code !== readOnlyCode) throw error
      throw new Refusal(507, { message: 'The disk is full: nothing can be stored now' })
    }
  }

  return {
    answer: (request) => answerSafely(answer, request),
    database,
    newAdministrator,
    close: () => database.close(),
  }
}

/** How the database refuses to write while it may only read. */
const readOnlyCode = '25006'

function printResetLink(email: string, link: string): void {
  console.log(`\nA new password was asked for ${email}. This link sets it, within the hour:\n${link}\n`)
}
