import * as fs from 'node:fs'
import { join } from 'node:path'
import { expect, test, vi } from 'vitest'
import { openDatabase } from './database.ts'
import { newTestData } from './emptyDatabase.fixture.ts'

/** What the disk holds of each file, by its number: what it was when it was last forced there. */
const disk = new Map<number, Buffer>()

vi.mock('node:fs', async (load) => ({ ...(await load<typeof fs>()), fdatasyncSync: keep }))

function keep(file: number): void {
  const { ino, size } = fs.fstatSync(file)
  const bytes = Buffer.alloc(size)
  fs.readSync(file, bytes, 0, size, 0)
  disk.set(ino, bytes)
}

const filesIn = (folder: string) =>
  fs.readdirSync(folder, { recursive: true, withFileTypes: true }).filter((entry) => entry.isFile())

/** The folder as the next start finds it, when the system had written nothing by itself. */
function cutPower(folder: string, after: string): void {
  fs.cpSync(folder, after, { recursive: true })
  for (const { parentPath, name } of filesIn(folder)) {
    const file = join(parentPath, name)
    fs.writeFileSync(file.replace(folder, after), disk.get(fs.statSync(file).ino) ?? '')
  }
}

test('what was written outlives a power cut, at any time', async () => {
  const data = await newTestData()
  for (const { parentPath, name } of filesIn(data.database)) {
    const file = fs.openSync(join(parentPath, name), 'r')
    keep(file)
    fs.closeSync(file)
  }
  const database = await openDatabase(data.database)
  const write = async (code: string) => {
    await database.admin.query(`insert into device_backups values ($1, '', '{}')`, [code])
    await database.admin.written!()
  }
  await write('first')
  const cuts = ['before', 'after'].map((name) => `${data.folder}/${name}`)
  cutPower(data.database, cuts[0]!)
  await database.admin.exec('checkpoint')
  await Promise.all([write('second'), write('third')])
  await database.admin.query(`update device_backups set payload = '{"isTold": false}'`)
  cutPower(data.database, cuts[1]!)
  await database.close()

  const found = []
  for (const folder of cuts) {
    const again = await openDatabase(folder)
    const { rows } = await again.admin.query<{ code: string }>(
      'select code from device_backups order by code',
    )
    found.push(rows.map(({ code }) => code))
    await again.close()
  }
  expect(found).toEqual([['first'], ['first', 'second', 'third']])
  await data.remove()
})
