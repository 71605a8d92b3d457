import { cpSync, existsSync, mkdirSync, readFileSync, renameSync, rmSync } from 'node:fs'
import { PGlite } from '@electric-sql/pglite'

const { version } = JSON.parse(readFileSync('node_modules/@electric-sql/pglite/package.json', 'utf8'))
const prepared = `node_modules/.cache/empty-database-${version}`

/**
 * Making a database takes seconds, and a minute where many tests do it at once. So it is made once on each machine,
 * before the first test.
 */
export async function setup(): Promise<void> {
  if (existsSync(prepared)) return
  const unfinished = `${prepared}-${process.pid}`
  mkdirSync(unfinished, { recursive: true })
  const database = await PGlite.create(unfinished)
  await database.close()
  try {
    renameSync(unfinished, prepared)
  } catch {
    // Another run was quicker.
    rmSync(unfinished, { recursive: true })
  }
}

/** Puts a new database into a folder that doesn't exist yet. */
export function copyEmptyDatabase(folder: string): void {
  cpSync(prepared, folder, { recursive: true })
}
