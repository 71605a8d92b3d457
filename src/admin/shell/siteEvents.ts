import { type ReadRowsOptions, readRows } from '#admin/cache/readRows.ts'

/** An anonymous event, which the site records even without the visitor's consent to analytics. */
export interface SiteEventRow {
  event: string
  visitor_id: string
  created_at: string
  source: string | null
  channel: string | null
}

/** Resolves with all events between `since` and `until`, the oldest first. Requests only those newer than `known`. */
export function fetchSiteEvents(
  since: string,
  until?: string,
  known: readonly SiteEventRow[] = [],
  { signal, onProgress }: Pick<ReadRowsOptions<SiteEventRow>, 'signal' | 'onProgress'> = {},
): Promise<readonly SiteEventRow[]> {
  const columns = 'event,visitor_id,created_at,source,channel'
  return readRows({ table: 'site_events', columns, since, until, known, signal, onProgress })
}
