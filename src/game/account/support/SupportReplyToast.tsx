import { LifeBuoy } from 'lucide-react'
import { useEffect, useState } from 'react'
import { LongToastCard, Toast } from '#game/kit/Toast.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { localStore } from '#shell/storage.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'
import { fetchLastSupportTicket, mayHaveTicket } from './supportRequests.ts'

const delayMs = 3000
const shownMs = 7000
/** Local storage key for the last reply that was announced. */
const notifiedKey = 'zorboclimb.support-notified'

const texts = {
  label: trilingual('Suporte', 'Support', 'Soporte'),
  title: trilingual('Seu chamado foi respondido!', 'Your ticket got a reply!', '¡Tu ticket fue respondido!'),
  hint: trilingual('Abra Configurações › Suporte', 'Open Settings › Support', 'Abre Ajustes › Soporte'),
}

/** Announces each reply from the operators once. */
export function SupportReplyToast() {
  const { tr } = useI18n()
  const [isShown, setIsShown] = useState(false)
  useEffect(() => {
    if (!mayHaveTicket()) return
    let closing: ReturnType<typeof setTimeout> | undefined
    let isGone = false
    const opening = setTimeout(async () => {
      const isNew = await findNewReply().catch(() => false)
      if (!isNew || isGone) return
      setIsShown(true)
      closing = setTimeout(() => setIsShown(false), shownMs)
    }, delayMs)
    return () => {
      isGone = true
      clearTimeout(opening)
      clearTimeout(closing)
    }
  }, [])
  return (
    <Toast>
      {isShown && (
        <LongToastCard icon={<LifeBuoy aria-hidden />} title={tr(texts.label)}>
          {tr(texts.title)}
          <span className="block text-xs font-normal">{tr(texts.hint)}</span>
        </LongToastCard>
      )}
    </Toast>
  )
}

async function findNewReply(): Promise<boolean> {
  await whenNoTestRuns()
  const ticket = await fetchLastSupportTicket()
  if (!ticket?.reply || ticket.reply_seen) return false
  const mark = `${ticket.id}${ticket.replied_at}`
  if (localStore.read(notifiedKey) === mark) return false
  localStore.write(notifiedKey, mark)
  return true
}
