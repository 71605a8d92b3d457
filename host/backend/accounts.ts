import { randomBytes } from 'node:crypto'
import { hashOf } from '../hashOf.ts'
import type { Engine, Sql } from './database.ts'
import { hashPassword, minPasswordLength, passwordMatches } from './passwords.ts'
import type { SignedInCaller } from './tokens.ts'

export interface User {
  id: string
  email: string
  created_at: string
  updated_at: string
  last_sign_in_at: string | null
  provider: 'email' | 'google'
}

export interface Session {
  id: string
  user: User
  /** Exchanged for the next access token. The database only stores its hash. */
  refreshToken: string
}

const userColumns = `u.id, u.email, to_json(u.created_at) #>> '{}' as created_at,
  to_json(u.updated_at) #>> '{}' as updated_at, to_json(u.last_sign_in_at) #>> '{}' as last_sign_in_at,
  case when u.google_id is null then 'email' else 'google' end as provider`

export async function signIn(
  database: Engine,
  email: string,
  password: string,
): Promise<Session | undefined> {
  const found = await database.query<{ id: string; encrypted_password: string | null }>(
    'select id, encrypted_password from auth.users where email = $1',
    [email.toLowerCase()],
  )
  const account = found.rows[0]
  if (!(await passwordMatches(password, account?.encrypted_password)) || !account) return undefined
  return database.transaction(async (sql) => {
    // Only succeeds if nobody has changed the password while it was being checked.
    const { rows } = await sql.query<{ id: string }>(
      `update auth.users set last_sign_in_at = now() where id = $1 and encrypted_password = $2 returning id`,
      [account.id, account.encrypted_password],
    )
    return rows[0] && startSession(sql, rows[0].id, { byRecovery: false })
  })
}

/** Creates an account. Resolves with undefined if the e-mail address already has one. */
export async function signUp(
  database: Engine,
  email: string,
  password: string,
): Promise<Session | undefined> {
  const hash = await hashPassword(password)
  return database.transaction(async (sql) => {
    const { rows } = await sql.query<{ id: string }>(
      `insert into auth.users (email, encrypted_password, last_sign_in_at) values ($1, $2, now())
       on conflict (email) do nothing returning id`,
      [email.toLowerCase(), hash],
    )
    return rows[0] && startSession(sql, rows[0].id, { byRecovery: false })
  })
}

/** What Google says about a player who has signed in there. */
export interface GoogleAccount {
  /** Never changes, unlike the e-mail address. */
  id: string
  email: string
  /** Whether the player has once shown Google that the address is theirs. */
  isVerified: boolean
  /** Whether Google runs the address's mailbox. Any other address may belong to somebody else by now. */
  isMailboxOfGoogle: boolean
}

/**
 * Opens the account that belongs to a Google account. Operators' accounts are never opened this way: they need their
 * password.
 */
export async function signInWithGoogle(
  database: Engine,
  google: GoogleAccount,
): Promise<Session | 'unverified' | 'needsPassword'> {
  return database.transaction(async (sql) => {
    const { rows } = await sql.query<{ id: string; isOperator: boolean }>(
      `select id, public.has_role(id, 'admin') as "isOperator" from auth.users where google_id = $1`,
      [google.id],
    )
    if (rows[0]?.isOperator) return 'needsPassword'
    if (!rows[0] && !google.isVerified) return 'unverified'
    const id = rows[0]?.id ?? (await linkGoogleAccount(sql, google))
    if (!id) return 'needsPassword'
    // Follows the player to a new address, unless that has an account of its own. Whoever reads the old address's
    // e-mails by now could otherwise open the account with a reset link.
    await sql.query(
      `update auth.users set last_sign_in_at = now(), email = case
         when $3 and not exists (select from auth.users where email = $2) then $2 else email end
       where id = $1`,
      [id, google.email.toLowerCase(), google.isVerified],
    )
    // The account's latest reset link may have been sent to the old address.
    await sql.query('delete from auth.recovery_tokens where user_id = $1', [id])
    return startSession(sql, id, { byRecovery: false })
  })
}

/**
 * Links a Google account to a new account, or to the one with the same e-mail address if Google runs its mailbox.
 * Anybody may have created that account, since a password doesn't prove who owns an address. So its password and
 * sessions end. Resolves with undefined if the account can't be linked, also because it belongs to an operator or to
 * another Google account.
 */
async function linkGoogleAccount(sql: Sql, google: GoogleAccount): Promise<string | undefined> {
  const { rows } = await sql.query<{ id: string }>(
    `insert into auth.users as u (email, google_id) values ($1, $2)
     on conflict (email) do update set google_id = $2, encrypted_password = null, updated_at = now()
     where $3 and u.google_id is null and not public.has_role(u.id, 'admin') returning id`,
    [google.email.toLowerCase(), google.id, google.isMailboxOfGoogle],
  )
  const account = rows[0]?.id
  await sql.query('delete from auth.sessions where user_id = $1', [account])
  return account
}

/**
 * Replaces a session's refresh token with `next`. Repeating this with the same token succeeds, since the first response
 * may get lost.
 */
export async function renewSession(
  database: Engine,
  refreshToken: string,
  next: string,
): Promise<Session | undefined> {
  return database.transaction(async (sql) => {
    const { rows } = await sql.query<{ id: string; user_id: string }>(
      `update auth.sessions set previous_refresh_hash = $1, refresh_hash = $2
       where refresh_hash = $1 or previous_refresh_hash = $1 returning id, user_id`,
      [hashOf(refreshToken), hashOf(next)],
    )
    const session = rows[0]
    return session && { id: session.id, user: await readUser(sql, session.user_id), refreshToken: next }
  })
}

/** Resolves with the session's user, or undefined if the session has ended. */
export async function sessionUser(
  database: Engine,
  { sessionId, userId }: SignedInCaller,
): Promise<User | undefined> {
  const found = await database.query<User>(
    `select ${userColumns} from auth.sessions s join auth.users u on u.id = s.user_id
     where s.id = $1 and u.id = $2`,
    [sessionId, userId],
  )
  return found.rows[0]
}

export async function hasSession(database: Engine, { sessionId, userId }: SignedInCaller): Promise<boolean> {
  const found = await database.query('select from auth.sessions where id = $1 and user_id = $2', [
    sessionId,
    userId,
  ])
  return found.rows.length > 0
}

export const signOutScopes = ['global', 'local', 'others'] as const

/** Ends sessions. `local` also ends those of reset links that were opened, but not used to set a password. */
export async function endSessions(
  database: Engine,
  caller: SignedInCaller,
  scope: (typeof signOutScopes)[number],
): Promise<void> {
  await database.query(
    `delete from auth.sessions where user_id = $1 and
     case $3 when 'local' then id = $2 or by_recovery when 'others' then id <> $2 else true end`,
    [caller.userId, caller.sessionId, scope],
  )
}

/**
 * Sets a new password, and ends the account's other sessions and its reset link. A session from a recovery link may do
 * so once without the current password. Setting the same password again succeeds too, since the first response may have
 * been lost.
 */
export async function changePassword(
  database: Engine,
  caller: SignedInCaller,
  password: string,
  currentPassword: string,
): Promise<boolean> {
  if (await replacePassword(database, caller, password, currentPassword)) return true
  const account = await readPassword(database, caller)
  return account !== undefined && passwordMatches(password, account.encrypted_password)
}

async function replacePassword(
  database: Engine,
  caller: SignedInCaller,
  password: string,
  currentPassword: string,
): Promise<boolean> {
  const account = await readPassword(database, caller)
  if (!account) return false
  if (!account.by_recovery && !(await passwordMatches(currentPassword, account.encrypted_password)))
    return false
  const hash = await hashPassword(password)
  return database.transaction(async (sql) => {
    const { rows } = await sql.query(
      `update auth.users set encrypted_password = $2, updated_at = now()
       where id = $1 and encrypted_password is not distinct from $3 returning id`,
      [caller.userId, hash, account.encrypted_password],
    )
    // No row was updated, because somebody has changed the password in the meantime.
    if (rows.length === 0) return false
    await sql.query('delete from auth.recovery_tokens where user_id = $1', [caller.userId])
    await sql.query('update auth.sessions set by_recovery = false where id = $1', [caller.sessionId])
    await sql.query('delete from auth.sessions where user_id = $1 and id <> $2', [
      caller.userId,
      caller.sessionId,
    ])
    return true
  })
}

/**
 * Resolves with the password's hash, and whether the session came from a recovery link. Undefined if the session has
 * ended.
 */
async function readPassword(database: Engine, { sessionId }: SignedInCaller) {
  const found = await database.query<{ encrypted_password: string | null; by_recovery: boolean }>(
    `select u.encrypted_password, s.by_recovery from auth.sessions s join auth.users u on u.id = s.user_id
     where s.id = $1`,
    [sessionId],
  )
  return found.rows[0]
}

/** Creates the token of a reset link. It is valid for an hour, and replaces any earlier one. */
export async function startRecovery(database: Engine, email: string): Promise<string | undefined> {
  const token = newToken()
  const stored = await database.query(
    `insert into auth.recovery_tokens (user_id, hash, expires_at)
     select id, $2, now() + interval '1 hour' from auth.users where email = $1
     on conflict (user_id) do update set hash = excluded.hash, expires_at = excluded.expires_at
     returning user_id`,
    [email.toLowerCase(), hashOf(token)],
  )
  return stored.rows.length > 0 ? token : undefined
}

/** Resolves with the e-mail address of the account whose password a reset link sets, or undefined if it has expired. */
export async function readRecovery(database: Engine, token: string): Promise<string | undefined> {
  const { rows } = await database.query<{ email: string }>(
    `select email from auth.users where id =
     (select user_id from auth.recovery_tokens where hash = $1 and expires_at > now())`,
    [hashOf(token)],
  )
  return rows[0]?.email
}

export async function redeemRecovery(database: Engine, token: string): Promise<Session | undefined> {
  return database.transaction(async (sql) => {
    const { rows } = await sql.query<{ user_id: string; valid: boolean }>(
      'delete from auth.recovery_tokens where hash = $1 returning user_id, expires_at > now() as valid',
      [hashOf(token)],
    )
    return rows[0]?.valid ? startSession(sql, rows[0].user_id, { byRecovery: true }) : undefined
  })
}

/** Sets a new password with the token of a reset link, ends the account's other sessions and starts a new one. */
export async function resetPassword(
  database: Engine,
  token: string,
  password: string,
): Promise<Session | undefined> {
  const hash = await hashPassword(password)
  return database.transaction(async (sql) => {
    const { rows } = await sql.query<{ id: string }>(
      `with used as (delete from auth.recovery_tokens where hash = $1 and expires_at > now() returning user_id),
       ended as (delete from auth.sessions where user_id in (select user_id from used))
       update auth.users set encrypted_password = $2, updated_at = now(), last_sign_in_at = now()
       where id in (select user_id from used) returning id`,
      [hashOf(token), hash],
    )
    return rows[0] && startSession(sql, rows[0].id, { byRecovery: false })
  })
}

export interface Administrator {
  email: string
  /** In `ensureAdministrator`'s result, only set if the host generated the password. */
  password?: string
}

/**
 * Creates the first administrator if there is none. If the account already exists, it gets this password, and its
 * sessions and reset link end.
 */
export async function ensureAdministrator(
  database: Engine,
  { email, password }: Administrator,
): Promise<Administrator | undefined> {
  if (await hasAdministrator(database)) return undefined
  if (password && password.length < minPasswordLength) {
    throw new Error(
      `ADMIN_PASSWORD must have at least ${minPasswordLength} characters. In .env, put it in quotes if it contains "#".`,
    )
  }
  const madeUp = password ? undefined : randomBytes(12).toString('base64url')
  const hash = await hashPassword(password || madeUp!)
  return database.transaction(async (sql) => {
    // Checks again: another host may have created an administrator in the meantime.
    if (await hasAdministrator(sql)) return undefined
    await sql.query(
      `with account as (insert into auth.users (email, encrypted_password) values ($1, $2)
         on conflict (email) do update set encrypted_password = excluded.encrypted_password returning id),
       ended as (delete from auth.sessions where user_id in (select id from account)),
       expired as (delete from auth.recovery_tokens where user_id in (select id from account))
       insert into public.user_roles (user_id, role) select id, 'admin' from account`,
      [email.toLowerCase(), hash],
    )
    return { email: email.toLowerCase(), password: madeUp }
  })
}

async function hasAdministrator(sql: Sql): Promise<boolean> {
  const { rows } = await sql.query("select from public.user_roles where role = 'admin' limit 1")
  return rows.length > 0
}

async function startSession(sql: Sql, userId: string, { byRecovery }: { byRecovery: boolean }) {
  const refreshToken = newToken()
  const started = await sql.query<{ id: string }>(
    'insert into auth.sessions (user_id, by_recovery, refresh_hash) values ($1, $2, $3) returning id',
    [userId, byRecovery, hashOf(refreshToken)],
  )
  return { id: started.rows[0]!.id, user: await readUser(sql, userId), refreshToken }
}

async function readUser(sql: Sql, id: string): Promise<User> {
  const found = await sql.query<User>(`select ${userColumns} from auth.users u where u.id = $1`, [id])
  return found.rows[0]!
}

function newToken(): string {
  return randomBytes(24).toString('base64url')
}
