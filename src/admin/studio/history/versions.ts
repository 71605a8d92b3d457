import { type Fetcher, refetch } from '#admin/cache/cachedFetch.ts'
import { readNewest } from '#admin/cache/readRows.ts'
import { cacheUpdatedEvent } from '#admin/cache/refresh.ts'
import { downloadTimeoutMs, sendWithTimeout, uploadTimeoutMs } from '#admin/cache/requestTimeouts.ts'
import { isResponseLost } from '#admin/kit/lostResponse.ts'
import { editableBuilder } from '#game/model/live/keepContentInUse.ts'
import type { BuilderContent } from '#game/model/live/state.ts'
import { backend } from '#shell/backend.ts'
import { cutText } from '#shell/cutText.ts'
import { isNetworkError, withTimeout } from '#shell/network.ts'
import { sameContent } from '#shell/sameJson.ts'

/** A draft or publication in the history. Its content is fetched separately, when needed. */
export interface BuilderVersion {
  id: string
  name: string
  kind: 'draft' | 'published'
  author_email: string | null
  created_at: string
}

const table = 'builder_versions'
const maxVersionsPerKind = 100
const maxNameLength = 80

/** Returns the cache key of a channel's history. */
export function historyKey(key: string): string {
  return `builder-history:${key}`
}

/**
 * Returns a function that fetches the versions, newest first. Drafts and publications have separate limits, so that
 * frequent publishing doesn't push drafts off the list.
 */
export function readVersions(key: string): Fetcher<BuilderVersion[]> {
  const read = async (kind: BuilderVersion['kind'], signal: AbortSignal) => {
    const versions = await readNewest<BuilderVersion>(
      table,
      'id,name,kind,author_email,created_at',
      maxVersionsPerKind,
      { addFilters: (query) => query.eq('config_key', key).eq('kind', kind), signal },
    )
    return versions.filter((version) => version.kind === kind)
  }
  return async (_, signal) => {
    const kinds = await Promise.all([read('draft', signal), read('published', signal)])
    return kinds.flat().sort((a, b) => Date.parse(b.created_at) - Date.parse(a.created_at))
  }
}

/** The contents of versions, by id. Versions never change, so each is fetched only once. */
const contents = new Map<string, Promise<BuilderContent>>()

export function versionContent(id: string): Promise<BuilderContent> {
  const known = contents.get(id)
  if (known) return known
  const content = readContent(id)
  contents.set(id, content)
  content.catch(() => contents.delete(id))
  return content
}

async function readContent(id: string): Promise<BuilderContent> {
  const client = await backend()
  const { data, error } = await sendWithTimeout(
    client.from(table).select('id, data').eq('id', id),
    downloadTimeoutMs,
  )
  const version = data?.find((row) => row.id === id)
  if (!version) throw error ?? new Error('The version is gone')
  // Remove deleted elements and goals. Versions may still contain them, for players who own the elements or have the
  // goals on their boards.
  return editableBuilder((version.data as BuilderContent | null) ?? {})
}

/**
 * `nobody`: no operator is signed in. `unclear`: there was no response, so the version may or may not have been stored.
 */
type DraftOutcome = 'saved' | 'refused' | 'nobody' | 'unclear'

export async function saveDraft(key: string, name: string, data: BuilderContent): Promise<DraftOutcome> {
  return insertVersion(key, name.trim() || `Rascunho ${now()}`, 'draft', data).catch(() => 'refused')
}

let recordingQueue: Promise<void> = Promise.resolve()

/**
 * Adds a publication to the history, unless it equals the last one. Calls run one after another, or two equal
 * publications could both be added.
 */
export function recordPublishedVersion(key: string, data: BuilderContent): Promise<void> {
  recordingQueue = recordingQueue.then(() => recordIfChanged(key, data))
  return recordingQueue
}

async function recordIfChanged(key: string, data: BuilderContent): Promise<void> {
  try {
    const client = await backend()
    const query = client
      .from(table)
      .select('data')
      .eq('config_key', key)
      .eq('kind', 'published')
      .order('created_at', { ascending: false })
      .limit(1)
    // If there is no response, record the publication anyway: a duplicate entry does less harm than a missing one.
    const last = await sendWithTimeout(query, downloadTimeoutMs).catch(() => null)
    if (last?.data?.[0] && sameContent(last.data[0].data, data)) return
    await insertVersion(key, `Publicada ${now()}`, 'published', data)
    await refetch(historyKey(key), readVersions(key))
    window.dispatchEvent(new Event(cacheUpdatedEvent))
  } catch {
    // Ignored: the publication itself is stored, and only its history entry is missing.
  }
}

/** Ignores failures: the list is reloaded afterwards and shows whether the version was deleted. */
export async function deleteVersion(id: string): Promise<void> {
  await backend()
    .then((client) => sendWithTimeout(client.from(table).delete().eq('id', id)))
    .catch(() => {})
}

async function insertVersion(
  key: string,
  name: string,
  kind: BuilderVersion['kind'],
  data: BuilderContent,
): Promise<DraftOutcome> {
  const client = await backend()
  const { data: auth, error: userError } = await withTimeout(client.auth.getUser())
  if (!auth.user) return isNetworkError(userError) ? 'refused' : 'nobody'
  const { id: author, email } = auth.user
  const row = {
    config_key: key,
    name: cutText(name, maxNameLength),
    kind,
    data,
    author,
    author_email: email ?? null,
  }
  const limitMs = uploadTimeoutMs(JSON.stringify(data))
  const stored = await sendWithTimeout(client.from(table).insert(row), limitMs).catch((error) => ({
    error,
    status: 0,
  }))
  if (!stored.error) return 'saved'
  return isResponseLost(stored) ? 'unclear' : 'refused'
}

function now(): string {
  return new Date().toLocaleString('pt-BR')
}
