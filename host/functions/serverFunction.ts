import type { MayStore } from '../backend/allowances.ts'
import type { Caller, Database } from '../backend/database.ts'
import type { Right } from '../backend/rights.ts'

export interface FunctionCall {
  /** The data that the page sent, not validated yet. */
  payload: unknown
  caller: Caller
  /** The visitor's IP address, if the host knows it. */
  ip: string | null
  /** The visitor's country code, as sent by the proxy in front of the host. */
  country: string | null
  database: Database
  /** The key that signs sessions and ranking tickets. */
  secret: Uint8Array
  /** Counts what is stored for this visitor, and returns whether it is within their allowance. */
  mayStore: MayStore
}

export interface ServerFunction {
  method: 'GET' | 'POST'
  /** Who may call the function. Checked before the payload is read. */
  allows: Right
  /** The maximum size of the request body, one of `maxBodyBytes`. By default, `ordinary`. */
  maxBytes?: number
  run(call: FunctionCall): Promise<unknown>
}
