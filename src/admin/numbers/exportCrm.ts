/*
 * Builds a sheet from CRM rows and downloads it: three fixed columns, then one for each payload
 * field, with values converted to something a cell can hold.
 */
import { downloadSheet, type SheetColumn } from '#admin/kit/spreadsheet.ts'
import type { CrmRow } from './crmFigures.ts'

/** Downloads the rows as a workbook, with a column for every field that occurs in a payload. */
export function exportCrm(rows: readonly CrmRow[]): Promise<void> {
  // The set keeps the order in which fields first occur, which becomes the column order.
  const fields = new Set(rows.flatMap(({ payload }) => Object.keys(payload ?? {})))
  const columns: SheetColumn<CrmRow>[] = [
    { title: 'Data', value: (row) => row.created_at },
    { title: 'Evento', value: (row) => row.event },
    { title: 'País', value: (row) => row.country },
    ...Array.from(fields, (field) => ({
      title: field,
      // Rows whose payload lacks this field get an empty cell.
      value: (row: CrmRow) => cellText(row.payload?.[field]),
    })),
  ]
  return downloadSheet('zorbotest-crm', 'Atividade', columns, rows)
}

/**
 * Keeps finite numbers as numbers and turns other values into text: `true` becomes `true` as text,
 * and an object such as `{ a: 1 }` becomes `{"a":1}`.
 */
function cellText(value: unknown): string | number | undefined {
  if (value === null || value === undefined) return undefined
  if (typeof value === 'number' && Number.isFinite(value)) return value
  return typeof value === 'object' ? JSON.stringify(value) : String(value)
}
