import { RefreshCw } from 'lucide-react'
import { AdminVersionBlock } from '#admin/updates/AdminUpdates.tsx'
import { Button } from '#shell/kit/Button.tsx'
import { SignOutButton } from './SignOutButton.tsx'
import { refreshAll, SyncLine } from './SyncLine.tsx'
import { ADMIN_SECTIONS, type AdminSection, barButtons, type SectionId } from './sections.ts'

const groups = [...new Set(ADMIN_SECTIONS.map(({ group }) => group))]

interface NavigationProps {
  current: AdminSection
  onOpen: (id: SectionId) => void
}

/**
 * The list of all sections, beside the content on wide screens. Small laptops get a tighter layout, so that nothing is
 * cut off.
 */
export function SidePanel({ current, onOpen }: NavigationProps) {
  return (
    <div className="sticky top-0 hidden h-dvh flex-col gap-5 overflow-y-auto border-r bg-background p-4 lg:flex laptop:gap-3 laptop:py-3">
      <p className="flex items-center gap-2.5 font-display text-lg font-semibold">
        <img src="/adm-icon-192.png" alt="" width={36} height={36} className="rounded-xl" />
        Zorbo ADM
      </p>
      <nav aria-label="Seções do painel" className="grid gap-4 laptop:gap-2">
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
                    className="flex min-h-10 items-center gap-2.5 rounded-xl px-3 text-start font-medium hover:bg-soft laptop:min-h-8 aria-[current=page]:bg-primary aria-[current=page]:text-on-primary"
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
      <div className="mt-auto grid gap-2 laptop:gap-1">
        <Button variant="outline" onClick={refreshAll}>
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

/** The sections of the current group, for screens without the side panel. */
export function GroupButtons({ current, onOpen }: NavigationProps) {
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

/** One button per group of sections, for screens without the side panel. */
export function BottomBar({ current, onOpen }: NavigationProps) {
  return (
    <nav
      aria-label="Navegação do painel"
      className="fixed inset-x-0 bottom-0 z-30 grid auto-cols-fr grid-flow-col border-t bg-background pb-[env(safe-area-inset-bottom)] lg:hidden print:hidden"
    >
      {barButtons.map(({ id, label }) => {
        const { group, icon: Icon } = ADMIN_SECTIONS.find((section) => section.id === id)!
        return (
          <button
            key={id}
            type="button"
            aria-current={group === current.group ? 'page' : undefined}
            className="grid min-h-14 place-content-center justify-items-center gap-0.5 text-xs font-semibold text-muted aria-[current=page]:text-primary landscape-phone:min-h-10 landscape-phone:grid-flow-col landscape-phone:items-center landscape-phone:gap-2"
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
