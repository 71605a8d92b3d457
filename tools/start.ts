import { buildIfChanged } from './build.ts'

await buildIfChanged()
await import('../host/main.ts')
