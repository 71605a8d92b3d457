/*
 * Draws the lobby's menu from a fixed list of buttons and marks the one that matches the open
 * panel. Each press goes to the game controller with the button's id, which decides what happens.
 */
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import { useGame } from '#game/screen/control/useGame.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'

const name = trilingual('Menu do jogo', 'Game menu', 'Menú del juego')

/**
 * The order here is the order on the screen. Each id is also compared with `state.panel` and
 * passed to `pressDock`, so it has to match the names used there.
 */
const buttons = [
  { id: 'shop', icon: 'shop', label: trilingual('Loja', 'Shop', 'Tienda') },
  { id: 'achievements', icon: 'trophy', label: trilingual('Conquistas', 'Achievements', 'Logros') },
  { id: 'play', icon: 'play', label: trilingual('Jogar', 'Play', 'Jugar') },
  { id: 'wardrobe', icon: 'visual', label: trilingual('Visual', 'Look', 'Aspecto') },
  { id: 'ranking', icon: 'crown', label: trilingual('Ranking', 'Ranking', 'Ranking') },
] as const

/** The lobby's menu: shop, achievements, play, wardrobe and ranking. */
export function GameDock() {
  const { game, elements, state, shown } = useGame()
  const { tr } = useI18n()
  return (
    <nav
      ref={elements.dock}
      aria-label={tr(name)}
      className={`zorbo-dock ${shown.lobbyTakesInput ? '' : 'pointer-events-none'}`}
    >
      {buttons.map(({ id, icon, label }) => {
        // Play stands for the lobby without a panel. A panel that has no button here leaves none
        // of them marked.
        const isCurrent = id === 'play' ? state.panel === null : state.panel === id
        return (
          <button
            key={id}
            type="button"
            data-dock={id}
            aria-current={isCurrent}
            onClick={() => game.pressDock(id)}
          >
            <span className="zorbo-dock-icon">
              <GoalIcon kind={icon} size={id === 'play' ? 30 : 24} />
            </span>
            {tr(label)}
          </button>
        )
      })}
    </nav>
  )
}
