/*
 * Turns a request whose path ends in a function's id into a call of that function, and its result
 * into a JSON response. The checks run in a fixed order: id, method, rights, and only then the
 * payload, so the body of a caller without the rights is not read here. Each failed check throws a
 * `Refusal` with its status, which whoever calls `answerFunction` has to handle.
 */
import { gameFunctionIds } from '#game/account/functionIds.ts'
import { functionIds } from '#shell/serverFunctions.ts'
import { json, Refusal } from '../answers.ts'
import type { Caller, Database } from '../backend/database.ts'
import { parseJson } from '../json.ts'
import { rankingFunctions } from './ranking.ts'
import { reportCrm } from './reportCrm.ts'
import { reportPlayer } from './reportPlayer.ts'
import type { ServerFunction } from './serverFunction.ts'

/** What pages can call. */
const ids = { ...functionIds, ...gameFunctionIds }

/** Who answers. An id without an answer doesn't compile. */
const functions = {
  reportCrm,
  reportPlayer,
  ...rankingFunctions,
} satisfies Record<keyof typeof ids, ServerFunction>

/**
 * Joins the two tables by their shared names, since a request carries only the id.
 */
const functionsById = new Map<string, ServerFunction>(
  Object.entries(ids).map(([name, id]) => [id, functions[name as keyof typeof ids]]),
)

/** Answers a call of `/_serverFn/<id>` with the function's one JSON result. */
export async function answerFunction(
  database: Database,
  caller: Caller,
  country: string | null,
  request: Request,
): Promise<Response> {
  const address = new URL(request.url)
  const called = functionsById.get(address.pathname.slice('/_serverFn/'.length))
  if (!called) throw new Refusal(404, { error: 'Unknown function' })
  if (called.method !== request.method)
    throw new Refusal(405, { error: `This function takes ${called.method}` })
  await checkRights(called, caller, database)
  const payload = await readPayload(request, address)
  return json(await called.run({ payload, caller, country, database }))
}

async function checkRights({ allows }: ServerFunction, caller: Caller, database: Database): Promise<void> {
  if (allows === 'anybody') return
  if (!caller.userId) throw new Refusal(401, { error: 'Sign in first' })
  if (allows === 'signed-in') return
  // Asks the database on each call instead of keeping the answer, so a changed role counts from
  // the next call. No row means no.
  const answer = await database.admin.query<{ allowed: boolean }>(
    `select public.has_role($1, 'admin') as allowed`,
    [caller.userId],
  )
  if (!answer.rows[0]?.allowed) throw new Refusal(403, { error: 'Administrators only' })
}

async function readPayload(request: Request, address: URL): Promise<unknown> {
  const text = request.method === 'GET' ? address.searchParams.get('data') : await request.text()
  if (!text) return undefined
  try {
    const sent = parseJson(text) as { data?: unknown } | null
    // A GET has the payload itself in `data`, while a body wraps it: `?data=5` and the body
    // `{"data":5}` both give 5.
    return request.method === 'GET' ? sent : sent?.data
  } catch {
    throw new Refusal(400, { error: 'The payload is no JSON' })
  }
}
