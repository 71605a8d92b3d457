import { audioEngine } from '#game/audio/audioEngine.ts'
import { DottedText } from '#game/kit/DottedText.tsx'
import { formatCount } from '#game/kit/formatCount.ts'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import { useAutoFocus } from '#game/kit/useAutoFocus.ts'
import { adventureBest, classicBest } from '#game/model/progress/bestRuns.ts'
import { type BestRecord, getBestHeight } from '#game/model/progress/records.ts'
import { useStored } from '#game/model/progress/useStored.ts'
import { activeRelics, setRelicStored } from '#game/model/wallet/gemWallet.ts'
import { ShareButton } from '#game/panels/share/ShareButton.tsx'
import { useGame } from '#game/screen/control/useGame.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'

/** Players who have climbed this far know how to steer. Without steering, a run ends at 4 m. */
const beginnerMetres = 20

const texts = {
  best: trilingual('Recorde pessoal', 'Personal best', 'Récord personal'),
  cards: trilingual('Comece com uma carta.', 'Start with a card.', 'Empieza con una carta.'),
  howTo: trilingual(
    'O Zorbo pula sozinho · arraste ou use ← →',
    'Zorbo jumps by itself · drag or use ← →',
    'Zorbo salta solo · arrastra o usa ← →',
  ),
  mode: trilingual('Modo de jogo', 'Game mode', 'Modo de juego'),
  classic: trilingual('Clássico', 'Classic', 'Clásico'),
  relics: trilingual(
    'Relíquias ativas · fora do ranking',
    'Relics on · not ranked',
    'Reliquias activas · fuera del ranking',
  ),
  store: trilingual('Guardar', 'Store', 'Guardar'),
  climb: trilingual('Escalar!', 'Climb!', '¡Escalar!'),
}

/** The lobby's controls around the hero: the record, the game mode, and the button that starts a run. */
export function LobbyHome() {
  const { game, elements, state, shown } = useGame()
  const { tr } = useI18n()
  const { adventure, panel, lobbyReturn, hasRunEnded, isBesideTest } = state
  // Beside a speed test, the game leaves the focus alone until the visitor has played.
  const needsFocus = shown.lobbyTakesInput && panel === null && (hasRunEnded || !isBesideTest)
  const play = useAutoFocus<HTMLButtonElement>(needsFocus)
  return (
    <section
      ref={elements.home}
      className={`zorbo-home zorbo-live-home ${shown.hidesLobbyControls ? 'zorbo-visual-open' : ''} ${lobbyReturn === 'arriving' ? 'zorbo-fade-enter' : ''} ${shown.lobbyTakesInput ? '' : 'pointer-events-none'}`}
    >
      {/* Inert under a panel, so that the keyboard can't reach buttons that the panel hides. */}
      <div inert={shown.isCovered} className="zorbo-home-controls">
        <div className="zorbo-home-news">
          <div className="zorbo-home-record">
            <Record />
            <SteeringHint />
          </div>
          {adventure && <RelicNote onStored={() => play.current?.focus()} />}
        </div>
        <fieldset aria-label={tr(texts.mode)} className="zorbo-modes">
          {[false, true].map((isAdventure) => (
            <button
              key={String(isAdventure)}
              type="button"
              aria-pressed={adventure === isAdventure}
              onClick={() => game.switchGameMode(isAdventure)}
            >
              {isAdventure ? 'Roguelike' : tr(texts.classic)}
            </button>
          ))}
        </fieldset>
        {shown.playButton && (
          <button
            ref={play}
            type="button"
            className="zorbo-play-btn touch-none scroll-m-2 px-10 text-3xl"
            onClick={game.pressPlay}
            onPointerDown={(event) => {
              // A finger starts the run as soon as it goes down, and steers from then on.
              if (event.pointerType === 'mouse') return
              event.preventDefault()
              game.pressPlay()
            }}
          >
            {tr(texts.climb)}
          </button>
        )}
      </div>
    </section>
  )
}

function Record() {
  const { adventure } = useGame().state
  const { tr } = useI18n()
  const best = useStored(adventure ? adventureBest : classicRecord)
  const { appearance, ...run } = best
  if (run.height <= 0) return adventure ? <p className="zorbo-chip">{tr(texts.cards)}</p> : <HowTo />

  const metres = `${formatCount(run.height)} m`
  return (
    <div className="flex items-center gap-2">
      <p
        role="img"
        title={tr(texts.best)}
        aria-label={`${tr(texts.best)}: ${metres}`}
        className="zorbo-chip shrink-0 whitespace-nowrap font-display font-bold tabular-nums"
      >
        <GoalIcon kind="trophy" size={18} />
        {metres}
      </p>
      <ShareButton stats={{ ...run, mult: 1, bestStreak: 0 }} appearance={appearance} up />
    </div>
  )
}

/** Shows new players how to steer, unless `Record` already does. */
function SteeringHint() {
  const { adventure } = useGame().state
  const isShownByRecord = useStored(classicRecord).height <= 0 && !adventure
  const isNew = useStored(highestClimb) < beginnerMetres
  return isNew && !isShownByRecord && <HowTo className="leading-tight" />
}

/** Repeats the steering hint during the climb, until the player has learned to steer. It fades out by itself. */
export function ClimbSteeringHint() {
  // Includes the current climb. Otherwise, a good first one would repeat the hint after every card and pause.
  const highest = Math.max(useStored(highestClimb), useGame().game.world.stats.height)
  return highest < beginnerMetres && <HowTo className="zorbo-flight-hint" />
}

function HowTo({ className = '' }: { className?: string }) {
  const { tr } = useI18n()
  return (
    <p className={`zorbo-chip ${className}`}>
      <span>
        <DottedText>{tr(texts.howTo)}</DottedText>
      </span>
    </p>
  )
}

function highestClimb(): number {
  return Math.max(classicRecord().height, adventureBest().height)
}

/** Returns the best-scoring run, but with the best height, which may come from another run. */
function classicRecord(): BestRecord {
  const best = classicBest()
  return { ...best, height: getBestHeight() || best.height }
}

/**
 * Explains that relics keep runs out of the ranking, and offers to put the relics into storage. The button then
 * disappears, so `onStored` has to move the focus.
 */
function RelicNote({ onStored }: { onStored: () => void }) {
  const { game } = useGame()
  const { tr } = useI18n()
  const relics = useStored(activeRelics)
  if (relics.length === 0) return null

  function store() {
    for (const relic of relics) setRelicStored(relic, true)
    game.refreshProgress()
    audioEngine.sfx('ui')
    onStored()
  }
  return (
    <p className="zorbo-chip zorbo-relics-on pr-1!">
      <GoalIcon kind="box" size={16} />
      <span>
        <DottedText>{tr(texts.relics)}</DottedText>
      </span>
      <button
        type="button"
        className="min-h-8 rounded-full bg-white/20 px-3 font-bold hover:bg-white/30"
        onClick={store}
      >
        {tr(texts.store)}
      </button>
    </p>
  )
}
