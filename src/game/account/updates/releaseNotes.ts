import { newestRelease, releaseNote as note, type ReleaseNote } from './newestRelease.ts'

/** What has changed in the game, the newest first. */
export const RELEASE_NOTES: readonly ReleaseNote[] = [
  newestRelease,
  note('1.22.52', '2026-12-01', [
    'Corrigida a plataforma dupla que sumia depois de um só salto.',
    'Fixed the double platform that vanished after a single jump.',
    'Corregida la plataforma doble que desaparecía tras un solo salto.',
  ]),
  note('1.22.51', '2026-12-01', [
    'A lista do ranking rola sem travar em celulares antigos.',
    'The ranking scrolls smoothly on old phones.',
    'La lista del ranking se desplaza sin trabas en celulares antiguos.',
  ]),
  note(
    '1.22.50',
    '2026-12-01',
    [
      'As cartas mostram o ônus antes da escolha.',
      'Cards show their drawback before you choose.',
      'Las cartas muestran su desventaja antes de elegir.',
    ],
    [
      'O ímã puxa também as cenouras preciosas.',
      'The magnet pulls precious carrots, too.',
      'El imán atrae también las zanahorias preciosas.',
    ],
  ),
  note('1.22.49', '2026-12-01', [
    'Corrigida a pausa que se abria sozinha ao girar o celular.',
    'Fixed the pause that opened by itself when the phone was turned.',
    'Corregida la pausa que se abría sola al girar el celular.',
  ]),
  note(
    '1.22.48',
    '2026-12-01',
    [
      'Modo automático: o jogo ajusta os efeitos ao seu aparelho.',
      'Automatic mode: the game fits its effects to your device.',
      'Modo automático: el juego ajusta los efectos a tu dispositivo.',
    ],
    [
      'Limite de quadros por segundo nas configurações.',
      'A limit of frames per second in the settings.',
      'Límite de cuadros por segundo en los ajustes.',
    ],
    [
      'O contador de FPS não cobre mais a pontuação.',
      'The FPS counter no longer covers the score.',
      'El contador de FPS ya no tapa la puntuación.',
    ],
    [
      'Corrigido o fundo preto ao voltar para o jogo.',
      'Fixed the black background after returning to the game.',
      'Corregido el fondo negro al volver al juego.',
    ],
  ),
  note('1.22.47', '2026-11-30', [
    'As notificações de conquista não cobrem mais a altura.',
    'Achievement notices no longer cover the height.',
    'Los avisos de logros ya no tapan la altura.',
  ]),
  note(
    '1.22.46',
    '2026-11-30',
    [
      'Novas relíquias para colecionar na loja.',
      'New relics to collect in the shop.',
      'Nuevas reliquias para coleccionar en la tienda.',
    ],
    [
      'Relíquias podem ser guardadas sem se perder.',
      'Relics can be put away without losing them.',
      'Las reliquias se pueden guardar sin perderse.',
    ],
    [
      'O coração de relíquia vale também na primeira carta.',
      'The heart relic now counts for the first card, too.',
      'El corazón de reliquia vale también en la primera carta.',
    ],
  ),
  note('1.22.45', '2026-11-28', [
    'Corrigida a contagem de PERFECT em plataformas móveis.',
    'Fixed how PERFECT is counted on moving platforms.',
    'Corregido el conteo de PERFECT en plataformas móviles.',
  ]),
  note('1.22.44', '2026-11-28', [
    'O botão de expandir aparece também com o celular deitado.',
    'The expand button also shows with the phone on its side.',
    'El botón de expandir aparece también con el celular acostado.',
  ]),
  note('1.22.43', '2026-11-28', [
    'Corrigida a música que recomeçava ao abrir a loja.',
    'Fixed the music that started over when the shop opened.',
    'Corregida la música que volvía a empezar al abrir la tienda.',
  ]),
  note(
    '1.22.42',
    '2026-11-28',
    [
      'Pelagens animadas: galáxia, lava e aurora.',
      'Animated furs: galaxy, lava and aurora.',
      'Pelajes animados: galaxia, lava y aurora.',
    ],
    [
      'A loja mostra cada peça no Zorbo antes da compra.',
      'The shop shows every piece on Zorbo before you buy.',
      'La tienda muestra cada pieza en Zorbo antes de comprar.',
    ],
    [
      'Rastros novos para quem coleciona estrelas.',
      'New trails for those who collect stars.',
      'Estelas nuevas para quienes coleccionan estrellas.',
    ],
    [
      'Os preços aparecem em uma só linha em telas estreitas.',
      'Prices fit one line on narrow screens.',
      'Los precios caben en una línea en pantallas estrechas.',
    ],
  ),
  note('1.22.41', '2026-11-27', [
    'Corrigido o resgate duplo do prêmio diário à meia-noite.',
    'Fixed the daily reward that could be claimed twice at midnight.',
    'Corregido el premio diario que se cobraba dos veces a medianoche.',
  ]),
  note('1.22.40', '2026-11-27', [
    'Os textos em espanhol foram revistos.',
    'The Spanish texts were revised.',
    'Se revisaron los textos en español.',
  ]),
  note('1.22.39', '2026-11-27', [
    'Os inimigos do espaço avisam antes de atacar.',
    'Enemies in space give a warning before they strike.',
    'Los enemigos del espacio avisan antes de atacar.',
  ]),
  note(
    '1.22.38',
    '2026-11-27',
    [
      'Escolha entre a arte suave e a Pixel Art.',
      'Choose between smooth art and pixel art.',
      'Elige entre el arte suave y el Pixel Art.',
    ],
    [
      'Efeitos de tela CRT e LCD com intensidade ajustável.',
      'CRT and LCD screen effects with a strength of your choice.',
      'Efectos de pantalla CRT y LCD con intensidad ajustable.',
    ],
  ),
  note(
    '1.22.37',
    '2026-11-27',
    [
      'Semana de ofertas: preços menores em roupas do ano todo.',
      'A week of offers: lower prices for outfits of the whole year.',
      'Semana de ofertas: precios más bajos en trajes de todo el año.',
    ],
    [
      'Novos conjuntos inspirados nos signos.',
      'New sets inspired by the signs of the zodiac.',
      'Nuevos conjuntos inspirados en los signos.',
    ],
    [
      'O guarda-roupa lembra onde você parou.',
      'The wardrobe remembers where you left off.',
      'El guardarropa recuerda dónde te quedaste.',
    ],
    [
      'Corrigido o chapéu que tremia durante o giro.',
      'Fixed the hat that trembled during a spin.',
      'Corregido el sombrero que temblaba durante el giro.',
    ],
  ),
  note(
    '1.22.36',
    '2026-11-23',
    [
      'Estações na fazenda: neve, folhas e flores no tempo certo.',
      'Seasons on the farm: snow, leaves and flowers in their time.',
      'Estaciones en la granja: nieve, hojas y flores a su tiempo.',
    ],
    ['O lobby ganhou novas músicas.', 'The lobby has new songs.', 'El lobby tiene nuevas canciones.'],
    [
      'A trilha sonora pode ser ouvida nas configurações.',
      'The soundtrack can be played from the settings.',
      'La banda sonora se puede escuchar en los ajustes.',
    ],
  ),
  note(
    '1.22.35',
    '2026-11-22',
    [
      'Molas mais fáceis de acertar nas primeiras alturas.',
      'Springs are easier to hit at low heights.',
      'Los resortes son más fáciles de acertar en las primeras alturas.',
    ],
    [
      'Corrigida a plataforma que sumia com o Zorbo em cima.',
      'Fixed the platform that vanished under Zorbo.',
      'Corregida la plataforma que desaparecía bajo Zorbo.',
    ],
  ),
  note(
    '1.22.34',
    '2026-11-22',
    [
      'Roguelike: escolha uma carta a cada etapa da subida.',
      'Roguelike: choose a card at every stage of the climb.',
      'Roguelike: elige una carta en cada etapa de la subida.',
    ],
    [
      'Caos Cósmico, uma nova família de cartas.',
      'Cosmic Chaos, a new family of cards.',
      'Caos Cósmico, una nueva familia de cartas.',
    ],
    [
      'O dado permite trocar as cartas oferecidas.',
      'The dice lets you swap the cards on offer.',
      'El dado permite cambiar las cartas ofrecidas.',
    ],
    [
      'A pausa mostra as cartas da partida.',
      'The pause shows the cards of the run.',
      'La pausa muestra las cartas de la partida.',
    ],
    [
      'Ranking próprio para o Roguelike.',
      'A ranking of its own for the Roguelike.',
      'Un ranking propio para el Roguelike.',
    ],
  ),
  note('1.22.33', '2026-11-18', [
    'Corrigido o envio ao ranking depois de jogar sem internet.',
    'Fixed sending results to the ranking after playing offline.',
    'Corregido el envío al ranking después de jugar sin internet.',
  ]),
  note('1.22.32', '2026-11-15', [
    'O foguete para no ar com mais suavidade.',
    'The rocket comes to a gentler stop.',
    'El cohete se detiene en el aire con más suavidad.',
  ]),
  note('1.22.31', '2026-11-15', [
    'Corrigidas as cenouras que apareciam dentro dos blocos.',
    'Fixed carrots that appeared inside blocks.',
    'Corregidas las zanahorias que aparecían dentro de los bloques.',
  ]),
  note('1.22.30', '2026-11-15', [
    'O teclado passou a funcionar em todos os painéis.',
    'The keyboard now works in all panels.',
    'El teclado ahora funciona en todos los paneles.',
  ]),
  note(
    '1.22.29',
    '2026-11-15',
    [
      'Selos com arte própria para cada conquista.',
      'Badges with art of their own for every achievement.',
      'Insignias con arte propio para cada logro.',
    ],
    [
      'A carreira soma tudo o que você já escalou.',
      'The career adds up all that you have climbed.',
      'La carrera suma todo lo que has escalado.',
    ],
    [
      'Filtros para achar as conquistas que faltam.',
      'Filters to find the achievements you are missing.',
      'Filtros para encontrar los logros que faltan.',
    ],
  ),
  note(
    '1.22.28',
    '2026-11-14',
    [
      'Nebulosas e planetas novos acima da estratosfera.',
      'New nebulae and planets above the stratosphere.',
      'Nuevas nebulosas y planetas sobre la estratosfera.',
    ],
    [
      'O céu muda de cor com a altura.',
      'The sky changes color with the height.',
      'El cielo cambia de color con la altura.',
    ],
    [
      'Menos gasto de bateria em partidas longas.',
      'Long runs use less battery.',
      'Las partidas largas gastan menos batería.',
    ],
  ),
  note('1.22.27', '2026-11-14', [
    'Corrigido o escudo que não quebrava contra o satélite.',
    'Fixed the shield that did not break against satellites.',
    'Corregido el escudo que no se rompía con el satélite.',
  ]),
  note(
    '1.22.26',
    '2026-11-14',
    [
      'Vibração ao cair, ao quebrar o escudo e ao bater recordes.',
      'Vibration on falls, broken shields and records.',
      'Vibración al caer, al romper el escudo y al batir récords.',
    ],
    [
      'A vibração pode ser desligada nas configurações.',
      'Vibration can be turned off in the settings.',
      'La vibración se puede apagar en los ajustes.',
    ],
    [
      'Toques perto da borda não voltam mais a página.',
      'Taps near the edge no longer leave the page.',
      'Los toques cerca del borde ya no salen de la página.',
    ],
  ),
  note(
    '1.22.25',
    '2026-11-14',
    [
      'Gemas: rubis, esmeraldas e diamantes nas grandes alturas.',
      'Gems: rubies, emeralds and diamonds at great heights.',
      'Gemas: rubíes, esmeraldas y diamantes en las grandes alturas.',
    ],
    [
      'Roupas exclusivas para trocar por gemas.',
      'Exclusive outfits in exchange for gems.',
      'Trajes exclusivos a cambio de gemas.',
    ],
    [
      'Diamantes aparecem com mais frequência no espaço.',
      'Diamonds show up more often in space.',
      'Los diamantes aparecen más a menudo en el espacio.',
    ],
    [
      'Corrigido o total de gemas ao fim da partida.',
      'Fixed the total of gems at the end of a run.',
      'Corregido el total de gemas al final de la partida.',
    ],
  ),
  note(
    '1.22.24',
    '2026-11-14',
    [
      'Botões maiores para quem joga com o polegar.',
      'Larger buttons for playing with the thumb.',
      'Botones más grandes para jugar con el pulgar.',
    ],
    [
      'Uma contagem dá tempo de se preparar ao sair da pausa.',
      'A countdown gives you time to get ready after a pause.',
      'Una cuenta atrás da tiempo de prepararse al salir de la pausa.',
    ],
    [
      'O resultado mostra quanto faltou para o recorde.',
      'The result shows how far you were from your record.',
      'El resultado muestra cuánto faltó para el récord.',
    ],
    [
      'Corrigida a mira do mouse em telas largas.',
      'Fixed steering by mouse on wide screens.',
      'Corregido el control con el mouse en pantallas anchas.',
    ],
  ),
  note('1.22.23', '2026-11-13', [
    'Corrigido o vento que empurrava o Zorbo para fora da tela.',
    'Fixed the wind that blew Zorbo off the screen.',
    'Corregido el viento que empujaba a Zorbo fuera de la pantalla.',
  ]),
  note(
    '1.22.22',
    '2026-11-13',
    [
      'Metas diárias com prêmios em cenouras.',
      'Daily goals with carrots as a reward.',
      'Metas diarias con premios en zanahorias.',
    ],
    [
      'Metas semanais para quem joga nos fins de semana.',
      'Weekly goals for those who play on weekends.',
      'Metas semanales para quienes juegan los fines de semana.',
    ],
    [
      'O progresso das metas aparece durante a partida.',
      'The progress of goals shows during the run.',
      'El progreso de las metas se ve durante la partida.',
    ],
  ),
  note(
    '1.22.21',
    '2026-11-12',
    [
      'As nuvens não escondem mais as plataformas.',
      'Clouds no longer hide the platforms.',
      'Las nubes ya no esconden las plataformas.',
    ],
    [
      'Corrigido o brilho das estrelas na Pixel Art.',
      'Fixed the glow of stars in pixel art.',
      'Corregido el brillo de las estrellas en Pixel Art.',
    ],
  ),
  note(
    '1.22.20',
    '2026-11-12',
    [
      'Efeitos sonoros próprios para cada inimigo.',
      'Every enemy has sounds of its own.',
      'Cada enemigo tiene sus propios sonidos.',
    ],
    [
      'Volume separado para música e efeitos.',
      'Separate volumes for music and effects.',
      'Volumen separado para música y efectos.',
    ],
  ),
  note('1.22.19', '2026-11-11', [
    'Corrigida a tela que piscava ao começar a partida.',
    'Fixed the screen that flashed as a run began.',
    'Corregida la pantalla que parpadeaba al empezar la partida.',
  ]),
  note(
    '1.22.18',
    '2026-11-11',
    ['O Zorbo pisca os olhos enquanto sobe.', 'Zorbo blinks as he climbs.', 'Zorbo parpadea mientras sube.'],
    [
      'As orelhas balançam com o vento.',
      'His ears swing in the wind.',
      'Las orejas se mueven con el viento.',
    ],
    [
      'O Zorbo gira no ar a cada PERFECT.',
      'Zorbo spins in the air at every PERFECT.',
      'Zorbo gira en el aire con cada PERFECT.',
    ],
  ),
  note(
    '1.22.17',
    '2026-11-10',
    [
      'A loja foi organizada por tipo de peça.',
      'The shop is sorted by kinds of pieces.',
      'La tienda está ordenada por tipo de pieza.',
    ],
    [
      'Peças da temporada ficam em destaque.',
      'Pieces of the season stand out.',
      'Las piezas de la temporada se destacan.',
    ],
    [
      'Corrigida a troca de pelagem que exigia recarregar.',
      'Fixed the change of fur that needed a reload.',
      'Corregido el cambio de pelaje que exigía recargar.',
    ],
  ),
  note('1.22.5', '2026-11-07', [
    'Corrigida a altura do recorde mostrada no lobby.',
    'Fixed the record height shown in the lobby.',
    'Corregida la altura del récord que muestra el lobby.',
  ]),
  note(
    '1.22.4',
    '2026-11-06',
    [
      'O jogo abre sem internet depois da primeira visita.',
      'The game opens without internet after the first visit.',
      'El juego abre sin internet después de la primera visita.',
    ],
    [
      'Instale o jogo na tela inicial do celular.',
      'Install the game on your home screen.',
      'Instala el juego en la pantalla de inicio del celular.',
    ],
  ),
  note('1.22.3', '2026-11-05', [
    'Corrigido o travamento ao sair da tela cheia.',
    'Fixed a freeze on leaving full screen.',
    'Corregido un bloqueo al salir de la pantalla completa.',
  ]),
  note(
    '1.22.2',
    '2026-11-05',
    [
      'Plataformas duplas mostram quantos saltos restam.',
      'Double platforms show how many jumps are left.',
      'Las plataformas dobles muestran cuántos saltos quedan.',
    ],
    [
      'As cenouras contam também com o foguete ligado.',
      'Carrots count while the rocket is on, too.',
      'Las zanahorias cuentan también con el cohete encendido.',
    ],
  ),
  note(
    '1.22.1',
    '2026-11-05',
    [
      'Corrigido o apelido que se perdia ao atualizar.',
      'Fixed the nickname that was lost with an update.',
      'Corregido el apodo que se perdía al actualizar.',
    ],
    [
      'O ranking aceita acentos nos apelidos.',
      'The ranking accepts accents in nicknames.',
      'El ranking acepta acentos en los apodos.',
    ],
  ),
  note(
    '1.22.0',
    '2026-11-05',
    [
      'Espaço: uma nova região acima das nuvens.',
      'Space: a new region above the clouds.',
      'Espacio: una nueva región sobre las nubes.',
    ],
    [
      'Drones, satélites e outros perigos da altura.',
      'Drones, satellites and other dangers up high.',
      'Drones, satélites y otros peligros de la altura.',
    ],
    [
      'Estrelas para coletar nas plataformas mais altas.',
      'Stars to collect on the highest platforms.',
      'Estrellas para juntar en las plataformas más altas.',
    ],
    [
      'Quanto mais alto você chega, mais inimigos vêm juntos.',
      'The higher you get, the more enemies come at once.',
      'Cuanto más alto llegas, más enemigos vienen juntos.',
    ],
  ),
  note(
    '1.21.0',
    '2026-10-25',
    [
      'Fantasias de Halloween na loja.',
      'Halloween costumes in the shop.',
      'Disfraces de Halloween en la tienda.',
    ],
    [
      'Abóboras e fantasmas enfeitam a fazenda.',
      'Pumpkins and ghosts decorate the farm.',
      'Calabazas y fantasmas adornan la granja.',
    ],
    [
      'Novo recorde: a maior sequência de PERFECT.',
      'A new record: the longest streak of PERFECT.',
      'Nuevo récord: la racha más larga de PERFECT.',
    ],
  ),
  note(
    '1.20.0',
    '2026-10-23',
    [
      'Prêmio diário: volte todo dia e ganhe mais.',
      'Daily reward: come back every day and earn more.',
      'Premio diario: vuelve cada día y gana más.',
    ],
    [
      'O sétimo dia traz uma surpresa.',
      'The seventh day brings a surprise.',
      'El séptimo día trae una sorpresa.',
    ],
  ),
  note(
    '1.19.0',
    '2026-10-22',
    [
      'Rastros que seguem o Zorbo na subida.',
      'Trails that follow Zorbo on his way up.',
      'Estelas que siguen a Zorbo en la subida.',
    ],
    [
      'Novas pelagens, do caramelo ao azul elétrico.',
      'New furs, from caramel to electric blue.',
      'Nuevos pelajes, del caramelo al azul eléctrico.',
    ],
  ),
  note(
    '1.18.0',
    '2026-10-21',
    [
      'Ondas de inimigos guardam as grandes alturas.',
      'Waves of enemies wait at the great heights.',
      'Oleadas de enemigos esperan en las grandes alturas.',
    ],
    ['O escudo protege de um golpe.', 'The shield takes one hit.', 'El escudo protege de un golpe.'],
    [
      'Inimigos empurram em vez de encerrar a partida.',
      'Enemies push you instead of ending the run.',
      'Los enemigos empujan en vez de terminar la partida.',
    ],
  ),
  note(
    '1.17.0',
    '2026-10-21',
    [
      'Conquistas: metas para toda a sua carreira.',
      'Achievements: goals for your whole career.',
      'Logros: metas para toda tu carrera.',
    ],
    [
      'Um aviso conta cada conquista na hora.',
      'A notice tells of every achievement at once.',
      'Un aviso cuenta cada logro al instante.',
    ],
    [
      'Conquistas em vários níveis, do fácil ao difícil.',
      'Achievements at many levels, from easy to hard.',
      'Logros de varios niveles, del fácil al difícil.',
    ],
  ),
  note(
    '1.16.1',
    '2026-10-19',
    [
      'Corrigida a compra repetida com dois toques.',
      'Fixed buying twice with a double tap.',
      'Corregida la compra repetida con dos toques.',
    ],
    [
      'O saldo atualiza logo depois da compra.',
      'The balance is right as soon as you buy.',
      'El saldo se actualiza justo después de comprar.',
    ],
    [
      'Acessórios ficam no lugar durante o salto.',
      'Accessories stay in place during a jump.',
      'Los accesorios se quedan en su lugar durante el salto.',
    ],
  ),
  note(
    '1.16.0',
    '2026-10-19',
    [
      'A loja abriu: roupas, acessórios e cores para o Zorbo.',
      'The shop is open: outfits, accessories and colors for Zorbo.',
      'Abrió la tienda: trajes, accesorios y colores para Zorbo.',
    ],
    [
      'Cenouras coletadas agora compram novidades.',
      'The carrots you collect now buy new things.',
      'Las zanahorias que juntas ahora compran novedades.',
    ],
    [
      'Os acessórios acompanham o Zorbo na subida.',
      'Accessories go along on the climb.',
      'Los accesorios acompañan a Zorbo en la subida.',
    ],
    [
      'Quatro peças de presente para começar.',
      'Four pieces as a gift to begin with.',
      'Cuatro piezas de regalo para empezar.',
    ],
  ),
  note(
    '1.15.0',
    '2026-10-19',
    ['Ranking global com apelido.', 'A global ranking with nicknames.', 'Ranking global con apodo.'],
    [
      'Veja sua posição ao fim de cada partida.',
      'See your position at the end of every run.',
      'Mira tu posición al final de cada partida.',
    ],
    [
      'Você pode apagar o seu próprio resultado.',
      'You can delete your own result.',
      'Puedes borrar tu propio resultado.',
    ],
  ),
  note(
    '1.14.0',
    '2026-10-19',
    [
      'Jogue em português, inglês ou espanhol.',
      'Play in Portuguese, English or Spanish.',
      'Juega en portugués, inglés o español.',
    ],
    ['A língua segue a do site.', 'The language follows that of the site.', 'El idioma sigue al del sitio.'],
  ),
  note(
    '1.13.0',
    '2026-10-19',
    [
      'Tela cheia com fundo estendido.',
      'Full screen with an extended background.',
      'Pantalla completa con fondo extendido.',
    ],
    [
      'Controles por teclado, toque ou mouse.',
      'Play by keyboard, touch or mouse.',
      'Controles por teclado, toque o mouse.',
    ],
  ),
  note(
    '1.12.3',
    '2026-10-19',
    [
      'Corrigido o salto no instante em que a plataforma some.',
      'Fixed jumping at the moment a platform vanishes.',
      'Corregido el salto en el instante en que la plataforma desaparece.',
    ],
    [
      'Corrigido o som repetido das cenouras.',
      'Fixed the repeated sound of carrots.',
      'Corregido el sonido repetido de las zanahorias.',
    ],
    [
      'Menos memória em partidas longas.',
      'Long runs use less memory.',
      'Las partidas largas usan menos memoria.',
    ],
  ),
  note(
    '1.12.2',
    '2026-10-18',
    [
      'Corrigida a pausa com a tecla Esc.',
      'Fixed the pause with the Esc key.',
      'Corregida la pausa con la tecla Esc.',
    ],
    [
      'A partida pausa ao trocar de aba.',
      'The run pauses when you change tabs.',
      'La partida se pausa al cambiar de pestaña.',
    ],
  ),
  note(
    '1.12.1',
    '2026-10-18',
    [
      'Corrigida a velocidade em telas de 120 Hz.',
      'Fixed the speed on 120 Hz screens.',
      'Corregida la velocidad en pantallas de 120 Hz.',
    ],
    [
      'O placar não pula mais ao girar o celular.',
      'The score no longer jumps when the phone is turned.',
      'El marcador ya no salta al girar el celular.',
    ],
  ),
  note(
    '1.12.0',
    '2026-10-18',
    [
      'Foguete: alguns segundos de voo livre.',
      'Rocket: some seconds of free flight.',
      'Cohete: unos segundos de vuelo libre.',
    ],
    [
      'Molas lançam o Zorbo bem mais alto.',
      'Springs throw Zorbo much higher.',
      'Los resortes lanzan a Zorbo mucho más alto.',
    ],
  ),
  note(
    '1.11.0',
    '2026-10-18',
    [
      'PERFECT: acerte o centro da plataforma e ganhe mais pontos.',
      'PERFECT: hit the middle of a platform for more points.',
      'PERFECT: acierta el centro de la plataforma y gana más puntos.',
    ],
    [
      'Sequências de PERFECT levam ao FEVER, que dobra os pontos.',
      'Streaks of PERFECT lead to FEVER, which doubles the points.',
      'Las rachas de PERFECT llevan al FEVER, que duplica los puntos.',
    ],
    [
      'Novo som para cada acerto da sequência.',
      'A new sound for every hit of a streak.',
      'Un nuevo sonido por cada acierto de la racha.',
    ],
  ),
  note(
    '1.10.0',
    '2026-10-16',
    [
      'Plataformas que se movem, giram e somem.',
      'Platforms that move, circle and vanish.',
      'Plataformas que se mueven, giran y desaparecen.',
    ],
    [
      'A dificuldade cresce com a altura.',
      'The higher you are, the harder it gets.',
      'La dificultad crece con la altura.',
    ],
    [
      'Marcas no cenário mostram o seu recorde.',
      'Marks along the way show your record.',
      'Marcas en el escenario muestran tu récord.',
    ],
  ),
  note(
    '1.9.0',
    '2026-10-16',
    [
      'Os primeiros inimigos apareceram no céu.',
      'The first enemies appeared in the sky.',
      'Aparecieron los primeros enemigos en el cielo.',
    ],
    [
      'Desvie deles: quem é atingido é jogado para o lado.',
      'Dodge them: whoever is hit is thrown aside.',
      'Esquívalos: a quien golpean lo lanzan a un lado.',
    ],
    [
      'Corrigida a queda através das plataformas finas.',
      'Fixed falling through thin platforms.',
      'Corregida la caída a través de plataformas finas.',
    ],
  ),
  note(
    '1.8.0',
    '2026-10-15',
    [
      'Música própria, composta para a escalada.',
      'Music of its own, written for the climb.',
      'Música propia, compuesta para la escalada.',
    ],
    [
      'Efeitos sonoros para saltos e cenouras.',
      'Sounds for jumps and carrots.',
      'Efectos de sonido para saltos y zanahorias.',
    ],
    ['Botão para silenciar tudo.', 'A button that mutes it all.', 'Botón para silenciar todo.'],
  ),
  note(
    '1.7.0',
    '2026-10-10',
    [
      'Cenouras pelo caminho: colete todas que puder.',
      'Carrots along the way: collect all you can.',
      'Zanahorias en el camino: junta todas las que puedas.',
    ],
    [
      'A fazenda do Zorbo é o novo ponto de partida.',
      'Zorbo’s farm is where every climb begins now.',
      'La granja de Zorbo es el nuevo punto de partida.',
    ],
    [
      'O recorde fica guardado no aparelho.',
      'Your record is kept on the device.',
      'El récord se guarda en el dispositivo.',
    ],
  ),
  note(
    '1.6.0',
    '2026-10-01',
    [
      'Jogue enquanto o teste de velocidade roda, sem alterar o resultado.',
      'Play while the speed test runs, without changing its result.',
      'Juega mientras corre el test de velocidad, sin alterar el resultado.',
    ],
    [
      'O Zorbo salta sozinho; você escolhe a direção.',
      'Zorbo jumps by himself; you choose the direction.',
      'Zorbo salta solo; tú eliges la dirección.',
    ],
    ['Ajustes para telas pequenas.', 'Adjustments for small screens.', 'Ajustes para pantallas pequeñas.'],
  ),
  note(
    '1.5.0',
    '2026-09-15',
    [
      'Zorbo Climb nasceu: suba o mais alto que puder.',
      'Zorbo Climb is born: climb as high as you can.',
      'Nació Zorbo Climb: sube lo más alto que puedas.',
    ],
    [
      'Controles simples, feitos para o celular.',
      'Simple controls, made for phones.',
      'Controles sencillos, hechos para el celular.',
    ],
  ),
]
