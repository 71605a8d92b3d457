/*
 * Shows the privacy summary in a dialog, one section per topic in the player's language, and ends
 * with a link that opens the full policy in a new tab.
 */
import { GameDialog } from '#game/kit/GameDialog.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { localizePath, trilingual } from '#shell/languages.ts'
import { privacySummary } from './privacySummary.ts'

const texts = {
  title: trilingual('Termos e privacidade', 'Terms & privacy', 'Términos y privacidad'),
  more: trilingual('Ler a política completa', 'Read the full policy', 'Leer la política completa'),
}

/**
 * Each section is keyed by its Portuguese title, which stays the same when the language changes,
 * so two topics must not share one.
 */
export function TermsPrivacyDialog({ onClose }: { onClose: () => void }) {
  const { tr, lang } = useI18n()
  return (
    <GameDialog title={tr(texts.title)} className="max-w-md max-h-[85dvh]!" onClose={onClose}>
      <div className="grid gap-4 text-sm">
        {privacySummary.map(([title, text]) => (
          <section key={title.pt}>
            <h3 className="font-bold">{tr(title)}</h3>
            <p>{tr(text)}</p>
          </section>
        ))}
        <a
          href={localizePath('/privacidade', lang)}
          target="_blank"
          rel="noopener noreferrer"
          className="min-h-11 content-center font-semibold text-primary underline"
        >
          {tr(texts.more)} →
        </a>
      </div>
    </GameDialog>
  )
}
