import type { GoalIconKind } from '#game/kit/icons/goalIcons.data.ts'
import { type LocalizedString, trilingual } from '#shell/languages.ts'

/** A how-to-play topic. Operators' changes are stored by its position in the list, so don't reorder the topics. */
export interface HowToTopic {
  icon: GoalIconKind
  title: LocalizedString
  text: LocalizedString
}

export const howToTopicsClassic: readonly HowToTopic[] = [
  {
    icon: 'bolt',
    title: trilingual('Poderes raros', 'Rare powers', 'Poderes raros'),
    text: trilingual(
      'Às vezes um poder aparece no lugar de uma cenoura. O ímã puxa as cenouras, o blaster acerta inimigos, a boia salva de uma queda e as asas do caos fazem voar.',
      'Now and then a power shows up in place of a carrot. The magnet pulls carrots in, the blaster hits enemies, the lifebuoy saves you from a fall and the chaos wings let you fly.',
      'A veces aparece un poder en lugar de una zanahoria. El imán atrae zanahorias, el bláster golpea enemigos, el salvavidas te libra de una caída y las alas del caos te hacen volar.',
    ),
  },
  {
    icon: 'target',
    title: trilingual('É só guiar', 'Just steer', 'Solo tienes que guiarlo'),
    text: trilingual(
      'O Zorbo pula sozinho. Arraste o dedo ou use as setas para levá-lo de uma plataforma à outra.',
      'Zorbo jumps by himself. Drag a finger or use the arrow keys to take him from platform to platform.',
      'Zorbo salta solo. Arrastra el dedo o usa las flechas para llevarlo de una plataforma a otra.',
    ),
  },
  {
    icon: 'platform',
    title: trilingual('Cores das plataformas', 'Platform colors', 'Colores de las plataformas'),
    text: trilingual(
      'As verde-azuladas ficam paradas e somem depois do pulo. As azuis andam de um lado para o outro, as laranjas lançam mais alto, e as roxas e cinzas aguentam dois pulos.',
      'Teal ones stand still and fade after a jump. Blue ones move sideways, orange ones throw you higher, and purple and gray ones hold up for two jumps.',
      'Las verdeazuladas están quietas y se desvanecen tras el salto. Las azules se mueven de lado a lado, las naranjas te lanzan más alto, y las moradas y grises aguantan dos saltos.',
    ),
  },
  {
    icon: 'platform',
    title: trilingual(
      'Estilingue, portal e resgate',
      'Slingshot, portal and rescue',
      'Honda, portal y rescate',
    ),
    text: trilingual(
      'A plataforma verde é um estilingue que mira outra mais acima. A rosa é um portal para bem mais alto. A dourada aparece para resgatar você de uma queda.',
      'The green platform is a slingshot that aims at one further up. The pink one is a portal to a place much higher. The golden one appears to rescue you from a fall.',
      'La plataforma verde es una honda que apunta a otra más arriba. La rosa es un portal a un lugar mucho más alto. La dorada aparece para rescatarte de una caída.',
    ),
  },
  {
    icon: 'star',
    title: trilingual('Cada vez mais difícil', 'Harder with height', 'Cada vez más difícil'),
    text: trilingual(
      'Com a altura, as plataformas ficam menores, mais distantes e se movem mais. Respire e escolha o próximo pouso antes de cair.',
      'The higher you climb, the smaller and farther apart the platforms get, and the more they move. Take a breath and pick your next landing before you fall.',
      'Con la altura, las plataformas son más pequeñas, están más lejos y se mueven más. Respira y elige el próximo aterrizaje antes de caer.',
    ),
  },
  {
    icon: 'carrots',
    title: trilingual('Cenouras', 'Carrots', 'Zanahorias'),
    text: trilingual(
      'As cenouras laranjas dão pontos e enchem seu saldo. As de rubi, esmeralda e diamante são raras e vão para o saldo da loja.',
      'Orange carrots score points and fill your balance. Ruby, emerald and diamond ones are rare and go to your shop balance.',
      'Las zanahorias naranjas dan puntos y llenan tu saldo. Las de rubí, esmeralda y diamante son raras y van al saldo de la tienda.',
    ),
  },
  {
    icon: 'star',
    title: trilingual('PERFECT e FEVER', 'PERFECT and FEVER', 'PERFECT y FEVER'),
    text: trilingual(
      'Pouse no meio da plataforma para um PERFECT. Cada PERFECT seguido aumenta o multiplicador, e uma boa série acende o FEVER, com pontos em dobro.',
      'Land in the middle of a platform for a PERFECT. Each one in a row raises your multiplier, and a good streak sets off FEVER, with double points.',
      'Aterriza en el centro de la plataforma para un PERFECT. Cada PERFECT seguido sube el multiplicador, y una buena racha enciende el FEVER, con puntos dobles.',
    ),
  },
  {
    icon: 'bolt',
    title: trilingual('Inimigos', 'Enemies', 'Enemigos'),
    text: trilingual(
      'Encostar num inimigo empurra você para o lado e freia sua subida. O drone segue seus movimentos: mude de direção para despistá-lo.',
      'Touching an enemy pushes you aside and slows your climb. The drone follows your moves: change direction to shake it off.',
      'Tocar a un enemigo te empuja a un lado y frena tu subida. El dron sigue tus movimientos: cambia de dirección para despistarlo.',
    ),
  },
  {
    icon: 'bolt',
    title: trilingual('Foguete', 'Rocket', 'Cohete'),
    text: trilingual(
      'O foguete sobe com você por alguns segundos. No fim há sempre uma plataforma segura embaixo dos seus pés.',
      'The rocket carries you up for a few seconds. At the end there is always a safe platform beneath your feet.',
      'El cohete te sube durante unos segundos. Al final siempre hay una plataforma segura bajo tus pies.',
    ),
  },
  {
    icon: 'shield',
    title: trilingual('Escudo', 'Shield', 'Escudo'),
    text: trilingual(
      'O escudo absorve uma batida. Depois ele se quebra, e é preciso achar outro.',
      'The shield takes one hit for you. Then it breaks, and you need to find another.',
      'El escudo absorbe un golpe. Luego se rompe, y hay que encontrar otro.',
    ),
  },
  {
    icon: 'shop',
    title: trilingual('Acessórios com poderes', 'Accessories with powers', 'Accesorios con poderes'),
    text: trilingual(
      'Troque cenouras por acessórios na loja. Quanto mais alta a categoria, mais forte o poder que eles dão no modo Clássico.',
      'Spend carrots on accessories in the shop. The higher their tier, the stronger the power they give in Classic.',
      'Cambia zanahorias por accesorios en la tienda. Cuanto más alta la categoría, más fuerte el poder que dan en el modo Clásico.',
    ),
  },
  {
    icon: 'trophy',
    title: trilingual('Ranking', 'Ranking', 'Ranking'),
    text: trilingual(
      'No fim da partida, envie seu nome para o ranking mundial. Os 50 melhores aparecem no Top 50.',
      'When a run is over, send your name to the world ranking. The best fifty are in the Top 50.',
      'Al terminar la partida, envía tu nombre al ranking mundial. Los 50 mejores aparecen en el Top 50.',
    ),
  },
]

export const howToTopicsAdventure: readonly HowToTopic[] = [
  {
    icon: 'book',
    title: trilingual('Poderes das cartas', 'Powers from cards', 'Poderes de las cartas'),
    text: trilingual(
      'Os controles são os mesmos do Clássico. Aqui os poderes vêm das cartas que você escolhe pelo caminho.',
      'You steer as in Classic. Here your powers come from the cards that you pick on the way.',
      'Se controla como en el Clásico. Aquí los poderes vienen de las cartas que eliges en el camino.',
    ),
  },
  {
    icon: 'cards',
    title: trilingual('Quando escolher', 'When you pick', 'Cuándo eliges'),
    text: trilingual(
      'Você começa com uma escolha antes da subida. A próxima vem aos 150 m, e cada uma fica um pouco mais longe da anterior.',
      'You pick once before the climb. The next cards come at 150 m, and each offer is a little farther from the one before.',
      'Eliges una vez antes de subir. Las siguientes cartas llegan a los 150 m, y cada oferta está un poco más lejos de la anterior.',
    ),
  },
  {
    icon: 'cards',
    title: trilingual('Quatro categorias', 'Four categories', 'Cuatro categorías'),
    text: trilingual(
      'Azul é mobilidade, verde é defesa, roxo é coleta e laranja é caos cósmico. Misture as cores ou aposte numa só.',
      'Blue is mobility, green is defense, purple is loot and orange is cosmic chaos. Mix the colors or bet on one.',
      'Azul es movilidad, verde es defensa, morado es botín y naranja es caos cósmico. Mezcla los colores o apuesta por uno.',
    ),
  },
  {
    icon: 'star',
    title: trilingual('Níveis e desvantagens', 'Levels and drawbacks', 'Niveles y desventajas'),
    text: trilingual(
      'Escolher uma carta de novo aumenta o nível dela. Toda carta forte cobra um preço: leia a desvantagem antes de pegar.',
      'Picking a card again raises its level. Every strong card has its price: read the drawback before you take it.',
      'Elegir una carta de nuevo sube su nivel. Toda carta fuerte tiene un precio: lee la desventaja antes de tomarla.',
    ),
  },
  {
    icon: 'cards',
    title: trilingual('Trocar a oferta', 'Reroll the offer', 'Cambiar la oferta'),
    text: trilingual(
      'Não gostou das cartas? Use um dado para trocar todas. O custo em cenouras dobra a cada troca.',
      'None of the cards you wanted? Use a die to reroll them all. The price in carrots doubles each time.',
      '¿No te gustan las cartas? Usa un dado para cambiarlas todas. El costo en zanahorias se duplica cada vez.',
    ),
  },
  {
    icon: 'book',
    title: trilingual('Cartas especiais', 'Special cards', 'Cartas especiales'),
    text: trilingual(
      'Algumas cartas são raras e só aparecem bem no alto. O grimório abre o baralho inteiro para você escolher.',
      'Some cards are rare and show up only high above the ground. The grimoire opens the whole deck to choose from.',
      'Algunas cartas son raras y solo aparecen muy arriba. El grimorio abre el mazo entero para elegir.',
    ),
  },
  {
    icon: 'platform',
    title: trilingual('Metros até a carta', 'Metres to the next card', 'Metros hasta la carta'),
    text: trilingual(
      'O marcador no alto da tela mostra quantos metros faltam para a próxima carta.',
      'The counter at the top of the screen shows how many metres are left to the next card.',
      'El indicador en lo alto de la pantalla muestra cuántos metros faltan para la próxima carta.',
    ),
  },
  {
    icon: 'bolt',
    title: trilingual('Mais inimigos', 'More enemies', 'Más enemigos'),
    text: trilingual(
      'Há mais inimigos do que no Clássico. Cartas de defesa ajudam a chegar longe.',
      'There are more enemies than in Classic. Defense cards help you go far.',
      'Hay más enemigos que en el Clásico. Las cartas de defensa ayudan a llegar lejos.',
    ),
  },
  {
    icon: 'shop',
    title: trilingual('Só o visual', 'Looks only', 'Solo la apariencia'),
    text: trilingual(
      'Neste modo os acessórios são apenas visuais. Quem dá poder são as cartas e as relíquias.',
      'In this mode accessories are just for looks. Your power comes from cards and relics.',
      'En este modo los accesorios son solo visuales. El poder viene de las cartas y las reliquias.',
    ),
  },
  {
    icon: 'carrots',
    title: trilingual('Cenouras preciosas', 'Precious carrots', 'Zanahorias preciosas'),
    text: trilingual(
      'Rubis, esmeraldas e diamantes compram relíquias, roupas e outros itens raros da loja.',
      'Rubies, emeralds and diamonds buy relics, outfits and other rare things in the shop.',
      'Rubíes, esmeraldas y diamantes compran reliquias, trajes y otros artículos raros de la tienda.',
    ),
  },
  {
    icon: 'trophy',
    title: trilingual('Ranking próprio', 'Its own ranking', 'Un ranking propio'),
    text: trilingual(
      'O Roguelike tem seu próprio ranking mundial, com Top 50 e as cartas de cada partida.',
      'Roguelike has a world ranking of its own, with a Top 50 and the cards of every run.',
      'El Roguelike tiene su propio ranking mundial, con Top 50 y las cartas de cada partida.',
    ),
  },
]
