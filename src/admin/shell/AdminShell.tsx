import { useNavigate } from '@tanstack/react-router'
import { LogOut, RefreshCw } from 'lucide-react'
import { type ComponentProps, Suspense, useEffect, useState } from 'react'
import { requestAdminRefresh } from '#admin/cache/refresh.ts'
import { formatSyncAge, useSyncStatus } from '#admin/cache/syncStatus.ts'
import { begunReplies } from '#admin/people/replies.ts'
import { useTicketAlerts } from '#admin/people/useTicketAlerts.ts'
import { useAdminThemeState } from '#admin/settings/useAdminThemeState.ts'
import { AdminUpdateBanner, AdminVersionBlock } from '#admin/updates/AdminUpdates.tsx'
import { Button } from '#shell/kit/Button.tsx'
import { askBeforeLosing, mayLoseWork } from '#shell/leaveQuestion.ts'
import { checkForUpdate, useUpdateWatch } from '#shell/updates/updateEngine.ts'
import { keepPage } from '#shell/worker/pageCaches.ts'
import { PERIOD_OPTIONS, type PeriodKey } from './periodWindow.ts'
import { SelectField } from './SelectField.tsx'
import { SectionMemory } from './sectionMemory.ts'
import { sectionSlots } from './sectionSlots.tsx'
import {
  ADMIN_SECTIONS,
  type AdminSection,
  barButtons,
  PLATFORM_OPTIONS,
  type Platform,
  type SectionId,
} from './sections.ts'
import { announceSignOut, signOutAdmin } from './signOutAdmin.ts'

const groups = [...new Set(ADMIN_SECTIONS.map(({ group }) => group))]
const sectionsWithPlatform: readonly SectionId[] = ['metrics', 'players', 'content', 'builder']
/** They change one platform at a time. */
const editors: readonly SectionId[] = ['content', 'builder']

/** The panel's frame: where one is, what is filtered, how old the data is. */
export function AdminShell() {
  const [sectionId, setSectionId] = useState<SectionId>('metrics')
  const [platform, setPlatform] = useState<Platform>('all')
  const [period, setPeriod] = useState<PeriodKey>(7)
  const [playerQuery, setPlayerQuery] = useState('')
  const [sectionMemory] = useState(() => new Map<string, unknown>())
  const section = ADMIN_SECTIONS.find(({ id }) => id === sectionId)!
  const channel = platform === 'all' ? 'web' : platform

  const theme = useAdminThemeState()
  const ticketAlerts = useTicketAlerts()
  useUpdateWatch({ save: true })

  useEffect(() => askBeforeLosing(begunReplies), [])
  // So that the panel opens without a network too.
  useEffect(() => void keepPage('/adm').catch(() => {}), [])

  function open(id: SectionId) {
    setSectionId(id)
    window.scrollTo({ top: 0 })
  }
  function openPlayer(search: string) {
    open('players')
    setPlayerQuery(search)
    setPlatform('all')
  }
  function showSection() {
    const { metrics: Metrics, players: Players, support: Support, fb: Feedback } = sectionSlots
    const { content: Content, builder: Builder, rank: Ranking, account: Account } = sectionSlots
    switch (sectionId) {
      case 'metrics':
        return <Metrics period={period} platform={platform} />
      case 'players':
        return <Players channel={platform} initialQuery={playerQuery} />
      case 'support':
        return <Support onPlayer={openPlayer} />
      case 'fb':
        return <Feedback />
      case 'content':
        return <Content channel={channel} onChannel={setPlatform} />
      case 'builder':
        return <Builder channel={channel} />
      case 'rank':
        return <Ranking />
      case 'account':
        return <Account {...theme} alerts={ticketAlerts.enabled} onAlerts={ticketAlerts.toggle} />
    }
  }
  return (
    <div className="min-h-dvh bg-soft lg:grid lg:grid-cols-[16rem_minmax(0,1fr)]">
      <SidePanel current={section} onOpen={open} />
      <div className="flex min-w-0 flex-col pb-24 lg:pb-8">
        <header className="sticky top-0 z-30 border-b bg-background/95 px-4 py-3 backdrop-blur-sm sm:px-6 lying:py-1">
          <div className="mx-auto flex max-w-6xl items-center gap-3">
            <div className="min-w-0 flex-1">
              <h1 className="truncate text-xl">{section.label}</h1>
              <p className="truncate text-sm text-muted lying:hidden">{section.description}</p>
            </div>
            <div className="flex items-center gap-2 lg:hidden">
              <SyncLine className="max-w-28 text-end" />
              <Button variant="outline" size="icon" aria-label="Atualizar dados" onClick={refresh}>
                <RefreshCw aria-hidden size={18} />
              </Button>
            </div>
          </div>
        </header>
        <AdminUpdateBanner />
        {sectionsWithPlatform.includes(sectionId) && (
          <div
            // The shop's editor has the same choice, in sight all the time: a phone has no room for both.
            className={`mx-auto flex w-full max-w-6xl flex-wrap gap-3 px-4 pt-4 sm:px-6 ${sectionId === 'content' ? 'max-lg:hidden' : ''}`}
          >
            <SelectField
              label="Plataforma"
              value={editors.includes(sectionId) ? channel : platform}
              options={PLATFORM_OPTIONS.map(({ enabled, ...option }) => ({
                ...option,
                disabled: !enabled,
              }))}
              onChange={setPlatform}
            />
            {sectionId === 'metrics' && (
              <SelectField
                label="Período"
                value={period}
                options={PERIOD_OPTIONS.map(({ key, label }) => ({ value: key, label }))}
                onChange={setPeriod}
              />
            )}
          </div>
        )}
        <div className="mx-auto w-full max-w-6xl flex-1 px-4 py-5 sm:px-6">
          <GroupButtons current={section} onOpen={open} />
          <SectionMemory value={sectionMemory}>
            <Suspense fallback={<div className="min-h-[50vh]" />}>{showSection()}</Suspense>
          </SectionMemory>
          {sectionId === 'account' && (
            <div className="mt-4 grid lg:hidden">
              <SignOutButton variant="outline" />
            </div>
          )}
        </div>
      </div>
      <BottomBar current={section} onOpen={open} />
    </div>
  )
}

function refresh(): void {
  requestAdminRefresh()
  void checkForUpdate({ save: true })
}

interface NavigationProps {
  current: AdminSection
  onOpen: (id: SectionId) => void
}

function SidePanel({ current, onOpen }: NavigationProps) {
  return (
    <div className="sticky top-0 hidden h-dvh flex-col gap-5 overflow-y-auto border-r bg-background p-4 lg:flex">
      <p className="flex items-center gap-2.5 font-display text-lg font-semibold">
        <img src="/adm-icon-192.png" alt="" width={36} height={36} className="rounded-xl" />
        Zorbo ADM
      </p>
      <nav aria-label="Seções do painel" className="grid gap-4">
        {groups.map((group) => (
          <div key={group}>
            <h2 className="px-3 font-sans text-xs font-semibold tracking-wide text-muted">{group}</h2>
            <div className="mt-1 grid gap-0.5">
              {ADMIN_SECTIONS.filter((section) => section.group === group).map(
                ({ id, label, icon: Icon }) => (
                  <button
                    key={id}
                    type="button"
                    aria-current={id === current.id ? 'page' : undefined}
                    className="flex min-h-10 items-center gap-2.5 rounded-xl px-3 text-start font-medium hover:bg-soft aria-[current=page]:bg-primary aria-[current=page]:text-on-primary"
                    onClick={() => onOpen(id)}
                  >
                    <Icon aria-hidden size={18} />
                    {label}
                  </button>
                ),
              )}
            </div>
          </div>
        ))}
      </nav>
      <div className="mt-auto grid gap-2">
        <Button variant="outline" onClick={refresh}>
          <RefreshCw aria-hidden size={17} />
          Atualizar dados
        </Button>
        <SyncLine className="text-center" />
        <AdminVersionBlock compact />
        <SignOutButton variant="ghost" />
      </div>
    </div>
  )
}

/** How old the data is. On a narrow screen it warns while there is no network. */
function SyncLine({ className }: { className: string }) {
  const { at, online } = useSyncStatus()
  const age = formatSyncAge(at)
  return (
    <p
      data-adm-sync=""
      data-offline={!online}
      className={`text-xs text-muted data-[offline=true]:text-rating-2 ${className}`}
    >
      {online ? age : `Sem internet · ${age.replace(/^Atualizado/, 'dados de')}`}
    </p>
  )
}

function SignOutButton({ variant }: Pick<ComponentProps<typeof Button>, 'variant'>) {
  const navigate = useNavigate()
  async function leave() {
    if (!mayLoseWork('Há mudanças não salvas. Sair mesmo assim e perder essas mudanças?')) return
    await signOutAdmin()
    await navigate({ to: '/' })
    // The panel's own host leads back here, and other tabs may still show the panel.
    await announceSignOut()
  }
  return (
    <Button variant={variant} onClick={leave}>
      <LogOut aria-hidden size={17} />
      Sair
    </Button>
  )
}

/** The other sections of the same group, where the side panel has no room. */
function GroupButtons({ current, onOpen }: NavigationProps) {
  const others = ADMIN_SECTIONS.filter(({ group }) => group === current.group)
  if (others.length < 2) return null
  return (
    <div className="mb-5 flex gap-2 overflow-x-auto lg:hidden">
      {others.map(({ id, label }) => (
        <button
          key={id}
          type="button"
          aria-pressed={id === current.id}
          className="min-h-10 shrink-0 rounded-full border bg-card px-4 text-sm font-semibold aria-pressed:border-primary aria-pressed:bg-primary aria-pressed:text-on-primary"
          onClick={() => onOpen(id)}
        >
          {label}
        </button>
      ))}
    </div>
  )
}

function BottomBar({ current, onOpen }: NavigationProps) {
  return (
    <nav
      aria-label="Navegação do painel"
      className="fixed inset-x-0 bottom-0 z-30 grid auto-cols-fr grid-flow-col border-t bg-background pb-[env(safe-area-inset-bottom)] lg:hidden"
    >
      {barButtons.map(({ id, label }) => {
        const { group, icon: Icon } = ADMIN_SECTIONS.find((section) => section.id === id)!
        return (
          <button
            key={id}
            type="button"
            aria-current={group === current.group ? 'page' : undefined}
            className="grid min-h-14 place-content-center justify-items-center gap-0.5 text-xs font-semibold text-muted aria-[current=page]:text-primary lying:min-h-10 lying:grid-flow-col lying:items-center lying:gap-2"
            onClick={() => onOpen(id)}
          >
            <Icon aria-hidden size={20} />
            {label}
          </button>
        )
      })}
    </nav>
  )
}
