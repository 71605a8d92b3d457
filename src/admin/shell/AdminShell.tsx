import { RefreshCw } from 'lucide-react'
import { type ReactElement, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { SelectField } from '#admin/kit/SelectField.tsx'
import { unsentReplies } from '#admin/people/replies.ts'
import { useTicketAlerts } from '#admin/people/useTicketAlerts.ts'
import { useAdminThemeState } from '#admin/settings/useAdminThemeState.ts'
import { AdminUpdateBanner } from '#admin/updates/AdminUpdates.tsx'
import { Button } from '#shell/kit/Button.tsx'
import { focusHeading } from '#shell/kit/focusHeading.ts'
import { askBeforeLosing } from '#shell/leaveQuestion.ts'
import { useUpdateWatch } from '#shell/updates/updateEngine.ts'
import { cachePageIfMissing } from '#shell/worker/pageCaches.ts'
import { BottomBar, GroupButtons, SidePanel } from './navigation.tsx'
import { PERIOD_OPTIONS, type PeriodKey } from './periodWindow.ts'
import { SignOutButton } from './SignOutButton.tsx'
import { refreshAll, SyncLine } from './SyncLine.tsx'
import { sectionComponents } from './sectionComponents.tsx'
import { SectionMemory } from './sectionMemory.ts'
import { ADMIN_SECTIONS, PLATFORM_OPTIONS, type Platform, type SectionId } from './sections.ts'

const sectionsWithPlatform: readonly SectionId[] = ['metrics', 'players', 'content', 'builder']
/** Sections that edit one platform at a time. */
const editors: readonly SectionId[] = ['content', 'builder']

/** The panel's frame: navigation, filters and the age of the data. */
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

  /** What had the focus when the session ended and the sign-in form replaced the panel. */
  const focused = useRef<Element>(null)
  // After signing in, the form that had the focus is gone.
  useLayoutEffect(() => {
    if (focused.current instanceof HTMLElement) focused.current.focus()
    focusHeading()
    return () => {
      focused.current = document.activeElement
    }
  }, [])
  useEffect(() => askBeforeLosing(unsentReplies), [])
  // Store the page, so that the panel also opens without a network.
  useEffect(() => void cachePageIfMissing('/adm').catch(() => {}), [])

  function open(id: SectionId) {
    setSectionId(id)
    setPlayerQuery('')
    window.scrollTo({ top: 0 })
  }
  function openPlayer(search: string) {
    open('players')
    setPlayerQuery(search)
    setPlatform('all')
  }
  function renderSection(): ReactElement {
    switch (sectionId) {
      case 'metrics':
        return <sectionComponents.metrics period={period} platform={platform} />
      case 'players':
        return <sectionComponents.players channel={platform} initialQuery={playerQuery} />
      case 'support':
        return <sectionComponents.support onPlayer={openPlayer} />
      case 'fb':
        return <sectionComponents.fb />
      case 'content':
        return <sectionComponents.content channel={channel} onChannel={setPlatform} />
      case 'builder':
        return <sectionComponents.builder channel={channel} />
      case 'rank':
        return <sectionComponents.rank />
      case 'account':
        return (
          <sectionComponents.account
            {...theme}
            alerts={ticketAlerts.enabled}
            onAlerts={ticketAlerts.toggle}
          />
        )
    }
  }
  return (
    <div className="min-h-dvh bg-soft lg:grid lg:grid-cols-[16rem_minmax(0,1fr)] print:[&_.sticky]:static">
      <SidePanel current={section} onOpen={open} />
      <div className="flex min-w-0 flex-col pb-24 lg:pb-8">
        <header className="sticky top-0 z-30 border-b bg-background/95 gutter-4 py-3 backdrop-blur-sm sm:gutter-6 landscape-phone:py-1">
          <div className="mx-auto flex max-w-6xl items-center gap-3">
            <div className="min-w-0 flex-1">
              <h1 className="truncate text-xl">{section.label}</h1>
              <p className="truncate text-sm text-muted landscape-phone:hidden">{section.description}</p>
            </div>
            <div className="flex items-center gap-2 lg:hidden">
              <SyncLine className="max-w-28 text-end" />
              <Button variant="outline" size="icon" aria-label="Atualizar dados" onClick={refreshAll}>
                <RefreshCw aria-hidden size={18} />
              </Button>
            </div>
          </div>
        </header>
        <AdminUpdateBanner />
        {sectionsWithPlatform.includes(sectionId) && (
          <div
            // Hides the platform field on narrow screens in the `content` section, whose sticky bar also has one.
            className={`mx-auto flex w-full max-w-6xl flex-wrap gap-3 gutter-4 pt-4 sm:gutter-6 ${sectionId === 'content' ? 'max-lg:hidden' : ''}`}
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
        <div className="mx-auto w-full max-w-6xl flex-1 gutter-4 py-5 sm:gutter-6">
          <GroupButtons current={section} onOpen={open} />
          <SectionMemory value={sectionMemory}>{renderSection()}</SectionMemory>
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
