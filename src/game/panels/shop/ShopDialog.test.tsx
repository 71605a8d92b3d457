/*
 * Exercises the shop dialog in a real browser: buying, wearing, tab switching, trying on, and
 * changes to prices and offers while the dialog is open. Each test starts from a rich player
 * written to local storage and a live configuration with the natal season on. The tests act
 * through the rendered buttons, then compare what the page shows with what `readInventory` reads
 * back. The last test presses random controls from a seeded sequence and checks after each press
 * that nothing was charged beyond the confirmed price.
 */
import { flushSync } from 'react-dom'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { afterCloudCheck } from '#game/account/cloud/afterCloudCheck.ts'
import { notifyLocalProgress } from '#game/model/announce.ts'
import { CATALOG } from '#game/model/catalog/catalog.ts'
import { currentSkin, skinCatalog } from '#game/model/catalog/skins.ts'
import { type CostRecord, currencies, itemCost } from '#game/model/cost.ts'
import { currentFurId } from '#game/model/furs/currentFur.ts'
import { applyLiveConfig } from '#game/model/live/apply.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { storeRichPlayer } from '#game/model/richPlayer.fixture.ts'
import { seededRandom } from '#game/model/seededRandom.ts'
import { isOffered } from '#game/model/shop/offers.ts'
import { initSkinAndFur, loadGemWallet } from '#game/model/wallet/gemWallet.ts'
import { readInventory } from '#game/model/wallet/inventory.ts'
import { relicTable } from '#game/model/wallet/relics.ts'
import { AvatarCanvas } from '#game/world/hero/AvatarCanvas.tsx'
import { provideAvatarCanvas } from '#game/world/ZorboAvatar.tsx'
import { ignoreDoublePresses } from '#shell/kit/doublePress.ts'
import { longerThanDoublePress } from '#shell/kit/longerThanDoublePress.fixture.ts'
import '#shell/theme.css'
import '#game/kit/dialog.css'
import { ShopDialog } from './ShopDialog.tsx'

// With `spy: true` the real function still runs, so a single test can replace one call and the
// others keep the normal behaviour.
vi.mock('#game/account/cloud/afterCloudCheck.ts', { spy: true })

ignoreDoublePresses()

const onClose = vi.fn()

// Storage is filled before `notifyLocalProgress` announces it, and `initSkinAndFur` comes last,
// when the stored player and the configuration are both in place.
beforeEach(async () => {
  await page.viewport(390, 700)
  provideAvatarCanvas(AvatarCanvas)
  storeRichPlayer()
  notifyLocalProgress()
  applyLiveConfig({ seasons: { natal: true } })
  initSkinAndFur()
})
// Without this, seasons, prices or closed tabs set by one test would still apply in the next.
afterEach(() => {
  vi.restoreAllMocks()
  applyLiveConfig(null)
})

/**
 * Without a season, the dialog's own default of null applies, so a tab starts with its first few
 * shelves only.
 */
const openShop = (focusSeason?: string) =>
  render(
    <div className="zorbo-game" style={{ height: 600 }}>
      <ShopDialog onClose={onClose} focusSeason={focusSeason} />
    </div>,
  )
const button = (name: string | RegExp) => page.getByRole('button', { name })
const openTab = async (name: string) => {
  await page.getByRole('tab', { name }).click()
  // Waits until the previous tab's shelves have faded out.
  await expect.poll(() => document.querySelector('.zorbo-shop-shelves.opacity-0')).toBeNull()
}
/**
 * The text of the whole pane, joined without separators. That is why the tests look for parts of
 * it with `toContain`.
 */
const chosen = () => document.querySelector('.zorbo-ware')?.textContent
const tabs = () =>
  page
    .getByRole('tab')
    .elements()
    .map(({ textContent }) => textContent)

/**
 * Puts all five currencies into one record, so that two snapshots can be subtracted key by key. It
 * reads the inventory, not the page, so it doesn't depend on a render.
 */
function purse(): Required<CostRecord> {
  const { wallet, wardrobe, stars } = readInventory()
  const { ruby, emerald, diamond } = wallet
  return { coins: wardrobe.coins, ruby, emerald, diamond, star: stars }
}

test('asks before it buys, puts on what was bought, and takes it off again', async () => {
  await openShop()
  await openTab('Itens')
  await button('Estrela do Topo · Disponível').click()
  const price = '4,000'
  expect(chosen()).toContain(`Comprar ·${price}`)
  // The first click turns the button into the confirmation. The second click of the pair must not
  // confirm, so the coins stay at 90,000.
  await button(/^Comprar/).dblClick()
  expect([chosen(), purse().coins]).toEqual([expect.stringContaining(`Confirmar? ·${price}`), 90_000])

  await longerThanDoublePress()
  // Cancelling has to lead back to the first step: the next press on the buy button asks again
  // instead of paying.
  await button('Cancelar').click()
  await button(/^Comprar/).click()
  button(/^Confirmar/)
    .element()
    .focus()
  // The confirmation has taken the place of the button just pressed, so the pause keeps Enter from
  // counting as the second half of a double press.
  await longerThanDoublePress()
  await userEvent.keyboard('{Enter}')
  // 90,000 coins minus the price of 4,000 leaves 86,000, and the new piece is worn without a
  // further press.
  expect(readInventory().wardrobe).toMatchObject({ coins: 86_000, equipped: 'h_startree' })
  await expect.element(button('Estrela do Topo · Seu')).toHaveAttribute('data-equipped', 'true')
  // The focus has moved to the button that replaced the pressed one.
  expect(document.activeElement?.textContent).toBe('Tirar')

  await longerThanDoublePress()
  await button('Tirar item').click()
  expect(readInventory().wardrobe.equipped).toBeNull()
  expect(chosen()).toContain('Visual original')
  // Takes off the remaining pieces too, which the outfit tab then shows: there is nothing left to
  // put away, and the button for taking off the outfit is disabled.
  await button('Guardar tudo').click()
  await openTab('Roupas')
  expect(chosen()).toContain('Vestindo agora')
  expect(button('Guardar tudo').elements()).toEqual([])
  expect(button('Tirar roupa').element()).toBeDisabled()
})

test('still wears a piece after buying it or putting it on with a double click, and opens every tab at its top', async () => {
  await openShop()
  const list = document.querySelector('.zorbo-shop-shelves')!
  // Moves the list away from the top first, otherwise the check for 0 would pass even if nothing
  // reset it.
  list.scrollTop = 300
  await openTab('Itens')
  expect(list.scrollTop).toBe(0)

  await button('Estrela do Topo · Disponível').click()
  await button(/^Comprar/).click()
  await longerThanDoublePress()
  // After the first click, the button for taking the piece off appears under the pointer. The
  // second click must not trigger it. The same goes for `Vestir` below.
  await button(/^Confirmar/).dblClick()
  expect(readInventory().wardrobe.equipped).toBe('h_startree')
  await longerThanDoublePress()
  await button('Laço Azul · Seu').click()
  await button('Vestir').dblClick()
  expect(readInventory().wardrobe.equipped).toBe('bow_blue')
})

test('shows what is missing for a price, and says if a purchase could not be stored', async () => {
  const screen = await openShop()
  await button('Traje de Guirlandas de Luz · Disponível').click()
  await button(/^Comprar/).click()
  await longerThanDoublePress()
  // Makes every write to storage fail as it does when the quota is used up.
  const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  await button(/^Confirmar/).click()
  // Restored at once, because the second half of the test needs working storage again.
  full.mockRestore()
  expect(chosen()).toContain('Não foi possível guardar a compra.')
  expect(purse().coins).toBe(90_000)
  await screen.unmount()

  // Replaces the rich player with a new one, who can't afford the same outfit.
  localStorage.clear()
  notifyLocalProgress()
  await openShop()
  await button('Traje de Guirlandas de Luz · Disponível').click()
  // The missing amounts of several currencies follow each other without separators in the text,
  // hence the long number.
  expect(chosen()).toContain('Faltam 7,000201585')
  expect(button(/^Comprar/).element()).toBeDisabled()
})

test('shows everything that a piece does on a phone, even if the player cannot afford it', async () => {
  await page.viewport(344, 700)
  localStorage.clear()
  notifyLocalProgress()
  await openShop()
  await openTab('Rastros')
  // A tab first renders only four shelves, with seasonal ones at the top. If there are many of those, this trail's
  // shelf appears a moment later.
  await expect.element(button(/^Rastro de Circuito/)).toBeInTheDocument()
  // Both heights are rounded to whole pixels, so a difference of one pixel doesn't count as cut
  // off.
  const isCut = ({ scrollHeight, clientHeight }: Element) => scrollHeight > clientHeight + 1
  const cut = [...document.querySelectorAll<HTMLElement>('.zorbo-shop-tile')].filter((tile) => {
    // `flushSync` renders the selection before the next line measures it. Otherwise each tile
    // would be judged by the text of an earlier one.
    flushSync(() => tile.click())
    return [...document.querySelectorAll('.zorbo-ware-text, .zorbo-ware-text p')].some(isCut)
  })
  expect(cut.map(({ title }) => title)).toEqual([])
  // The tile clicked last is still selected. Its text includes the line about the full set, so
  // that line was among those measured.
  expect(chosen()).toContain('Usando o conjunto completo')
})

test('deselects pieces that are no longer sold, and hides closed tabs in which the player owns nothing', async () => {
  await openShop()
  await button('Traje de Guirlandas de Luz · Disponível').click()
  expect(chosen()).toContain('Traje de Guirlandas de Luz')
  applyLiveConfig({ seasons: { natal: false } })
  await expect.poll(chosen).toContain('Armadura de Penas de Bronze')
  expect(button(/Traje de Guirlandas/).elements()).toEqual([])

  // Operators close all tabs. Tabs in which the player owns something stay visible.
  const everything = { skins: false, colors: false, acc: false, trails: false, relics: false }
  applyLiveConfig({ tabs: everything })
  await expect.poll(tabs).toHaveLength(5)
  // Outfits and relics are stored in this wallet. Without it the player owns nothing in those two
  // tabs, so they disappear, and the selection moves to a tab that is left.
  localStorage.removeItem('zorboclimb.gems.v1')
  notifyLocalProgress()
  await expect.poll(tabs).toEqual(['Cor', 'Itens', 'Rastros'])
  await expect.element(page.getByRole('tab', { selected: true })).toHaveTextContent('Cor')
  // Leaves only the starter items. Owning these doesn't keep a tab visible that operators have closed.
  localStorage.removeItem('zorboclimb.wardrobe.v1')
  notifyLocalProgress()
  await expect.poll(tabs).toEqual(['Cor'])
})

test('scrolls to a season, and changes tabs with a swipe', async () => {
  applyLiveConfig({ seasons: { natal: true, carnaval: true, pascoa: true } })
  await openShop('pascoa')
  // The distance from the top of the shelves to the season's section. It is 0 once the section has
  // been scrolled into place, and it is polled because the scrolling may be animated.
  const gap = () => {
    const section = document.querySelector('[data-season="pascoa"]')!
    const shelves = section.closest('[role="tabpanel"]')!
    return Math.round(section.getBoundingClientRect().top - shelves.getBoundingClientRect().top)
  }
  await expect.poll(gap).toBe(0)

  const swipe = async (x: number, y: number) => {
    const tab = page.getByRole('tab', { selected: true }).element()
    const touch = (clientX: number, clientY: number) => [
      new Touch({ identifier: 1, target: tab, clientX, clientY }),
    ]
    const begin = touch(200, 200)
    tab.dispatchEvent(new TouchEvent('touchstart', { touches: begin, changedTouches: begin, bubbles: true }))
    // A finger that has been lifted is listed in `changedTouches` only, which is where the handler
    // looks for it.
    tab.dispatchEvent(new TouchEvent('touchend', { changedTouches: touch(200 + x, 200 + y), bubbles: true }))
    // Gives React a turn to render before the selected tab is read.
    await new Promise((resolve) => setTimeout(resolve))
    return page.getByRole('tab', { selected: true }).element().textContent
  }
  // A swipe must be longer than 60 pixels and than 1.8 times its vertical part. So 60 is just too
  // short, and 61 with 40 down fails because 1.8 × 40 = 72. The first 90 points back from the
  // first tab, where there is none before it. With 30 down, 70 passes, since 1.8 × 30 is only 54.
  for (const [x, y, tab] of [
    [60, 0, 'Roupas'],
    [-61, 40, 'Roupas'],
    [90, 0, 'Roupas'],
    [-70, 30, 'Cor'],
    [-70, 30, 'Itens'],
    [90, 0, 'Cor'],
  ] as const) {
    expect(await swipe(x, y)).toBe(tab)
  }
  // The dialog scrolls to the season again in each tab it shows, not just in the first.
  await expect.poll(gap).toBe(0)
})

test('doesn’t charge a price that arrives during the cloud check', async () => {
  // Raises the price from 4,000 to 9,000 after the player has confirmed but before the payment
  // runs. The purchase must then be dropped and the new price offered for a fresh confirmation.
  vi.mocked(afterCloudCheck).mockImplementationOnce((_, pay) => {
    applyLiveConfig({ seasons: { natal: true }, items: { h_startree: { cost: { coins: 9000 } } } })
    pay()
  })
  await openShop()
  await openTab('Itens')
  await button('Estrela do Topo · Disponível').click()
  await button(/^Comprar/).click()
  await longerThanDoublePress()
  await button(/^Confirmar/).click()
  expect(purse().coins).toBe(90_000)
  expect(chosen()).toContain('Comprar ·9,000')
})

/** Finds a piece by its name. Returns its id, its price and whether it is on sale. */
function offerByName(name: string): { id: string; cost: CostRecord; isOffered: boolean } | undefined {
  // Catalog items get their price from `itemCost`, whereas outfits and relics carry a `cost` of
  // their own.
  const items = CATALOG.map((item) => ({ ...item, cost: itemCost(item) }))
  const ware = [...skinCatalog, ...items, ...relicTable].find((row) => row.name.pt === name)
  return ware && { id: ware.id, cost: ware.cost, isOffered: isOffered(ware) }
}

/** Compares the price shown before each press with the price paid. */
test.each([1, 2, 3])('charges only what the player has confirmed (%i)', async (seed) => {
  // Only records the calls. React reports many rendering mistakes through `console.error`, so the
  // loop below expects none.
  const errors = vi.spyOn(console, 'error')
  // The same seed gives the same sequence of choices, which helps to repeat a failure. The last
  // eight steps are added to the failure messages.
  const random = seededRandom(seed)
  const pick = <T,>(list: readonly T[]) => list[Math.floor(random() * list.length)]!
  const steps: string[] = []
  const lastSteps = () => steps.slice(-8).join(', ')
  let screen = await openShop()

  function press(control: HTMLElement) {
    const name = control.ariaLabel ?? control.textContent!
    // The purse, the label, the shown price and the offer are all read before the click, because
    // the click can change each of them.
    const before = purse()
    const isConfirmed = name.startsWith('Confirmar?')
    const amounts = [...control.querySelectorAll('.zorbo-cost > span')]
    // Keeps the digits only, so `4,000` becomes 4000.
    const asked = amounts.map(({ textContent }) => Number(textContent.replaceAll(/\D/g, '')))
    const ware = offerByName(document.querySelector('.zorbo-ware h3')?.textContent ?? '')
    steps.push(name)
    control.click()
    const after = purse()
    // Currencies that didn't change are dropped. If coins go from 90,000 to 86,000, `paid` is
    // [4000] and has to equal the amounts on the button, in the same order.
    const paid = currencies.map((currency) => before[currency] - after[currency]).filter((due) => due !== 0)
    if (paid.length === 0) return
    expect({ paid, isConfirmed, isOffered: ware?.isOffered }, lastSteps()).toEqual({
      paid: asked,
      isConfirmed: true,
      isOffered: true,
    })
  }

  for (let step = 0; step < 80; step++) {
    const controls = [...document.querySelectorAll<HTMLElement>('[role="dialog"] button:enabled')]
    // Can be undefined, for example when the selected piece is owned. The step then presses a
    // random control instead.
    const buying = controls.find(({ className }) => className === 'zorbo-shop-button')
    const dice = random()
    if (dice < 0.4 && buying) press(buying)
    else if (dice < 0.75) press(pick(controls))
    else if (dice < 0.9) {
      const config = createRandomConfig(random)
      steps.push('new configuration')
      applyLiveConfig(config)
    } else if (dice < 0.95) {
      steps.push('another tab')
      shopInAnotherTab(random)
    } else {
      steps.push('close')
      // The worn look is restored when the dialog unmounts, so it can be checked only afterwards.
      await screen.unmount()
      expectWornLook()
      screen = await openShop()
    }
    // Skips some of the waits, so that the next step sometimes runs before the page has rendered.
    if (random() < 0.7) await new Promise((resolve) => setTimeout(resolve, pick([0, 0, 0, 20, 20, 200])))
    else continue

    expect(errors.mock.calls, lastSteps()).toEqual([])
    const { wallet, wardrobe } = readInventory()
    await expect
      .poll(() => document.querySelector('.zorbo-purse')?.textContent, { message: lastSteps() })
      .toBe(
        [
          wardrobe.coins.toLocaleString(),
          wallet.ruby,
          wallet.emerald,
          wallet.diamond,
          readInventory().stars,
        ].join(''),
      )
  }
  await screen.unmount()
  expectWornLook()
})

/** Checks that the hero has taken off everything that was only tried on. */
function expectWornLook(): void {
  const { wallet, wardrobe } = readInventory()
  expect([currentSkin()?.id ?? null, currentFurId()]).toEqual([wallet.skin, wardrobe.color])
}

function createRandomConfig(random: () => number): LiveConfig {
  const rows = [...skinCatalog, ...CATALOG, ...relicTable]
  // In about half of the configurations the chance is 0 and the items stay practically unchanged.
  // In the others, about half of the items get a new price from 1 to 9,000 coins, and 40% of those
  // are also withdrawn.
  const chance = random() < 0.5 ? 0.5 : 0
  const items = rows.map(({ id }) => {
    if (random() > chance) return [id, {}]
    return [id, { off: random() < 0.4, cost: { coins: 1 + Math.floor(9000 * random()) } }]
  })
  return {
    items: Object.fromEntries(items),
    seasons: { natal: random() < 0.7, carnaval: random() < 0.3 },
    tabs: { skins: random() < 0.8, trails: random() < 0.8, relics: random() < 0.8 },
  }
}

function shopInAnotherTab(random: () => number): void {
  const wallet = loadGemWallet()
  const skin = skinCatalog[Math.floor(random() * skinCatalog.length)]!
  const text = JSON.stringify({ ...wallet, ruby: wallet.ruby - 1, skins: [...wallet.skins, skin.id] })
  // Spends a ruby and adds an outfit behind the dialog's back. Browsers send `storage` events only
  // to other documents, so this one has to be dispatched by hand.
  localStorage.setItem('zorboclimb.gems.v1', text)
  window.dispatchEvent(new StorageEvent('storage', { key: 'zorboclimb.gems.v1' }))
}
