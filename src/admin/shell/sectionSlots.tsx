import { type ComponentType, lazy } from 'react'
import type { Channel } from '#shell/channel.ts'
import type { PeriodKey } from './periodWindow.ts'
import type { Platform, SectionId } from './sections.ts'

/** What each section is told by the panel's frame. */
export interface SectionProps {
  metrics: { period: PeriodKey; platform: Platform }
  players: { channel: Platform; initialQuery: string }
  support: { onPlayer: (search: string) => void }
  fb: object
  content: { channel: Channel; onChannel: (channel: Channel) => void }
  builder: { channel: Channel }
  rank: object
  account: object
}

type SectionSlots = { [Id in SectionId]: ComponentType<SectionProps[Id]> | null }

/** The sections that there are, each fetched when it is opened. The menu shows no other. */
export const sectionSlots: SectionSlots = {
  metrics: later(() => import('#admin/numbers/MetricsOverview.tsx').then((file) => file.MetricsOverview)),
  players: null,
  support: null,
  fb: later(() => import('#admin/people/FeedbackSection.tsx').then((file) => file.FeedbackSection)),
  content: later(() => import('#admin/editors/ContentEditor.tsx').then((file) => file.ContentEditor)),
  builder: later(() => import('#admin/studio/BuilderHost.tsx').then((file) => file.BuilderHost)),
  rank: later(() => import('#admin/numbers/RankingModeration.tsx').then((file) => file.RankingModeration)),
  account: later(() =>
    import('#admin/access/ChangePasswordForm.tsx').then((file) => file.ChangePasswordForm),
  ),
}

function later<Props>(load: () => Promise<ComponentType<Props>>) {
  return lazy(async () => ({ default: await load() }))
}
