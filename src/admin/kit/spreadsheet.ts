/** A column's title, its cells' values, and its width in characters. */
export interface SheetColumn<Row> {
  title: string
  value: (row: Row) => string | number | null | undefined
  width?: number
}

/**
 * Downloads a workbook with one sheet. The file name is `name` plus the date. Text comes from visitors, so it is never
 * stored as a formula.
 */
export async function downloadSheet<Row>(
  name: string,
  sheet: string,
  columns: readonly SheetColumn<Row>[],
  rows: readonly Row[],
): Promise<void> {
  const { default: writeExcelFile } = await import('write-excel-file/browser')
  const titles = columns.map(({ title }) => ({ value: title, type: String, fontWeight: 'bold' as const }))
  const cells = rows.map((row) => columns.map(({ value }) => cellOf(value(row))))
  const file = writeExcelFile([titles, ...cells], { sheet, columns: columns.map(({ width }) => ({ width })) })
  await file.toFile(`${name}-${new Date().toISOString().slice(0, 10)}.xlsx`)
}

function cellOf(value: string | number | null | undefined) {
  if (value === null || value === undefined || value === '') return null
  if (typeof value === 'number') return { value, type: Number }
  // `write-excel-file` looks up texts in a plain object, where it finds functions under names such as "constructor".
  // That would corrupt the file. A NUL character at the end prevents it, and the library leaves it out of the file.
  return { value: value in Object.prototype ? `${value}\0` : value, type: String }
}
