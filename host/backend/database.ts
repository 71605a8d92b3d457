import { readFileSync } from 'node:fs'
import { PGlite, type Transaction } from '@electric-sql/pglite'
import type { Catalog } from './catalog.ts'
import { readCatalog } from './catalog.ts'

/** Whose rights a query has. */
export interface Caller {
  role: 'anon' | 'authenticated' | 'service_role'
  /** The signed-in user's id. */
  userId?: string
}

/** Server functions act with rights of their own, after their own checks. */
export const serviceCaller: Caller = { role: 'service_role' }

export interface Database {
  /** Every right, no row-level rules: for accounts, and for tests that look behind the scenes. */
  admin: PGlite
  catalog: Catalog
  /** Runs queries under a caller's role. All of them count, or none. */
  as<Result>(caller: Caller, work: (sql: Transaction) => Promise<Result>): Promise<Result>
  close(): Promise<void>
}

/** Opens the database in a folder, or a new one in memory, and brings its tables up to date. */
export async function openDatabase(folder?: string): Promise<Database> {
  const admin = await PGlite.create(folder)
  await admin.exec(sqlFile('local.sql'))
  await admin.exec(sqlFile('schema.sql'))
  return {
    admin,
    catalog: await readCatalog(admin),
    as: (caller, work) =>
      admin.transaction(async (sql) => {
        await sql.query(`select set_config('role', $1, true), set_config('request.jwt.claims', $2, true)`, [
          caller.role,
          JSON.stringify({ sub: caller.userId, role: caller.role }),
        ])
        return work(sql)
      }),
    close: () => admin.close(),
  }
}

function sqlFile(name: string): string {
  return readFileSync(new URL(name, import.meta.url), 'utf8')
}
