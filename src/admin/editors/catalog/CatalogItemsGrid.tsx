/*
 * Lists the entries of one shop tab, narrowed by the filters, and writes changes into the draft's
 * `items`, a map from item ids to overrides. Entries that are sold get a card with a switch and
 * price fields, while entries with a note are listed for information without controls. The filters
 * and the open card are owned by the parent, so this component only reports changes to them. The
 * bulk tool works on the same overrides, but covers the whole tab.
 */
import { useMemo } from 'react'
import type { DraftEditor } from '#admin/config/channelDraft.ts'
import { TextField } from '#admin/kit/fields.tsx'
import { keepFocusInList } from '#admin/kit/keepFocus.ts'
import { SelectField } from '#admin/kit/SelectField.tsx'
import { CurrencyIcon } from '#game/kit/icons/CurrencyIcon.tsx'
import { ArtPairButton } from '#game/kit/previews/ArtPairButton.tsx'
import type { CostRecord } from '#game/model/cost.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { Button } from '#shell/kit/Button.tsx'
import type { ZoomTarget } from './ArtZoomDialog.tsx'
import { BulkPriceTool } from './BulkPriceTool.tsx'
import { type CatalogEntry, catalogEntries } from './catalogEntries.ts'
import {
  CATALOG_FILTER_DEFAULTS,
  type CatalogFilters,
  filterFields,
  matchesCatalogFilters,
} from './catalogFilters.ts'
import type { CatalogTab } from './classes.data.ts'
import { type ItemOverride, withCost } from './itemPrices.ts'
import { PriceCard } from './PriceCard.tsx'

interface CatalogItemsGridProps {
  tab: CatalogTab
  config: LiveConfig
  update: DraftEditor['update']
  filters: CatalogFilters
  onFilters: (filters: CatalogFilters) => void
  openPrice: string | null
  onOpenPrice: (id: string | null) => void
  onZoom: (target: ZoomTarget) => void
}

/** Edits the visibility and prices of the items in one of the shop's tabs. */
export function CatalogItemsGrid(props: CatalogItemsGridProps) {
  const { tab, config, update, filters, onFilters, openPrice, onOpenPrice, onZoom } = props
  // The entries depend on the tab alone. The operator's overrides are kept in `config` and
  // combined with them when filtering and when showing a price.
  const entries = useMemo(() => catalogEntries(tab), [tab])
  const shown = entries.filter((entry) => matchesCatalogFilters(entry, filters, config))

  // Replaces the item's whole override, so the caller has to pass on the properties it wants to
  // keep, such as `off` when a price changes.
  const change = (id: string, item: ItemOverride) =>
    update((next) => {
      next.items = { ...next.items, [id]: item }
    })
  // Goes through `entries` and not `shown`, so items hidden by the current filters are priced too.
  // All the changes are made in a single update of the draft.
  function priceAll(rule: (base: CostRecord) => CostRecord | undefined) {
    update((next) => {
      const items = { ...next.items }
      // Entries with a note aren't sold, so they get no price. The rule receives the original
      // price and not the current one, so applying a rate twice gives the same result as applying
      // it once. If the rule returns undefined, the item goes back to its original price.
      for (const { id, base, note } of entries) if (!note) items[id] = withCost(items[id] ?? {}, rule(base))
      next.items = items
    })
  }
  return (
    <div className="grid grid-cols-1 gap-4">
      <div className="flex flex-wrap items-center gap-3 max-sm:grid max-sm:grid-cols-2">
        <TextField
          type="search"
          placeholder="Buscar pelo nome…"
          aria-label="Buscar pelo nome"
          className="max-sm:col-span-full sm:max-w-64"
          value={filters.query}
          onChange={(event) => onFilters({ ...filters, query: event.target.value })}
        />
        {filterFields(tab, entries).map(({ name, label, options }) => (
          <SelectField
            key={name}
            label={label}
            className="max-sm:grid max-sm:gap-1 max-sm:[&_select]:w-full"
            value={filters[name]}
            options={options.map(([value, text]) => {
              // Counts what would be listed if this option were chosen and the other filters
              // stayed as they are. With a search text entered, for example, the numbers cover
              // just the items that match it.
              const wanted = { ...filters, [name]: value }
              const count = entries.filter((entry) => matchesCatalogFilters(entry, wanted, config)).length
              return { value, label: `${text} (${count})` }
            })}
            onChange={(value) => onFilters({ ...filters, [name]: value })}
          />
        ))}
      </div>
      <p className="flex flex-wrap items-center gap-3 text-sm text-muted">
        {shown.length} de {entries.length} itens
        <Button variant="ghost" size="sm" onClick={() => onFilters(CATALOG_FILTER_DEFAULTS)}>
          Limpar filtros
        </Button>
      </p>
      {shown.length === 0 && <p>Nenhum item encontrado.</p>}
      <ul ref={keepFocusInList} className="grid gap-3 md:grid-cols-2 xl:grid-cols-3">
        {shown.map((entry, index) =>
          entry.note ? (
            <li key={entry.id} className="flex items-center gap-3 rounded-2xl border bg-card p-3">
              <EntryArt entry={entry} onZoom={onZoom} />
              <div className="min-w-0">
                <p className="font-semibold wrap-anywhere">{entry.name}</p>
                <p className="text-sm text-muted">
                  {entry.badge} · {entry.note}
                </p>
              </div>
            </li>
          ) : (
            <PriceCard
              key={entry.id}
              index={index}
              entry={entry}
              art={<EntryArt entry={entry} onZoom={onZoom} />}
              item={config.items?.[entry.id] ?? {}}
              onChange={(item) => change(entry.id, item)}
              isOpen={openPrice === entry.id}
              onToggle={() => onOpenPrice(openPrice === entry.id ? null : entry.id)}
            />
          ),
        )}
      </ul>
      <details className="rounded-2xl border bg-card p-4">
        <summary className="cursor-pointer font-semibold">Ferramentas de preço em massa</summary>
        <div className="mt-4">
          <BulkPriceTool onApply={priceAll} />
        </div>
      </details>
    </div>
  )
}

/**
 * Draws an entry's picture. Entries that are represented by a currency icon have no enlarged view,
 * while the others get a button that opens the zoom dialog.
 */
function EntryArt({ entry, onZoom }: { entry: CatalogEntry; onZoom: (target: ZoomTarget) => void }) {
  // The plain name is used as the dialog's title, whereas the lists show `name`, which can carry
  // an addition such as the season.
  const { art, id, plainName: name } = entry
  if ('icon' in art) return <CurrencyIcon id={art.icon} size={30} still />
  return (
    <ArtPairButton kind={art.kind} id={id} size={40} onOpen={() => onZoom({ kind: art.kind, id, name })} />
  )
}
