import type { ComponentType } from 'react'
import { lazyView } from '#admin/kit/lazyView.tsx'
import type { AdminTheme } from '#admin/settings/useAdminThemeState.ts'
import type { Channel } from '#shell/channel.ts'
import type { PeriodKey } from './periodWindow.ts'
import type { Platform, SectionId } from './sections.ts'

/** The props that each section gets from the panel's frame. */
export interface SectionProps {
  metrics: { period: PeriodKey; platform: Platform }
  players: { channel: Platform; initialQuery: string }
  support: { onPlayer: (search: string) => void }
  fb: object
  content: { channel: Channel; onChannel: (channel: Channel) => void }
  builder: { channel: Channel }
  rank: object
  account: AdminTheme & { alerts: boolean; onAlerts: (isOn: boolean) => void }
}

type SectionComponents = { [Id in SectionId]: ComponentType<SectionProps[Id]> }

/** The code of each section is fetched when it is first opened. */
export const sectionComponents: SectionComponents = {
  metrics: lazyView(() => import('#admin/numbers/MetricsOverview.tsx').then((file) => file.MetricsOverview)),
  players: lazyView(() => import('#admin/people/PlayersSection.tsx').then((file) => file.PlayersSection)),
  support: lazyView(() => import('#admin/people/SupportDesk.tsx').then((file) => file.SupportDesk)),
  fb: lazyView(() => import('#admin/people/FeedbackSection.tsx').then((file) => file.FeedbackSection)),
  content: lazyView(() => import('#admin/editors/ContentEditor.tsx').then((file) => file.ContentEditor)),
  builder: lazyView(() => import('#admin/studio/BuilderHost.tsx').then((file) => file.BuilderHost)),
  rank: lazyView(() => import('#admin/numbers/RankingModeration.tsx').then((file) => file.RankingModeration)),
  account: lazyView(() => import('#admin/settings/SettingsSection.tsx').then((file) => file.SettingsSection)),
}
