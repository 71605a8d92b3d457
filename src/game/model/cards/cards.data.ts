/*
 * Describes the deck as plain data: what a card is called, where it belongs, how far it can be
 * levelled up and what the player reads about it. Nothing is calculated here, so a number in a
 * text is a copy of a figure, often converted for the reader. `emp` slows enemies to 0.85 per
 * level, which at level 2 reads as 28%, and the 2000 internal points of `pact` read as 500.
 * Changing a text therefore doesn't change the game, and changing a figure leaves the text
 * outdated until it is edited in all three languages.
 */
import { type LocalizedString, trilingual } from '#shell/languages.ts'
import type { BuiltInCardId } from './cardFigures.data.ts'

/**
 * The category is independent of the flags below. Cards with `refill` occur in `defense`, `loot`
 * and `cosmic`, so neither it nor `treasure` can be inferred from the category.
 */
export type CardCategory = 'move' | 'defense' | 'loot' | 'cosmic'

/** A built-in card, with a description and a drawback for each level. Its figures are in `cardFigures`. */
interface BuiltInCard {
  /**
   * Must be a key of `cardFigures`, so a new card needs an entry there before it compiles, even an
   * empty one such as that of `supernova`. The type allows duplicates and doesn't notice figures
   * without a card. `cardFigures.test.ts` catches both by comparing the two lists of ids.
   */
  id: BuiltInCardId
  /**
   * Required for treasures too, which don't share one category: `bag` and `chest` are `loot`, but
   * `vault` is `cosmic`.
   */
  cat: CardCategory
  /** The highest level. */
  max: 1 | 2 | 3
  /** Whether the card can be picked again at its highest level. Such cards have the same drawback at every level. */
  refill?: true
  /** Pays out immediately, every time it is picked. */
  treasure?: true
  /** The card is never offered below this altitude, in quarter metres. */
  minAlt?: number
  /**
   * The same name applies to all levels, so it shouldn't mention anything that only one level
   * does. The arguments of `trilingual` are Portuguese, English and Spanish, in this order, and
   * are all needed even where the word is the same, as in `Supernova`.
   */
  name: LocalizedString
  /**
   * One text per level, starting with level 1, so level n is at index n - 1, whereas `cardFigures`
   * keeps it at index n: the 30 s in the second text of `wings` is `seconds[2]`. The type doesn't
   * tie the length to `max`, so raising `max` also requires another text here, even if it repeats
   * the previous one, as for `shield`. Percentages that grow with the level are totals, not
   * additions: `legs` says 45% at level 3, which is 3 × 15%. Portuguese numbers need a decimal
   * comma and a space before `s`, or the tests won't find them.
   */
  desc: readonly LocalizedString[]
  /** Drawbacks by level. Levels without a text use the first one. Treasures have no drawback. */
  bad?: readonly LocalizedString[]
}

/** The deck. Don't reorder it: random draws depend on the order, and cards without an icon show the first card's. */
export const builtInCards: readonly BuiltInCard[] = [
  {
    id: 'spring',
    cat: 'move',
    max: 3,
    name: trilingual('Super Mola', 'Super Spring', 'Súper Muelle'),
    desc: [
      trilingual('Pulo +5% e molas +12%', 'Jump +5%, springs +12%', 'Salto +5% y muelles +12%'),
      trilingual('Pulo +10% e molas +25%', 'Jump +10%, springs +25%', 'Salto +10% y muelles +25%'),
      trilingual('Pulo +15% e molas +40%', 'Jump +15%, springs +40%', 'Salto +15% y muelles +40%'),
    ],
    bad: [
      trilingual('Controle no ar -5%', 'Air control -5%', 'Control aéreo -5%'),
      trilingual('Controle no ar -10%', 'Air control -10%', 'Control aéreo -10%'),
      trilingual(
        'Controle no ar -15%; queda +5%',
        'Air control -15%; fall +5%',
        'Control aéreo -15%; caída +5%',
      ),
    ],
  },
  {
    id: 'legs',
    cat: 'move',
    max: 3,
    name: trilingual('Pernas Ágeis', 'Nimble Legs', 'Piernas Ágiles'),
    desc: [
      trilingual('Lateral 15% mais rápido', 'Steer 15% faster', 'Lateral 15% más rápido'),
      trilingual('Lateral 30% mais rápido', 'Steer 30% faster', 'Lateral 30% más rápido'),
      trilingual('Lateral 45% mais rápido', 'Steer 45% faster', 'Lateral 45% más rápido'),
    ],
    bad: [
      trilingual('Empurrões +10% fortes', 'Pushes +10% stronger', 'Empujones +10% fuertes'),
      trilingual('Empurrões +21% fortes', 'Pushes +21% stronger', 'Empujones +21% fuertes'),
      trilingual(
        'Empurrões +33%; beirada da plataforma menor',
        'Pushes +33%; smaller platform edge',
        'Empujones +33%; borde de plataforma menor',
      ),
    ],
  },
  {
    id: 'feet',
    cat: 'move',
    max: 3,
    name: trilingual('Pés Firmes', 'Steady Feet', 'Pies Firmes'),
    desc: [
      trilingual('Plataformas +10 px mais largas', 'Platforms +10 px wider', 'Plataformas +10 px más anchas'),
      trilingual('Plataformas +20 px mais largas', 'Platforms +20 px wider', 'Plataformas +20 px más anchas'),
      trilingual('Plataformas +30 px mais largas', 'Platforms +30 px wider', 'Plataformas +30 px más anchas'),
    ],
    bad: [
      trilingual('Menos molas', 'Fewer springs', 'Menos muelles'),
      trilingual('Chance de molas: 3%', 'Spring chance: 3%', 'Probabilidad de muelles: 3%'),
      trilingual('Chance de molas: 1,5%', 'Spring chance: 1.5%', 'Probabilidad de muelles: 1,5%'),
    ],
  },
  {
    id: 'shield',
    cat: 'defense',
    max: 3,
    refill: true,
    name: trilingual('Campo de Força', 'Force Field', 'Campo de Fuerza'),
    desc: [
      trilingual('Ganha um escudo agora', 'Get a shield now', 'Obtén un escudo ahora'),
      trilingual('+1 escudo (reserva até 3)', '+1 shield (holds up to 3)', '+1 escudo (reserva hasta 3)'),
      trilingual('+1 escudo (reserva até 3)', '+1 shield (holds up to 3)', '+1 escudo (reserva hasta 3)'),
    ],
    bad: [trilingual('Queda +5% com escudo', 'Fall +5% while shielded', 'Caída +5% con escudo')],
  },
  {
    id: 'emp',
    cat: 'defense',
    max: 3,
    name: trilingual('Inibidor PEM', 'EMP Inhibitor', 'Inhibidor PEM'),
    desc: [
      trilingual('Inimigos 15% mais lentos', 'Enemies 15% slower', 'Enemigos 15% más lentos'),
      trilingual('Inimigos 28% mais lentos', 'Enemies 28% slower', 'Enemigos 28% más lentos'),
      trilingual('Inimigos 39% mais lentos', 'Enemies 39% slower', 'Enemigos 39% más lentos'),
    ],
    bad: [
      trilingual(
        'Plataformas móveis +15% velozes',
        'Moving platforms +15% faster',
        'Plataformas móviles +15% rápidas',
      ),
      trilingual('Móveis +30% velozes', 'Moving platforms +30% faster', 'Móviles +30% rápidas'),
      trilingual('Móveis +45% velozes', 'Moving platforms +45% faster', 'Móviles +45% rápidas'),
    ],
  },
  {
    id: 'damper',
    cat: 'defense',
    max: 3,
    name: trilingual('Amortecedor Quântico', 'Quantum Damper', 'Amortiguador Cuántico'),
    desc: [
      trilingual('Empurrões 40% menores', 'Pushes 40% weaker', 'Empujones 40% menores'),
      trilingual('Empurrões 70% menores', 'Pushes 70% weaker', 'Empujones 70% menores'),
      trilingual(
        'Quem te golpeia é lançado no inimigo mais próximo e os dois explodem',
        'Whoever hits you is thrown at the nearest enemy and both explode',
        'Quien te golpea sale lanzado al enemigo más cercano y ambos explotan',
      ),
    ],
    bad: [
      trilingual('Imunidade pós-golpe menor', 'Shorter post-hit immunity', 'Menos inmunidad tras golpe'),
      trilingual('Imunidade pós-golpe -30%', 'Post-hit immunity -30%', 'Inmunidad tras golpe -30%'),
      trilingual('Sem imunidade após golpe', 'No immunity after a hit', 'Sin inmunidad tras el golpe'),
    ],
  },
  {
    id: 'magnet',
    cat: 'loot',
    max: 3,
    name: trilingual('Ímã de Cenoura', 'Carrot Magnet', 'Imán de Zanahoria'),
    desc: [
      trilingual(
        'Puxa cenouras e estrelas de longe',
        'Pulls carrots & stars from afar',
        'Atrae zanahorias y estrellas',
      ),
      trilingual('Raio do ímã dobra', 'Magnet range doubles', 'Radio del imán se duplica'),
      trilingual('Raio do ímã triplica', 'Magnet range triples', 'Radio del imán se triplica'),
    ],
    bad: [
      trilingual('Estrelas -15%', 'Stars -15%', 'Estrellas -15%'),
      trilingual(
        'Chama a atenção dos inimigos que se aproximam',
        'Draws the attention of approaching enemies',
        'Llama la atención de los enemigos que se acercan',
      ),
      trilingual(
        'Puxa inimigos próximos para perto, sem encostar',
        'Pulls nearby enemies closer, without touching',
        'Atrae a los enemigos cercanos, sin tocarte',
      ),
    ],
  },
  {
    id: 'harvest',
    cat: 'loot',
    max: 2,
    name: trilingual('Colheita Dourada', 'Golden Harvest', 'Cosecha Dorada'),
    desc: [
      trilingual(
        'Cada cenoura vale o dobro (pontos e loja)',
        'Each carrot is worth double (score & shop)',
        'Cada zanahoria vale el doble (puntos y tienda)',
      ),
      trilingual(
        'Cada cenoura vale o triplo',
        'Each carrot is worth triple',
        'Cada zanahoria vale el triple',
      ),
    ],
    bad: [
      trilingual('Inimigos +8% velozes', 'Enemies +8% faster', 'Enemigos +8% rápidos'),
      trilingual('Inimigos +18% velozes', 'Enemies +18% faster', 'Enemigos +18% rápidos'),
    ],
  },
  {
    id: 'dice',
    cat: 'loot',
    max: 2,
    refill: true,
    name: trilingual('Dado da Sorte', 'Lucky Die', 'Dado de la Suerte'),
    desc: [
      trilingual('+1 troca de cartas', '+1 card reroll', '+1 cambio de cartas'),
      trilingual(
        '+1 troca e trave 1 carta antes de trocar',
        '+1 reroll and lock 1 card before rerolling',
        '+1 cambio y fija 1 carta antes de cambiar',
      ),
    ],
    bad: [
      trilingual(
        'Troca custa 25 cenouras, dobrando',
        'Reroll costs 25 carrots, doubling',
        'Cambio cuesta 25, se duplica',
      ),
    ],
  },
  {
    id: 'stars',
    cat: 'cosmic',
    max: 3,
    name: trilingual('Chuva de Estrelas', 'Star Shower', 'Lluvia de Estrellas'),
    desc: [
      trilingual('Estrelas +75%', 'Stars +75%', 'Estrellas +75%'),
      trilingual('Estrelas +150%', 'Stars +150%', 'Estrellas +150%'),
      trilingual('Estrelas +225%', 'Stars +225%', 'Estrellas +225%'),
    ],
    bad: [
      trilingual('FEVER dura 20% menos', 'FEVER 20% shorter', 'FEVER dura 20% menos'),
      trilingual('FEVER dura 35% menos', 'FEVER 35% shorter', 'FEVER dura 35% menos'),
      trilingual('FEVER dura 50% menos', 'FEVER 50% shorter', 'FEVER dura 50% menos'),
    ],
  },
  {
    id: 'rocket',
    cat: 'cosmic',
    max: 1,
    refill: true,
    name: trilingual('Foguete Salva-Vidas', 'Rescue Rocket', 'Cohete Salvavidas'),
    desc: [trilingual('Salva você de 1 queda', 'Saves you from 1 fall', 'Te salva de 1 caída')],
    bad: [
      trilingual(
        'Ao salvar: combo zera e perde metade das cenouras',
        'On save: combo resets, lose half carrots',
        'Al salvar: combo a cero y pierdes la mitad',
      ),
    ],
  },
  {
    id: 'time',
    cat: 'cosmic',
    max: 2,
    name: trilingual('Dilatação Temporal', 'Time Dilation', 'Dilatación Temporal'),
    desc: [
      trilingual(
        'Queda 22% lenta, PERFECT fácil',
        'Fall 22% slower, easier PERFECT',
        'Caída 22% lenta, PERFECT fácil',
      ),
      trilingual(
        'Queda 34% lenta, PERFECT +30% fácil',
        'Fall 34% slower, PERFECT 30% easier',
        'Caída 34% lenta, PERFECT 30% fácil',
      ),
    ],
    bad: [
      trilingual('Lateral -8%', 'Steering -8%', 'Lateral -8%'),
      trilingual('Lateral -16%', 'Steering -16%', 'Lateral -16%'),
    ],
  },
  {
    id: 'wings',
    cat: 'move',
    max: 3,
    name: trilingual('Asas Etéreas', 'Ethereal Wings', 'Alas Etéreas'),
    desc: [
      trilingual(
        'Bate asas antes de cair (36 s)',
        'Auto-flap before a fall (36 s)',
        'Aletea antes de caer (36 s)',
      ),
      trilingual(
        '2 batidas de asas: sobe 50% mais alto (30 s)',
        '2 wing flaps: rises 50% higher (30 s)',
        '2 aleteos: sube 50% más alto (30 s)',
      ),
      trilingual(
        '3 batidas de asas: sobe 100% mais alto (25 s)',
        '3 wing flaps: rises 100% higher (25 s)',
        '3 aleteos: sube 100% más alto (25 s)',
      ),
    ],
    bad: [
      trilingual(
        'Queda +10% enquanto recarrega',
        'Fall +10% while recharging',
        'Caída +10% mientras recarga',
      ),
      trilingual('Plataformas 10% menores', 'Platforms 10% smaller', 'Plataformas 10% menores'),
      trilingual(
        'Queda +50% enquanto recarrega; plataformas 20% menores',
        'Fall +50% while recharging; platforms 20% smaller',
        'Caída +50% al recargar; plataformas 20% menores',
      ),
    ],
  },
  {
    id: 'blaster',
    cat: 'defense',
    max: 3,
    name: trilingual('Blaster Cósmico', 'Cosmic Blaster', 'Bláster Cósmico'),
    desc: [
      trilingual('Atira 1 vez a cada 30 s', 'Fires once every 30 s', 'Dispara 1 vez cada 30 s'),
      trilingual('Carga de 2 tiros a cada 25 s', '2-shot charge every 25 s', 'Carga de 2 tiros cada 25 s'),
      trilingual('Carga de 3 tiros a cada 23 s', '3-shot charge every 23 s', 'Carga de 3 tiros cada 23 s'),
    ],
    bad: [
      trilingual('Erra 5% dos tiros', 'Misses 5% of shots', 'Falla 5% de los tiros'),
      trilingual(
        'Erra 15% dos tiros, com leve coice',
        'Misses 15% of shots, light recoil',
        'Falla 15% de los tiros, con leve retroceso',
      ),
      trilingual(
        'Erra 20% dos tiros, com coice maior',
        'Misses 20% of shots, stronger recoil',
        'Falla 20% de los tiros, con más retroceso',
      ),
    ],
  },
  {
    id: 'cloak',
    cat: 'defense',
    max: 3,
    name: trilingual('Camuflagem Fantasma', 'Phantom Cloak', 'Camuflaje Fantasma'),
    desc: [
      trilingual('Menos inimigos aparecem', 'Fewer enemies appear', 'Aparecen menos enemigos'),
      trilingual(
        'Intervalo entre inimigos +80%',
        'Enemy arrival interval +80%',
        'Intervalo entre enemigos +80%',
      ),
      trilingual(
        'Intervalo +80%; 50% viram fantasmas',
        'Interval +80%; 50% turn ghostly',
        'Intervalo +80%; 50% son fantasmas',
      ),
    ],
    bad: [
      trilingual('Inimigos +10% velozes', 'Enemies +10% faster', 'Enemigos +10% rápidos'),
      trilingual('Inimigos +20% velozes', 'Enemies +20% faster', 'Enemigos +20% rápidos'),
      trilingual('Inimigos +35% velozes', 'Enemies +35% faster', 'Enemigos +35% rápidos'),
    ],
  },
  {
    id: 'gemfinder',
    cat: 'loot',
    max: 3,
    name: trilingual('Faro Precioso', 'Gem Sense', 'Olfato Precioso'),
    desc: [
      trilingual(
        'Cenouras preciosas bem mais comuns',
        'Precious carrots far more common',
        'Zanahorias preciosas mucho más comunes',
      ),
      trilingual('Preciosas 1,8× mais comuns', 'Precious 1.8× more common', 'Preciosas 1,8× más comunes'),
      trilingual('Preciosas 2,4× mais comuns', 'Precious 2.4× more common', 'Preciosas 2,4× más comunes'),
    ],
    bad: [
      trilingual('Plataformas 5% estreitas', 'Platforms 5% narrower', 'Plataformas 5% estrechas'),
      trilingual('Plataformas 10% estreitas', 'Platforms 10% narrower', 'Plataformas 10% estrechas'),
      trilingual('Plataformas 15% estreitas', 'Platforms 15% narrower', 'Plataformas 15% estrechas'),
    ],
  },
  {
    id: 'feast',
    cat: 'loot',
    max: 3,
    name: trilingual('Febre da Colheita', 'Harvest Fever', 'Fiebre de Cosecha'),
    desc: [
      trilingual(
        'Até 3 cenouras por plataforma',
        'Up to 3 carrots per platform',
        'Hasta 3 zanahorias por plataforma',
      ),
      trilingual(
        'Até 4 cenouras por plataforma',
        'Up to 4 carrots per platform',
        'Hasta 4 zanahorias por plataforma',
      ),
      trilingual(
        'Até 5 cenouras; raras podem vir em dupla',
        'Up to 5 carrots; rare ones may come in pairs',
        'Hasta 5 zanahorias; las raras pueden venir en pareja',
      ),
    ],
    bad: [
      trilingual('Inimigos +6% velozes', 'Enemies +6% faster', 'Enemigos +6% rápidos'),
      trilingual('Inimigos +14% velozes', 'Enemies +14% faster', 'Enemigos +14% rápidos'),
      trilingual('Inimigos +22% velozes', 'Enemies +22% faster', 'Enemigos +22% rápidos'),
    ],
  },
  {
    id: 'grimoire',
    cat: 'cosmic',
    max: 1,
    refill: true,
    name: trilingual('Grimório Cósmico', 'Cosmic Grimoire', 'Grimorio Cósmico'),
    desc: [
      trilingual(
        'Próxima escolha abre o baralho todo',
        'Next pick opens the whole deck',
        'La próxima elección abre todo el mazo',
      ),
    ],
    bad: [trilingual('+20% inimigos até lá', '+20% enemies until then', '+20% enemigos hasta entonces')],
  },
  {
    id: 'supernova',
    cat: 'cosmic',
    max: 1,
    refill: true,
    name: trilingual('Supernova', 'Supernova', 'Supernova'),
    desc: [
      trilingual(
        'Ao cair, explode inimigos e te lança',
        'On a fall, blasts enemies and launches you',
        'Al caer, explota enemigos y te lanza',
      ),
    ],
    bad: [
      trilingual('Queima as cenouras da tela', 'Burns on-screen carrots', 'Quema las zanahorias en pantalla'),
    ],
  },
  {
    id: 'bag',
    cat: 'loot',
    max: 1,
    treasure: true,
    name: trilingual('Bolsa de Cenouras', 'Carrot Bag', 'Bolsa de Zanahorias'),
    desc: [trilingual('+25 cenouras laranjas', '+25 orange carrots', '+25 zanahorias naranjas')],
  },
  {
    id: 'chest',
    cat: 'loot',
    max: 1,
    treasure: true,
    minAlt: 1600,
    name: trilingual('Baú Precioso', 'Precious Chest', 'Cofre Precioso'),
    desc: [
      trilingual(
        '+25 laranjas, 2 rubis, 1 esmeralda, 1 diamante',
        '+25 orange, 2 rubies, 1 emerald, 1 diamond',
        '+25 naranjas, 2 rubíes, 1 esmeralda, 1 diamante',
      ),
    ],
  },
  {
    id: 'vault',
    cat: 'cosmic',
    max: 1,
    treasure: true,
    minAlt: 2400,
    name: trilingual('Cofre Cósmico', 'Cosmic Vault', 'Bóveda Cósmica'),
    desc: [
      trilingual(
        '+40 laranjas, 4 rubis, 6 esmeraldas, 2 diamantes',
        '+40 orange, 4 rubies, 6 emeralds, 2 diamonds',
        '+40 naranjas, 4 rubíes, 6 esmeraldas, 2 diamantes',
      ),
    ],
  },
  {
    id: 'gravity',
    cat: 'move',
    max: 3,
    name: trilingual('Salto Gravitacional', 'Gravity Leap', 'Salto Gravitacional'),
    desc: [
      trilingual('PERFECT pula +8% mais alto', 'PERFECT jumps +8% higher', 'PERFECT salta +8% más'),
      trilingual('PERFECT pula +16% mais alto', 'PERFECT jumps +16% higher', 'PERFECT salta +16% más'),
      trilingual('PERFECT +25% e FEVER +1 s', 'PERFECT +25%, FEVER +1 s', 'PERFECT +25% y FEVER +1 s'),
    ],
    bad: [
      trilingual('Pouso fora do centro -2%', 'Off-center jumps -2%', 'Fuera del centro -2%'),
      trilingual('Fora do centro -3,5%', 'Off-center -3.5%', 'Fuera del centro -3,5%'),
      trilingual('Fora do centro -5%', 'Off-center -5%', 'Fuera del centro -5%'),
    ],
  },
  {
    id: 'phase',
    cat: 'move',
    max: 2,
    name: trilingual('Passo Fantasma', 'Phase Step', 'Paso Fantasma'),
    desc: [
      trilingual(
        'Intocável por 0,6 s ao saltar de cada plataforma',
        'Untouchable for 0.6 s after each platform jump',
        'Intocable 0,6 s al saltar de cada plataforma',
      ),
      trilingual(
        'Intocável por 1 s ao saltar de cada plataforma',
        'Untouchable for 1 s after each platform jump',
        'Intocable 1 s al saltar de cada plataforma',
      ),
    ],
    bad: [
      trilingual(
        'Ondas com +1 inimigo ao mesmo tempo na tela',
        'Waves bring +1 enemy on screen at once',
        'Oleadas con +1 enemigo a la vez en pantalla',
      ),
      trilingual(
        'Ondas com até +2 inimigos ao mesmo tempo na tela',
        'Waves bring up to +2 enemies on screen at once',
        'Oleadas con hasta +2 enemigos a la vez en pantalla',
      ),
    ],
  },
  {
    id: 'charge',
    cat: 'move',
    max: 2,
    name: trilingual('Salto Carregado', 'Charged Jump', 'Salto Cargado'),
    desc: [
      trilingual('Pulo +40% a cada 30 s', 'Jump +40% every 30 s', 'Salto +40% cada 30 s'),
      trilingual('Pulo +60% a cada 20 s', 'Jump +60% every 20 s', 'Salto +60% cada 20 s'),
    ],
    bad: [
      trilingual(
        'Depois, queda 15% mais pesada até pousar',
        'Then a 15% heavier fall until landing',
        'Luego caída 15% más pesada hasta aterrizar',
      ),
      trilingual(
        'Depois, queda 30% mais pesada até pousar',
        'Then a 30% heavier fall until landing',
        'Luego caída 30% más pesada hasta aterrizar',
      ),
    ],
  },
  {
    id: 'seismic',
    cat: 'move',
    max: 2,
    name: trilingual('Pouso Sísmico', 'Seismic Landing', 'Aterrizaje Sísmico'),
    desc: [
      trilingual(
        'Ao pousar com inimigo por perto, solta onda que expulsa os inimigos ao redor (45 s)',
        'Landing with an enemy nearby releases a wave that blasts nearby enemies away (45 s)',
        'Al aterrizar con un enemigo cerca, suelta una onda que expulsa a los enemigos (45 s)',
      ),
      trilingual(
        'Recarga 35 s; os inimigos afastados explodem logo depois',
        '35 s recharge; the repelled enemies explode right after',
        'Recarga 35 s; los enemigos expulsados explotan enseguida',
      ),
    ],
    bad: [
      trilingual('Inimigos +15% mais rápidos', 'Enemies +15% faster', 'Enemigos +15% más rápidos'),
      trilingual('Inimigos +20% mais rápidos', 'Enemies +20% faster', 'Enemigos +20% más rápidos'),
    ],
  },
  {
    id: 'thorns',
    cat: 'defense',
    max: 3,
    name: trilingual('Casco Espinhoso', 'Thorn Shell', 'Caparazón Espinoso'),
    desc: [
      trilingual(
        'Escudo quebrado deixa você invulnerável por 7 s',
        'A broken shield makes you invulnerable for 7 s',
        'Un escudo roto te hace invulnerable 7 s',
      ),
      trilingual(
        'Escudo quebrado explode todos os inimigos da tela',
        'A broken shield blows up every enemy on screen',
        'Un escudo roto explota todos los enemigos en pantalla',
      ),
      trilingual(
        'Só 1 escudo, mas ele volta 2 min depois de quebrar',
        'Only 1 shield, but it returns 2 min after breaking',
        'Solo 1 escudo, pero vuelve 2 min después de romperse',
      ),
    ],
    bad: [
      trilingual('Máximo de 2 escudos', 'Max 2 shields', 'Máximo 2 escudos'),
      trilingual(
        'Inimigos vão em direção ao escudo',
        'Enemies head for the shield',
        'Los enemigos van hacia el escudo',
      ),
      trilingual(
        'Campo de Força não aparece mais',
        'Force Field no longer appears',
        'Campo de Fuerza ya no aparece',
      ),
    ],
  },
  {
    id: 'jammer',
    cat: 'defense',
    max: 2,
    name: trilingual('Barreira de Frequência', 'Frequency Jammer', 'Barrera de Frecuencia'),
    desc: [
      trilingual(
        'Drones perdem sua mira após 2 s',
        'Drones lose your trail after 2 s',
        'Drones pierden tu rastro tras 2 s',
      ),
      trilingual(
        'Drones perdem a mira após 1,2 s',
        'Drones lose your trail after 1.2 s',
        'Drones pierden tu rastro tras 1,2 s',
      ),
    ],
    bad: [trilingual('Inimigos +15% velozes', 'Enemies +15% faster', 'Enemigos +15% rápidos')],
  },
  {
    id: 'bastion',
    cat: 'defense',
    max: 1,
    minAlt: 2000,
    name: trilingual('Bastião Guardião', 'Guardian Bastion', 'Bastión Guardián'),
    desc: [
      trilingual(
        'Lendária: salva de 1 queda e afasta inimigos',
        'Legendary: saves 1 fall, repels enemies',
        'Legendaria: salva 1 caída y repele',
      ),
    ],
    bad: [trilingual('Custa 100 cenouras da partida', 'Costs 100 run carrots', 'Cuesta 100 zanahorias')],
  },
  {
    id: 'siphon',
    cat: 'loot',
    max: 2,
    name: trilingual('Sifão de Energia', 'Energy Siphon', 'Sifón de Energía'),
    desc: [
      trilingual(
        'A cada 50 cenouras, recargas -1 s (mín. 15 s)',
        'Every 50 carrots, recharges -1 s (min 15 s)',
        'Cada 50 zanahorias, recargas -1 s (mín. 15 s)',
      ),
      trilingual(
        'A cada 40 cenouras, recargas -2 s (mín. 15 s)',
        'Every 40 carrots, recharges -2 s (min 15 s)',
        'Cada 40 zanahorias, recargas -2 s (mín. 15 s)',
      ),
    ],
    bad: [
      trilingual(
        'Queima 25 dessas cenouras; estrelas -25%',
        'Burns 25 of them; stars -25%',
        'Quema 25 de ellas; estrellas -25%',
      ),
      trilingual(
        'Queima 10 dessas cenouras; estrelas -45%',
        'Burns 10 of them; stars -45%',
        'Quema 10 de ellas; estrellas -45%',
      ),
    ],
  },
  {
    id: 'anomaly',
    cat: 'cosmic',
    max: 2,
    name: trilingual('Anomalia Quântica', 'Quantum Anomaly', 'Anomalía Cuántica'),
    desc: [
      trilingual(
        'Plataformas móveis +10 px mais largas',
        'Moving platforms +10 px wider',
        'Plataformas móviles +10 px más anchas',
      ),
      trilingual(
        'Plataformas móveis +20 px mais largas',
        'Moving platforms +20 px wider',
        'Plataformas móviles +20 px más anchas',
      ),
    ],
    bad: [
      trilingual('Inimigos +10% velozes', 'Enemies +10% faster', 'Enemigos +10% rápidos'),
      trilingual('Inimigos +20% velozes', 'Enemies +20% faster', 'Enemigos +20% rápidos'),
    ],
  },
  {
    id: 'pact',
    cat: 'cosmic',
    max: 1,
    refill: true,
    name: trilingual('Pacto Cósmico', 'Cosmic Pact', 'Pacto Cósmico'),
    desc: [
      trilingual('+500 pontos e +10 cenouras', '+500 score, +10 carrots', '+500 puntos y +10 zanahorias'),
    ],
    bad: [
      trilingual(
        'Inimigos +5% velozes, acumula',
        'Enemies +5% faster, stacks',
        'Enemigos +5% rápidos, acumula',
      ),
    ],
  },
  {
    id: 'slingshot',
    cat: 'move',
    max: 2,
    name: trilingual('Fisga Quântica', 'Quantum Sling', 'Honda Cuántica'),
    desc: [
      trilingual(
        'Molas +20%, estilingue mais alto, PERFECT +30% fácil',
        'Springs +20%, higher sling, PERFECT 30% easier',
        'Muelles +20%, honda más alta, PERFECT 30% fácil',
      ),
      trilingual(
        'Molas +35% e estilingue mais alto',
        'Springs +35%, higher sling',
        'Muelles +35% y honda más alta',
      ),
    ],
    bad: [
      trilingual('Plataformas normais -8%', 'Normal platforms -8%', 'Plataformas normales -8%'),
      trilingual('Plataformas normais -16%', 'Normal platforms -16%', 'Plataformas normales -16%'),
    ],
  },
  {
    id: 'vortex',
    cat: 'defense',
    max: 2,
    name: trilingual('Vórtice Protetor', 'Warp Bastion', 'Vórtice Protector'),
    desc: [
      trilingual(
        'Ao sair do portal ou levar um golpe, todos os inimigos da tela explodem',
        'Leaving a portal or taking a hit blows up every enemy on screen',
        'Al salir del portal o recibir un golpe, explotan todos los enemigos en pantalla',
      ),
      trilingual(
        'Pegar carta de escudo também limpa a tela',
        'Taking a shield card also clears the screen',
        'Tomar carta de escudo también limpia',
      ),
    ],
    bad: [
      trilingual(
        '+1 inimigo ao mesmo tempo na tela',
        '+1 enemy on screen at once',
        '+1 enemigo a la vez en pantalla',
      ),
    ],
  },
  {
    id: 'alchemy',
    cat: 'loot',
    max: 2,
    name: trilingual('Alquimia Cósmica', 'Cosmic Alchemy', 'Alquimia Cósmica'),
    desc: [
      trilingual('Gema rara a cada 100 m', 'Rare gem every 100 m', 'Gema rara cada 100 m'),
      trilingual('Gema rara a cada 60 m', 'Rare gem every 60 m', 'Gema rara cada 60 m'),
    ],
    bad: [
      trilingual(
        'Cenouras laranjas -25% pontos',
        'Orange carrots -25% score',
        'Zanahorias naranjas -25% puntos',
      ),
      trilingual(
        'Cenouras laranjas -40% pontos',
        'Orange carrots -40% score',
        'Zanahorias naranjas -40% puntos',
      ),
    ],
  },
  {
    id: 'angel',
    cat: 'cosmic',
    max: 1,
    minAlt: 1200,
    name: trilingual('Anjo da Guarda', 'Guardian Angel', 'Ángel Guardián'),
    desc: [
      trilingual(
        'Lendária: plataforma dourada 2× mais e +1 escudo',
        'Legendary: golden platform 2× more, +1 shield',
        'Legendaria: plataforma dorada 2× y +1 escudo',
      ),
    ],
    bad: [
      trilingual(
        'Após o resgate, inimigos +15% por 100 m',
        'After a rescue, enemies +15% for 100 m',
        'Tras el rescate, enemigos +15% por 100 m',
      ),
    ],
  },
]
