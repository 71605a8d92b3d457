import { adminFunctionIds } from '#admin/functionIds.ts'
import { gameFunctionIds } from '#game/model/requests/functionIds.ts'
import { functionIds } from '#shell/serverFunctions.ts'
import type { Caller, Database } from '../backend/database.ts'
import { hasRight } from '../backend/rights.ts'
import { readText } from '../bodies.ts'
import { parseJson } from '../json.ts'
import { json, Refusal } from '../responses.ts'
import { configFunctions } from './adminConfig.ts'
import { applySyncBatch } from './applySyncBatch.ts'
import { deleteAccount } from './deleteAccount.ts'
import { backupFunctions } from './deviceBackups.ts'
import { mergeFunctions } from './deviceMerges.ts'
import { playerFunctions } from './players.ts'
import { rankingFunctions } from './ranking.ts'
import { reportCrm } from './reportCrm.ts'
import { reportPlayer } from './reportPlayer.ts'
import type { FunctionCall, ServerFunction } from './serverFunction.ts'
import { supportFunctions } from './support.ts'

/** The ids of all functions that pages can call. */
const ids = { ...functionIds, ...gameFunctionIds, ...adminFunctionIds }

/** The functions by name. If one is missing, this doesn't compile. */
const functions = {
  applySyncBatch,
  reportCrm,
  reportPlayer,
  deleteAccount,
  ...backupFunctions,
  ...configFunctions,
  ...mergeFunctions,
  ...playerFunctions,
  ...rankingFunctions,
  ...supportFunctions,
} satisfies Record<keyof typeof ids, ServerFunction>

const functionsById = new Map<string, ServerFunction>(
  Object.entries(ids).map(([name, id]) => [id, functions[name as keyof typeof ids]]),
)

/** Handles a call to `/_serverFn/<id>`, and responds with the function's result as JSON. */
export async function handleFunction(
  call: Omit<FunctionCall, 'payload'>,
  request: Request,
): Promise<Response> {
  const called = await findFunction(call.database, call.caller, request)
  const payload = await readPayload(request, called)
  try {
    return json(await called.run({ ...call, payload }))
  } catch (error) {
    const { code } = error as { code?: string }
    // The new row's owner doesn't exist, because the account was deleted during the call.
    if (code === foreignKeyViolation) throw signInRequired()
    if (code === checkViolation) throw new Refusal(400, { error: 'A value is too long or out of range' })
    throw error
  }
}

// PostgreSQL's error codes
const foreignKeyViolation = '23503'
const checkViolation = '23514'

const signInRequired = () => new Refusal(401, { error: 'Sign in first' })

/** Resolves with the function that a request calls. Rejects if the caller has no right to it. */
async function findFunction(database: Database, caller: Caller, request: Request): Promise<ServerFunction> {
  const called = functionsById.get(new URL(request.url).pathname.slice('/_serverFn/'.length))
  if (!called) throw new Refusal(404, { error: 'Unknown function' })
  if (called.method !== request.method)
    throw new Refusal(405, { error: `This function takes ${called.method}` })
  if (await hasRight(database, caller, called.allows)) return called
  if (!caller.userId) throw signInRequired()
  throw new Refusal(403, { error: 'Administrators only' })
}

async function readPayload(request: Request, { maxBytes }: ServerFunction): Promise<unknown> {
  const text =
    request.method === 'GET'
      ? new URL(request.url).searchParams.get('data')
      : await readText(request, maxBytes)
  if (!text) return undefined
  try {
    const sent = parseJson(text) as { data?: unknown } | null
    return request.method === 'GET' ? sent : sent?.data
  } catch {
    throw new Refusal(400, { error: "The payload isn't valid JSON" })
  }
}
