import { Sparkles } from 'lucide-react'
import { LongToastCard, Toast, useOpeningToast } from '#game/kit/Toast.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { localStore } from '#shell/storage.ts'
import { GAME_VERSION, newestRelease, SEEN_VERSION_KEY } from './newestRelease.ts'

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
  const isShown = useOpeningToast(() => {
    const seen = localStore.read(SEEN_VERSION_KEY)
    const isStored = localStore.write(SEEN_VERSION_KEY, GAME_VERSION)
    return seen !== null && seen !== GAME_VERSION && isStored
  })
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
