import { Sparkles } from 'lucide-react'
import { useEffect, useState } from 'react'
import { LongToastCard, Toast } from '#game/kit/Toast.tsx'
import { GAME_VERSION, newestRelease } from '#game/model/releases/newestRelease.data.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { localStore } from '#shell/storage.ts'

/** Local storage key for the game's version at the last visit. */
const seenVersionKey = 'zorboclimb.seen-version'
const delayMs = 1200
const shownMs = 7000

const texts = {
  title: trilingual('Novidades', 'What’s new', 'Novedades'),
  more: trilingual(
    'Detalhes em Configurações › Sobre',
    'Details in Settings › About',
    'Detalles en Ajustes › Acerca de',
  ),
}

/** Announces the newest version once, at the first visit after an update. */
export function WhatsNewToast() {
  const { tr } = useI18n()
  const [isShown, setIsShown] = useState(false)
  useEffect(() => {
    const seen = localStore.read(seenVersionKey)
    const isStored = localStore.write(seenVersionKey, GAME_VERSION)
    if (!seen || seen === GAME_VERSION || !isStored) return
    const opening = setTimeout(() => setIsShown(true), delayMs)
    const closing = setTimeout(() => setIsShown(false), delayMs + shownMs)
    return () => {
      clearTimeout(opening)
      clearTimeout(closing)
    }
  }, [])
  return (
    <Toast>
      {isShown && (
        <LongToastCard icon={<Sparkles aria-hidden />} title={`${tr(texts.title)} · v${GAME_VERSION}`}>
          {tr(newestRelease.items[0]!)}
          <span className="block text-xs font-normal">{tr(texts.more)}</span>
        </LongToastCard>
      )}
    </Toast>
  )
}
