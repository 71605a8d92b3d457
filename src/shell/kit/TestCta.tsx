/*
 * Renders a coloured banner that links to the start page, in the page's language except for a
 * `text` that the caller passes.
 */
import { Link } from '@tanstack/react-router'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'

const question = trilingual(
  'Quer saber como está a sua conexão agora?',
  'Want to know how your connection is doing right now?',
  '¿Quieres saber cómo está tu conexión ahora mismo?',
)
const startLabel = trilingual('Iniciar teste gratuito', 'Start free test', 'Iniciar prueba gratis')

/** A banner with a link to the speed test. */
export function TestCta({ text }: { text?: string | null }) {
  const { tr } = useI18n()
  // Only a null or undefined `text` brings up the default question; an empty string would leave
  // the line blank. The colours are fixed, so the banner opts out of forced colours to keep its
  // white text on the dark background.
  return (
    <div className="rounded-3xl bg-[linear-gradient(135deg,#0e7490,#0b4f66)] px-6 py-9 text-center text-white shadow-soft forced-color-adjust-none">
      <p className="font-display text-xl font-semibold text-balance sm:text-2xl">{text ?? tr(question)}</p>
      <Link
        to="/"
        className="mt-5 inline-flex min-h-12 items-center rounded-full bg-white px-7 font-display font-semibold text-[#0b4f66] transition hover:bg-[#e3f6fa] focus-visible:outline-white active:scale-[0.98]"
      >
        {tr(startLabel)}
      </Link>
    </div>
  )
}
