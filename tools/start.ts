import { buildIfChanged } from './build.ts'

await buildIfChanged()
// Pages render twice as fast without the checks for developers.
process.env.NODE_ENV = 'production'
await import('../host/main.ts')
