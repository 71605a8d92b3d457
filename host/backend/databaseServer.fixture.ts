import type { TestProject } from 'vitest/node'
import { type PostgresServer, startPostgres } from '../../tools/postgres.ts'
import { openDatabase } from './database.ts'

declare module 'vitest' {
  export interface ProvidedContext {
    /** The server's URL. Only some tests get one. */
    databaseServer?: string
  }
}

let server: PostgresServer

/** Starts a database server for the tests, with a prepared database that each test file copies. */
export async function setup(project: TestProject): Promise<void> {
  server = await startPostgres()
  const first = await openDatabase(server.urlOf('postgres'))
  await first.admin.exec('create database prepared')
  await first.close()
  const prepared = await openDatabase(server.urlOf('prepared'))
  await prepared.close()
  project.provide('databaseServer', server.urlOf('postgres'))
}

export async function teardown(): Promise<void> {
  await server.close()
}
