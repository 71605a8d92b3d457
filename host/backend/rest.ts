import { announcedBytes, maxBodyBytes, readText } from '../bodies.ts'
import { parseJson } from '../json.ts'
import { json, jsonText, Refusal } from '../responses.ts'
import type { Table } from './catalog.ts'
import type { Caller, Database, Sql } from './database.ts'
import { hasRight } from './rights.ts'
import { addParameter, findColumn, problem, readColumns, readTableQuery } from './tableQuery.ts'

/** Tables whose rows contain whole documents. Only operators may write to them. */
const documentTables = new Set(['game_config', 'builder_versions'])

/**
 * Handles the backend client's requests for tables and procedures. Every query runs under the caller's role, so the
 * database decides who may do what.
 */
export async function handleRest(database: Database, caller: Caller, request: Request): Promise<Response> {
  const name = nameIn(request)
  try {
    if (name.startsWith('rpc/'))
      return await callProcedure(database, caller, name.slice('rpc/'.length), request)
    const table = database.catalog.tables.get(name)
    if (!table) throw new Refusal(404, problem('PGRST205', `Could not find the table '${name}'`))
    const isOperator = () => hasRight(database, caller, 'administrators')
    const statement = await buildStatement(table, request, isOperator)
    return await database.as(caller, (sql) => runStatement(sql, statement, request))
  } catch (error) {
    throw asRefusal(error, caller)
  }
}

/** Returns the name of the requested table or procedure. */
function nameIn(request: Request): string {
  return new URL(request.url).pathname.slice('/rest/v1/'.length)
}

interface Statement {
  sql: string
  values: string[]
  /** Whether the response contains the selected or changed rows. */
  givesRows: boolean
  status: number
}

async function buildStatement(
  table: Table,
  request: Request,
  isOperator: () => Promise<boolean>,
): Promise<Statement> {
  const parameters = new URL(request.url).searchParams
  const { columns, where, order, limit, values } = readTableQuery(table, parameters)
  const preferences = readPreferences(request)
  const givesRows = preferences.get('return') === 'representation'
  const returning = givesRows ? `returning ${columns}` : ''
  const select = (names: string, { text }: Rows) =>
    `select ${names} from json_populate_recordset(null::${table.sql}, ${addParameter(text, 'json', values)})`
  switch (request.method) {
    case 'GET':
      return {
        sql: `select ${columns} from ${table.sql} ${where} ${order} ${limit}`,
        values,
        givesRows: true,
        status: 200,
      }
    case 'POST': {
      const rows = await readRows(request, isOperator)
      // Visitors may add rows too, but only one per request.
      if (rows.count > 1 && !(await isOperator()))
        throw new Refusal(413, problem('PGRST102', 'One row at a time'))
      const names = writtenColumns(table, rows, parameters)
      const conflict = buildConflictClause(table, names, parameters, preferences.get('resolution'))
      const sql = `insert into ${table.sql} (${names}) ${select(names, rows)} ${conflict} ${returning}`
      return { sql, values, givesRows, status: 201 }
    }
    case 'PATCH': {
      if (!where) throw new Refusal(400, problem('21000', 'UPDATE requires a filter'))
      const rows = await readRows(request, isOperator)
      if (rows.count !== 1) throw new Refusal(400, problem('PGRST102', 'An update takes exactly one row'))
      const names = writtenColumns(table, rows, parameters)
      const sql = `update ${table.sql} set (${names}) = (${select(names, rows)}) ${where} ${returning}`
      return { sql, values, givesRows, status: 200 }
    }
    case 'DELETE':
      if (!where) throw new Refusal(400, problem('21000', 'DELETE requires a filter'))
      return { sql: `delete from ${table.sql} ${where} ${returning}`, values, givesRows, status: 200 }
    default:
      throw new Refusal(405, problem('PGRST117', `This host doesn't support the method ${request.method}`))
  }
}

async function runStatement(sql: Sql, statement: Statement, request: Request): Promise<Response> {
  if (!statement.givesRows) {
    await sql.query(statement.sql, statement.values)
    return new Response(null, { status: statement.status === 200 ? 204 : statement.status })
  }
  // The database writes the JSON, so that numbers and times always have the same format.
  const written = await sql.query<{ rows: string; count: number }>(
    `with output as (${statement.sql}) select coalesce(json_agg(output), '[]')::text as rows, count(*) from output`,
    statement.values,
  )
  const { rows, count } = written.rows[0]!
  if (!request.headers.get('accept')?.includes('application/vnd.pgrst.object+json')) {
    return jsonText(rows, statement.status)
  }
  if (count !== 1) {
    const details = `The result contains ${count} rows`
    throw new Refusal(406, problem('PGRST116', 'Cannot coerce the result to a single JSON object', details))
  }
  return json(JSON.parse(rows)[0], statement.status)
}

interface Rows {
  /** The rows as a JSON array. */
  text: string
  count: number
  names: Set<string>
}

async function readRows(request: Request, isOperator: () => Promise<boolean>): Promise<Rows> {
  const isDocument = announcedBytes(request) > maxBodyBytes.ordinary && documentTables.has(nameIn(request))
  const maxBytes = isDocument && (await isOperator()) ? maxBodyBytes.configuration : maxBodyBytes.ordinary
  const body = readJson(await readText(request, maxBytes))
  const rows: unknown[] = Array.isArray(body) ? body : [body]
  if (!rows.every((row) => typeof row === 'object' && row !== null && !Array.isArray(row))) {
    throw new Refusal(400, problem('PGRST102', 'The body must be one row or a list of rows'))
  }
  return {
    text: JSON.stringify(rows),
    count: rows.length,
    names: new Set(rows.flatMap((row) => Object.keys(row as object))),
  }
}

function writtenColumns(table: Table, rows: Rows, parameters: URLSearchParams): string {
  const names = parameters.get('columns')
  if (names) return readColumns(table, names)
  if (rows.names.size === 0) throw new Refusal(400, problem('PGRST102', 'The body has no columns'))
  return Array.from(rows.names, (name) => findColumn(table, name).sql).join(', ')
}

function buildConflictClause(
  table: Table,
  names: string,
  parameters: URLSearchParams,
  resolution?: string,
): string {
  if (!resolution) return ''
  const key = parameters.get('on_conflict')
  const target = key ? readColumns(table, key) : table.key.join(', ')
  if (resolution === 'ignore-duplicates') return `on conflict (${target}) do nothing`
  const changes = names.split(', ').map((name) => `${name} = excluded.${name}`)
  return `on conflict (${target}) do update set ${changes.join(', ')}`
}

const knownPreferences = new Set(['return', 'resolution'])

function readPreferences(request: Request): Map<string, string> {
  const preferences = new Map<string, string>()
  for (const preference of request.headers.get('prefer')?.split(',') ?? []) {
    const [name = '', value = ''] = preference.trim().split('=')
    if (!knownPreferences.has(name)) {
      throw new Refusal(400, problem('PGRST122', `This host doesn't support the preference "${name}"`))
    }
    preferences.set(name, value)
  }
  return preferences
}

async function callProcedure(database: Database, caller: Caller, name: string, request: Request) {
  const procedure = database.catalog.procedures.get(name)
  const body = readJson((await readText(request)) || '{}')
  const given = Object.entries((body ?? {}) as Record<string, unknown>)
  if (request.method !== 'POST' || !procedure || given.some(([key]) => !procedure.parameters.has(key))) {
    throw new Refusal(404, problem('PGRST202', `Could not find the function '${name}' with these parameters`))
  }
  const values: (string | null)[] = []
  const parameters = given.map(([key, value]) => {
    const parameter = procedure.parameters.get(key)!
    values.push(value === null || typeof value === 'string' ? value : JSON.stringify(value))
    return `${parameter.sql} => $${values.length}::text::${parameter.type}`
  })
  return database.as(caller, async (sql) => {
    const { rows } = await sql.query<{ result: string | null }>(
      `select to_json(${procedure.sql}(${parameters.join(', ')}))::text as result`,
      values,
    )
    return jsonText(rows[0]?.result ?? 'null')
  })
}

function readJson(text: string): unknown {
  try {
    return parseJson(text)
  } catch {
    throw new Refusal(400, problem('PGRST102', 'Empty or invalid json'))
  }
}

/** Converts a database error to a `Refusal` with a matching status. Returns other errors unchanged. */
function asRefusal(error: unknown, caller: Caller): unknown {
  const { code, message, detail } = error as { code?: string; message: string; detail?: string }
  if (error instanceof Refusal || !code) return error
  const status = code === '42501' ? (caller.role === 'anon' ? 401 : 403) : statusByCode(code)
  return status ? new Refusal(status, problem(code, message, detail)) : error
}

function statusByCode(code: string): number | undefined {
  if (code === '23503' || code === '23505') return 409
  // Status 400 for values that a column's type or a table's checks don't accept.
  return /^(21|22|23|42)/.test(code) ? 400 : undefined
}
