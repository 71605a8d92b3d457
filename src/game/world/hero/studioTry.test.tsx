import { beforeEach, expect, test } from 'vitest'

const key = 'zorboclimb.studioTry.v1'
const art = { w: 1, h: 1, palette: ['#ffffff'], data: 'a' }

/** Numbers the simulated pages. Each imports the module under a different URL, and so gets its own module state. */
let pages = 0
async function openPage(): Promise<typeof import('./studioTry.ts')> {
  pages++
  return import(/* @vite-ignore */ `./studioTry.ts?page=${pages}`)
}

beforeEach(() => localStorage.clear())

test('wears a drawing on this device until it is taken off', async () => {
  const page = await openPage()
  expect(page.getStudioTry()).toBeNull()
  page.setStudioTry({ id: 'one', name: 'One', art })
  expect(page.getStudioTryArt()).toEqual(art)
  const later = await openPage()
  expect(later.getStudioTry()).toEqual({ id: 'one', name: 'One', art })
  page.setStudioTry(null)
  expect([page.getStudioTryArt(), page.getStudioTryVersion(), localStorage.getItem(key)]).toEqual([
    null,
    2,
    null,
  ])
  // The second page was opened before the first one removed the drawing, so it still uses the drawing.
  expect(later.getStudioTryArt()).toEqual(art)
})

test.each(['{', 'null', '{"art":{"data":"a"}}', '{"id":"one"}', '{"id":"one","art":{"data":7}}'])(
  'ignores the stored string %s',
  async (text) => {
    localStorage.setItem(key, text)
    expect((await openPage()).getStudioTryArt()).toBeNull()
  },
)
