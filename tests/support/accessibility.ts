import { readFileSync } from 'node:fs'
import type { AxeResults } from 'axe-core'
import type { Page } from 'playwright-core'

const axeSource = readFileSync(new URL('../../node_modules/axe-core/axe.min.js', import.meta.url), 'utf8')

/**
 * Some buttons show figures such as "4/4" or "+95", and have a label that spells them out. This mismatch is intended.
 */
const isIntendedMismatch = (id: string, html: string) =>
  id === 'label-content-name-mismatch' && /^<button[^>]* aria-label="(Nível |[^"]* · )/.test(html)

/** Resolves with the accessibility faults of a page or a part of it, in its current state and in both themes. */
export async function accessibilityFaults(page: Page, part = 'html'): Promise<string[]> {
  // Disables transitions, during which colours would have too little contrast.
  await page.emulateMedia({ reducedMotion: 'reduce' })
  await page.evaluate(axeSource)
  const faults: string[] = []
  for (const theme of ['light', 'dark']) {
    await page.evaluate(async (name) => {
      document.documentElement.classList.toggle('dark', name === 'dark')
      // Wait until no colour is changing. This takes several frames, because inherited colours change one after
      // another.
      for (;;) {
        const changes = document.getAnimations().filter(({ playState }) => playState === 'running')
        if (changes.length === 0) break
        await Promise.allSettled(changes.map((change) => change.finished))
      }
    }, theme)
    const { violations } = await page.evaluate(
      (part) => (window as unknown as { axe: { run(part: string): Promise<AxeResults> } }).axe.run(part),
      part,
    )
    for (const { id, nodes } of violations) {
      const unintended = nodes.filter(({ html }) => !isIntendedMismatch(id, html))
      faults.push(...unintended.map(({ target }) => `${theme} ${id}: ${target}`))
    }
  }
  return faults
}
