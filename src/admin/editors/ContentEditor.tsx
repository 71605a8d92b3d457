/*
 * Holds one channel's draft together with the state of the view around it: the open tab, the
 * filters, the item whose price is open and the enlarged art. The open tab decides which editor
 * appears, and each editor gets the working configuration and reports edits through `update`, or
 * through a callback that calls it. Edits stay in the draft until the save button is pressed.
 * Nothing can be edited while the draft is loading or absent.
 */
import { useEffect, useState } from 'react'
import { useChannelDraft } from '#admin/config/channelDraft.ts'
import { FollowerWarning } from '#admin/config/FollowerWarning.tsx'
import { SaveBar } from '#admin/kit/SaveBar.tsx'
import { SelectField } from '#admin/kit/SelectField.tsx'
import { Tabs } from '#admin/kit/Tabs.tsx'
import { PLATFORM_OPTIONS } from '#admin/shell/sections.ts'
import { type Channel, configKey } from '#shell/channel.ts'
import { Button } from '#shell/kit/Button.tsx'
import { ArtZoomDialog, type ZoomTarget } from './catalog/ArtZoomDialog.tsx'
import { CatalogItemsGrid } from './catalog/CatalogItemsGrid.tsx'
import { CATALOG_FILTER_DEFAULTS, type CatalogFilters } from './catalog/catalogFilters.ts'
import { catalogTabs } from './catalog/classes.data.ts'
import { CONTENT_AREAS, type ContentTab } from './contentAreas.data.ts'
import { DailyRewardsEditor } from './daily/DailyRewardsEditor.tsx'
import { savePublicCatalogCopy } from './publicCatalogCopy.ts'
import { SeasonsAndTabs } from './SeasonsAndTabs.tsx'
import { AchievementTexts } from './texts/AchievementTexts.tsx'
import { CardTexts } from './texts/CardTexts.tsx'
import { HowToTextsEditor } from './texts/HowToTextsEditor.tsx'

/**
 * Drops disabled platforms and the entry `all`, because the editor works on the configuration of a
 * single channel at a time.
 */
const channels = PLATFORM_OPTIONS.flatMap(({ value, label, enabled }) =>
  enabled && value !== 'all' ? [{ value, label }] : [],
)

/** Edits the shop, the seasons, the prizes and the game's texts, one channel at a time. */
export function ContentEditor({
  channel = 'web',
  onChannel,
}: {
  channel?: Channel
  onChannel?: (channel: Channel) => void
}) {
  const { draft, update, save } = useChannelDraft('content', configKey(channel))
  const [tab, setTab] = useState<ContentTab>('skins')
  const [filters, setFilters] = useState<CatalogFilters>(CATALOG_FILTER_DEFAULTS)
  const [openPrice, setOpenPrice] = useState<string | null>(null)
  const [zoom, setZoom] = useState<ZoomTarget | null>(null)
  const { state, base, working: config, status, isSaving } = draft
  // The public copy is made from `base` rather than from the working version, so unsaved edits
  // stay out of it. An empty `base` is skipped, so a channel without any settings doesn't produce
  // a copy.
  useEffect(() => {
    if (state === 'ready' && Object.keys(base).length > 0) savePublicCatalogCopy(channel, base)
  }, [state, base, channel])

  // These early returns have to stay below the hooks, because React needs the same hooks to run in
  // the same order on each render.
  if (state === 'loading') return <p>Carregando conteúdo do jogo…</p>
  if (state === 'absent') {
    return (
      <p>Sem internet e ainda sem cópia salva deste canal. Abra com conexão uma vez para usar offline.</p>
    )
  }
  // Filters and the open price belong to the tab being left: its categories may not exist in the
  // next one, and a leftover filter could hide the new tab's items. The draft isn't touched, so
  // edits survive a change of tab.
  function openTab(next: ContentTab) {
    setTab(next)
    setFilters(CATALOG_FILTER_DEFAULTS)
    setOpenPrice(null)
  }
  // Relies on each `ContentTab` being listed in one of the areas. A tab that is missing there
  // would leave `area` undefined, and rendering would fail at `area.label`.
  const area = CONTENT_AREAS.find(({ tabs }) => tabs.some(([id]) => id === tab))!
  // Undefined for tabs such as `daily` or `howto`, which have editors of their own. The narrower
  // type is also what the items grid accepts.
  const catalogTab = catalogTabs.find((id) => id === tab)
  return (
    <div className="grid grid-cols-1 gap-4">
      <SaveBar title="Conteúdo do jogo" status={status}>
        {onChannel && (
          <SelectField label="Plataforma" value={channel} options={channels} onChange={onChannel} />
        )}
        <Button className="max-sm:ms-auto" aria-busy={isSaving} onClick={save}>
          Salvar
        </Button>
      </SaveBar>
      <FollowerWarning draft={draft} />
      <nav aria-label="Áreas do conteúdo" className="grid grid-cols-3 gap-2">
        {CONTENT_AREAS.map(({ label, subtitle, tabs }) => (
          <button
            key={label}
            type="button"
            aria-pressed={label === area.label}
            className="rounded-2xl border bg-card px-3 py-2.5 text-start aria-pressed:border-primary aria-pressed:text-primary"
            onClick={() => openTab(tabs[0][0])}
          >
            <b className="block font-display">{label}</b>
            <span className="text-sm text-muted">{subtitle}</span>
          </button>
        ))}
      </nav>
      <Tabs<ContentTab> label={area.label} tabs={area.tabs} value={tab} onChange={openTab} />
      {catalogTab && (
        <CatalogItemsGrid
          tab={catalogTab}
          config={config}
          update={update}
          filters={filters}
          onFilters={setFilters}
          openPrice={openPrice}
          onOpenPrice={setOpenPrice}
          onZoom={setZoom}
        />
      )}
      {tab === 'daily' && (
        <DailyRewardsEditor
          value={config.daily ?? {}}
          onChange={(daily) => update((next) => Object.assign(next, { daily }))}
        />
      )}
      {tab === 'tabs' && <SeasonsAndTabs config={config} update={update} />}
      {tab === 'ach' && <AchievementTexts config={config} update={update} />}
      {tab === 'cards' && <CardTexts config={config} update={update} />}
      {tab === 'howto' && <HowToTextsEditor config={config} update={update} />}
      {zoom && <ArtZoomDialog target={zoom} onClose={() => setZoom(null)} />}
    </div>
  )
}
