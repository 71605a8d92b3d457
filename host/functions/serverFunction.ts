import type { Caller, Database } from '../backend/database.ts'

export interface FunctionCall {
  /** What the page sent; nobody has looked at it yet. */
  payload: unknown
  caller: Caller
  /** The visitor's country code as the proxy in front tells it. */
  country: string | null
  database: Database
}

export interface ServerFunction {
  method: 'GET' | 'POST'
  /** Who may call it. Checked before anything else happens. */
  allows: 'anybody' | 'signed-in' | 'administrators'
  run(call: FunctionCall): Promise<unknown>
}
