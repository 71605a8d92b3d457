import { vi } from 'vitest'
import type { LiveConfig } from '#game/model/live/state.ts'

export interface ConfigBackend {
  rows: Map<string, LiveConfig>
  /**
   * The fault to simulate. With 'no administrator', writes find no rows. 'response lost' stores one write, but sends no
   * response. 'connection cut' does the same, and then every request fails.
   */
  fault?: 'refused' | 'no administrator' | 'failed' | 'response lost' | 'connection cut' | 'no connection'
  /** Called once, just before the next write is stored. */
  beforeWrite?: () => void
}

/** Mocks the backend's table of configurations, which the page reads and writes. */
export function serveConfigRows(rows: Iterable<readonly [string, LiveConfig]>): ConfigBackend {
  const backend: ConfigBackend = { rows: new Map(rows) }
  // The versions of the stored objects. Every write stores a new object.
  const versions = new WeakMap<LiveConfig, string>()
  let count = 0
  const versionOf = (data: LiveConfig) => {
    count += 1
    const version = versions.get(data) ?? new Date(count * 1000).toISOString()
    versions.set(data, version)
    return version
  }
  vi.spyOn(window, 'fetch').mockImplementation(async (url, request) => {
    const { rows: storedRows } = backend
    if (backend.fault === 'no connection') throw new TypeError('Failed to fetch')
    if (!['POST', 'PATCH'].includes(request?.method ?? 'GET')) {
      return Response.json(
        Array.from(storedRows, ([key, data]) => ({ key, data, updated_at: versionOf(data) })),
      )
    }
    if (backend.fault === 'refused') return Response.json({ message: 'no' }, { status: 403 })
    if (backend.fault === 'failed') return Response.json({ code: '57014', message: 'no' }, { status: 500 })
    if (backend.fault === 'no administrator') return Response.json([])
    const { beforeWrite } = backend
    backend.beforeWrite = undefined
    beforeWrite?.()
    const query = new URL(String(url), location.href).searchParams
    const {
      data,
      updated_at,
      key = query.get('key')?.slice('eq.'.length),
    } = JSON.parse(String(request?.body))
    const current = storedRows.get(key)
    if (request?.method === 'POST' && current) return Response.json({ code: '23505' }, { status: 409 })
    const isExpectedVersion = !current || query.get('updated_at') === `eq.${versionOf(current)}`
    if (isExpectedVersion) {
      const written: LiveConfig = data ?? { ...current }
      versions.set(written, updated_at)
      storedRows.set(key, written)
    }
    if (backend.fault === 'response lost' || backend.fault === 'connection cut') {
      backend.fault = backend.fault === 'connection cut' ? 'no connection' : undefined
      throw new TypeError('Failed to fetch')
    }
    return Response.json(isExpectedVersion ? [{ key }] : [], { status: 200 })
  })
  return backend
}
