import { registerHooks } from 'node:module'
import { openPages } from '../pages.ts'
import { answerFromThread } from './answerFromThread.ts'

/**
 * The renderer imports its code again and again. All of it was read at the start, but would no longer be found once the
 * next version is built beside the running host.
 */
const known = new Set<string>()
registerHooks({
  resolve(specifier, context, next) {
    const url = specifier.startsWith('.') && URL.parse(specifier, context.parentURL)?.href
    if (url && known.has(url)) return { url, shortCircuit: true }
    const found = next(specifier, context)
    known.add(found.url)
    return found
  },
})

answerFromThread({ answer: await openPages() })
