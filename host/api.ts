import { randomBytes } from 'node:crypto'
import type { ServerRequest } from 'srvx'
import { type Answer, answerSafely, json, notFound } from './answers.ts'
import { type Administrator, ensureAdministrator } from './backend/accounts.ts'
import { createAuth } from './backend/auth.ts'
import { type Database, openDatabase } from './backend/database.ts'
import { answerRest } from './backend/rest.ts'
import { createTokens } from './backend/tokens.ts'
import { openDataFolder } from './dataFolder.ts'
import { answerFunction } from './functions/answerFunction.ts'
import { answerMeasurement } from './measurement.ts'
import { describeAddress, lookUpAddress, visitorOf } from './visitor.ts'

export interface ApiOptions {
  /** Where data is kept; without it everything is in memory and gone at the end. */
  dataFolder?: string
  /** The first administrator, made when there is none yet. */
  administrator?: Partial<Administrator>
  /** Whether a proxy in front tells the visitor's real address and country. */
  trustProxy?: boolean
  /** The site's own address. */
  siteAddress: () => string
  /** Stands in for the e-mail with a password's reset link; prints it unless told otherwise. */
  deliverResetLink?: (email: string, link: string) => void
}

/** Everything that pages ask of their host, apart from the pages themselves. */
export interface Api {
  /** Whether a path is one of the API's; any other is a page's or a file's. */
  owns(path: string): boolean
  answer(request: ServerRequest): Promise<Response>
  database: Database
  /** Set when this start made the first administrator. */
  newAdministrator?: Administrator
  close(): Promise<void>
}

export async function openApi(options: ApiOptions): Promise<Api> {
  const { siteAddress, deliverResetLink = printResetLink, trustProxy = false } = options
  const data = options.dataFolder ? openDataFolder(options.dataFolder) : undefined
  const database = await openDatabase(data?.databaseFolder)
  const newAdministrator = await ensureAdministrator(database.admin, {
    email: options.administrator?.email || 'admin@localhost',
    password: options.administrator?.password,
  })
  const tokens = createTokens(data?.secret ?? randomBytes(32))
  const answerAuth = createAuth({ database, tokens, siteAddress, deliverResetLink })

  const routes: [route: string, answer: Answer][] = [
    ['/api/test/', answerMeasurement],
    ['/api/ip', (request) => json(describeAddress(visitorOf(request, { trustProxy })))],
    [
      '/api/lookup',
      (request) => {
        const fields = new URL(request.url).searchParams.get('fields')
        return json(lookUpAddress(visitorOf(request, { trustProxy }), fields))
      },
    ],
    ['/rest/v1/', async (request) => answerRest(database, await tokens.callerOf(request), request)],
    ['/auth/v1/', answerAuth],
    [
      '/_serverFn/',
      async (request) => {
        const { country } = visitorOf(request, { trustProxy })
        return answerFunction(database, await tokens.callerOf(request), country, request)
      },
    ],
    // Nothing else under these is a page: a wrong address must not look like a success.
    ['/api/', notFound],
    ['/cdn-cgi/', notFound],
    ['/downloads/', notFound],
  ]

  const findAnswer = (path: string) =>
    routes.find(([route]) => (route.endsWith('/') ? path.startsWith(route) : path === route))?.[1]

  return {
    owns: (path) => findAnswer(path) !== undefined,
    answer: (request) => answerSafely(findAnswer(new URL(request.url).pathname) ?? notFound, request),
    database,
    newAdministrator,
    async close() {
      await database.close()
      data?.release()
    },
  }
}

function printResetLink(email: string, link: string): void {
  console.log(`\nA new password was asked for ${email}. This link sets it, within the hour:\n${link}\n`)
}
