/*
 * Defines the tabs of the settings, each with an id, an icon and a label in Portuguese, English
 * and Spanish, in that order.
 */
import { CircleUserRound, Ellipsis, Gauge, type LucideIcon, Monitor, Volume2 } from 'lucide-react'
import { type LocalizedString, trilingual } from '#shell/languages.ts'

export type SettingsTab = 'visual' | 'audio' | 'system' | 'account' | 'more'

/**
 * The type rejects an unknown `id`, but doesn't notice if a member of `SettingsTab` has no entry
 * here.
 */
export const settingsTabs: readonly { id: SettingsTab; icon: LucideIcon; label: LocalizedString }[] = [
  { id: 'visual', icon: Monitor, label: trilingual('Visual', 'Visual', 'Visual') },
  { id: 'audio', icon: Volume2, label: trilingual('Áudio', 'Audio', 'Audio') },
  { id: 'system', icon: Gauge, label: trilingual('Sistema', 'System', 'Sistema') },
  { id: 'account', icon: CircleUserRound, label: trilingual('Conta', 'Account', 'Cuenta') },
  { id: 'more', icon: Ellipsis, label: trilingual('Mais', 'More', 'Más') },
]
