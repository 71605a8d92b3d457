import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { ignoreDoublePresses } from './doublePress.ts'
import { FaqList } from './FaqList.tsx'

test('a browser extension can press one button after another', async () => {
  ignoreDoublePresses()
  const { container } = await render(<FaqList items={['A', 'B'].map((q) => ({ q, a: '' }))} />)
  container.style.padding = '50px'
  // Such clicks are at the page's corner, and some extensions send no `pointerdown` before them.
  for (const button of container.querySelectorAll('button'))
    button.dispatchEvent(new MouseEvent('click', { detail: 1, bubbles: true, cancelable: true }))
  await expect.poll(() => container.querySelectorAll('[aria-expanded=true]').length).toBe(2)
})
