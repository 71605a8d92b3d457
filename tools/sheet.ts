import { globSync, readFileSync, writeFileSync } from 'node:fs'
import { basename } from 'node:path'
import { withGamePage } from './gamePage.ts'

/**
 * Draws one of the contact sheets in `sheets/` as a PNG file, to judge drawings by eye.
 *
 *   npm run sheet -- NAME FILE.png [ROW …] [--zoom=2] [--only=TITLE]
 *
 * `--only` limits the sheet to columns whose titles contain this text. Each module lists its other options.
 */
const words = process.argv.slice(2)
const options = Object.fromEntries(
  words.filter((word) => /^--\w+=/.test(word)).map((word) => word.slice(2).split(/=(.*)/s)),
)
const [name = '', file, ...rows] = words.filter((word) => !word.startsWith('--'))
const names = globSync('tools/sheets/*.ts')
  .filter((path) => readFileSync(path, 'utf8').includes('export default'))
  .map((path) => basename(path, '.ts'))
if (!names.includes(name) || !file) {
  console.error(`npm run sheet -- NAME FILE.png [ROW …] [--zoom=2] [--only=TITLE]
NAME is one of ${names.sort().join(', ')}.`)
  process.exit(2)
}

const { picture, faults } = await withGamePage((page) =>
  page.evaluate(
    async ({ painter, sheet, rows, options }) => {
      const { paintSheet } = await import(painter)
      const { default: describe } = await import(sheet)
      return paintSheet(await describe(rows, options), Number(options.zoom ?? 1), options.only ?? '')
    },
    { painter: '/tools/sheets/sheet.ts', sheet: `/tools/sheets/${name}.ts`, rows, options },
  ),
)
writeFileSync(file, Buffer.from(picture, 'base64'))
for (const fault of faults) console.error(fault)
process.exitCode = faults.length > 0 ? 1 : 0
