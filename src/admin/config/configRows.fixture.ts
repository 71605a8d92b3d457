import { vi } from 'vitest'
import type { LiveConfig } from '#game/model/live/state.ts'

export interface ConfigBackend {
  rows: Map<string, LiveConfig>
  /**
   * The fault to simulate. With 'no administrator', writes find no rows. 'response lost' stores one write, but sends no
   * response. 'connection cut' does the same, and then every request fails.
   */
  trouble?: 'refused' | 'no administrator' | 'failed' | 'response lost' | 'connection cut' | 'no connection'
  /** Called once, just before the next write is stored. */
  before?: () => void
}

/** Mocks the backend's responses to the page's requests for configurations. */
export function serveConfigRows(rows: Iterable<readonly [string, LiveConfig]>): ConfigBackend {
  const backend: ConfigBackend = { rows: new Map(rows) }
  // Each write stores a new object, so every object has its own version.
  const versions = new WeakMap<LiveConfig, string>()
  let count = 0
  const versionOf = (data: LiveConfig) => {
    count += 1
    const version = versions.get(data) ?? new Date(count * 1000).toISOString()
    versions.set(data, version)
    return version
  }
  vi.spyOn(window, 'fetch').mockImplementation(async (address, request) => {
    const { rows: held } = backend
    if (backend.trouble === 'no connection') throw new TypeError('Failed to fetch')
    if (!['POST', 'PATCH'].includes(request?.method ?? 'GET')) {
      return Response.json(Array.from(held, ([key, data]) => ({ key, data, updated_at: versionOf(data) })))
    }
    if (backend.trouble === 'refused') return Response.json({ message: 'no' }, { status: 403 })
    if (backend.trouble === 'failed') return Response.json({ code: '57014', message: 'no' }, { status: 500 })
    if (backend.trouble === 'no administrator') return Response.json([])
    const { before } = backend
    backend.before = undefined
    before?.()
    const query = new URL(String(address), location.href).searchParams
    const {
      data,
      updated_at,
      key = query.get('key')?.slice('eq.'.length),
    } = JSON.parse(String(request?.body))
    const present = held.get(key)
    if (request?.method === 'POST' && present) return Response.json({ code: '23505' }, { status: 409 })
    const isThere = !present || query.get('updated_at') === `eq.${versionOf(present)}`
    if (isThere) {
      const written: LiveConfig = data ?? { ...present }
      versions.set(written, updated_at)
      held.set(key, written)
    }
    if (backend.trouble === 'response lost' || backend.trouble === 'connection cut') {
      backend.trouble = backend.trouble === 'connection cut' ? 'no connection' : undefined
      throw new TypeError('Failed to fetch')
    }
    return Response.json(isThere ? [{ key }] : [], { status: 200 })
  })
  return backend
}
