import { useEffect, useRef, useState } from 'react'
import { LocalizedText } from '#shell/i18n.tsx'
import { adClientId, adSlots } from '#shell/settings.ts'
import { adsAllowed, loadAdScript } from './ads.ts'

declare global {
  var adsbygoogle: unknown[] | undefined
}

export const AdSlotContent = () => <AdSlot slotId={adSlots.content} label="Anúncio" />
export const AdSlotResult = () => <AdSlot slotId={adSlots.result} label="Anúncio" />
export const AdSlotBottom = () => <AdSlot slotId={adSlots.bottom} label="Anúncio" />

/** One ad, or nothing if ads aren't allowed or the slot has no id. */
export function AdSlot({ slotId, label }: { slotId: string; label: string }) {
  const [shown, setShown] = useState(false)
  const requested = useRef(false)

  useEffect(() => {
    if (!slotId || !adsAllowed()) return
    loadAdScript()
    setShown(true)
  }, [slotId])

  useEffect(() => {
    if (!shown || requested.current) return
    requested.current = true
    try {
      globalThis.adsbygoogle ??= []
      globalThis.adsbygoogle.push({})
    } catch {
      // Ignored: once the ad network's script has loaded, `push` throws if it can't place an ad.
    }
  }, [shown])

  if (!shown) return null
  return (
    <section aria-label={label} className="mx-auto w-full max-w-3xl gutter-5 py-6 sm:gutter-6">
      <p className="mb-1 text-center text-xs text-muted">
        <LocalizedText pt="Publicidade" en="Advertisement" es="Publicidad" />
      </p>
      <ins
        className="adsbygoogle block min-h-25"
        data-ad-client={adClientId}
        data-ad-slot={slotId}
        data-ad-format="auto"
        data-full-width-responsive="true"
      />
    </section>
  )
}
