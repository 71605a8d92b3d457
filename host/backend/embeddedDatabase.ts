import { PGlite } from '@electric-sql/pglite'
import type { Engine, Sql } from './database.ts'

/** PostgreSQL inside of this process, with its data in a folder. It does one thing after another. */
export async function openEmbedded(folder: string): Promise<Engine> {
  const database = await PGlite.create(folder)
  return {
    ...whole(database),
    exec: (statements) => database.exec(statements),
    async transaction(work) {
      try {
        return await database.transaction((sql) => work(whole(sql)))
      } catch (error) {
        await endTransaction(database)
        throw error
      }
    },
    close: () => database.close(),
  }
}

function whole(sql: Pick<PGlite, 'query'>): Sql {
  return {
    query: <Row>(statement: string, values?: unknown[]) => completed(sql.query<Row>(statement, values)),
  }
}

/** A statement that overflows the database's stack ends without an error, and without having done anything. */
async function completed<Answer extends { command?: string }>(statement: Promise<Answer>): Promise<Answer> {
  const answer = await statement
  if (!answer.command) throw new Error('The database broke off a statement')
  return answer
}

/** After such a break the transaction stays open, and the first attempts to end it break off too. */
async function endTransaction(database: PGlite): Promise<void> {
  for (let attempt = 0; attempt < 5; attempt += 1) {
    const [ended] = await database.exec('rollback').catch(() => [])
    if (ended?.command) return
  }
}
