/*
 * Looks for new gifts shortly after mounting, then once a minute and whenever `giftsCreditedEvent`
 * fires, and shows a found gift in a toast for seven seconds. `findNewGift` asks the backend, and
 * `takeNewGift` decides whether there is something to announce. The result goes into the `gift`
 * state, whose own effect clears it again.
 */
import { Gift } from 'lucide-react'
import { useEffect, useState } from 'react'
import { sessionUser } from '#game/account/session/signedIn.ts'
import { LongToastCard, Toast } from '#game/kit/Toast.tsx'
import { giftsCreditedEvent } from '#game/model/announce.ts'
import type { PlayerGrant } from '#game/model/save/grants.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'
import { readGrants } from './cloudRequests.ts'
import { describeGift, takeNewGift } from './gifts.ts'

const firstCheckMs = 2_500
const checkEveryMs = 60_000
const shownMs = 7_000
/**
 * Upper limit for the grants that one check requests.
 */
const newest = 30

const title = trilingual('Presente recebido', 'Gift received', 'Regalo recibido')

const icon = (
  <span className="grid size-10 place-items-center rounded-full bg-white/15">
    <Gift aria-hidden size={20} />
  </span>
)

/** Tells the player about gifts from the operators. */
export function GiftToast() {
  const { lang, tr } = useI18n()
  const [gift, setGift] = useState<PlayerGrant | null>(null)

  useEffect(() => {
    let isGone = false
    const check = async () => {
      // Don't announce gifts on a hidden page, because the player would miss the message.
      if (document.hidden) return
      // A failed check counts as finding nothing, and the next one tries again. `isGone` drops an
      // answer that arrives after unmounting.
      const found = await findNewGift().catch(() => null)
      if (found && !isGone) setGift(found)
    }
    const first = setTimeout(check, firstCheckMs)
    const timer = setInterval(check, checkEveryMs)
    window.addEventListener(giftsCreditedEvent, check)
    return () => {
      isGone = true
      clearTimeout(first)
      clearInterval(timer)
      window.removeEventListener(giftsCreditedEvent, check)
    }
  }, [])

  // If another gift replaces the shown one, the cleanup stops the old timer, so the new gift gets
  // its full time.
  useEffect(() => {
    if (!gift) return
    const timer = setTimeout(() => setGift(null), shownMs)
    return () => clearTimeout(timer)
  }, [gift])

  const text = gift && describeGift(gift.items, lang)
  return (
    <Toast>
      {text && (
        <LongToastCard key={gift.id} icon={icon} title={tr(title)}>
          {text}
        </LongToastCard>
      )}
    </Toast>
  )
}

/**
 * Resolves with null if nobody is signed in. The user is read after the wait, because the session
 * may change while a speed test runs.
 */
async function findNewGift(): Promise<PlayerGrant | null> {
  await whenNoTestRuns()
  const user = await sessionUser()
  return user && takeNewGift(user.id, await readGrants(user, newest))
}
