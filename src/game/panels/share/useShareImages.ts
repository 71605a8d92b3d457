import { useEffect, useState } from 'react'
import type { Appearance } from '#game/model/appearance.ts'
import type { RunStats } from '#game/world/sim/types.ts'
import type { Lang } from '#shell/languages.ts'
import { type ShareFormat, type ShareImage, shareFormats, shareImageOf } from './sharePicture.ts'

/** The data for a run's share pictures. */
export interface SharedRun {
  stats: Readonly<RunStats>
  lang: Lang
  /** The position in the ranking. */
  place?: number | null
  appearance?: Appearance | null
}

interface ShareImages {
  images: Partial<Record<ShareFormat, ShareImage>>
  hasFailed: boolean
}

const none: ShareImages = { images: {}, hasFailed: false }

/** Draws both pictures, and redraws them if the run changes. Their URLs become invalid when the component unmounts. */
export function useShareImages(run: SharedRun): ShareImages {
  const [state, setState] = useState(none)
  // The run is a new object on every render, so compare its contents.
  const text = JSON.stringify(run)
  useEffect(() => {
    const currentRun: SharedRun = JSON.parse(text)
    let isCancelled = false
    const urls: string[] = []
    setState(none)
    async function draw(format: ShareFormat) {
      try {
        const { renderStoryImage, renderWideImage } = await import('./drawShareImage.ts')
        if (isCancelled) return
        const render = format === 'vertical' ? renderStoryImage : renderWideImage
        const picture = await render(
          currentRun.stats,
          currentRun.lang,
          currentRun.place,
          currentRun.appearance,
        )
        if (!picture) throw new Error('The picture could not be drawn')
        const image = await shareImageOf(format, picture)
        urls.push(image.url)
        if (isCancelled) release()
        else setState((before) => ({ ...before, images: { ...before.images, [format]: image } }))
      } catch {
        if (!isCancelled) setState((before) => ({ ...before, hasFailed: true }))
      }
    }
    const release = () => {
      for (const url of urls.splice(0)) URL.revokeObjectURL(url)
    }
    for (const format of shareFormats) void draw(format)
    return () => {
      isCancelled = true
      release()
    }
  }, [text])
  return state
}
