/*
 * Holds the text of a guide on the speed games need, as one constant of fixed prose. It splits the
 * question in three, playing a match, downloading a game and streaming one from the cloud, because
 * each is limited by something different: ping, total bandwidth, or both together. The shared
 * sections, in Portuguese, English and Spanish, then take up ping to the test server against ping
 * to the match, ping under household load, and download time. The Portuguese-only block returns to
 * latency, gives target values for a good setup and treats cloud gaming separately.
 */
import type { GuideText } from '#content/guides/guideText.ts'
import { trilingual } from '#shell/languages.ts'

/**
 * Download times use decimal units, 1 GB as 1,000 MB. A 400 Mbps plan divided by 8 gives 50 MB/s,
 * and 80,000 MB at that rate takes 1,600 seconds, or 26 min 40 s, hence "almost 27". At 100 Mbps
 * it is 12.5 MB/s and 6,400 seconds, 1 h 46 min 40 s, rounded to 1 h 47. A new size or speed means
 * redoing both sums in three languages. The 15 to 25 Mbps for cloud gaming reappears in the
 * Portuguese block as 15 at 720p and 25 at 1080p, so the two must match. Targets of 45 ms and 12
 * ms are upper limits; stability 78 is a lower one.
 */
export const text: GuideText = {
  sections: [
    {
      h: trilingual('Três usos, três respostas', 'Three uses, three answers', 'Tres usos, tres respuestas'),
      p: trilingual(
        'Para a partida em si, quase nada: a maioria dos jogos online troca menos de 1 Mbps, porque envia posições e comandos, não imagens. Quem manda ali é o ping, baixo e constante. Baixar o jogo é o oposto, e usa tudo o que você tiver. Jogar em nuvem é ver um vídeo que obedece ao controle, e pede de 15 a 25 Mbps, conforme a resolução. Descubra qual dos três incomoda você antes de aumentar o plano. Mais Mbps só ajudam os dois últimos.',
        'For the match itself, next to nothing: most online games exchange less than 1 Mbps, because they send positions and commands, not pictures. What counts there is ping, low and steady. Downloading the game is the opposite and uses everything you have. Cloud gaming is watching a video that obeys your controller, and it asks for 15 to 25 Mbps, depending on resolution. Find out which of the three is bothering you before you upgrade your plan. More Mbps only help with the last two.',
        'Para la partida en sí, casi nada: la mayoría de los juegos en línea intercambia menos de 1 Mbps, porque envía posiciones y órdenes, no imágenes. Ahí manda el ping, bajo y constante. Descargar el juego es lo contrario y usa todo lo que tengas. Jugar en la nube es ver un video que obedece al control, y pide de 15 a 25 Mbps según la resolución. Averigua cuál de los tres te molesta antes de ampliar el plan. Más Mbps solo ayudan a los dos últimos.',
      ),
    },
    {
      h: trilingual(
        'O ping daqui e o ping da partida',
        'Our ping and the match’s ping',
        'El ping de aquí y el de la partida',
      ),
      p: trilingual(
        'O ZorboTest mede até um servidor de teste; a sua partida vive em outro endereço. Os dois números juntos contam a história. Bom aqui e ruim lá: sua casa está em ordem, e o servidor do jogo é que está longe; troque a região no menu. Ruim nos dois: arrume primeiro a sua rede. O nosso radar ajuda a comparar o caminho até os sites de empresas como Steam e Riot. Também não é o ping da partida, mas mostra se um lado da internet está mais distante que o outro.',
        'ZorboTest measures the way to a test server; your match lives at another address. The two numbers tell the story together. Good here and bad there: your home is in order and the game server is far away, so change the region in the menu. Bad in both: fix your own network first. Our radar helps you compare the way to the websites of companies like Steam and Riot. That isn’t the match’s ping either, but it shows whether one side of the internet is farther away than another.',
        'ZorboTest mide hasta un servidor de prueba; tu partida vive en otra dirección. Los dos números juntos cuentan la historia. Bueno aquí y malo allá: tu casa está en orden y el servidor del juego queda lejos; cambia la región en el menú. Malo en los dos: arregla primero tu red. Nuestro radar ayuda a comparar el camino hasta los sitios de empresas como Steam y Riot. Tampoco es el ping de la partida, pero muestra si un lado de internet te queda más lejos que otro.',
      ),
    },
    {
      h: trilingual(
        'Meça com a casa vazia e com a casa cheia',
        'Measure with an empty house and a full one',
        'Mide con la casa vacía y con la casa llena',
      ),
      p: trilingual(
        'Muita gente testa à tarde, sozinha, e joga à noite, com a família toda conectada. Faça os dois testes de ping: um com a rede parada, outro com alguém vendo vídeo e um celular subindo fotos. Se o segundo dispara, não falta velocidade. Falta ordem na fila. Deixe os envios grandes para depois, ponha o console no cabo e procure no roteador a opção que dá prioridade a jogos. Repita com a casa cheia. É esse o teste que vale.',
        'Many people test in the afternoon, alone, and play at night with the whole family online. Run the ping test both ways: once with the network idle, once with someone watching video and a phone uploading photos. If the second one shoots up, speed isn’t the problem. The queue is. Leave big uploads for later, put the console on a cable and look for the router option that gives games priority. Repeat with a full house. That is the test that counts.',
        'Mucha gente prueba por la tarde, a solas, y juega de noche con toda la familia conectada. Haz las dos pruebas de ping: una con la red quieta, otra con alguien mirando video y un celular subiendo fotos. Si la segunda se dispara, no falta velocidad. Falta orden en la cola. Deja los envíos grandes para después, conecta la consola por cable y busca en el router la opción que da prioridad a los juegos. Repite con la casa llena. Esa es la prueba que cuenta.',
      ),
    },
    {
      h: trilingual('Quanto demora para baixar', 'How long the download takes', 'Cuánto tarda la descarga'),
      p: trilingual(
        'A loja mostra MB/s; o plano, Mbps. Divida o plano por 8 para comparar: 400 Mbps são 50 MB/s, e um jogo de 80 GB leva quase 27 minutos, no melhor caso. Com 100 Mbps seria 1 hora e 47 minutos. Se a loja fica muito abaixo do teste, troque a região de download e dê uma olhada no disco, que precisa desempacotar tudo enquanto recebe. Para quem baixa um jogo por mês, deixar o console ligado de madrugada sai mais barato que mudar de plano.',
        'The store shows MB/s; your plan, Mbps. Divide the plan by 8 to compare: 400 Mbps is 50 MB/s, and an 80 GB game takes almost 27 minutes at best. On 100 Mbps it would be 1 hour and 47 minutes. If the store stays far below your test, change the download region and glance at the disk, which has to unpack everything as it arrives. If you download one game a month, leaving the console on overnight is cheaper than a new plan.',
        'La tienda muestra MB/s; el plan, Mbps. Divide el plan entre 8 para comparar: 400 Mbps son 50 MB/s, y un juego de 80 GB tarda casi 27 minutos en el mejor caso. Con 100 Mbps sería 1 hora y 47 minutos. Si la tienda queda muy por debajo de tu prueba, cambia la región de descarga y mira el disco, que tiene que desempaquetar todo mientras lo recibe. Si descargas un juego por mes, dejar la consola encendida de madrugada sale más barato que cambiar de plan.',
      ),
    },
  ],
  extraSectionsPt: [
    {
      h: 'Banda ou latência?',
      p: [
        'Numa partida de tiro, o servidor recebe o seu clique, decide e avisa os outros. São mensagens minúsculas, dezenas por segundo, e elas cabem tanto em 10 Mbps quanto em 1.000. O que muda o jogo é quando chegam. Com 20 ms, você e o adversário veem quase a mesma cena. Com 120, você atira em alguém que já não está ali. É por isso que jogador profissional pergunta do cabo, não do plano.',
      ],
    },
    {
      h: 'A montagem ideal',
      p: [
        'Console ou PC no cabo, servidor da região mais próxima e atualizações marcadas para a madrugada. Como metas, mire ping de até 45 ms, jitter de até 12 ms, nenhuma perda, estabilidade de 78 ou mais e, sim, apenas 4 Mbps de download. Com isso, o ZorboTest já considera a conexão muito boa para jogos. A régua é nossa; nenhum estúdio exige isso. Muita gente se diverte, e ganha, com menos.',
      ],
    },
    {
      h: 'Jogo em nuvem é outro bicho',
      p: [
        'Aqui o jogo roda longe, e você recebe a imagem pronta. O serviço que usamos como referência pede 15 Mbps em 720p e 25 em 1080p. A latência pesa em dobro: cada comando viaja até o data center antes de a cena mudar. Um filme pode carregar adiantado; um jogo não, porque o próximo quadro depende do seu polegar. Use cabo, ou 5 GHz bem de perto, e teste uma sessão curta antes de assinar.',
      ],
    },
  ],
}
