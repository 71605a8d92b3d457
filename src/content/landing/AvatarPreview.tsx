import { CatchBoundary, ClientOnly } from '@tanstack/react-router'
import { lazy, Suspense } from 'react'
import { waitUntilSiteReachable } from '#shell/network.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'

const loadAvatar = async () => ({ default: (await import('#game/world/ZorboAvatar.tsx')).ZorboAvatar })
// If the download fails, waits until the site responds and retries, because React never retries a lazy component.
const ZorboAvatar = lazy(() =>
  loadAvatar().catch(() => waitUntilSiteReachable().then(whenNoTestRuns).then(loadAvatar)),
)

/**
 * Shows the hero in one graphic style, regardless of the visitor's setting for the game. If his code can't be loaded,
 * the space stays empty.
 */
export function AvatarPreview({ style, size }: { style: 'vector' | 'pixel'; size: number }) {
  return (
    <div className="relative z-1 grid place-items-center" style={{ width: size, height: size }}>
      <ClientOnly>
        <CatchBoundary getResetKey={() => style} errorComponent={() => null}>
          <Suspense>
            <ZorboAvatar size={size} style={style} />
          </Suspense>
        </CatchBoundary>
      </ClientOnly>
    </div>
  )
}
