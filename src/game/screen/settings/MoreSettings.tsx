/*
 * Shows the last group of settings: the update card, buttons for four dialogs, and the deletion of
 * game data. It does not open the dialogs itself. It hands the chosen component to the caller,
 * which shows it in place of the settings and gives it an `onClose`.
 */
import { Info, LifeBuoy, Music, ScrollText, Sparkles } from 'lucide-react'
import type { ComponentType } from 'react'
import { GAME_VERSION } from '#game/model/releases/newestRelease.data.ts'
import { SoundtrackDialog } from '#game/screen/sound/SoundtrackDialog.tsx'
import {
  AboutDialog,
  SupportTicketDialog,
  TermsPrivacyDialog,
  UpdateCard,
} from '#game/screen/stage/lazyPanels.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { DeleteGameData } from './DeleteGameData.tsx'
import { SettingsSection } from './SettingsRows.tsx'

/** A dialog that replaces the settings until it closes. */
export type SettingsDialog = ComponentType<{ onClose: () => void }>

const texts = {
  title: trilingual('Informações', 'Information', 'Información'),
  support: trilingual('Suporte', 'Support', 'Soporte'),
  terms: trilingual('Termos e privacidade', 'Terms & privacy', 'Términos y privacidad'),
  about: trilingual('Sobre', 'About', 'Acerca de'),
  soundtrack: trilingual('Trilha sonora', 'Soundtrack', 'Banda sonora'),
}

/**
 * `onDialog` receives the component itself, not an element. A caller that keeps it in React state
 * has to wrap it in a function, because a state setter calls a bare function as an updater.
 */
export function MoreSettings({ onDialog }: { onDialog: (dialog: SettingsDialog) => void }) {
  const { tr } = useI18n()
  // Built on each render, since the labels follow the language. They also serve as keys and so
  // must differ from one another.
  const dialogs = [
    { icon: LifeBuoy, label: tr(texts.support), dialog: SupportTicketDialog },
    { icon: ScrollText, label: tr(texts.terms), dialog: TermsPrivacyDialog },
    { icon: Info, label: `${tr(texts.about)} · v${GAME_VERSION}`, dialog: AboutDialog },
    { icon: Music, label: tr(texts.soundtrack), dialog: SoundtrackDialog },
  ]
  // `icon` is renamed to `Icon` because JSX takes a lowercase tag for an HTML element.
  return (
    <SettingsSection icon={<Sparkles aria-hidden size={15} />} title={tr(texts.title)}>
      <UpdateCard />
      <div className="grid grid-cols-2 gap-2">
        {dialogs.map(({ icon: Icon, label, dialog }) => (
          <button
            key={label}
            type="button"
            className="zorbo-settings-button"
            onClick={() => onDialog(dialog)}
          >
            <Icon aria-hidden size={17} />
            {label}
          </button>
        ))}
      </div>
      <DeleteGameData />
    </SettingsSection>
  )
}
