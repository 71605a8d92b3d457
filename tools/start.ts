/*
 * Waits for provideBuild before loading the host, which a static import would run first.
 */
import { provideBuild } from './provideBuild.ts'

await provideBuild()
await import('../host/main.ts')
