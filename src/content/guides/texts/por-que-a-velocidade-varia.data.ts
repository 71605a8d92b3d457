/*
 * Builds one constant: the text of a guide on why speed results differ from test to test, in
 * Portuguese, English and Spanish, plus a further block in Portuguese only. The prose is fixed
 * except for two figures taken from the engine modules, the number of earlier tests behind an
 * average and the longest stability run in minutes. Both are written into the sentences while the
 * module loads, so the exported object holds finished text and nothing is computed later. The
 * sections build on one another: why results move, how to hold conditions still, which repeats
 * matter, then how to read the saved history.
 */
import type { GuideText } from '#content/guides/guideText.ts'
import { historyFigures } from '#engine/figures.ts'
import { maxStabilityMinutes } from '#engine/figureTexts.ts'
import { trilingual } from '#shell/languages.ts'

/**
 * Taken from the engine's own figures object so that the sentence about averages quotes the same
 * threshold in three languages. The lookup runs once, at module load, so figures.ts has to be
 * evaluated first; an import cycle back to this module could run this line before historyFigures
 * is set. The value lands before a plural noun ("testes anteriores", "earlier tests", "pruebas
 * anteriores") and must stay a whole number above 1: a 5 gives "Once you have 5 earlier tests",
 * while a 1 would read wrongly. It counts earlier tests, so the current result is not among them.
 */
const { minForAverage } = historyFigures

/**
 * Arguments to trilingual go by position, Portuguese, English, Spanish; all are strings, so a
 * swapped pair still compiles and shows the wrong language. Paragraphs holding a figure need
 * backticks, because in single quotes the placeholder would be printed as typed. The advice has to
 * agree across sections: 280 then 262 Mbps is a fall of 18, about 6%, inside the 10% called normal
 * on cable further down, while 400 to 90 goes below the half that signals trouble unless device,
 * place and hour changed too. The eight results shown and fifty kept are typed into the Portuguese
 * sentence and follow no import.
 */
export const text: GuideText = {
  sections: [
    {
      h: trilingual('Cada teste é uma viagem', 'Every test is a trip', 'Cada prueba es un viaje'),
      p: trilingual(
        'A velocidade varia porque o caminho é compartilhado, e o movimento nele muda a cada segundo. Testar é como cronometrar o trajeto de casa ao centro: a rua é a mesma, o trânsito não. Entram na conta os seus outros aparelhos, o Wi-Fi dos vizinhos, a rede da operadora e o próprio servidor. Por isso, num plano de 300 Mbps, medir 280 agora e 262 daqui a cinco minutos não é defeito. O teste mostra um caminho, num momento. Para conhecer a sua conexão, você precisa de vários.',
        'Speed varies because the road is shared, and the traffic on it changes by the second. Testing is like timing the drive from home to downtown: same street, different traffic. Your other devices, the neighbors’ Wi-Fi, the provider’s network and the server itself all play a part. So on a 300 Mbps plan, measuring 280 now and 262 five minutes later is not a fault. A test shows one route, at one moment. To get to know your connection, you need several.',
        'La velocidad varía porque el camino es compartido, y el movimiento en él cambia a cada segundo. Medir es como cronometrar el viaje de tu casa al centro: la calle es la misma, el tráfico no. Cuentan tus otros dispositivos, el Wi-Fi de los vecinos, la red del proveedor y el propio servidor. Por eso, en un plan de 300 Mbps, medir 280 ahora y 262 cinco minutos después no es una falla. La prueba muestra un camino, en un momento. Para conocer tu conexión necesitas varias.',
      ),
    },
    {
      h: trilingual(
        '“Ontem deu 400 e hoje deu 90”',
        '“Yesterday 400, today 90”',
        '“Ayer dio 400 y hoy dio 90”',
      ),
      p: trilingual(
        'Ontem foi no notebook, ao lado do roteador, de manhã. Hoje foi no celular, na varanda, depois do jantar. Mudaram o aparelho, o lugar e a hora, e nenhum dos três pode ser acusado. Escolha um canto da casa para ser a sua estação de medição. Sempre a mesma cadeira, o mesmo aparelho, o mesmo servidor, a casa quieta. Aí, quando um número mudar, terá mudado por um motivo, e você saberá onde procurar.',
        'Yesterday it was the laptop, next to the router, in the morning. Today it was the phone, on the balcony, after dinner. The device, the place and the hour all changed, so you can’t blame any of the three. Pick a corner of your home as your measuring station. Always the same chair, the same device, the same server, a quiet house. Then, when a number changes, it will have changed for a reason, and you will know where to look.',
        'Ayer fue en la laptop, al lado del router, por la mañana. Hoy fue en el celular, en el balcón, después de cenar. Cambiaron el dispositivo, el lugar y la hora, y a ninguno de los tres se lo puede acusar. Elige un rincón de la casa como estación de medición. Siempre la misma silla, el mismo dispositivo, el mismo servidor, la casa en calma. Así, cuando un número cambie, habrá cambiado por algo, y sabrás dónde buscar.',
      ),
    },
    {
      h: trilingual('Procure o que se repete', 'Look for what repeats', 'Busca lo que se repite'),
      p: trilingual(
        `Uma queda isolada é ruído. Três quedas às 20h, em três dias, formam um padrão, e padrões têm endereço. Toda noite: congestionamento. Sempre no mesmo quarto: Wi-Fi. Quando chove: um cabo ou conector exposto lá fora. A cada poucos minutos: interferência ou um modem cansado. Para flagrar este último, rode o teste de estabilidade por ${maxStabilityMinutes} minutos e procure dentes no gráfico em intervalos regulares.`,
        `A single drop is noise. Three drops at 8 p.m., on three days, make a pattern, and patterns point somewhere. Every evening: congestion. Always in the same bedroom: Wi-Fi. When it rains: a cable or connector exposed outdoors. Every few minutes: interference or a tired modem. To catch that last one, run the stability test for ${maxStabilityMinutes} minutes and look for teeth in the chart at regular intervals.`,
        `Una caída aislada es ruido. Tres caídas a las 20 h, en tres días, forman un patrón, y los patrones apuntan a algún lado. Todas las noches: congestión. Siempre en el mismo cuarto: Wi-Fi. Cuando llueve: un cable o conector expuesto afuera. Cada pocos minutos: interferencia o un módem cansado. Para atrapar este último, haz la prueba de estabilidad durante ${maxStabilityMinutes} minutos y busca dientes en el gráfico a intervalos regulares.`,
      ),
    },
    {
      h: trilingual(
        'Use o histórico com contexto',
        'Read your history in context',
        'Usa el historial con contexto',
      ),
      p: trilingual(
        `O ZorboTest guarda os seus testes neste navegador, sem cadastro. A partir de ${minForAverage} testes anteriores, o resultado diz se o download ficou acima ou abaixo da sua média. A lista mostra data e números, mas não sabe se você estava no cabo ou no Wi-Fi, nem se alguém baixava um jogo. Anote isso à parte nos testes que importam. E saiba que celular e computador têm históricos separados, e que limpar os dados do navegador apaga tudo.`,
        `ZorboTest keeps your tests in this browser, with no sign-up. Once you have ${minForAverage} earlier tests, the result tells you whether your download was above or below your own average. The list shows dates and figures, but it doesn’t know whether you were on cable or Wi-Fi, or whether someone was downloading a game. For the tests that matter, make a note of that yourself. Bear in mind that your phone and your computer keep separate histories, and that clearing the browser’s data erases everything.`,
        `ZorboTest guarda tus pruebas en este navegador, sin registro. A partir de ${minForAverage} pruebas anteriores, el resultado dice si la descarga quedó por encima o por debajo de tu promedio. La lista muestra fechas y números, pero no sabe si estabas con cable o por Wi-Fi, ni si alguien descargaba un juego. Anótalo aparte en las pruebas que importan. Y ten presente que el celular y la computadora llevan historiales separados, y que borrar los datos del navegador elimina todo.`,
      ),
    },
  ],
  extraSectionsPt: [
    {
      h: 'O que muda entre dois testes',
      p: [
        'Em casa: uma porta fechada, o jeito de segurar o celular, alguém que ligou a TV. No aparelho: a economia de energia, uma atualização que resolveu começar. Lá fora: a hora, a rota, um reparo na rua. No próprio teste: o servidor escolhido. O download final é uma média de vários segundos, então um tropeço curto pesa pouco. Um engasgo de cinco segundos aparece, e deve aparecer.',
      ],
    },
    {
      h: 'Variação normal ou problema?',
      p: [
        'No cabo, com a casa quieta, espere uns 10% de diferença entre os resultados. No Wi-Fi, 30% para cima ou para baixo não assusta. Preocupe-se quando o valor cai à metade e não volta, quando o ping triplica ou quando a perda aparece em testes seguidos. Esses percentuais são uma regra prática, não uma norma. Vale mais saber quanto a sua própria conexão marca num dia bom.',
      ],
    },
    {
      h: 'Monte a sua linha de base',
      p: [
        'Num dia em que tudo funciona, faça quatro testes: manhã e noite, cabo e Wi-Fi. É o retrato da sua rede com saúde. Quando algo parecer errado, repita o mesmo teste e ponha os dois lado a lado. O histórico mostra os oito resultados mais recentes e guarda até 50. Copie ou compartilhe os importantes assim que aparecerem, porque essa lista só existe neste navegador.',
      ],
    },
  ],
}
