import { clamp } from '#game/model/numbers.ts'
import type { GameController } from './gameController.ts'
import type { GameElements } from './gameElements.ts'
import { heroHeight } from './heroPlacement.ts'

/** Places the wardrobe's panel above the hero, the "Store all" button below his feet and the zoom button over him. */
export function layOutWardrobe(
  { world, pose }: GameController,
  { section, canvas, dock }: GameElements,
): void {
  const picture = canvas.current
  const find = (name: string) => section.current?.querySelector<HTMLElement>(`.${name}`) ?? null
  const panel = find('zorbo-visual-panel')
  const store = find('zorbo-visual-store')
  const zoom = find('zorbo-visual-zoom')
  if (!picture || !(panel || store || zoom)) return

  const box = picture.getBoundingClientRect()
  const { x, y, s } = world.zorboScreen(picture.width, picture.height, { ...pose, hop: 0 })
  const across = box.width / picture.width
  const down = box.height / picture.height
  const head = box.top + (y - s * heroHeight(world)) * down
  const feet = box.top + y * down
  const centre = box.left + x * across

  if (panel) {
    const isTall = panel.offsetParent !== null && box.height > 420
    const top = Math.max(4, head - 4 - panel.offsetHeight - offsetParentTop(panel))
    // If the panel is beside the hero, the stylesheet ignores this variable.
    panel.style.setProperty('--above-hero', isTall ? `${top}px` : '')
  }
  if (store) {
    const parent = store.offsetParent?.getBoundingClientRect()
    const floor = dock.current?.getBoundingClientRect().top ?? parent?.bottom ?? box.bottom
    const lowest = floor - 6 - (store.offsetHeight || 32)
    const gap = clamp(0.16 * (feet - head), 18, 30)
    store.style.top = `${Math.min(feet + gap, lowest) - offsetParentTop(store)}px`
  }
  if (zoom) {
    const width = s * 40 * across
    const left = centre - width / 2 - (zoom.offsetParent?.getBoundingClientRect().left ?? 0)
    Object.assign(zoom.style, {
      transform: 'none',
      translate: 'none',
      top: `${head - offsetParentTop(zoom)}px`,
      left: `${left}px`,
      width: `${width}px`,
      height: `${Math.max(20, feet - head)}px`,
    })
  }
}

/** Returns the top edge of the element's offset parent, from which its CSS `top` is measured. */
function offsetParentTop(element: HTMLElement): number {
  return element.offsetParent?.getBoundingClientRect().top ?? 0
}
