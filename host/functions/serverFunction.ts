import type { MayStore } from '../backend/allowances.ts'
import type { Caller, Database } from '../backend/database.ts'
import type { Right } from '../backend/rights.ts'

export interface FunctionCall {
  /** What the page sent; nobody has looked at it yet. */
  payload: unknown
  caller: Caller
  /** The visitor's country code as the proxy in front tells it. */
  country: string | null
  database: Database
  /** Signs what only this host may have issued. */
  secret: Uint8Array
  /** Counts what is stored for this visitor. Nobody gets more than his share. */
  mayStore: MayStore
}

export interface ServerFunction {
  method: 'GET' | 'POST'
  /** Who may call it. Checked before anything else happens. */
  allows: Right
  /** How large a call may be, when it is more than an ordinary one: one of `bodyBytes`. */
  maxBytes?: number
  run(call: FunctionCall): Promise<unknown>
}
