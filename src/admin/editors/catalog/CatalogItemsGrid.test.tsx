/*
 * Checks in a real browser that keyboard focus isn't lost when hiding an item makes it drop out of
 * the filtered list. The wrapper component keeps the configuration in React state, so that a
 * switch press really filters the list again.
 */
import { useState } from 'react'
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import type { DeepMutable } from '#admin/config/drafts.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { CatalogItemsGrid } from './CatalogItemsGrid.tsx'
import { CATALOG_FILTER_DEFAULTS } from './catalogFilters.ts'

function VisibleItems() {
  const [config, setConfig] = useState<LiveConfig>({})
  return (
    <CatalogItemsGrid
      tab="acc"
      config={config}
      update={(mutation) =>
        setConfig((before) => {
          // The mutation changes its argument in place, so it gets a copy. React would skip the
          // update if it received the same object again.
          const next = structuredClone(before) as DeepMutable<LiveConfig>
          mutation(next)
          return next
        })
      }
      filters={{ ...CATALOG_FILTER_DEFAULTS, status: 'on' }}
      onFilters={() => {}}
      openPrice={null}
      onOpenPrice={() => {}}
      onZoom={() => {}}
    />
  )
}

test('hiding an item by keyboard moves the focus to the next one if a filter removes the hidden item', async () => {
  const { container } = await render(<VisibleItems />)
  const items = () => [...container.querySelectorAll('li')]
  // Both elements are remembered before the key press, so the test can tell that the second one
  // itself moved up.
  const [hidden, next] = items()
  hidden!.querySelector<HTMLElement>('[role=switch]')!.focus()
  await userEvent.keyboard(' ')
  await expect.poll(() => items()[0]).toBe(next)
  expect(document.activeElement).toBe(next)
})
