import { provideBuild } from './provideBuild.ts'

provideBuild()
await import('../host/main.ts')
