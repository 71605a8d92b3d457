/*
 * Supplies the guide to ping: what the number means, how the site obtains it, why a game may show
 * another one, and how to lower it. The description of the method is tied to the engine's figures
 * for warm-ups, attempts and time limit, so those numbers in the prose follow the configuration.
 * Two runs are quoted side by side, the ping step of the full test and the separate ping test
 * page, each with its own attempt count. The surrounding advice, with its distances and its
 * quality bands, is fixed prose that no setting alters.
 */
import type { GuideText } from '#content/guides/guideText.ts'
import { pingFigures as ping, pingTestRun } from '#engine/figures.ts'
import { trilingual } from '#shell/languages.ts'

/**
 * Turns the timeout from milliseconds into the seconds that the second section quotes: 2000 / 1000
 * gives 2, and 2500 would give 2.5, shown with a dot in all three languages. The word after it is
 * a fixed plural, so a timeout of exactly 1000 would read as "1 seconds". The value comes from the
 * full test's figures, yet the sentence applies it to the attempts of both runs, so the wording
 * holds as long as the two share one limit.
 */
const seconds = ping.timeout / 1000

/**
 * Several typed numbers depend on one another. Light in fiber is put at about 1 ms there and back
 * per 100 km, so the 6,500 km from São Paulo to Miami gives 6,500 / 100 = 65 ms; change either
 * input and the result must follow in three languages. English also carries rounded miles. The 20,
 * 50 and 100 ms bounds in the first section return in the Portuguese scale, so edit them together.
 * The geostationary case follows from distance too: four legs of nearly 36,000 km make about
 * 144,000 km, some 480 ms at the speed of light, before any time spent on the ground.
 */
export const text: GuideText = {
  sections: [
    {
      h: trilingual(
        'Ping é tempo, não velocidade',
        'Ping is time, not speed',
        'El ping es tiempo, no velocidad',
      ),
      p: trilingual(
        'Ping é o tempo que um pedido leva para sair do seu aparelho, chegar ao servidor e voltar. Ele é medido em milissegundos, e quanto menor, melhor: até 20 ms é ótimo, até 50 ms serve bem para jogos e chamadas, acima de 100 ms o atraso se nota. Não o confunda com velocidade. Um plano de 1.000 Mbps pode ter ping pior que um de 50, porque mais capacidade não encurta a distância. Na fibra, a luz gasta cerca de 1 ms de ida e volta a cada 100 km. Essa parte nenhum plano compra.',
        'Ping is the time a request takes to leave your device, reach the server and come back. It is measured in milliseconds, and lower is better: up to 20 ms is excellent, up to 50 ms works well for games and calls, and above 100 ms you notice the delay. Don’t confuse it with speed. A 1,000 Mbps plan can have a worse ping than a 50 Mbps one, because more capacity doesn’t shorten the distance. In fiber, light needs about 1 ms there and back for every 100 km (60 miles). No plan can buy that part.',
        'El ping es el tiempo que tarda una solicitud en salir de tu dispositivo, llegar al servidor y volver. Se mide en milisegundos, y cuanto más bajo, mejor: hasta 20 ms es excelente, hasta 50 ms va bien para juegos y llamadas, y por encima de 100 ms el retraso se nota. No lo confundas con la velocidad. Un plan de 1.000 Mbps puede tener peor ping que uno de 50, porque más capacidad no acorta la distancia. En la fibra, la luz gasta cerca de 1 ms de ida y vuelta por cada 100 km. Esa parte no la compra ningún plan.',
      ),
    },
    {
      h: trilingual(
        'Como o ZorboTest chega ao número',
        'How ZorboTest gets its number',
        'Cómo llega ZorboTest al número',
      ),
      p: trilingual(
        `No teste completo, ${ping.warmUps} pedidos de aquecimento abrem o caminho, e os tempos deles são descartados. Seguem ${ping.count} tentativas (na página do teste de ping são ${pingTestRun.count}), cada uma com limite de ${seconds} segundos. O ping mostrado é a menor resposta válida, a que melhor revela o caminho sem filas. O relógio corre do início do pedido ao início da resposta, quando o navegador informa esses instantes; quando não informa, vale o tempo do pedido inteiro. Como tudo isso é HTTP, dentro de uma página, o valor pode ficar um pouco acima do comando ping do computador.`,
        `In the full speed test, ${ping.warmUps} warm-up requests open the way and their times are thrown out. Then come ${ping.count} attempts (${pingTestRun.count} on the ping test page), each with a limit of ${seconds} seconds. The ping you see is the lowest valid response, the one that best shows the route without queues. The clock runs from the start of the request to the start of the response when the browser reports those moments; otherwise the whole request counts. Since all of this is HTTP inside a web page, the figure can sit slightly above your computer’s ping command.`,
        `En la prueba completa, ${ping.warmUps} solicitudes de calentamiento abren el camino y sus tiempos se descartan. Siguen ${ping.count} intentos (en la página de la prueba de ping son ${pingTestRun.count}), cada uno con un límite de ${seconds} segundos. El ping que ves es la respuesta válida más rápida, la que mejor muestra el camino sin colas. El reloj corre desde el inicio de la solicitud hasta el inicio de la respuesta, cuando el navegador informa esos instantes; si no, cuenta la solicitud entera. Como todo esto es HTTP dentro de una página, el valor puede quedar un poco por encima del comando ping de tu computadora.`,
      ),
    },
    {
      h: trilingual(
        'Por que o jogo mostra outro ping',
        'Why your game shows another ping',
        'Por qué el juego muestra otro ping',
      ),
      p: trilingual(
        'Porque ele mede outra viagem. Nós falamos com um servidor de teste na nuvem; a partida acontece onde o jogo decidiu, talvez em outro país. De São Paulo a Miami são uns 6.500 km em linha reta: pelo menos 65 ms só de luz na fibra, antes de qualquer roteador. Se o ping é bom aqui e ruim na partida, não chame o técnico ainda. Abra as opções do jogo e veja em que região você está jogando. Às vezes o grupo convidou alguém de longe, e todos foram parar no servidor dele.',
        'Because it times a different trip. We talk to a test server in the cloud; your match takes place wherever the game decided, perhaps in another country. From São Paulo to Miami it is about 6,500 km (4,000 miles) in a straight line: at least 65 ms just for the light in the fiber, before a single router. If ping is good here and bad in the match, don’t call the technician yet. Open the game’s options and check which region you are playing in. Sometimes the party invited a friend from far away, and everyone landed on that friend’s server.',
        'Porque mide otro viaje. Nosotros hablamos con un servidor de prueba en la nube; la partida ocurre donde el juego decidió, quizá en otro país. De São Paulo a Miami hay unos 6.500 km en línea recta: al menos 65 ms solo de luz en la fibra, antes de cualquier router. Si el ping es bueno aquí y malo en la partida, no llames todavía al técnico. Abre las opciones del juego y mira en qué región estás jugando. A veces el grupo invitó a alguien de lejos y todos terminaron en su servidor.',
      ),
    },
    {
      h: trilingual('Rede parada, rede ocupada', 'Quiet network, busy network', 'Red quieta, red ocupada'),
      p: trilingual(
        'O teste completo mede o ping antes do download, com a linha livre. A vida real é menos gentil. Alguém envia um vídeo, os dados fazem fila no roteador e o seu clique espera atrás deles. Para ver isso, abra o teste de ping e anote a média. Repita enquanto outro aparelho envia um arquivo grande. Se ela saltar de 20 para 200 ms, por exemplo, a conexão não é lenta: as filas é que são longas demais. Muitos roteadores trazem um remédio para isso, escondido no menu com o nome de QoS ou SQM.',
        'The full test measures ping before the download starts, while the line is free. Real life is less kind. Someone sends a video, the data lines up in the router and your click waits behind it. To see this, open the ping test and note the average. Repeat while another device uploads a large file. If it jumps from 20 to 200 ms, say, your connection isn’t slow: its queues are too long. Many routers carry a remedy, tucked away in the menu under the name QoS or SQM.',
        'La prueba completa mide el ping antes de la descarga, con la línea libre. La vida real es menos amable. Alguien envía un video, los datos hacen cola en el router y tu clic espera detrás. Para verlo, abre la prueba de ping y anota el promedio. Repítela mientras otro dispositivo sube un archivo grande. Si el promedio salta de 20 a 200 ms, por ejemplo, la conexión no es lenta: sus colas son demasiado largas. Muchos routers traen un remedio, escondido en el menú con el nombre de QoS o SQM.',
      ),
    },
    {
      h: trilingual(
        'Onde piora, ali se conserta',
        'Fix it where it gets worse',
        'Donde empeora, ahí se arregla',
      ),
      p: trilingual(
        'Só piora no Wi-Fi? Chegue mais perto do roteador ou puxe um cabo. Só com a casa cheia? Segure os uploads ou ligue o controle de filas. Só com a VPN? Ela desvia a rota, e cada desvio custa milissegundos. Só em um jogo? Troque a região do servidor. Continua alto no cabo, com a rede parada e em horários diferentes? Aí o assunto é com a operadora, que pode estar mandando os seus dados por um caminho comprido. Mostre os resultados e peça que verifiquem a rota.',
        'Worse only on Wi-Fi? Move closer to the router or run a cable. Only when the house is full? Hold back uploads or switch on queue control. Only with the VPN? It takes a detour, and every detour costs milliseconds. Only in one game? Change the server region. Still high on the cable, with the network quiet, at different times of day? Then it is a matter for your provider, which may be sending your data the long way around. Show them the results and ask them to check the route.',
        '¿Solo empeora en el Wi-Fi? Acércate al router o tiende un cable. ¿Solo con la casa llena? Frena las subidas o activa el control de colas. ¿Solo con la VPN? Toma un desvío, y cada desvío cuesta milisegundos. ¿Solo en un juego? Cambia la región del servidor. ¿Sigue alto con cable, con la red quieta y a distintas horas? Entonces es asunto del proveedor, que quizá envía tus datos por el camino largo. Muéstrale los resultados y pide que revisen la ruta.',
      ),
    },
  ],
  extraSectionsPt: [
    {
      h: 'Uma régua para o ping',
      p: [
        'Até 20 ms, a resposta parece instantânea, até em jogos competitivos. De 21 a 50 ms, quase tudo que é ao vivo corre bem. De 51 a 100 ms, jogos rápidos começam a mostrar atraso. Acima de 100 ms, o atraso chega às conversas, e as pessoas começam a se atropelar.',
        'Leia a régua sabendo que rede você tem. O 4G costuma responder mais devagar que a fibra. Já a internet de satélite geoestacionário passa dos 500 ms por pura geografia: o satélite fica a quase 36 mil quilômetros de altura, e cada pergunta sobe e desce duas vezes. Ali, número alto não é defeito.',
      ],
    },
    {
      h: 'O que entra no ping do placar',
      p: [
        'Cada jogo faz a própria conta. Alguns mostram só o tempo de rede. Outros somam a espera até o servidor juntar as jogadas de todos, o que pode acrescentar uns 15 ms. A maioria envia os dados por UDP, sem esperar confirmação, enquanto a nossa página usa pedidos HTTP. E quase todos exibem uma média, que esconde o pico que você sentiu na mira. Compare o jogo com ele mesmo: hoje e ontem, no cabo e no Wi-Fi.',
      ],
    },
    {
      h: 'Como baixar o ping',
      p: [
        'Do maior efeito para o menor: ligue o console ou o PC por cabo; escolha o servidor mais próximo; pause uploads e câmeras que gravam na nuvem; sem cabo, prefira a rede de 5 GHz. Reiniciar o roteador ajuda quando ele travou, não como ritual diário. Cuidado com programas que vendem ping baixo. Eles só ajudam se a rota da operadora for ruim e a deles, melhor. Abaixo do que a distância impõe, ninguém chega.',
      ],
    },
  ],
}
