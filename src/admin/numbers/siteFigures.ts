import type { Platform } from '#admin/shell/sections.ts'
import type { SiteEventRow } from '#admin/shell/siteEvents.ts'

/** Figures computed from a period's site events. */
export interface SiteFigures {
  rows: ReadonlyMap<string, number>
  /** The number of different visitors per event. */
  visitors: ReadonlyMap<string, number>
  /** The number of visitors with a second page view or any other event. */
  engaged: number
  /** How visitors found the site, the most frequent first. */
  sources: readonly { source: string; visitors: number; share: number }[]
}

export function eventsOfPlatform(rows: readonly SiteEventRow[], platform: Platform): readonly SiteEventRow[] {
  return platform === 'all' ? rows : rows.filter(({ channel }) => (channel ?? 'web') === platform)
}

const figuresCache = new WeakMap<readonly SiteEventRow[], SiteFigures>()

/** Returns the figures for a list of events. They are cached, because several views use the same list. */
export function siteFigures(events: readonly SiteEventRow[]): SiteFigures {
  const figures = figuresCache.get(events) ?? countEvents(events)
  figuresCache.set(events, figures)
  return figures
}

function countEvents(events: readonly SiteEventRow[]): SiteFigures {
  const rows = new Map<string, number>()
  const people = new Map<string, Set<string>>()
  const bySource = new Map<string, Set<string>>()
  const viewed = new Set<string>()
  const engaged = new Set<string>()
  for (const { event, visitor_id: visitor, source } of events) {
    rows.set(event, (rows.get(event) ?? 0) + 1)
    addToGroup(people, event, visitor)
    if (event !== 'page_view' || viewed.has(visitor)) engaged.add(visitor)
    if (event !== 'page_view') continue
    viewed.add(visitor)
    addToGroup(bySource, source ?? 'Sem registro (antigo)', visitor)
  }
  const counted = Array.from(bySource, ([source, visitors]) => ({ source, visitors: visitors.size }))
  const total = counted.reduce((sum, { visitors }) => sum + visitors, 0) || 1
  return {
    rows,
    visitors: new Map(Array.from(people, ([event, visitors]) => [event, visitors.size])),
    engaged: engaged.size,
    sources: counted
      .sort((a, b) => b.visitors - a.visitors)
      .map((row) => ({ ...row, share: Math.round((row.visitors * 100) / total) })),
  }
}

export function addToGroup<Key, Value>(groups: Map<Key, Set<Value>>, key: Key, value: Value): void {
  const group = groups.get(key)
  if (group) group.add(value)
  else groups.set(key, new Set([value]))
}
