import {
  ChartNoAxesColumn,
  Hammer,
  LifeBuoy,
  type LucideIcon,
  Settings,
  ShoppingBag,
  Star,
  Trophy,
  Users,
} from 'lucide-react'
import { CHANNELS, type Channel } from '#shell/channel.ts'
import { itchSource } from '#shell/reporting/siteEvents.ts'

const sectionIds = ['metrics', 'players', 'support', 'fb', 'content', 'builder', 'rank', 'account'] as const
export type SectionId = (typeof sectionIds)[number]

export interface AdminSection {
  id: SectionId
  group: 'Visão geral' | 'Pessoas' | 'Jogo' | 'Sistema'
  label: string
  description: string
  icon: LucideIcon
}

export const ADMIN_SECTIONS: readonly AdminSection[] = [
  section('metrics', 'Visão geral', 'Início', 'Visitas, testes e partidas', ChartNoAxesColumn),
  section('players', 'Pessoas', 'Jogadores', 'Fichas, busca e lixeira', Users),
  section('support', 'Pessoas', 'Suporte', 'Pedidos de ajuda', LifeBuoy),
  section('fb', 'Pessoas', 'Avaliações', 'Notas e comentários', Star),
  section('content', 'Jogo', 'Loja e eventos', 'Conteúdo e preços', ShoppingBag),
  section('builder', 'Jogo', 'Construção', 'Editor do jogo', Hammer),
  section('rank', 'Jogo', 'Ranking', 'Recordes das partidas', Trophy),
  section('account', 'Sistema', 'Ajustes', 'Aparência, backup, avisos e segurança', Settings),
]

function section(
  id: SectionId,
  group: AdminSection['group'],
  label: string,
  description: string,
  icon: LucideIcon,
): AdminSection {
  return { id, group, label, description, icon }
}

/** The bottom bar of narrow screens: one button per group. */
export const barButtons: readonly { id: SectionId; label: string }[] = [
  { id: 'metrics', label: 'Início' },
  { id: 'players', label: 'Pessoas' },
  { id: 'content', label: 'Jogo' },
  { id: 'account', label: 'Ajustes' },
]

export type Platform = Channel | 'all'

/** Where the site and the game are available. The disabled platforms are planned. */
export const PLATFORM_OPTIONS: readonly { value: Platform; label: string; enabled: boolean }[] = [
  { value: 'all', label: 'Todas', enabled: true },
  ...CHANNELS.map((value) => ({
    value,
    label: {
      web: 'Web',
      itch: itchSource,
      steam: 'Steam · em breve',
      google_play: 'Google Play · em breve',
    }[value],
    enabled: value === 'web' || value === 'itch',
  })),
]
