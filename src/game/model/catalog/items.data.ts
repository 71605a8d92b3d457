import type { Tier } from './prices.ts'

/** An item's id and its name in Portuguese, English and Spanish. */
export type ItemRow = readonly [id: string, pt: string, en: string, es: string]

/** Prizes of the season pass: the fur, trail and accessory of each theme. */
export const passItems: readonly ItemRow[] = [
  ['fur_pass_ocean', 'Escamas Peroladas', 'Pearlescent Scales', 'Escamas Nacaradas'],
  ['trail_pass_ocean', 'Bolhas & Algas Cantantes', 'Singing Bubbles & Kelp', 'Burbujas y Algas Cantoras'],
  ['pass_ocean_crown', 'Tiara do Arrecife Real', 'Royal Reef Tiara', 'Tiara del Arrecife Real'],
  ['fur_pass_fairy', 'Crina de Unicórnio', 'Unicorn Mane', 'Crin de Unicornio'],
  ['trail_pass_fairy', 'Pó de Pirlimpimpim', 'Pixie Dust', 'Polvo de Hadas'],
  ['pass_fairy_horn', 'Chifre Espiral Real', 'Royal Spiral Horn', 'Cuerno Espiral Real'],
  ['fur_pass_dino', 'Couro Fóssil de T-Rex', 'T-Rex Fossil Hide', 'Piel Fósil de T-Rex'],
  [
    'trail_pass_dino',
    'Pegadas & Brasas Vulcânicas',
    'Footprints & Volcanic Embers',
    'Huellas y Brasas Volcánicas',
  ],
  ['pass_dino_fossil', 'Colar de Presas Fósseis', 'Fossil Fang Necklace', 'Collar de Colmillos Fósiles'],
  [
    'fur_pass_rainforest',
    'Plumagem Arara-Canindé',
    'Blue-and-Gold Macaw Plumage',
    'Plumaje de Guacamayo Azul y Oro',
  ],
  [
    'trail_pass_rainforest',
    'Penas da Mata Atlântica',
    'Atlantic Forest Feathers',
    'Plumas de la Mata Atlántica',
  ],
  ['pass_rainforest_crown', 'Penacho do Guardião', "Guardian's Headdress", 'Penacho del Guardián'],
]

/** The furs, accessories and trails of the built-in equipment sets. */
export const setItems: Readonly<Record<Tier, readonly ItemRow[]>> = {
  legend: [
    ['fur_supernova', 'Pelagem Supernova', 'Supernova Fur', 'Pelaje Supernova'],
    ['jetpack', 'Mochila a Jato', 'Jetpack', 'Mochila Propulsora'],
    ['trail_planets', 'Rastro de Planetinhas', 'Tiny Planets Trail', 'Estela de Planetitas'],
    ['fur_ivory', 'Pelagem Marfim Real', 'Royal Ivory Fur', 'Pelaje Marfil Real'],
    ['scepter', 'Cetro do Orbe', 'Orb Scepter', 'Cetro del Orbe'],
    ['trail_royalcoins', 'Rastro de Moedas Imperiais', 'Imperial Coin Trail', 'Estela de Monedas Imperiales'],
    ['fur_dawn', 'Pelagem Aurora Divina', 'Divine Dawn Fur', 'Pelaje Aurora Divina'],
    ['harp', 'Lira Celestial', 'Celestial Lyre', 'Lira Celestial'],
    ['trail_feathers', 'Rastro de Penas de Luz', 'Light Feather Trail', 'Estela de Plumas de Luz'],
  ],
  epic: [
    ['fur_jade', 'Pelagem Jade da Névoa', 'Mist Jade Fur', 'Pelaje Jade de Niebla'],
    ['katana', 'Katana Lua Velada', 'Veiled Moon Katana', 'Katana Luna Velada'],
    ['trail_mist', 'Rastro Corte na Névoa', 'Mist Cut Trail', 'Estela Corte en la Niebla'],
    ['fur_copper', 'Pelagem Cobre Rúnico', 'Runic Copper Fur', 'Pelaje Cobre Rúnico'],
    ['grimoire', 'Grimório Folheante', 'Leafing Grimoire', 'Grimorio Hojeador'],
    ['trail_runes', 'Rastro de Runas', 'Rune Trail', 'Estela de Runas'],
    ['fur_chrome', 'Pelagem Cromada', 'Chrome Fur', 'Pelaje Cromado'],
    ['drone', 'Minidrone Companheiro', 'Companion Mini-Drone', 'Minidron Compañero'],
    ['trail_circuit', 'Rastro de Circuito', 'Circuit Trail', 'Estela de Circuito'],
  ],
  style: [
    ['fur_smoke', 'Pelagem Fumaça de Cachimbo', 'Pipe Smoke Fur', 'Pelaje Humo de Pipa'],
    ['magnifier', 'Lupa de Latão', 'Brass Magnifier', 'Lupa de Latón'],
    ['trail_clues', 'Rastro de Pistas', 'Clue Trail', 'Estela de Pistas'],
    ['fur_raspberry', 'Pelagem Macaron de Framboesa', 'Raspberry Macaron Fur', 'Pelaje Macaron de Frambuesa'],
    ['whisk', 'Batedor Turbilhão', 'Whirl Whisk', 'Batidor Torbellino'],
    ['trail_sprinkles', 'Rastro de Granulado', 'Sprinkle Trail', 'Estela de Grajeas'],
    ['fur_electric', 'Pelagem Azul Elétrico', 'Electric Blue Fur', 'Pelaje Azul Eléctrico'],
    ['skateboard', 'Shape de Skate', 'Skate Deck', 'Tabla de Skate'],
    ['trail_spray', 'Rastro de Spray', 'Spray Paint Trail', 'Estela de Spray'],
  ],
  basic: [
    ['fur_moonpearl', 'Pelagem Pérola de Luar', 'Moonpearl Fur', 'Pelaje Perla de Luna'],
    ['teddy', 'Ursinho Sonequinha', 'Sleepy Teddy', 'Osito Dormilón'],
    ['trail_zzz', 'Rastro Zzz de Luar', 'Moonlit Zzz Trail', 'Estela Zzz de Luna'],
    ['fur_soil', 'Pelagem Terra Fértil', 'Rich Soil Fur', 'Pelaje Tierra Fértil'],
    ['wateringcan', 'Regador de Lata', 'Tin Watering Can', 'Regadera de Lata'],
    ['trail_sprouts', 'Rastro de Brotinhos', 'Sprout Trail', 'Estela de Brotes'],
    ['fur_lime', 'Pelagem Limão Elétrico', 'Electric Lime Fur', 'Pelaje Lima Eléctrica'],
    ['medal', 'Medalha de Campeão', 'Champion Medal', 'Medalla de Campeón'],
    ['trail_track', 'Rastro Pista de Corrida', 'Race Track Trail', 'Estela Pista de Carrera'],
  ],
}

/** Items that every player owns from the start. */
export const starterItems: readonly ItemRow[] = [
  ['bow_blue', 'Laço Azul', 'Blue Bow', 'Lazo Azul'],
  ['bowtie_green', 'Gravatinha Verde', 'Green Bow Tie', 'Pajarita Verde'],
  ['trail_dust', 'Rastro de Poeirinha', 'Dust Trail', 'Estela de Polvo'],
  ['fur_caramel', 'Caramelo Quente', 'Warm Caramel', 'Caramelo Cálido'],
]
