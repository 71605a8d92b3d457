import type { Engine } from './database.ts'

export interface Column {
  /** The name as SQL, already quoted. */
  sql: string
  type: string
}

export interface Table {
  sql: string
  columns: ReadonlyMap<string, Column>
  /** The columns of the primary key, as SQL. */
  key: string[]
}

interface Procedure {
  sql: string
  parameters: ReadonlyMap<string, Column>
}

/** The names that requests may use. SQL is built only from these entries, never from parts of a request. */
export interface Catalog {
  tables: ReadonlyMap<string, Table>
  procedures: ReadonlyMap<string, Procedure>
}

export async function readCatalog(database: Engine): Promise<Catalog> {
  const tables = new Map<string, Table & { columns: Map<string, Column> }>()
  for (const row of (await database.query<ColumnRow>(columnsQuery)).rows) {
    let table = tables.get(row.table)
    if (!table) {
      table = { sql: row.table_sql, columns: new Map(), key: [] }
      tables.set(row.table, table)
    }
    table.columns.set(row.name, { sql: row.sql, type: row.type })
    if (row.is_key) table.key.push(row.sql)
  }
  const procedures = new Map<string, Procedure & { parameters: Map<string, Column> }>()
  for (const row of (await database.query<ParameterRow>(parametersQuery)).rows) {
    const procedure = procedures.get(row.procedure) ?? { sql: row.procedure_sql, parameters: new Map() }
    if (row.name) procedure.parameters.set(row.name, { sql: row.sql, type: row.type })
    procedures.set(row.procedure, procedure)
  }
  return { tables, procedures }
}

interface ColumnRow extends Column {
  table: string
  table_sql: string
  name: string
  is_key: boolean
}

const columnsQuery = `
  select c.relname as "table", format('public.%I', c.relname) as table_sql,
    a.attname as name, format('%I', a.attname) as sql, format_type(a.atttypid, a.atttypmod) as type,
    coalesce(a.attnum = any (i.indkey), false) as is_key
  from pg_class c
  join pg_attribute a on a.attrelid = c.oid and a.attnum > 0 and not a.attisdropped
  left join pg_index i on i.indrelid = c.oid and i.indisprimary
  where c.relnamespace = 'public'::regnamespace and c.relkind in ('r', 'v')
  order by c.relname, a.attnum`

interface ParameterRow extends Column {
  procedure: string
  procedure_sql: string
  name: string | null
}

const parametersQuery = `
  select p.proname as procedure, format('public.%I', p.proname) as procedure_sql,
    a.name, format('%I', a.name) as sql, format_type(a.type, null) as type
  from pg_proc p
  left join unnest(p.proargnames, p.proargtypes::oid[]) as a (name, type) on true
  where p.pronamespace = 'public'::regnamespace and p.prorettype <> 'trigger'::regtype`
