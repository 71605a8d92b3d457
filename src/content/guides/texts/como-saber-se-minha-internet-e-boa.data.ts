/*
 * Provides the guide that helps readers judge whether their connection is good enough, from what
 * they need to what their results mean. The shared sections depend on each other: the first asks
 * about use, the second separates capacity from delay, the third explains how to measure, and the
 * fourth interprets those measurements. The Portuguese sections then add typical figures, warning
 * signs and a checklist, and are appended only for `pt`. The text also describes the site itself,
 * with five rated uses and a score from 0 to 100, so it must change along with those features.
 */
import type { GuideText } from '#content/guides/guideText.ts'
import { trilingual } from '#shell/languages.ts'

/**
 * Some sentences count or point to others, so edits must keep them in step. In the last shared
 * section, “only the first one” means numbers that are always low, so that case must stay first in
 * every language. The Portuguese example adds two screens and two calls, 5 + 5 + 3 + 3 = 16 Mbps,
 * and about half as much again gives the 25 it mentions; the 3.8 Mbps for sending is upload and
 * stays out of the sum. The checklist has five questions to match its “cinco respostas”. The extra
 * sections have 2, 2 and 1 paragraphs, as listed in `extraParagraphCounts`.
 */
export const text: GuideText = {
  sections: [
    {
      h: trilingual('Boa para quê?', 'Good for what?', '¿Buena para qué?'),
      p: trilingual(
        'Internet boa é a que dá conta do que a sua casa faz ao mesmo tempo, sem travar. Não existe um número mágico. Quem mora sozinho e vê séries vive bem com 50 Mbps; uma família com duas reuniões, um jogo e uma TV em 4K precisa de mais. Por isso o ZorboTest não para na velocidade: ele avalia cinco usos do dia a dia, de jogos a home office, e aponta o que puxou cada avaliação para baixo. Pense na atividade que mais incomoda você e leia a avaliação dela primeiro.',
        'Good internet handles everything your home does at once without stalling. There is no magic number. Someone who lives alone and streams shows is fine with 50 Mbps; a family with two meetings, a game and a 4K TV needs more. That is why ZorboTest doesn’t stop at speed: it rates five everyday uses, from gaming to remote work, and names whatever dragged a rating down. Think of the thing that annoys you most, and read that rating first.',
        'Buena es la internet que sostiene todo lo que tu casa hace a la vez, sin trabarse. No hay un número mágico. Quien vive solo y mira series está bien con 50 Mbps; una familia con dos reuniones, un juego y una TV en 4K necesita más. Por eso ZorboTest no se queda en la velocidad: evalúa cinco usos de todos los días, de los juegos al teletrabajo, y señala qué tiró hacia abajo cada evaluación. Piensa en lo que más te molesta y lee primero esa evaluación.',
      ),
    },
    {
      h: trilingual(
        'O caminhão e o motoboy',
        'The moving truck and the bike courier',
        'El camión y el mensajero en moto',
      ),
      p: trilingual(
        'Um caminhão de mudança leva a casa inteira. Um motoboy leva um envelope e chega logo. Sua conexão faz os dois trabalhos. Download e upload dizem quanta carga ela transporta por segundo. Ping, jitter e perda de pacotes dizem com que rapidez e regularidade cada envelope é entregue. Filmes e arquivos pedem caminhão; jogos e chamadas pedem motoboy. Dá para ter 500 Mbps e ainda ouvir o chefe picotado: espaço na carroceria não falta, mas as entregas atrasam.',
        'A moving truck hauls a whole household. A bike courier carries one envelope and gets there fast. Your connection does both jobs. Download and upload tell you how much cargo it moves per second. Ping, jitter and packet loss tell you how quickly and how regularly each envelope is delivered. Movies and files want the truck; games and calls want the courier. You can have 500 Mbps and still hear your boss in fragments: plenty of room in the back, but late deliveries.',
        'Un camión de mudanzas se lleva la casa entera. Un mensajero en moto lleva un sobre y llega enseguida. Tu conexión hace los dos trabajos. La descarga y la subida dicen cuánta carga mueve por segundo. El ping, el jitter y la pérdida de paquetes dicen con qué rapidez y regularidad se entrega cada sobre. Las películas y los archivos piden camión; los juegos y las llamadas, mensajero. Puedes tener 500 Mbps y aun así oír a tu jefe entrecortado: sobra espacio en la caja, pero las entregas llegan tarde.',
      ),
    },
    {
      h: trilingual(
        'Três testes valem mais que um',
        'Three tests beat one',
        'Tres pruebas valen más que una',
      ),
      p: trilingual(
        'Um teste sozinho é uma foto tremida. Faça três, com alguns minutos de intervalo, no lugar onde você usa a internet. Depois ligue um computador ao roteador por cabo de rede e faça mais três: são esses que você pode pôr ao lado do plano contratado. Se o cabo entrega o combinado e o sofá não, a operadora está cumprindo a parte dela, e o sinal se perde dentro de casa. Anote a hora, o aparelho e o tipo de conexão. Sem isso, daqui a uma semana os números não querem dizer mais nada.',
        'A single test is a blurry photo. Run three, a few minutes apart, in the spot where you actually use the internet. Then plug a computer into the router with a network cable and run three more: those are the ones you can hold up against your plan. If the cable delivers what you pay for and the couch doesn’t, your provider is doing its part and the signal is getting lost inside your home. Write down the time, the device and the type of connection. Without them, the numbers will mean nothing a week from now.',
        'Una sola prueba es una foto movida. Haz tres, con unos minutos entre ellas, en el lugar donde de verdad usas internet. Luego conecta una computadora al router con un cable de red y haz otras tres: esas son las que puedes poner al lado del plan contratado. Si el cable entrega lo prometido y el sofá no, tu proveedor cumple su parte y la señal se pierde dentro de casa. Anota la hora, el dispositivo y el tipo de conexión. Sin eso, en una semana los números ya no dirán nada.',
      ),
    },
    {
      h: trilingual(
        'O que o conjunto revela',
        'What the whole picture tells you',
        'Lo que revela el conjunto',
      ),
      p: trilingual(
        'Números sempre baixos, até no cabo, apontam para o plano, o modem ou a operadora. Bons de manhã e ruins à noite: congestionamento. Bons na sala e ruins no quarto: Wi-Fi. E, se os números são bons, mas um único aplicativo falha, desconfie do aplicativo. A Pontuação ZorboTest, de 0 a 100, ajuda a acompanhar a tendência; é um indicador do próprio site, sem valor oficial. Descubra em qual desses casos você está antes de assinar um plano maior, porque só o primeiro se resolve assim, e nem sempre.',
        'Numbers that are always low, even on the cable, point to the plan, the modem or the provider. Good in the morning and bad at night: congestion. Good in the living room and bad in the bedroom: Wi-Fi. And if the numbers are good but one app keeps failing, suspect the app. The ZorboTest Score, from 0 to 100, helps you follow the trend; it is the site’s own indicator, with no official standing. Find out which case is yours before you sign up for a bigger plan, because only the first one is solved that way, and not always.',
        'Si los números son bajos siempre, incluso con cable, mira el plan, el módem o el proveedor. Buenos de mañana y malos de noche: congestión. Buenos en la sala y malos en el dormitorio: Wi-Fi. Y si los números son buenos, pero una sola aplicación falla, sospecha de la aplicación. La Puntuación ZorboTest, de 0 a 100, ayuda a seguir la tendencia; es un indicador propio del sitio, sin valor oficial. Descubre cuál es tu caso antes de contratar un plan más grande, porque solo el primero se arregla así, y no siempre.',
      ),
    },
  ],
  extraSectionsPt: [
    {
      h: 'Quanto cada atividade costuma pedir',
      p: [
        'Os próprios serviços dão uma ideia: 5 Mbps por tela em Full HD, 15 Mbps por tela em 4K e, numa videochamada em 1080p, uns 3 Mbps para receber e 3,8 para enviar. Música, mensagens e navegação pedem bem menos.',
        'Um exemplo ilustrativo. Às oito da noite há duas telas em Full HD e duas pessoas em chamada: 5 + 5 + 3 + 3, ou 16 Mbps de download. Com uma boa folga para os aparelhos que trabalham em silêncio, chegamos a uns 25. Repare como isso fica longe dos planos de 500 Mbps dos anúncios.',
      ],
    },
    {
      h: 'Sinais de que algo está errado',
      p: [
        'Fique atento ao que se repete. A chamada congela sempre que alguém envia fotos. O vídeo perde nitidez toda noite. O jogo pula em um cômodo e roda liso no outro. Coincidência acontece uma vez; três vezes é pista.',
        'Também merecem atenção um upload muito abaixo do contrato e uma diferença enorme entre cabo e Wi-Fi. Já uma página que demora a abrir, sozinha, prova pouco. O site também pode estar num dia ruim.',
      ],
    },
    {
      h: 'Lista rápida',
      p: [
        'Responda sim ou não. No cabo, o teste chega perto do plano? O ping fica abaixo de 50 ms? A perda é zero na maioria das vezes? O upload aguenta uma reunião com a câmera ligada? A noite se parece com a manhã? Cinco respostas “sim”: sua internet é boa, e um plano maior mudaria pouco. Qualquer “não” já mostra por onde começar.',
      ],
    },
  ],
}
