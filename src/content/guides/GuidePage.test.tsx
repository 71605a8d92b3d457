/*
 * Runs the guide page in a browser, inside a small router of its own, and follows one reader: open
 * a guide, compare the table of contents with the sections, change the language through the
 * address, then go on to a related guide. The steps share one page and one history, so each starts
 * where the last one ended, and the final check covers the events of the whole run.
 */
import {
  createMemoryHistory,
  createRootRoute,
  createRoute,
  createRouter,
  Outlet,
  RouterProvider,
} from '@tanstack/react-router'
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { writeConsent } from '#shell/consent.ts'
import { LanguageProvider } from '#shell/i18n.tsx'
import { languageRewrite } from '#shell/languageRewrite.ts'
import { type Lang, languageKey } from '#shell/languages.ts'
import { localStore } from '#shell/storage.ts'
import { GuidePage } from './GuidePage.tsx'
import { loadGuide } from './guideRoute.ts'

test('a guide lists its sections, changes its language without loading again, and is reported once', async () => {
  localStore.write(languageKey, 'pt')
  // The consent and the mock gtag are in place before the page renders, because the first event is
  // sent from an effect right after that.
  writeConsent({ analytics: true, ads: false })
  globalThis.gtag = vi.fn()
  const history = await openGuide('/guias/o-que-e-ping')

  const contents = page.getByRole('navigation', { name: 'Neste guia' })
  await expect.poll(() => contents.getByRole('link').elements().length).toBe(8)
  for (const link of contents.getByRole('link').elements()) {
    // The href is a fragment such as #secao-1, which also works as the selector of the section's
    // id.
    const section = document.querySelector(link.getAttribute('href')!)
    expect(section?.querySelector('h2')?.textContent).toBe(link.textContent)
  }
  await expect.element(page.getByText('18 de novembro de 2026')).toBeVisible()

  history.replace('/en/guias/o-que-e-ping')
  await expect.element(page.getByText('November 18, 2026')).toBeVisible()
  // The English text has five sections and the Portuguese one eight, so the count shows that the
  // contents follow the language.
  expect(page.getByRole('navigation', { name: 'In this guide' }).getByRole('link').elements().length).toBe(5)

  const next = 'What is jitter, and why does it ruin calls?'
  await page.getByRole('link', { name: next }).click()
  await expect.element(page.getByRole('heading', { name: next, level: 1 })).toBeVisible()
  // Three views give two events: the change of language keeps the slug, so the effect in GuidePage
  // doesn't run for it.
  expect(vi.mocked(globalThis.gtag).mock.calls).toEqual([
    ['event', 'guide_opened', { slug: 'o-que-e-ping' }],
    ['event', 'guide_opened', { slug: 'o-que-e-jitter' }],
  ])
})

async function openGuide(path: string) {
  const root = createRootRoute({
    component: () => (
      <LanguageProvider>
        <Outlet />
      </LanguageProvider>
    ),
  })
  const guide = createRoute({
    getParentRoute: () => root,
    path: '/guias/$slug',
    loader: ({ params }) => loadGuide(params.slug),
    component: GuidePage,
  })
  const history = createMemoryHistory({ initialEntries: [path] })
  const i18n: { lang: Lang } = { lang: 'pt' }
  const router = createRouter({
    routeTree: root.addChildren([guide]),
    history,
    rewrite: languageRewrite(i18n),
  })
  await render(<RouterProvider router={router as never} />)
  return history
}
