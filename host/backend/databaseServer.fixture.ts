import type { TestProject } from 'vitest/node'
import { type PostgresServer, startPostgres } from '../../tools/postgres.ts'
import { openDatabase } from './database.ts'

declare module 'vitest' {
  export interface ProvidedContext {
    /** The URL of the tests' database server. Only set in the test project that uses it. */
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
