import { newestRelease, releaseNote as note, type ReleaseNote } from './newestRelease.data.ts'

/** What has changed in the game, newest first. */
export const RELEASE_NOTES: readonly ReleaseNote[] = [
  newestRelease,
  note('1.22.52', '2026-12-01', [
    'Corrigida a plataforma dupla que sumia depois de um só salto.',
    'Fixed double platforms vanishing after a single jump.',
    'Corregida la plataforma doble que desaparecía tras un solo salto.',
  ]),
  note('1.22.51', '2026-12-01', [
    'A lista do ranking rola sem travar em celulares antigos.',
    'The ranking scrolls smoothly on old phones.',
    'La lista del ranking se desplaza sin trabarse en celulares antiguos.',
  ]),
  note(
    '1.22.50',
    '2026-12-01',
    [
      'As cartas mostram a desvantagem antes da escolha.',
      'Cards show their drawback before you choose.',
      'Las cartas muestran su desventaja antes de que elijas.',
    ],
    [
      'O ímã também puxa as cenouras preciosas.',
      'The magnet now pulls in precious carrots, too.',
      'El imán también atrae las zanahorias preciosas.',
    ],
  ),
  note('1.22.49', '2026-12-01', [
    'Corrigida a tela de pausa, que abria sozinha ao girar o celular.',
    'Fixed the pause screen opening by itself when you rotated the phone.',
    'Corregida la pantalla de pausa, que se abría sola al girar el celular.',
  ]),
  note(
    '1.22.48',
    '2026-12-01',
    [
      'Modo automático: o jogo ajusta os efeitos ao seu aparelho.',
      'Automatic mode: the game adapts its effects to your device.',
      'Modo automático: el juego ajusta los efectos a tu dispositivo.',
    ],
    [
      'Limite de quadros por segundo nas configurações.',
      'A frame rate limit in the settings.',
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
    'Achievement notifications no longer cover the height.',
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
      'Você pode guardar as relíquias sem perdê-las.',
      'You can store relics without losing them.',
      'Puedes guardar las reliquias sin perderlas.',
    ],
    [
      'A relíquia Coração Cósmico agora vale também na primeira carta.',
      'The Cosmic Heart relic now works on the first card, too.',
      'La reliquia Corazón Cósmico ahora vale también en la primera carta.',
    ],
  ),
  note('1.22.45', '2026-11-28', [
    'Corrigida a contagem de PERFECT em plataformas móveis.',
    'Fixed how PERFECTs are counted on moving platforms.',
    'Corregido el conteo de PERFECT en plataformas móviles.',
  ]),
  note('1.22.44', '2026-11-28', [
    'O botão de expandir também aparece com o celular deitado.',
    'The expand button now appears in landscape mode, too.',
    'El botón de expandir también aparece con el celular en horizontal.',
  ]),
  note('1.22.43', '2026-11-28', [
    'Corrigida a música que recomeçava ao abrir a loja.',
    'Fixed the music starting over when you opened the shop.',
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
      'The shop shows every item on Zorbo before you buy.',
      'La tienda muestra cada pieza en Zorbo antes de la compra.',
    ],
    [
      'Rastros novos para quem coleciona estrelas.',
      'New trails for star collectors.',
      'Estelas nuevas para quienes coleccionan estrellas.',
    ],
    [
      'Os preços aparecem em uma só linha em telas estreitas.',
      'Prices fit on one line on narrow screens.',
      'Los precios caben en una sola línea en pantallas angostas.',
    ],
  ),
  note('1.22.41', '2026-11-27', [
    'Corrigido o resgate duplo do prêmio diário à meia-noite.',
    'Fixed a bug that let you claim the daily reward twice at midnight.',
    'Corregido el premio diario, que se podía canjear dos veces a medianoche.',
  ]),
  note('1.22.40', '2026-11-27', [
    'Os textos em espanhol foram revisados.',
    'The Spanish texts have been revised.',
    'Se revisaron los textos en español.',
  ]),
  note('1.22.39', '2026-11-27', [
    'Os inimigos do espaço avisam antes de atacar.',
    'Enemies in space now warn you before they attack.',
    'Los enemigos del espacio avisan antes de atacar.',
  ]),
  note(
    '1.22.38',
    '2026-11-27',
    [
      'Escolha entre os estilos Padrão e Pixel Art.',
      'Choose between the Default and Pixel Art styles.',
      'Elige entre los estilos Normal y Pixel Art.',
    ],
    [
      'Efeitos de tela CRT e LCD com intensidade ajustável.',
      'CRT and LCD screen effects with adjustable intensity.',
      'Efectos de pantalla CRT y LCD con intensidad ajustable.',
    ],
  ),
  note(
    '1.22.37',
    '2026-11-27',
    [
      'Semana de ofertas: preços menores em roupas do ano todo.',
      'Sale week: lower prices on outfits from the whole year.',
      'Semana de ofertas: precios más bajos en trajes de todo el año.',
    ],
    [
      'Novos conjuntos inspirados nos signos do zodíaco.',
      'New sets inspired by the signs of the zodiac.',
      'Nuevos conjuntos inspirados en los signos del zodiaco.',
    ],
    [
      'O guarda-roupa lembra onde você parou.',
      'The wardrobe remembers where you left off.',
      'El guardarropa recuerda dónde te quedaste.',
    ],
    [
      'Corrigido o chapéu que tremia durante o giro.',
      'Fixed hats shaking during a spin.',
      'Corregido el sombrero que temblaba durante el giro.',
    ],
  ),
  note(
    '1.22.36',
    '2026-11-23',
    [
      'Estações na fazenda: neve, folhas e flores, cada uma na sua época.',
      'The farm now has seasons, with snow, leaves and flowers.',
      'Estaciones en la granja: nieve, hojas y flores, cada una en su época.',
    ],
    ['O lobby ganhou novas músicas.', 'The lobby has new music.', 'El lobby tiene música nueva.'],
    [
      'Ouça a trilha sonora nas configurações.',
      'Listen to the soundtrack in the settings.',
      'Escucha la banda sonora en los ajustes.',
    ],
  ),
  note(
    '1.22.35',
    '2026-11-22',
    [
      'Molas mais fáceis de acertar nos primeiros metros.',
      'Springs are easier to hit early in the climb.',
      'Es más fácil caer sobre los muelles en los primeros metros.',
    ],
    [
      'Corrigida a plataforma que sumia com o Zorbo em cima.',
      'Fixed platforms vanishing from under Zorbo.',
      'Corregida la plataforma que desaparecía con Zorbo encima.',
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
      'The die lets you reroll the cards on offer.',
      'El dado te permite cambiar las cartas que te tocan.',
    ],
    [
      'A tela de pausa mostra as cartas da partida.',
      'The pause screen shows the cards of your run.',
      'La pantalla de pausa muestra las cartas de la partida.',
    ],
    [
      'O Roguelike agora tem um ranking próprio.',
      'Roguelike now has its own ranking.',
      'El Roguelike ahora tiene su propio ranking.',
    ],
  ),
  note('1.22.33', '2026-11-18', [
    'Corrigido o envio de resultados ao ranking depois de jogar sem internet.',
    'Fixed results not reaching the ranking after playing offline.',
    'Corregido el envío de resultados al ranking después de jugar sin internet.',
  ]),
  note('1.22.32', '2026-11-15', [
    'O foguete para no ar com mais suavidade.',
    'The rocket comes to a gentler stop.',
    'El cohete se detiene en el aire con más suavidad.',
  ]),
  note('1.22.31', '2026-11-15', [
    'Corrigidas as cenouras que apareciam dentro dos blocos.',
    'Fixed carrots appearing inside blocks.',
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
      'Cada conquista agora tem um selo com arte própria.',
      'Every achievement now has its own badge art.',
      'Cada logro tiene ahora una insignia con su propio diseño.',
    ],
    [
      'A aba Carreira soma tudo o que você já escalou.',
      'The Career tab adds up everything you’ve climbed.',
      'La pestaña Carrera suma todo lo que has escalado.',
    ],
    [
      'Filtros para achar as conquistas que faltam.',
      'Filters to find the achievements you’re missing.',
      'Filtros para encontrar los logros que faltan.',
    ],
  ),
  note(
    '1.22.28',
    '2026-11-14',
    [
      'Nebulosas e planetas novos acima da estratosfera.',
      'New nebulae and planets above the stratosphere.',
      'Nebulosas y planetas nuevos por encima de la estratosfera.',
    ],
    [
      'O céu muda de cor conforme você sobe.',
      'The sky changes color as you climb.',
      'El cielo cambia de color a medida que subes.',
    ],
    [
      'Partidas longas gastam menos bateria.',
      'Long runs use less battery.',
      'Las partidas largas gastan menos batería.',
    ],
  ),
  note('1.22.27', '2026-11-14', [
    'Corrigido o escudo que não quebrava ao bater em satélites.',
    'Fixed shields not breaking when a satellite hit them.',
    'Corregido el escudo que no se rompía al chocar con satélites.',
  ]),
  note(
    '1.22.26',
    '2026-11-14',
    [
      'Vibração ao cair, ao quebrar o escudo e ao bater recordes.',
      'Your phone vibrates when you fall, lose a shield or set a record.',
      'Vibración al caer, al romper el escudo y al batir récords.',
    ],
    [
      'A vibração pode ser desligada nas configurações.',
      'Vibration can be turned off in the settings.',
      'La vibración se puede desactivar en los ajustes.',
    ],
    [
      'Toques perto da borda não fazem mais o navegador voltar.',
      'Taps near the edge no longer take you back a page.',
      'Los toques cerca del borde ya no te llevan a la página anterior.',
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
      'Troque gemas por roupas exclusivas.',
      'Trade gems for exclusive outfits.',
      'Cambia gemas por trajes exclusivos.',
    ],
    [
      'Diamantes aparecem com mais frequência no espaço.',
      'Diamonds show up more often in space.',
      'Los diamantes aparecen más a menudo en el espacio.',
    ],
    [
      'Corrigido o total de gemas ao fim da partida.',
      'Fixed the gem total at the end of a run.',
      'Corregido el total de gemas al final de la partida.',
    ],
  ),
  note(
    '1.22.24',
    '2026-11-14',
    [
      'Botões maiores para quem joga com o polegar.',
      'Bigger buttons for playing with your thumb.',
      'Botones más grandes para jugar con el pulgar.',
    ],
    [
      'Uma contagem regressiva dá tempo de se preparar ao sair da pausa.',
      'A countdown gives you time to get ready after a pause.',
      'Una cuenta regresiva te da tiempo de prepararte al salir de la pausa.',
    ],
    [
      'O resultado mostra quanto faltou para o recorde.',
      'The result shows how far you were from your record.',
      'El resultado muestra cuánto faltó para el récord.',
    ],
    [
      'Corrigido o controle com o mouse em telas largas.',
      'Fixed mouse steering on wide screens.',
      'Corregido el control con el mouse en pantallas anchas.',
    ],
  ),
  note('1.22.23', '2026-11-13', [
    'Corrigido o vento que empurrava o Zorbo para fora da tela.',
    'Fixed the wind blowing Zorbo off the screen.',
    'Corregido el viento que empujaba a Zorbo fuera de la pantalla.',
  ]),
  note(
    '1.22.22',
    '2026-11-13',
    [
      'Metas diárias com prêmios em cenouras.',
      'Daily goals with carrots as rewards.',
      'Metas diarias con premios en zanahorias.',
    ],
    [
      'Metas semanais para quem joga nos fins de semana.',
      'Weekly goals for weekend players.',
      'Metas semanales para quienes juegan los fines de semana.',
    ],
    [
      'O progresso das metas aparece durante a partida.',
      'Goal progress shows during the run.',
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
      'Corrigido o brilho das estrelas no estilo Pixel Art.',
      'Fixed the glow of the stars in the Pixel Art style.',
      'Corregido el brillo de las estrellas en el estilo Pixel Art.',
    ],
  ),
  note(
    '1.22.20',
    '2026-11-12',
    [
      'Efeitos sonoros próprios para cada inimigo.',
      'Every enemy has its own sounds.',
      'Cada enemigo tiene sus propios sonidos.',
    ],
    [
      'Volume separado para música e efeitos.',
      'Separate volume controls for music and effects.',
      'Volumen separado para música y efectos.',
    ],
  ),
  note('1.22.19', '2026-11-11', [
    'Corrigida a tela que piscava ao começar a partida.',
    'Fixed the screen flickering at the start of a run.',
    'Corregida la pantalla que parpadeaba al empezar la partida.',
  ]),
  note(
    '1.22.18',
    '2026-11-11',
    ['O Zorbo pisca os olhos enquanto sobe.', 'Zorbo blinks as he climbs.', 'Zorbo parpadea mientras sube.'],
    ['As orelhas balançam com o vento.', 'His ears sway in the wind.', 'Las orejas se mueven con el viento.'],
    [
      'O Zorbo gira no ar a cada PERFECT.',
      'Zorbo spins in the air on every PERFECT.',
      'Zorbo gira en el aire con cada PERFECT.',
    ],
  ),
  note(
    '1.22.17',
    '2026-11-10',
    [
      'A loja foi organizada por tipo de peça.',
      'The shop is sorted by type of item.',
      'La tienda está ordenada por tipo de pieza.',
    ],
    [
      'Peças da temporada ficam em destaque.',
      'Seasonal items stand out.',
      'Las piezas de la temporada aparecen destacadas.',
    ],
    [
      'Trocar de pelagem não exige mais recarregar a página.',
      'Changing fur no longer requires a page reload.',
      'Cambiar de pelaje ya no exige recargar la página.',
    ],
  ),
  note('1.22.5', '2026-11-07', [
    'Corrigida a altura do recorde mostrada no lobby.',
    'Fixed the record height shown in the lobby.',
    'Corregida la altura del récord que mostraba el lobby.',
  ]),
  note(
    '1.22.4',
    '2026-11-06',
    [
      'O jogo abre sem internet depois da primeira visita.',
      'The game opens offline after your first visit.',
      'El juego se abre sin internet después de la primera visita.',
    ],
    [
      'Instale o jogo na tela inicial do celular.',
      'Install the game on your home screen.',
      'Instala el juego en la pantalla de inicio del celular.',
    ],
  ),
  note('1.22.3', '2026-11-05', [
    'Corrigido o travamento ao sair da tela cheia.',
    'Fixed a freeze when leaving full screen.',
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
      'Cenouras coletadas com o foguete ligado também contam.',
      'Carrots you collect while the rocket is on now count, too.',
      'Las zanahorias que juntas con el cohete encendido también cuentan.',
    ],
  ),
  note(
    '1.22.1',
    '2026-11-05',
    [
      'Corrigido o apelido que se perdia ao atualizar.',
      'Fixed nicknames getting lost after an update.',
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
      'Drones, satélites e outros perigos das alturas.',
      'Drones, satellites and other dangers up high.',
      'Drones, satélites y otros peligros de las alturas.',
    ],
    [
      'Estrelas para coletar nas plataformas mais altas.',
      'Stars to collect on the highest platforms.',
      'Estrellas para juntar en las plataformas más altas.',
    ],
    [
      'Quanto mais alto você chega, mais inimigos aparecem ao mesmo tempo.',
      'The higher you get, the more enemies come at once.',
      'Cuanto más alto llegas, más enemigos aparecen a la vez.',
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
      'A new record: the longest PERFECT streak.',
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
      'Ondas de inimigos esperam você nas grandes alturas.',
      'Waves of enemies await you at great heights.',
      'Oleadas de enemigos te esperan en las grandes alturas.',
    ],
    ['O escudo protege de um golpe.', 'The shield takes one hit.', 'El escudo protege de un golpe.'],
    [
      'Os inimigos empurram você em vez de encerrar a partida.',
      'Enemies push you instead of ending the run.',
      'Los enemigos te empujan en vez de terminar la partida.',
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
      'Um aviso mostra cada conquista na hora.',
      'A notification announces each achievement right away.',
      'Un aviso te anuncia cada logro al instante.',
    ],
    [
      'Conquistas em vários níveis, do fácil ao difícil.',
      'Achievements at several levels, from easy to hard.',
      'Logros de varios niveles, del fácil al difícil.',
    ],
  ),
  note(
    '1.16.1',
    '2026-10-19',
    [
      'Corrigida a compra em dobro ao tocar duas vezes.',
      'Fixed double taps buying an item twice.',
      'Corregida la compra doble al tocar dos veces.',
    ],
    [
      'O saldo é atualizado logo depois da compra.',
      'Your balance updates as soon as you buy.',
      'El saldo se actualiza justo después de comprar.',
    ],
    [
      'Acessórios ficam no lugar durante o salto.',
      'Accessories stay in place during jumps.',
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
      'Agora você pode comprar novidades com as cenouras que coleta.',
      'You can now spend the carrots you collect on new items.',
      'Ahora puedes comprar novedades con las zanahorias que juntas.',
    ],
    [
      'Os acessórios acompanham o Zorbo na subida.',
      'Accessories come along on the climb.',
      'Los accesorios acompañan a Zorbo en la subida.',
    ],
    [
      'Quatro peças de presente para começar.',
      'Four free items to start with.',
      'Cuatro piezas de regalo para empezar.',
    ],
  ),
  note(
    '1.15.0',
    '2026-10-19',
    ['Ranking global com apelidos.', 'A global ranking with nicknames.', 'Ranking global con apodos.'],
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
    [
      'O jogo usa o idioma do site.',
      'The game uses the site’s language.',
      'El juego usa el idioma del sitio.',
    ],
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
      'Jogue com teclado, toque ou mouse.',
      'Play with keyboard, touch or mouse.',
      'Juega con teclado, pantalla táctil o mouse.',
    ],
  ),
  note(
    '1.12.3',
    '2026-10-19',
    [
      'Corrigido o salto no instante em que a plataforma some.',
      'Fixed jumps made just as a platform vanishes.',
      'Corregido el salto en el instante en que la plataforma desaparece.',
    ],
    [
      'Corrigido o som repetido das cenouras.',
      'Fixed the carrot sound playing twice.',
      'Corregido el sonido repetido de las zanahorias.',
    ],
    [
      'Partidas longas usam menos memória.',
      'Long runs use less memory.',
      'Las partidas largas usan menos memoria.',
    ],
  ),
  note(
    '1.12.2',
    '2026-10-18',
    [
      'Corrigida a pausa com a tecla Esc.',
      'Fixed pausing with the Esc key.',
      'Corregida la pausa con la tecla Esc.',
    ],
    [
      'A partida pausa ao trocar de aba.',
      'The run pauses when you switch tabs.',
      'La partida se pausa al cambiar de pestaña.',
    ],
  ),
  note(
    '1.12.1',
    '2026-10-18',
    [
      'Corrigida a velocidade do jogo em telas de 120 Hz.',
      'Fixed the game speed on 120 Hz screens.',
      'Corregida la velocidad del juego en pantallas de 120 Hz.',
    ],
    [
      'O placar não pula mais ao girar o celular.',
      'The score no longer jumps when you rotate the phone.',
      'El marcador ya no salta al girar el celular.',
    ],
  ),
  note(
    '1.12.0',
    '2026-10-18',
    [
      'Foguete: alguns segundos de voo livre.',
      'Rocket: a few seconds of free flight.',
      'Cohete: unos segundos de vuelo libre.',
    ],
    [
      'Molas lançam o Zorbo bem mais alto.',
      'Springs launch Zorbo much higher.',
      'Los muelles lanzan a Zorbo mucho más alto.',
    ],
  ),
  note(
    '1.11.0',
    '2026-10-18',
    [
      'PERFECT: acerte o centro da plataforma e ganhe mais pontos.',
      'PERFECT: land in the middle of a platform for more points.',
      'PERFECT: cae en el centro de la plataforma y gana más puntos.',
    ],
    [
      'Sequências de PERFECT levam ao FEVER, que dobra os pontos.',
      'PERFECT streaks lead to FEVER, which doubles your points.',
      'Las rachas de PERFECT llevan al FEVER, que duplica los puntos.',
    ],
    [
      'Novo som para cada acerto da sequência.',
      'A new sound for each landing in a streak.',
      'Un nuevo sonido para cada acierto de la racha.',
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
      'A dificuldade aumenta com a altura.',
      'The higher you are, the harder it gets.',
      'La dificultad aumenta con la altura.',
    ],
    [
      'Uma marca no cenário mostra o seu recorde.',
      'A mark along the way shows your record.',
      'Una marca en el escenario muestra tu récord.',
    ],
  ),
  note(
    '1.9.0',
    '2026-10-16',
    [
      'Os primeiros inimigos apareceram no céu.',
      'The first enemies have appeared in the sky.',
      'Aparecieron los primeros enemigos en el cielo.',
    ],
    [
      'Desvie deles: um golpe joga você para o lado.',
      'Dodge them: a hit throws you aside.',
      'Esquívalos: un golpe te lanza a un lado.',
    ],
    [
      'Corrigida a queda através das plataformas finas.',
      'Fixed Zorbo falling through thin platforms.',
      'Corregida la caída a través de las plataformas delgadas.',
    ],
  ),
  note(
    '1.8.0',
    '2026-10-15',
    [
      'Música original, composta para a escalada.',
      'Original music, written for the climb.',
      'Música original, compuesta para la escalada.',
    ],
    [
      'Efeitos sonoros para saltos e cenouras.',
      'Sound effects for jumps and carrots.',
      'Efectos de sonido para saltos y zanahorias.',
    ],
    ['Botão para silenciar tudo.', 'A button that mutes everything.', 'Botón para silenciar todo.'],
  ),
  note(
    '1.7.0',
    '2026-10-10',
    [
      'Cenouras pelo caminho: colete todas as que puder.',
      'Carrots along the way: collect as many as you can.',
      'Zanahorias en el camino: junta todas las que puedas.',
    ],
    [
      'A fazenda do Zorbo é o novo ponto de partida.',
      'Every climb now starts at Zorbo’s farm.',
      'La granja de Zorbo es el nuevo punto de partida.',
    ],
    [
      'O seu recorde fica salvo no aparelho.',
      'Your record is saved on your device.',
      'Tu récord se guarda en el dispositivo.',
    ],
  ),
  note(
    '1.6.0',
    '2026-10-01',
    [
      'Jogue enquanto o teste de velocidade roda, sem alterar o resultado.',
      'Play while the speed test runs, without affecting the result.',
      'Juega durante la prueba de velocidad, sin alterar el resultado.',
    ],
    [
      'O Zorbo salta sozinho; você escolhe a direção.',
      'Zorbo jumps on his own; you choose the direction.',
      'Zorbo salta solo; tú eliges la dirección.',
    ],
    ['Melhorias para telas pequenas.', 'Improvements for small screens.', 'Mejoras para pantallas pequeñas.'],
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
