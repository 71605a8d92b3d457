import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { PartnerBanner } from './PartnerBanner.tsx'

vi.mock('#shell/settings.ts', async (original) => ({
  ...(await original<object>()),
  partnerUrl: 'https://partner.example/app/?ref=zorbo#plans',
}))

test('the link adds the campaign to the partner’s own query', async () => {
  await render(<PartnerBanner />)
  await expect
    .element(page.getByRole('link'))
    .toHaveAttribute(
      'href',
      'https://partner.example/app/?ref=zorbo&utm_source=zorbotest&utm_medium=banner&utm_campaign=site_parceiro#plans',
    )
})
