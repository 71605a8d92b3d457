import type { Engine, Sql } from './database.ts'

interface StoredTable {
  name: string
  /** All columns, as SQL. */
  columns: string
  /** A statement that makes generated ids continue after the last copied row; null if the table generates none. */
  continueIds: string | null
}

/** Lists the tables, referenced ones first. Leaves out `auth.table_versions`, since each database keeps its own. */
const tablesQuery = `
  select c.oid::regclass::text as name, string_agg(quote_ident(attname), ', ') as columns,
    max(case when attidentity <> '' then format('select setval(pg_get_serial_sequence(%L, %L), max(%I)) from %s',
      c.oid::regclass, attname, attname, c.oid::regclass) end) as "continueIds"
  from pg_class c join pg_attribute on attrelid = c.oid and attnum > 0 and not attisdropped
  where relkind = 'r' and relnamespace in ('auth'::regnamespace, 'public'::regnamespace)
    and c.oid <> 'auth.table_versions'::regclass
  group by c.oid
  order by exists (select from pg_constraint where conrelid = c.oid and contype = 'f'), name`

const bytesPerBatch = 4_000_000
const maxRowsPerBatch = 5_000

/** Copies all rows into another database, which has the same tables and must be empty. */
export async function copyDatabase(from: Engine, to: Engine): Promise<void> {
  await to.transaction(async (target) => {
    const { rows: tables } = await target.query<StoredTable>(tablesQuery)
    for (const { name } of tables) {
      const { rows } = await target.query(`select from ${name} limit 1`)
      if (rows.length > 0) {
        throw new Error(
          `The database isn't empty: there are rows in ${name}. If a host has already used it, create a new one.`,
        )
      }
    }
    await from.transaction(async (source) => {
      for (const table of tables) await copyTable(source, target, table)
    })
  })
}

/** Rows are copied as JSON that only the databases parse, so numbers and times keep their full precision. */
async function copyTable(
  source: Sql,
  target: Sql,
  { name, columns, continueIds }: StoredTable,
): Promise<void> {
  const { rows: sizes } = await source.query<{ rowsPerBatch: number }>(
    `select greatest(1, least($1, $2 * count(*) / greatest(1, pg_table_size('${name}'))))::integer as "rowsPerBatch"
     from ${name}`,
    [maxRowsPerBatch, bytesPerBatch],
  )
  await source.query(`declare copied cursor for select row_to_json(t)::text as row from ${name} t`)
  for (;;) {
    const { rows } = await source.query<{ row: string }>(`fetch ${sizes[0]!.rowsPerBatch} from copied`)
    if (rows.length === 0) break
    await target.query(
      `insert into ${name} (${columns}) overriding system value
       select ${columns} from json_populate_recordset(null::${name}, $1::text::json)`,
      [`[${rows.map(({ row }) => row).join()}]`],
    )
  }
  await source.query('close copied')
  if (continueIds) await target.query(continueIds)
}
