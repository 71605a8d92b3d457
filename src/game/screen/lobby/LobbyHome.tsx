import { audioEngine } from '#game/audio/audioEngine.ts'
import { DottedText } from '#game/kit/DottedText.tsx'
import { formatCount } from '#game/kit/formatCount.ts'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import { useFocusOnArrival } from '#game/kit/useFocusOnArrival.ts'
import { adventureBest, classicBest } from '#game/model/progress/bestRuns.ts'
import { type BestRecord, getBestHeight } from '#game/model/progress/records.ts'
import { useStored } from '#game/model/progress/useStored.ts'
import { activeRelics, setRelicStored } from '#game/model/wallet/gemWallet.ts'
import { ShareButton } from '#game/panels/share/ShareButton.tsx'
import { useGame } from '#game/screen/control/gameParts.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'

/** Whoever has climbed this far knows how to steer. A hero left alone ends at 4 m. */
const learnedMetres = 20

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

/** What stands around the hero before a run: the record, the choice of the mode, and the way up. */
export function LobbyHome() {
  const { game, parts, state, shown } = useGame()
  const { tr } = useI18n()
  const { adventure, panel, homecoming, hasRunEnded, isBesideTest } = state
  // Beside a speed test nobody asked for the keyboard before he has played.
  const isDue = shown.lobbyTakesInput && panel === null && (hasRunEnded || !isBesideTest)
  const play = useFocusOnArrival<HTMLButtonElement>(isDue)
  return (
    <section
      ref={parts.home}
      className={`zorbo-home zorbo-live-home ${shown.lobbyIsNarrow ? 'zorbo-visual-open' : ''} ${homecoming === 'arriving' ? 'zorbo-fade-enter' : ''} ${shown.lobbyTakesInput ? '' : 'pointer-events-none'}`}
    >
      {/* Nobody should come upon a button with the keyboard that a panel hides from him. */}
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
            className="zorbo-play-btn touch-none px-10 text-3xl"
            onClick={game.pressPlay}
            onPointerDown={(event) => {
              // A finger starts at once, and steers from here on.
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

/** Stays after a first fall, when the record has taken the place of the other hint. */
function SteeringHint() {
  const { adventure } = useGame().state
  const isToldAbove = useStored(classicRecord).height <= 0 && !adventure
  const isNew = useStored(highestClimb) < learnedMetres
  return isNew && !isToldAbove && <HowTo className="leading-tight" />
}

/** Tells how to steer once more while he flies, until somebody has got the knack of it. It leaves by itself. */
export function FlightHint() {
  const isNew = useStored(highestClimb) < learnedMetres
  return isNew && <HowTo className="zorbo-flight-hint" />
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

/** Heights are also kept without their run. */
function classicRecord(): BestRecord {
  const best = classicBest()
  return { ...best, height: getBestHeight() || best.height }
}

/** Its button leaves with it, so whoever has pressed that goes on somewhere else. */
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
