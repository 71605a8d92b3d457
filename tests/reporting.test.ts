/*
 * Checks in a real browser which events a visit leaves in the database: page views before the
 * visitor has chosen anything about consent, CRM events only afterwards. The tests share one site,
 * and the tables are emptied before each test so that whole lists can be compared. Rows appear
 * some time after the page that causes them, hence the polling.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { openSite, type Site } from './support/site.ts'

let site: Site
beforeAll(async () => {
  site = await openSite()
})
beforeEach(() => site.host.database.admin.exec('delete from site_events; delete from crm_events'))
afterAll(() => site.close())

async function read<Row>(query: string): Promise<Row[]> {
  return (await site.host.database.admin.query<Row>(query)).rows
}
const siteEvents = () =>
  read<{ event: string; path: string; source: string | null }>(
    'select event, path, source from site_events order by created_at',
  )
const crmEvents = () => read<{ event: string }>('select event from crm_events order by created_at')

test('each path is counted once, with its source, but never the panel', async () => {
  const page = await site.visit('/teste-ping?utm_source=news')
  await expect.poll(siteEvents).toHaveLength(1)
  await page.getByRole('link', { name: 'English' }).click()
  await page.getByRole('link', { name: 'Guides' }).first().click()
  await page.waitForURL('**/en/guias')
  // Switching to English shows `/teste-ping` again without a new row, and `/en/guias` is stored as
  // `/guias`: the language isn't part of the path.
  await expect.poll(siteEvents).toEqual([
    { event: 'page_view', path: '/teste-ping', source: 'Campanha: news' },
    { event: 'page_view', path: '/guias', source: 'Campanha: news' },
  ])
  await page.goto('/adm/entrar')
  await page.goto('/en/adm')
  await page.waitForLoadState('networkidle')
  // Read once after the network is idle, because a poll would pass immediately with the two old
  // rows.
  expect(await siteEvents()).toHaveLength(2)
  expect(await crmEvents()).toEqual([])
})

test('visitors’ actions are only logged if they agreed, from the next page on', async () => {
  const page = await site.visit('/faq')
  await page.getByRole('button', { name: 'Só analytics' }).click()
  await expect.poll(() => page.getByRole('dialog').count()).toBe(0)
  expect(await page.evaluate(() => ({ ...localStorage }))).toMatchObject({
    'qx:consent': '1',
    'qx:consent:analytics': '1',
    'qx:consent:ads': '0',
  })
  // Agreeing logs nothing for the current page.
  expect(await crmEvents()).toEqual([])
  await page.getByRole('link', { name: 'Guias' }).first().click()
  await expect.poll(crmEvents).toEqual([{ event: 'session' }, { event: 'activity' }])
  await page.reload()
  await page.waitForLoadState('networkidle')
  expect(await page.getByRole('dialog').count()).toBe(0)
})
