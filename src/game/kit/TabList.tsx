import type { KeyboardEvent, ReactNode } from 'react'

interface Tab<Id> {
  id: Id
  label: ReactNode
  /** The tab's name for screen readers, if its label has no words. */
  name?: string
  className?: string
}

interface TabListProps<Id extends string> {
  /** The name of the group of tabs, for screen readers. */
  label: string
  tabs: readonly Tab<Id>[]
  selected: Id
  onSelect: (id: Id) => void
  /**
   * The id of the element that shows the selected tab's content. That element needs the attributes that `tabPanelProps`
   * returns.
   */
  controls: string
}

const directions: Readonly<Record<string, number | undefined>> = { ArrowLeft: -1, ArrowRight: 1 }

/** The tabs of a panel. They are a single tab stop, and the arrow keys switch between them. */
export function TabList<Id extends string>({ label, tabs, selected, onSelect, controls }: TabListProps<Id>) {
  function chooseNext(event: KeyboardEvent) {
    const direction = directions[event.key]
    if (!direction) return
    event.preventDefault()
    const place = tabs.findIndex(({ id }) => id === selected)
    const { id } = tabs[(place + direction + tabs.length) % tabs.length]!
    onSelect(id)
    document.getElementById(tabId(controls, id))?.focus()
  }
  return (
    <div role="tablist" aria-label={label} className="zorbo-tabs" onKeyDown={chooseNext}>
      {tabs.map((tab) => (
        <button
          key={tab.id}
          id={tabId(controls, tab.id)}
          type="button"
          role="tab"
          tabIndex={tab.id === selected ? 0 : -1}
          aria-selected={tab.id === selected}
          aria-controls={controls}
          title={tab.name}
          className={`zorbo-tab ${tab.className ?? ''}`}
          onClick={() => onSelect(tab.id)}
        >
          {tab.name && <span className="sr-only">{tab.name}</span>}
          {tab.label}
        </button>
      ))}
    </div>
  )
}

/** Returns the attributes of the element that shows the selected tab's content. */
export function tabPanelProps(id: string, selected: string) {
  return { id, role: 'tabpanel', 'aria-labelledby': tabId(id, selected) } as const
}

function tabId(panel: string, tab: string): string {
  return `${panel}-${tab}`
}
