import { Refusal } from '../responses.ts'
import type { Column, Table } from './catalog.ts'

// Without limits, a single request could keep the database busy indefinitely.
const maxFilters = 20
const maxValueLength = 500

/** The rows and columns that a request's URL selects, as SQL. Values are passed separately. */
interface TableQuery {
  columns: string
  where: string
  order: string
  limit: string
  values: string[]
}

const comparisons = new Map([
  ['eq', '='],
  ['neq', '<>'],
  ['gt', '>'],
  ['gte', '>='],
  ['lt', '<'],
  ['lte', '<='],
])
const keywords = new Set(['null', 'true', 'false'])
/** URL parameters that aren't filters. */
const otherParameters = new Set(['select', 'order', 'limit', 'offset', 'on_conflict', 'columns'])

export function readTableQuery(table: Table, parameters: URLSearchParams): TableQuery {
  const values: string[] = []
  const conditions = [...parameters].filter(([name]) => !otherParameters.has(name))
  if (conditions.length > maxFilters) {
    throw new Refusal(400, problem('PGRST100', `A request can have at most ${maxFilters} filters`))
  }
  const filters = conditions.map(([name, condition]) =>
    readFilter(findColumn(table, name), condition, values),
  )
  return {
    columns: readColumns(table, parameters.get('select') ?? '*'),
    where: filters.length > 0 ? `where ${filters.join(' and ')}` : '',
    order: readOrder(table, parameters.get('order')),
    limit: `${readCount('limit', parameters)} ${readCount('offset', parameters)}`,
    values,
  }
}

export function findColumn(table: Table, name: string): Column {
  const column = table.columns.get(name)
  if (!column) throw new Refusal(400, problem('42703', `column ${name} does not exist`))
  return column
}

/** Converts a list of column names to SQL. */
export function readColumns(table: Table, names: string): string {
  if (names === '*') return '*'
  const columns = names.split(',').map((name) => findColumn(table, name.replaceAll('"', '').trim()).sql)
  return [...new Set(columns)].join(', ')
}

/** Adds a value to the query's parameters, and returns its placeholder. */
export function addParameter(value: string, type: string, values: string[]): string {
  values.push(value)
  return `$${values.length}::text::${type}`
}

/** Returns an error in the format that the backend's client reads. */
export function problem(code: string, message: string, details: string | null = null): object {
  return { code, message, details, hint: null }
}

function readFilter({ sql, type }: Column, condition: string, values: string[]): string {
  // Refuses filters on JSON columns, since each comparison would have to unpack a whole document.
  if (type.startsWith('json')) throw new Refusal(400, problem('PGRST100', `This host can't filter by ${sql}`))
  const [, not, operator = '', operand = ''] = /^(not\.)?([a-z]+)\.(.*)$/s.exec(condition) ?? []
  const test = readTest()
  return not ? `not (${test})` : test

  function readTest(): string {
    const comparison = comparisons.get(operator)
    if (comparison) return `${sql} ${comparison} ${place(operand)}`
    if (operator === 'is' && keywords.has(operand)) return `${sql} is ${operand}`
    if (operator === 'like' || operator === 'ilike') {
      return `${sql}::text ${operator} ${place(operand.replaceAll('*', '%'), 'text')}`
    }
    if (operator === 'in') {
      const places = readList(operand).map((value) => place(value))
      return places.length > 0 ? `${sql} in (${places.join(', ')})` : 'false'
    }
    throw new Refusal(400, problem('PGRST100', `This host doesn't support the filter "${condition}"`))
  }

  function place(value: string, valueType = type): string {
    if (value.length <= maxValueLength) return addParameter(value, valueType, values)
    throw new Refusal(
      400,
      problem('PGRST100', `A filter's value can have at most ${maxValueLength} characters`),
    )
  }
}

/** Parses a list such as `(a,"b,c",d)`. */
function readList(text: string): string[] {
  const values = text.slice(1, -1).matchAll(/(?:^|,)(?:"((?:[^"\\]|\\.)*)"|([^,]*))/gs)
  return text === '()'
    ? []
    : Array.from(values, ([, quoted, plain = '']) => quoted?.replace(/\\(.)/gs, '$1') ?? plain)
}

function readOrder(table: Table, text: string | null): string {
  if (!text) return ''
  const terms = text.split(',').map((term) => {
    const [, name = '', direction = 'asc', nulls] =
      /^(.+?)(?:\.(asc|desc))?(?:\.nulls(first|last))?$/.exec(term) ?? []
    return `${findColumn(table, name).sql} ${direction}${nulls ? ` nulls ${nulls}` : ''}`
  })
  return `order by ${terms.join(', ')}`
}

function readCount(name: 'limit' | 'offset', parameters: URLSearchParams): string {
  const text = parameters.get(name)
  if (text === null) return ''
  if (!/^\d{1,9}$/.test(text)) throw new Refusal(400, problem('PGRST100', `"${name}" must be a whole number`))
  return `${name} ${text}`
}
