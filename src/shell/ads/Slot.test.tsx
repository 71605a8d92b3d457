import { beforeEach, expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { writeConsent } from '#shell/consent.ts'
import { adsAllowed } from './ads.ts'
import { AdSlot } from './Slot.tsx'

const page = location.pathname

beforeEach(() => {
  localStorage.clear()
  sessionStorage.clear()
  globalThis.adsbygoogle = undefined
  history.replaceState(null, '', page)
})

test('a slot requests one ad once the visitor has agreed, and shows nothing before that', async () => {
  writeConsent({ analytics: true, ads: false })
  const refused = await render(<AdSlot slotId="1" label="Anúncio" />)
  expect(refused.container.innerHTML).toBe('')

  writeConsent({ analytics: true, ads: true })
  const allowed = await render(<AdSlot slotId="1" label="Anúncio" />)
  await allowed.rerender(<AdSlot slotId="2" label="Anúncio" />)
  await expect.element(allowed.getByRole('region', { name: 'Anúncio' })).toBeInTheDocument()
  expect(globalThis.adsbygoogle).toHaveLength(1)
  expect(document.querySelectorAll('script[src*="client=ca-pub-0"]')).toHaveLength(1)

  const withoutId = await render(<AdSlot slotId="" label="Anúncio" />)
  expect(withoutId.container.innerHTML).toBe('')
})

test('a page still works if the ad network refuses a request', async () => {
  writeConsent({ analytics: true, ads: true })
  const refuse = () => {
    throw new Error('No room for an ad')
  }
  globalThis.adsbygoogle = Object.assign([], { push: refuse })
  const { getByRole } = await render(<AdSlot slotId="1" label="Anúncio" />)
  await expect.element(getByRole('region', { name: 'Anúncio' })).toBeInTheDocument()
})

test('the game, the panel and the game store never show ads', () => {
  writeConsent({ analytics: true, ads: true })
  const allowedAt = (path: string) => {
    history.replaceState(null, '', path)
    return adsAllowed()
  }
  expect(['/teste-ping', '/jogos', '/jogo', '/en/jogo', '/adm', '/adm/entrar'].map(allowedAt)).toEqual([
    true,
    true,
    false,
    false,
    false,
    false,
  ])
  sessionStorage.setItem('zq:channel', 'itch')
  expect(allowedAt('/teste-ping')).toBe(false)
})
