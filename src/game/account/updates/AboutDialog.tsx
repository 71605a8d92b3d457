/*
 * Builds the game's about dialog from static data: the running version, a short story about the
 * game and one section for each entry of the release notes. The texts are put together once, when
 * the module loads, in three languages, and `tr` chooses among them at render time. The dialog
 * keeps no state; closing it is left to the caller through `onClose`.
 */
import { GameDialog } from '#game/kit/GameDialog.tsx'
import { GAME_VERSION } from '#game/model/releases/newestRelease.data.ts'
import { RELEASE_NOTES } from '#game/model/releases/releaseNotes.data.ts'
import { useI18n } from '#shell/i18n.tsx'
import { localeTag, trilingual } from '#shell/languages.ts'
import { gameCredit } from '#shell/settings.ts'
import './updates.css'

/**
 * With a credit of "X", `by('por', …)` gives "por X"; with an empty one it gives `team` unchanged.
 * So `name` takes just the preposition, while `team` must be a whole phrase with its own.
 */
const by = (name: string, team: string) => (gameCredit ? `${name} ${gameCredit}` : team)

const texts = {
  name: trilingual('Sobre', 'About', 'Acerca de'),
  story: trilingual(
    `Zorbo Climb é um jogo de plataforma vertical feito com carinho ${by('por', 'pela equipe do ZorboTest')}, inspirado nos clássicos dos anos 1990. Ele continua melhorando graças às opiniões dos jogadores. Obrigado por jogar!`,
    `Zorbo Climb is a vertical platformer made with care ${by('by', 'by the ZorboTest team')}, inspired by the classics of the 1990s. It keeps getting better thanks to what players tell us. Thank you for playing!`,
    `Zorbo Climb es un juego de plataformas vertical hecho con cariño ${by('por', 'por el equipo de ZorboTest')}, inspirado en los clásicos de los años 90. Sigue mejorando gracias a las opiniones de los jugadores. ¡Gracias por jugar!`,
  ),
  updates: trilingual('Atualizações', 'Updates', 'Actualizaciones'),
}

/** Describes the game, and lists what has changed in each version. */
export function AboutDialog({ onClose }: { onClose: () => void }) {
  // `lang` is needed beside `tr` because the release dates aren't translated texts: the browser
  // formats them for the locale tag.
  const { tr, lang } = useI18n()
  // React keys come from the data: versions must be unique in the list, and so must the Portuguese
  // texts within one release.
  return (
    <GameDialog
      title="Zorbo Climb"
      name={tr(texts.name)}
      note={`v${GAME_VERSION}`}
      className="max-w-md max-h-[85dvh]!"
      onClose={onClose}
    >
      <p>{tr(texts.story)}</p>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: scrollable content must be reachable by keyboard */}
      <h3 tabIndex={0} className="mt-4 mb-2 text-lg">
        {tr(texts.updates)}
      </h3>
      {RELEASE_NOTES.map(({ version, date, items }) => (
        <section key={version} className="zorbo-release text-sm">
          <p className="flex justify-between font-bold">
            v{version}
            <time dateTime={date} className="font-normal text-muted">
              {/* Use noon: a date without a time means midnight UTC, which is still the previous day in Brazil. */}
              {new Date(`${date}T12:00:00`).toLocaleDateString(localeTag(lang))}
            </time>
          </p>
          <ul>
            {items.map((item) => (
              <li key={item.pt}>{tr(item)}</li>
            ))}
          </ul>
        </section>
      ))}
    </GameDialog>
  )
}
