import { inflateRawSync } from 'node:zlib'
import { afterEach, expect, test, vi } from 'vitest'
import { downloadSheet } from './spreadsheet.ts'

afterEach(() => {
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
})

test('keeps texts that are also names of built-in functions, such as “constructor”', async () => {
  const body = { appendChild() {}, removeChild: vi.fn() }
  vi.stubGlobal('document', { body, createElement: () => ({ style: {}, click() {} }) })
  const created = vi.spyOn(URL, 'createObjectURL')
  const texts = ['constructor', '__proto__', ' constructor ', 'constructor']
  await downloadSheet('comments', 'Comments', [{ title: 'Text', value: String }], texts)
  // The library removes its link a moment after the download.
  await expect.poll(() => body.removeChild).toHaveBeenCalled()

  const workbook = Buffer.from(await (created.mock.lastCall![0] as Blob).arrayBuffer())
  const valuesIn = (part: string, pattern: RegExp) => {
    const packed = workbook.subarray(workbook.indexOf(part) + part.length)
    return Array.from(inflateRawSync(packed).toString().matchAll(pattern), ([, value]) => value)
  }
  const strings = valuesIn('xl/sharedStrings.xml', /<t[^>]*>(.*?)<\/t>/g)
  const cells = valuesIn('xl/worksheets/sheet1.xml', /<v>(.*?)<\/v>/g)
  expect(cells.map((index) => strings[Number(index)])).toEqual(['Text', ...texts])
})
