/*
 * Supplies the static table of badge ladders: each family names one counter, the texts that
 * describe it and a rising list of targets. The counters themselves are filled elsewhere.
 * `finishedRun.ts` turns a finished run into amounts and best values, and
 * `recordAchievementCounters` in `record.ts` stores them under the same metric names used here,
 * then compares counters with targets. Nothing here changes while the game runs, and one target is
 * read from `collectionTotals` when the module loads. Metric names and badge ids both end up as
 * keys in the player's stored record, so they have to stay stable, while targets and texts can
 * change.
 */
import { type LocalizedString, trilingual } from '#shell/languages.ts'
import { collectionTotals } from './collection.ts'

/** Badges that share a counter, with increasing targets. */
export interface AchievementFamily {
  /**
   * Key of the counter in `AchievementRecord.counters`. It is a plain string, so a misspelt name
   * still compiles, but its counter reads as 0 and its badges are never earned. Some keys are
   * built at run time: `recordRunAchievements` writes `${style}Runs`, which gives `offRuns`,
   * `pixelRuns` and `crtRuns`. Whether a counter is a sum or a best value is decided by the
   * caller, not here. Two runs of 100 m leave `height` at 100, short of the first target of 150,
   * but two runs with 4 PERFECT landings bring `perfects` to 8, which passes the first target of
   * 7.
   */
  metric: string
  /**
   * Group number, from 0 to 4 in this table, with the families listed in ascending order. Group 0
   * holds only reach. Group 1 holds landings, FEVER, climbing without a hit and stars, group 2
   * holds cards, rerolls and treasures, and group 3 holds carrots, accessories and skins. Group 4
   * holds finished runs, play time, visual styles, sharing, rankings and platforms. The type
   * accepts any number, so the compiler won't notice a value outside this range. Awarding doesn't
   * depend on the group: `unlockReached` looks only at a badge's id, metric and target, so moving
   * a family changes no player's progress.
   */
  category: number
  /** The first badge's picture number. The next badges use the numbers after it. */
  art: number
  /** The rule's text before the target; `unit` is the text after it. */
  label: LocalizedString
  /**
   * Shared by every tier, so it has to read well after each target: 'Reach in one run', 150 and
   * 'm' form one rule. A singular unit such as 'run' in `offRuns` fits only because the single
   * target there is 1, and a second, higher tier would need a plural. Numbers inside a label are
   * not targets. 'Pass 300 m in CRT' describes the `stats.height >= 300` check in
   * `recordRunAchievements`, which adds 1 to the counter, so the label and that check have to
   * change together. The texts are passed in the order Portuguese, English, Spanish, and swapped
   * strings would still compile.
   */
  unit: LocalizedString
  /**
   * Order matters, because a badge's picture number is `art` plus its position. `perfects` starts
   * at 20 and has 6 tiers, so it uses 20 to 25, and `streak` starts at 26. A tier inserted in the
   * middle therefore shifts the pictures after it, and an extra one at the end usually runs into
   * the next family's numbers. Each tier is checked on its own, so one run can earn several: a
   * first run of 260 m passes 150 and 250 but not 350, and earns two badges. The number in an id
   * need not equal the target: 'height-50' needs 150.
   */
  tiers: readonly AchievementTier[]
}

/** Don't change an id, even if its target changes: players' earned badges are stored by id. */
type AchievementTier = readonly [id: string, target: number, pt: string, en: string, es: string]

/**
 * A badge is earned as soon as its counter equals the target, so exactly 3 rubies are enough for
 * 'ruby-1'. Lowering a target awards the badge at the next count, whatever counter that call
 * updates, and raising one takes nothing away from players who already earned it. Some counters
 * have a ceiling that targets must respect. `uniqueCards` and `maxCards` count rows of
 * `cardTable`, and `maxCards` skips refills, treasures and cards with a single level, so a target
 * above the number of matching cards could never be reached. The last accessory target follows
 * `collectionTotals.items` for the same reason: it moves with the collection.
 */
export const achievementFamilies: readonly AchievementFamily[] = [
  {
    metric: 'height',
    category: 0,
    art: 0,
    label: trilingual('Alcance em uma partida', 'Reach in one run', 'Alcanza en una partida'),
    unit: trilingual('m', 'm', 'm'),
    tiers: [
      ['height-50', 150, 'Primeiro horizonte', 'First horizon', 'Primer horizonte'],
      ['height-100', 250, 'Acima dos telhados', 'Above the rooftops', 'Sobre los tejados'],
      ['height-200', 350, 'Entre nuvens', 'Among clouds', 'Entre nubes'],
      ['height-300', 450, 'Ar rarefeito', 'Thin air', 'Aire ligero'],
      ['height-500', 600, 'Torre de vento', 'Wind tower', 'Torre de viento'],
      ['height-750', 750, 'Rumo às estrelas', 'Toward the stars', 'Hacia las estrellas'],
      ['height-1000', 1000, 'Órbita pessoal', 'Personal orbit', 'Órbita propia'],
      ['height-1500', 1500, 'Além da atmosfera', 'Beyond the atmosphere', 'Más allá de la atmósfera'],
      ['height-2000', 2000, 'Viajante sideral', 'Space traveller', 'Viajero espacial'],
      ['height-2500', 2500, 'Rastro de cometa', 'Comet trail', 'Rastro de cometa'],
      ['height-3000', 3000, 'Explorador cósmico', 'Cosmic explorer', 'Explorador cósmico'],
      ['height-3500', 3500, 'Entre galáxias', 'Between galaxies', 'Entre galaxias'],
      ['height-4000', 4000, 'Luz distante', 'Distant light', 'Luz distante'],
      ['height-4500', 4500, 'Constelação viva', 'Living constellation', 'Constelación viva'],
      ['height-5000', 5000, 'Pioneiro do vazio', 'Void pioneer', 'Pionero del vacío'],
      ['height-6000', 6000, 'Horizonte profundo', 'Deep horizon', 'Horizonte profundo'],
      ['height-7500', 7500, 'Além da luz', 'Beyond light', 'Más allá de la luz'],
      ['height-10000', 10000, 'Lenda da torre', 'Tower legend', 'Leyenda de la torre'],
      ['height-15000', 15000, 'Fronteira impossível', 'Final frontier', 'Última frontera'],
      ['height-20000', 20000, 'Eterno escalador', 'Eternal climber', 'Escalador eterno'],
    ],
  },
  {
    metric: 'perfects',
    category: 1,
    art: 20,
    label: trilingual('Some pousos PERFECT', 'Total PERFECT landings', 'Suma aterrizajes PERFECT'),
    unit: trilingual('pousos', 'landings', 'aterrizajes'),
    tiers: [
      ['perfects-1', 7, 'Pouso perfeito', 'Perfect landing', 'Aterrizaje perfecto'],
      ['perfects-10', 25, 'Mira fina', 'Fine aim', 'Puntería fina'],
      ['perfects-50', 60, 'Ritmo preciso', 'Precise rhythm', 'Ritmo preciso'],
      ['perfects-100', 100, 'Mestre do centro', 'Centre master', 'Maestro del centro'],
      ['perfects-250', 250, 'Pés de precisão', 'Precision paws', 'Patas precisas'],
      ['perfects-500', 500, 'Arte do pouso', 'Landing artistry', 'Arte del aterrizaje'],
    ],
  },
  {
    metric: 'streak',
    category: 1,
    art: 26,
    label: trilingual('Faça PERFECT seguidos', 'Consecutive PERFECTs', 'Haz PERFECT seguidos'),
    unit: trilingual('seguidos', 'in a row', 'seguidos'),
    tiers: [
      ['streak-3', 4, 'Trinca precisa', 'Perfect trio', 'Trío perfecto'],
      ['streak-5', 6, 'Sequência quente', 'Hot streak', 'Racha caliente'],
      ['streak-10', 10, 'Sem desviar', 'Unwavering', 'Sin desviarse'],
      ['streak-15', 15, 'Concentração absoluta', 'Absolute focus', 'Concentración absoluta'],
    ],
  },
  {
    metric: 'fever',
    category: 1,
    art: 30,
    label: trilingual('Ative FEVER', 'Activate FEVER', 'Activa FEVER'),
    unit: trilingual('vezes', 'times', 'veces'),
    tiers: [
      ['fever-1', 3, 'Aquecimento', 'Warm-up', 'Calentamiento'],
      ['fever-10', 15, 'Zorbo em chamas', 'Zorbo ablaze', 'Zorbo en llamas'],
      ['fever-50', 50, 'Febre recorrente', 'Recurring fever', 'Fiebre recurrente'],
      ['fever-100', 100, 'Sol da torre', 'Tower sun', 'Sol de la torre'],
    ],
  },
  {
    metric: 'cleanHeight',
    category: 1,
    art: 34,
    label: trilingual(
      'Suba sem sofrer golpe em uma partida',
      'Climb without a hit in one run',
      'Sube sin golpes en una partida',
    ),
    unit: trilingual('m', 'm', 'm'),
    tiers: [
      ['cleanHeight-100', 200, 'Intocado', 'Untouched', 'Intacto'],
      ['cleanHeight-300', 400, 'Passos seguros', 'Safe steps', 'Pasos seguros'],
      ['cleanHeight-500', 700, 'Sem um arranhão', 'Not a scratch', 'Sin un rasguño'],
      ['cleanHeight-1000', 1000, 'Esquiva lendária', 'Legendary evasion', 'Evasión legendaria'],
    ],
  },
  {
    metric: 'stars',
    category: 1,
    art: 38,
    label: trilingual('Colete estrelas', 'Collect stars', 'Recoge estrellas'),
    unit: trilingual('estrelas', 'stars', 'estrellas'),
    tiers: [
      ['stars-10', 25, 'Colecionador de luz', 'Light collector', 'Coleccionista de luz'],
      ['stars-100', 100, 'Céu de bolso', 'Pocket sky', 'Cielo de bolsillo'],
    ],
  },
  {
    metric: 'picks',
    category: 2,
    art: 40,
    label: trilingual('Escolha cartas', 'Choose cards', 'Elige cartas'),
    unit: trilingual('cartas', 'cards', 'cartas'),
    tiers: [
      ['picks-1', 5, 'Primeira escolha', 'First choice', 'Primera elección'],
      ['picks-10', 20, 'Aprendiz de cartas', 'Card apprentice', 'Aprendiz de cartas'],
      ['picks-50', 50, 'Leitor do cosmos', 'Cosmic reader', 'Lector cósmico'],
      ['picks-100', 100, 'Biblioteca viva', 'Living library', 'Biblioteca viva'],
      ['picks-250', 250, 'Mestre do grimório', 'Grimoire master', 'Maestro del grimorio'],
    ],
  },
  {
    metric: 'uniqueCards',
    category: 2,
    art: 45,
    label: trilingual(
      'Escolha cartas diferentes ao longo das partidas',
      'Choose different cards across runs',
      'Elige cartas distintas entre partidas',
    ),
    unit: trilingual('tipos', 'types', 'tipos'),
    tiers: [
      ['uniqueCards-4', 6, 'Primeiro capítulo', 'First chapter', 'Primer capítulo'],
      ['uniqueCards-8', 8, 'Baralho variado', 'Varied deck', 'Mazo variado'],
      ['uniqueCards-16', 16, 'Meio grimório', 'Half a grimoire', 'Medio grimorio'],
      ['uniqueCards-24', 24, 'Quase completo', 'Almost complete', 'Casi completo'],
      ['uniqueCards-32', 32, 'Todas as páginas', 'Every page', 'Todas las páginas'],
    ],
  },
  {
    metric: 'maxCards',
    category: 2,
    art: 50,
    label: trilingual(
      'Maximize cartas de nível na mesma partida',
      'Max levelled cards in one run',
      'Maximiza cartas de nivel en una partida',
    ),
    unit: trilingual('cartas', 'cards', 'cartas'),
    tiers: [
      ['maxCards-1', 1, 'Poder completo', 'Full power', 'Poder completo'],
      ['maxCards-3', 3, 'Três especialidades', 'Three specialties', 'Tres especialidades'],
      ['maxCards-6', 6, 'Construção madura', 'Mature build', 'Build madura'],
      ['maxCards-10', 10, 'Build magistral', 'Masterful build', 'Build magistral'],
    ],
  },
  {
    metric: 'rerolls',
    category: 2,
    art: 54,
    label: trilingual('Use trocas pagas', 'Use paid rerolls', 'Usa cambios pagados'),
    unit: trilingual('trocas', 'rerolls', 'cambios'),
    tiers: [
      ['rerolls-1', 2, 'Nova mão', 'New hand', 'Nueva mano'],
      ['rerolls-5', 5, 'Destino refeito', 'Rewritten destiny', 'Destino reescrito'],
      ['rerolls-25', 20, 'Jogador do destino', 'Fate player', 'Jugador del destino'],
    ],
  },
  {
    metric: 'treasures',
    category: 2,
    art: 57,
    label: trilingual('Escolha cartas de tesouro', 'Choose treasure cards', 'Elige cartas de tesoro'),
    unit: trilingual('tesouros', 'treasures', 'tesoros'),
    tiers: [
      ['treasures-1', 1, 'Baú aberto', 'Open chest', 'Cofre abierto'],
      ['treasures-10', 10, 'Caçador de tesouros', 'Treasure hunter', 'Cazador de tesoros'],
      ['treasures-50', 20, 'Fortuna cósmica', 'Cosmic fortune', 'Fortuna cósmica'],
    ],
  },
  {
    metric: 'orange',
    category: 3,
    art: 60,
    label: trilingual('Colete cenouras laranjas', 'Collect orange carrots', 'Recoge zanahorias naranjas'),
    unit: trilingual('cenouras', 'carrots', 'zanahorias'),
    tiers: [
      ['orange-75', 100, 'Primeira colheita', 'First harvest', 'Primera cosecha'],
      ['orange-250', 300, 'Horta portátil', 'Portable garden', 'Huerto portátil'],
      ['orange-500', 600, 'Cesta cheia', 'Full basket', 'Cesta llena'],
      ['orange-1000', 1200, 'Plantação celeste', 'Celestial plantation', 'Plantación celestial'],
      ['orange-5000', 6000, 'Fazenda estelar', 'Star farm', 'Granja estelar'],
      ['orange-10000', 12000, 'Império da cenoura', 'Carrot empire', 'Imperio de zanahorias'],
    ],
  },
  {
    metric: 'ruby',
    category: 3,
    art: 66,
    label: trilingual('Colete cenouras de rubi', 'Collect ruby carrots', 'Recoge zanahorias de rubí'),
    unit: trilingual('rubis', 'rubies', 'rubíes'),
    tiers: [
      ['ruby-1', 3, 'Brilho de rubi', 'Ruby shine', 'Brillo de rubí'],
      ['ruby-10', 15, 'Bolso vermelho', 'Red pocket', 'Bolsillo rojo'],
      ['ruby-50', 75, 'Tesouro rubro', 'Crimson treasure', 'Tesoro carmesí'],
    ],
  },
  {
    metric: 'emerald',
    category: 3,
    art: 69,
    label: trilingual(
      'Colete cenouras de esmeralda',
      'Collect emerald carrots',
      'Recoge zanahorias de esmeralda',
    ),
    unit: trilingual('esmeraldas', 'emeralds', 'esmeraldas'),
    tiers: [
      ['emerald-1', 3, 'Verde precioso', 'Precious green', 'Verde precioso'],
      ['emerald-10', 15, 'Bosque de cristal', 'Crystal forest', 'Bosque de cristal'],
      ['emerald-50', 75, 'Jardim de esmeraldas', 'Emerald garden', 'Jardín de esmeraldas'],
    ],
  },
  {
    metric: 'diamond',
    category: 3,
    art: 72,
    label: trilingual(
      'Colete cenouras de diamante',
      'Collect diamond carrots',
      'Recoge zanahorias de diamante',
    ),
    unit: trilingual('diamantes', 'diamonds', 'diamantes'),
    tiers: [
      ['diamond-1', 3, 'Primeiro diamante', 'First diamond', 'Primer diamante'],
      ['diamond-10', 15, 'Luz lapidada', 'Polished light', 'Luz pulida'],
      ['diamond-50', 75, 'Constelação de diamantes', 'Diamond constellation', 'Constelación de diamantes'],
    ],
  },
  {
    metric: 'items',
    category: 3,
    art: 75,
    label: trilingual('Possua acessórios', 'Own accessories', 'Posee accesorios'),
    unit: trilingual('itens', 'items', 'objetos'),
    tiers: [
      ['items-1', 1, 'Novo acessório', 'New accessory', 'Nuevo accesorio'],
      ['items-6', 6, 'Coleção estilosa', 'Stylish collection', 'Colección elegante'],
      ['items-24', collectionTotals.items, 'Guarda-roupa completo', 'Complete wardrobe', 'Armario completo'],
    ],
  },
  {
    metric: 'skins',
    category: 3,
    art: 78,
    label: trilingual('Possua skins', 'Own skins', 'Posee skins'),
    unit: trilingual('skins', 'skins', 'skins'),
    tiers: [
      ['skins-1', 1, 'Nova pelagem', 'New coat', 'Nuevo pelaje'],
      ['skins-6', 6, 'Paleta de pelagens', 'Coat palette', 'Paleta de pelajes'],
    ],
  },
  {
    metric: 'classicRuns',
    category: 4,
    art: 80,
    label: trilingual('Termine partidas no Clássico', 'Finish Classic runs', 'Termina partidas Clásicas'),
    unit: trilingual('partidas', 'runs', 'partidas'),
    tiers: [
      ['classicRuns-1', 3, 'Clássico de estreia', 'Classic debut', 'Debut clásico'],
      ['classicRuns-10', 10, 'Veterano clássico', 'Classic veteran', 'Veterano clásico'],
      ['classicRuns-50', 50, 'Tradição arcade', 'Arcade tradition', 'Tradición arcade'],
      ['classicRuns-100', 100, 'Ícone clássico', 'Classic icon', 'Icono clásico'],
    ],
  },
  {
    metric: 'advRuns',
    category: 4,
    art: 84,
    label: trilingual('Termine partidas no Roguelike', 'Finish Roguelike runs', 'Termina partidas Roguelike'),
    unit: trilingual('partidas', 'runs', 'partidas'),
    tiers: [
      ['advRuns-1', 2, 'Uma aventura', 'An adventure', 'Una aventura'],
      ['advRuns-10', 10, 'Aventureiro regular', 'Regular adventurer', 'Aventurero habitual'],
      ['advRuns-50', 50, 'Viajante incansável', 'Tireless traveller', 'Viajero incansable'],
      ['advRuns-100', 100, 'Lenda roguelike', 'Roguelike legend', 'Leyenda roguelike'],
    ],
  },
  {
    metric: 'playSeconds',
    category: 4,
    art: 88,
    label: trilingual('Some tempo ativo de jogo', 'Accumulate active play time', 'Suma tiempo activo'),
    unit: trilingual('segundos', 'seconds', 'segundos'),
    tiers: [
      [
        'playSeconds-300',
        600,
        'Cinco minutos na torre',
        'Five minutes on the tower',
        'Cinco minutos en la torre',
      ],
      ['playSeconds-1800', 1800, 'Meia hora de jornada', 'Half-hour journey', 'Media hora de viaje'],
      ['playSeconds-7200', 7200, 'Duas horas de saltos', 'Two hours of jumps', 'Dos horas de saltos'],
    ],
  },
  {
    metric: 'offRuns',
    category: 4,
    art: 92,
    label: trilingual(
      'Passe de 300 m no estilo Padrão',
      'Pass 300 m in Default style',
      'Supera 300 m con estilo Normal',
    ),
    unit: trilingual('partida', 'run', 'partida'),
    tiers: [['offRuns-1', 1, 'Traço original', 'Original stroke', 'Trazo original']],
  },
  {
    metric: 'pixelRuns',
    category: 4,
    art: 93,
    label: trilingual('Passe de 300 m em Pixel Art', 'Pass 300 m in Pixel Art', 'Supera 300 m en Pixel Art'),
    unit: trilingual('partida', 'run', 'partida'),
    tiers: [['pixelRuns-1', 1, 'Alma de pixel', 'Pixel soul', 'Alma de píxel']],
  },
  {
    metric: 'crtRuns',
    category: 4,
    art: 94,
    label: trilingual('Passe de 300 m em CRT', 'Pass 300 m in CRT', 'Supera 300 m en CRT'),
    unit: trilingual('partida', 'run', 'partida'),
    tiers: [['crtRuns-1', 1, 'Memória de tubo', 'Tube memories', 'Recuerdos de tubo']],
  },
  {
    metric: 'shares',
    category: 4,
    art: 95,
    label: trilingual(
      'Compartilhe ou baixe resultados reais',
      'Share or download real results',
      'Comparte o descarga resultados reales',
    ),
    unit: trilingual('resultados', 'results', 'resultados'),
    tiers: [['shares-1', 1, 'Cartão de visita', 'Calling card', 'Tarjeta de visita']],
  },
  {
    metric: 'rankings',
    category: 4,
    art: 97,
    label: trilingual(
      'Envie resultados aceitos ao ranking',
      'Submit accepted ranked results',
      'Envía resultados aceptados al ranking',
    ),
    unit: trilingual('resultado', 'result', 'resultado'),
    tiers: [['rankings-1', 1, 'Meu nome no mundo', 'My name in the world', 'Mi nombre en el mundo']],
  },
  {
    metric: 'platforms',
    category: 4,
    art: 98,
    label: trilingual('Some plataformas visitadas', 'Total visited platforms', 'Suma plataformas visitadas'),
    unit: trilingual('plataformas', 'platforms', 'plataformas'),
    tiers: [
      ['platforms-100', 300, 'Cem degraus', 'A hundred steps', 'Cien escalones'],
      ['platforms-10000', 10000, 'Dez mil degraus', 'Ten thousand steps', 'Diez mil escalones'],
    ],
  },
]
