import { existsSync } from 'node:fs'
import { copyDatabase } from '../host/backend/copyDatabase.ts'
import { openDatabase } from '../host/backend/database.ts'
import { readSecret } from '../host/backend/tokens.ts'
import { openData, openDataFolder } from '../host/dataFolder.ts'

/** Copies everything from the data folder to the database that DATABASE_URL names. */
const { DATABASE_URL, DATA_FOLDER = '.data' } = process.env

try {
  if (!DATABASE_URL) throw new Error('Set DATABASE_URL to the database to move to.')
  if (!existsSync(DATA_FOLDER)) throw new Error(`There is no data folder ${DATA_FOLDER}.`)
  const folder = openDataFolder(DATA_FOLDER)
  const to = await openDatabase(openData(DATABASE_URL).database)
  const from = await openDatabase(folder.database)
  // If an earlier version stored the session signing key in a file, copies it to the data folder's database.
  await readSecret(from.admin, folder.secret)
  await copyDatabase(from.admin, to.admin)
  console.log(
    `Everything in ${DATA_FOLDER} has been copied to the database of DATABASE_URL. Hosts use it if they are started with that setting.`,
  )
  process.exit()
} catch (error) {
  console.error((error as Error).message)
  process.exit(1)
}
