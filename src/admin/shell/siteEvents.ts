import { type RowsWanted, readRows } from '#admin/cache/readRows.ts'

/** What a visitor did, as the site reports it of everybody. */
export interface SiteEventRow {
  event: string
  visitor_id: string
  created_at: string
  source: string | null
  channel: string | null
}

/** All events of the window, the oldest first. With the rows that are known, only what came after them is read. */
export function fetchSiteEvents(
  since: string,
  until?: string,
  known: readonly SiteEventRow[] = [],
  { signal, onProgress }: Pick<RowsWanted<SiteEventRow>, 'signal' | 'onProgress'> = {},
): Promise<readonly SiteEventRow[]> {
  const columns = 'event,visitor_id,created_at,source,channel'
  return readRows({ table: 'site_events', columns, since, until, known, signal, onProgress })
}
