/*
 * Holds the explanatory content shown with five tools: ping, loss, stability, calculator and plan.
 * One object maps each tool to a guide slug and an ordered list of source ids; the other holds its
 * texts in Portuguese, English and Spanish under the same keys, so one tool key finds both.
 * Counts, timeouts and verdict limits are read from the engine when the module loads, reduced to a
 * few short constants and written into the ping, loss and stability sentences, so those texts
 * follow the engine's figures. The calculator and plan texts have their numbers typed in by hand.
 */
import type { GuideSlug } from '#content/guides/guideCards.data.ts'
import type { GuideSourceId } from '#content/guides/guideSources.ts'
import { packetLossRun, pingFigures, pingTestRun, verdictLimits } from '#engine/figures.ts'
import { stabilityDurationsText } from '#engine/figureTexts.ts'
import { trilingual } from '#shell/languages.ts'

/**
 * One line of a guide table, read from left to right. The header line and the body lines share
 * this tuple, so a table can't be given a fourth column, or lose one, in a single place: the
 * compiler rejects any line that doesn't have exactly three strings. It checks the number of cells
 * but not their order, so swapping two cells compiles and puts a text under the wrong heading.
 * Since each cell is a plain string, numbers have to be turned into text, units included, before
 * they get here.
 */
type Row = readonly [string, string, string]

/** The texts below a tool: what affects its result, how to read it, and how to find the cause of a poor one. */
interface ToolGuideTexts {
  /**
   * Heads the two paragraphs in `affect`. The pair is a fixed tuple, so a language that drops or
   * adds a paragraph doesn't compile. In the ping, loss and stability texts the first paragraph
   * says what is measured and how, with the engine's figures written in, and the second helps the
   * reader judge the result. In the plan texts the first paragraph gives the estimate's formula
   * with typed numbers: activities that add up to 100 Mbps become 100 × 0.7 = 70, and the 30%
   * margin makes that 91. A change to that formula has to be carried into all three languages by
   * hand.
   */
  affectTitle: string
  affect: readonly [string, string]
  /**
   * For the calculator this title carries a number that the rest of the table depends on. It names
   * a 10 GB file; at 8,000 megabits per decimal GB that is the 80,000 megabits of the caption, and
   * each time in the rows is that total divided by the rate. At 50 Mbps it gives 1,600 s, or 26
   * min 40 s; at 300 Mbps it gives 266.67 s, rounded to 4 min 27 s. Nothing computes these cells,
   * so another file size means reworking the title, the caption and four times in each language.
   */
  tableTitle: string
  /** Explains what the table's values mean, and what they don't. */
  tableCaption: string
  /**
   * The headings match the cells of `rows` by position only: the first heading belongs to the
   * first cell of each row, and so on. In the ping, loss and stability tables the first column is
   * the one where readers look up their own result, so its heading has to name the same quantity
   * and unit that the ranges below it use. The calculator and plan tables list examples instead,
   * which is why their third columns hold a time and further things to check rather than an
   * action. Reordering columns means changing the headings and all four rows together, in every
   * language.
   */
  headers: Row
  /** Each row has a range or an example, its meaning, and the next step. */
  rows: readonly [Row, Row, Row, Row]
  /**
   * Heads the four `steps`, whose order carries meaning. The ping and loss steps first remove
   * other traffic, then move close to the router, then switch to a cable, so that one cause at a
   * time is ruled out before the reader contacts the provider. Some steps also lean on the one
   * before: the calculator's last step speaks of "that theoretical minimum", which is the time
   * worked out in its third step. Moving or replacing a step can therefore leave a later sentence
   * pointing at nothing. The tuple fixes the number at four but can't check the order.
   */
  stepsTitle: string
  steps: readonly [string, string, string, string]
  /**
   * States a limit on what the tool's result can tell, so that a number isn't read as a promise or
   * a proof. The stability note is different, because it describes how the chart behaves: a
   * request without an answer is drawn as zero, which would otherwise look like a perfect 0 ms
   * response. That sentence has to change in all three languages if the chart starts to mark
   * missing answers in another way, for example with a gap in the line.
   */
  note: string
  /** The text of the link to the matching guide. */
  guideLabel: string
}

/** For each tool, the guide that explains more, and links to other sites in the order shown. */
export const toolGuideLinks = {
  ping: { slug: 'o-que-e-ping', sources: ['timing', 'queues'] },
  loss: { slug: 'o-que-e-perda-de-pacotes', sources: ['tcp', 'timing'] },
  stability: { slug: 'o-que-e-jitter', sources: ['timing', 'jitter', 'queues'] },
  calculator: { slug: 'mbps-x-mb-s', sources: ['units', 'throughput'] },
  plan: { slug: 'como-saber-se-minha-internet-e-boa', sources: ['netflix', 'zoom', 'gaming', 'wifi'] },
} satisfies Record<string, { slug: GuideSlug; sources: GuideSourceId[] }>

/**
 * Quoted in the first ping paragraph of each language as the number of requests sent before the
 * measurements begin. Warm-up requests are commonly kept apart because the first exchange with a
 * server can include the cost of setting up the connection, which would make the ping look slower
 * than the path really is. The words around the number are fixed plurals in all three languages,
 * so a value of 1 would need the sentences reworded as well.
 */
const { warmUps } = pingFigures
/**
 * The number of measurements named right after the warm-ups in the ping texts. The sentence
 * presents the two as separate stages, so this has to remain the count without the warm-ups: with
 * 2 warm-ups and 20 measurements the reader understands that 22 requests are made, not 20. The
 * same paragraph says that the main ping is the lowest valid response, so a higher count gives
 * more chances of catching a quick one and tends to lower the figure that the table is read
 * against.
 */
const pings = pingTestRun.count
/**
 * Used twice, so both uses move together: the loss texts state it as the number of requests sent,
 * and `failureShare` below divides 100 by it. It has to be above zero, since a count of 0 would
 * print "Infinity%" in the table. The share is written into the text without rounding, so a count
 * that divides 100 into a short decimal reads best: 50 requests give 2 and 200 give 0.5, while 30
 * would print 3.3333333333333335.
 */
const requests = packetLossRun.count
/**
 * The engine's timeout is divided by 1,000 because the loss texts speak of seconds: 5,000 would be
 * shown as 5, and 2,500 as 2.5. Although it comes from the ping figures, it is the loss texts that
 * quote it, as the time allowed for each answer; the ping texts don't mention a timeout. The
 * sentence is therefore true only as long as the loss test waits for the same time as the ping
 * figures say. If the loss test is ever given its own limit, this constant has to read that one
 * instead.
 */
const pingSeconds = pingFigures.timeout / 1000
/** By how many percentage points a single failure changes the result. */
const failureShare = 100 / requests
/**
 * Taken by position, so the limits must stay in rising order. Each is the inclusive top of its
 * range, and the next range starts one millisecond higher. Limits of 30, 60 and 100, for instance,
 * would give "Up to 30 ms", "31–60 ms", "61–100 ms" and "Above 100 ms". Adding 1 keeps a boundary
 * value out of two rows at once, and leaves no gap as long as the ping is read as a whole number.
 * A fourth limit in the engine would not show up here: the table has room for three limits and
 * four rows.
 */
const [quick, good, fair] = verdictLimits.pingMs
/**
 * Splits the loss table between a small signal and one worth investigating. The next boundary, 3%,
 * is typed into the row texts, so this limit has to stay below 3 or the third row would describe
 * an empty range. The rows say "above" and "up to" instead of adding 1, because a loss percentage
 * can be a fraction. The second row also quotes the weight of a single failure, which makes sense
 * there only while that weight is within this limit: with 100 requests and a limit of 1 it is, but
 * with 50 requests one failure is 2% and belongs in the third row.
 */
const smallLoss = verdictLimits.lossPercent
/**
 * These limits run the other way from the ping ones: the higher comes first, and each is the
 * inclusive bottom of its range, because a higher score is better. Limits of 90 and 70, for
 * instance, would give "90–100", "70–89" and "Below 70"; subtracting 1 keeps 90 itself in the top
 * row alone. The ranges join up for whole scores. Two limits are enough for three ranges, as the
 * fourth row is kept for a score that couldn't be calculated, which the text takes care to tell
 * apart from a score of zero.
 */
const [steady, fairlySteady] = verdictLimits.stability

/**
 * The three arguments of each `trilingual` call are Portuguese, English and Spanish, in that
 * order. All have the same type, so swapping two of them compiles and shows the wrong language;
 * the `.pt`, `.en` and `.es` texts used for stability must match their position too. Typed
 * decimals follow the language: "6,25" in Portuguese and Spanish, "6.25" in English. No type links
 * these keys to those of `toolGuideLinks`, so a new tool has to be added to both objects. The
 * constants above must stay above, because the template strings are filled in as soon as this
 * object is built.
 */
export const toolGuideTexts = {
  ping: trilingual<ToolGuideTexts>(
    {
      affectTitle: 'O que afeta o ping e o jitter',
      affect: [
        `Esta página envia ${warmUps} pedidos de aquecimento e depois faz ${pings} medições HTTP até o servidor escolhido. O ping principal é a menor resposta válida. Não é o ping ICMP do computador nem o ping até o servidor do seu jogo. O que soma atraso: distância, rota, interferência no Wi-Fi, VPN e outras transferências ao mesmo tempo, principalmente envios.`,
        'O jitter diz o quanto esse tempo muda de uma medição para a seguinte, já sem os picos isolados, como explica a página de metodologia. Ele importa tanto quanto o ping: com uma resposta rápida, mas irregular, a voz picota e o jogo fica travando.',
      ],
      tableTitle: 'Faixas para orientar a leitura',
      tableCaption:
        'Referências gerais para um ping HTTP. Não prometem como será o seu jogo ou a sua chamada.',
      headers: ['Ping medido', 'Leitura inicial', 'O que fazer'],
      rows: [
        [
          `Até ${quick} ms`,
          'Resposta muito curta para o caminho medido',
          'Veja também o jitter, o máximo e a perda',
        ],
        [
          `${quick + 1}–${good} ms`,
          'Boa referência para muitos usos em tempo real',
          'Confira em que região fica o servidor do jogo',
        ],
        [
          `${good + 1}–${fair} ms`,
          'O atraso pode aparecer em atividades rápidas',
          'Compare usando um cabo, sem outras transferências',
        ],
        [
          `Acima de ${fair} ms`,
          'Merece investigação se o servidor for próximo',
          'Teste em outros horários e sem VPN; revise o Wi-Fi e a rota',
        ],
      ],
      stepsTitle: 'Como diagnosticar uma resposta lenta',
      steps: [
        'Pause downloads e envios e meça no lugar onde você usa a internet.',
        'Repita perto do roteador e, depois, com um cabo.',
        'Compare o mínimo, a média, o máximo e o gráfico: um pico solitário é bem diferente de uma demora constante.',
        'Anote horários, servidor e resultados para mostrar à operadora.',
      ],
      note: 'Nenhuma faixa garante a latência de um jogo, de uma chamada ou de uma VPN.',
      guideLabel: 'Ler o guia completo sobre ping',
    },
    {
      affectTitle: 'What affects ping and jitter',
      affect: [
        `This page sends ${warmUps} warm-up requests and then takes ${pings} HTTP measurements to the selected server. The main ping is the lowest valid response. It is neither your computer’s ICMP ping nor the ping to your game’s own server. What adds delay: distance, route, Wi-Fi interference, a VPN and other transfers going on at the same time, uploads above all.`,
        'Jitter tells you how much that time changes from one measurement to the next, once isolated spikes are filtered out as the methodology page describes. It matters as much as ping: when responses are fast but irregular, voices break up and games stutter.',
      ],
      tableTitle: 'Ranges to guide your reading',
      tableCaption: 'General references for an HTTP ping. They don’t promise how your game or call will go.',
      headers: ['Measured ping', 'Initial reading', 'What to do'],
      rows: [
        [
          `Up to ${quick} ms`,
          'Very short response for the measured path',
          'Look at jitter, maximum and loss too',
        ],
        [
          `${quick + 1}–${good} ms`,
          'A good reference for many real-time uses',
          'Check which region your game’s server is in',
        ],
        [
          `${good + 1}–${fair} ms`,
          'Delay may show in fast-paced activities',
          'Compare over a cable, with no other transfers',
        ],
        [
          `Above ${fair} ms`,
          'Worth investigating when the server is nearby',
          'Test at other times and without a VPN; check Wi-Fi and route',
        ],
      ],
      stepsTitle: 'How to diagnose a slow response',
      steps: [
        'Pause downloads and uploads, and measure in the spot where you use the connection.',
        'Repeat near the router and then over a cable.',
        'Compare the minimum, the average, the maximum and the chart: a lone spike is very different from a constant delay.',
        'Write down times, server and results to show your provider.',
      ],
      note: 'No range guarantees the latency of a game, a call or a VPN.',
      guideLabel: 'Read the complete ping guide',
    },
    {
      affectTitle: 'Qué afecta el ping y el jitter',
      affect: [
        `Esta página envía ${warmUps} solicitudes de calentamiento y después hace ${pings} mediciones HTTP hasta el servidor elegido. El ping principal es la respuesta válida más rápida. No es el ping ICMP de la computadora ni el ping hasta el servidor de tu juego. Lo que suma retraso: distancia, ruta, interferencia en el Wi-Fi, VPN y otras transferencias al mismo tiempo, sobre todo las subidas.`,
        'El jitter dice cuánto cambia ese tiempo de una medición a la siguiente, ya sin los picos aislados, como explica la página de metodología. Importa tanto como el ping: con una respuesta rápida pero irregular, la voz se entrecorta y el juego va a tirones.',
      ],
      tableTitle: 'Rangos para orientar la lectura',
      tableCaption: 'Referencias generales para un ping HTTP. No prometen cómo irá tu juego o tu llamada.',
      headers: ['Ping medido', 'Lectura inicial', 'Qué hacer'],
      rows: [
        [
          `Hasta ${quick} ms`,
          'Respuesta muy corta para el recorrido medido',
          'Mira también el jitter, el máximo y la pérdida',
        ],
        [
          `${quick + 1}–${good} ms`,
          'Buena referencia para muchos usos en tiempo real',
          'Revisa en qué región está el servidor del juego',
        ],
        [
          `${good + 1}–${fair} ms`,
          'El retraso puede notarse en actividades rápidas',
          'Compara usando un cable, sin otras transferencias',
        ],
        [
          `Más de ${fair} ms`,
          'Conviene investigar si el servidor está cerca',
          'Prueba a otras horas y sin VPN; revisa el Wi-Fi y la ruta',
        ],
      ],
      stepsTitle: 'Cómo diagnosticar una respuesta lenta',
      steps: [
        'Pausa las descargas y subidas y mide en el lugar donde usas la conexión.',
        'Repite cerca del router y, después, con un cable.',
        'Compara el mínimo, el promedio, el máximo y el gráfico: un pico solitario es muy distinto de una demora constante.',
        'Anota horas, servidor y resultados para mostrárselos al proveedor.',
      ],
      note: 'Ningún rango garantiza la latencia de un juego, una llamada o una VPN.',
      guideLabel: 'Leer la guía completa sobre ping',
    },
  ),
  loss: trilingual<ToolGuideTexts>(
    {
      affectTitle: 'O que afeta a estimativa de perda',
      affect: [
        `Enviamos ${requests} pedidos HTTP pequenos e damos ${pingSeconds} segundos para cada resposta. A porcentagem compara os pedidos enviados com as respostas válidas. Não são pacotes UDP nem ICMP, e o número não diz em que ponto do caminho está a falha.`,
        'Wi-Fi fraco, cabo com defeito, rede congestionada, VPN, limites do navegador, respostas que passam do prazo e um servidor indisponível podem aumentar o número. O contrário também acontece: a rede reenvia sozinha boa parte do que se perde, e a perda aparece só como demora.',
      ],
      tableTitle: 'Como interpretar a rodada',
      tableCaption:
        'Leituras para as falhas HTTP desta ferramenta, não limites universais de perda de pacotes.',
      headers: ['Falhas HTTP', 'Leitura', 'Próximo passo'],
      rows: [
        ['0%', 'Nenhuma falha nesta rodada', 'Não prova que nunca há perda; repita na hora do problema'],
        [
          `Acima de 0 e até ${smallLoss}%`,
          'Sinal pequeno, mas relevante em uso ao vivo',
          `Uma só falha já vale ${failureShare}%; repita antes de concluir`,
        ],
        [
          `Acima de ${smallLoss} e até 3%`,
          'Vale investigar a estabilidade',
          'Compare o Wi-Fi com o cabo e faça o teste de estabilidade',
        ],
        [
          'Acima de 3%',
          'Rodada com muitas respostas ausentes',
          'Repita com um cabo e veja se outros serviços também falham',
        ],
      ],
      stepsTitle: 'Passo a passo para isolar o problema',
      steps: [
        'Pause os outros usos da internet e repita o teste.',
        'Meça perto do roteador e, depois, com um cabo.',
        'Compare com a perda que o próprio jogo ou aplicativo de chamadas mostra.',
        'Se só esta ferramenta falha, avise pela página de contato; se vários serviços falham, fale com a operadora.',
      ],
      note: 'Uma porcentagem sozinha não localiza o defeito nem prova que a culpa é da operadora.',
      guideLabel: 'Entender perda de pacotes e seus limites',
    },
    {
      affectTitle: 'What affects the loss estimate',
      affect: [
        `We send ${requests} small HTTP requests and allow ${pingSeconds} seconds for each answer. The percentage compares the requests sent with the valid answers. These are neither UDP nor ICMP packets, and the figure doesn’t say where along the way a failure happened.`,
        'Weak Wi-Fi, a faulty cable, a congested network, a VPN, browser limits, answers that miss the deadline and an unavailable server can all raise the figure. The reverse happens too: the network resends much of what gets lost on its own, and the loss shows only as a delay.',
      ],
      tableTitle: 'How to interpret a round',
      tableCaption: 'Readings for this tool’s HTTP failures, not universal limits for packet loss.',
      headers: ['HTTP failures', 'Reading', 'Next step'],
      rows: [
        [
          '0%',
          'No failure in this round',
          'Doesn’t prove there is never any loss; repeat when the problem shows up',
        ],
        [
          `Above 0 and up to ${smallLoss}%`,
          'Small but relevant signal for live use',
          `A single failure is worth ${failureShare}%; repeat before drawing conclusions`,
        ],
        [
          `Above ${smallLoss} and up to 3%`,
          'Worth investigating stability',
          'Compare Wi-Fi with a cable and run the stability test',
        ],
        [
          'Above 3%',
          'Many missing responses in this round',
          'Repeat over a cable and see whether other services fail too',
        ],
      ],
      stepsTitle: 'Step by step to isolate the problem',
      steps: [
        'Pause everything else that uses the internet and run the test again.',
        'Measure near the router and then over a cable.',
        'Compare with the loss that your game or calling app reports itself.',
        'If only this tool fails, tell us through the contact page; if several services fail, talk to your provider.',
      ],
      note: 'One percentage alone neither locates a fault nor proves that your provider is to blame.',
      guideLabel: 'Understand packet loss and its limits',
    },
    {
      affectTitle: 'Qué afecta la estimación de pérdida',
      affect: [
        `Enviamos ${requests} solicitudes HTTP pequeñas y damos ${pingSeconds} segundos para cada respuesta. El porcentaje compara las solicitudes enviadas con las respuestas válidas. No son paquetes UDP ni ICMP, y el número no dice en qué punto del camino está el fallo.`,
        'Un Wi-Fi débil, un cable defectuoso, una red congestionada, una VPN, los límites del navegador, las respuestas fuera de plazo y un servidor no disponible pueden aumentar el número. También pasa lo contrario: la red reenvía sola buena parte de lo que se pierde, y la pérdida aparece solo como demora.',
      ],
      tableTitle: 'Cómo interpretar la ronda',
      tableCaption:
        'Lecturas para los fallos HTTP de esta herramienta, no límites universales de pérdida de paquetes.',
      headers: ['Fallos HTTP', 'Lectura', 'Siguiente paso'],
      rows: [
        [
          '0%',
          'Ningún fallo en esta ronda',
          'No prueba que nunca haya pérdida; repite cuando aparezca el problema',
        ],
        [
          `Más de 0 y hasta ${smallLoss}%`,
          'Señal pequeña, pero relevante en uso en vivo',
          `Un solo fallo ya vale ${failureShare}%; repite antes de concluir`,
        ],
        [
          `Más de ${smallLoss} y hasta 3%`,
          'Conviene investigar la estabilidad',
          'Compara el Wi-Fi con el cable y haz la prueba de estabilidad',
        ],
        [
          'Más de 3%',
          'Muchas respuestas ausentes en esta ronda',
          'Repite con un cable y mira si otros servicios también fallan',
        ],
      ],
      stepsTitle: 'Paso a paso para aislar el problema',
      steps: [
        'Pausa todo lo demás que use internet y repite la prueba.',
        'Mide cerca del router y, después, con un cable.',
        'Compara con la pérdida que muestra el propio juego o la aplicación de llamadas.',
        'Si solo falla esta herramienta, avísanos desde la página de contacto; si fallan varios servicios, habla con tu proveedor.',
      ],
      note: 'Un porcentaje por sí solo no localiza la falla ni prueba que la culpa sea del proveedor.',
      guideLabel: 'Entender la pérdida de paquetes y sus límites',
    },
  ),
  stability: trilingual<ToolGuideTexts>(
    {
      affectTitle: 'O que afeta a estabilidade',
      affect: [
        `Durante ${stabilityDurationsText.pt}, repetimos medições HTTP e mostramos a média, o mínimo, o máximo, o jitter, as interrupções (sequências sem resposta) e a Pontuação de Estabilidade, de 0 a 100. Ela parte de 100 e perde pontos com a variação da latência e com as falhas HTTP, dentro dos limites descritos na página de metodologia. É um indicador nosso, não uma certificação oficial.`,
        'Muita coisa pode mexer no resultado no meio da medição: alguém começa um download, você leva o celular para outro cômodo, uma VPN se reconecta, o aparelho entra em economia de energia. Não é defeito do teste. É justamente isso que ele quer flagrar.',
      ],
      tableTitle: 'Referências da Pontuação de Estabilidade',
      tableCaption: 'As faixas do resumo que esta página mostra. A pontuação é um indicador do próprio site.',
      headers: ['Pontuação', 'Resumo exibido', 'Como aprofundar'],
      rows: [
        [`${steady}–100`, 'Conexão muito estável nesta rodada', 'Olhe também o máximo e as interrupções'],
        [`${fairlySteady}–${steady - 1}`, 'Conexão razoavelmente estável', 'Procure picos no gráfico'],
        [`Abaixo de ${fairlySteady}`, 'Conexão instável nesta medição', 'Repita com um cabo e compare'],
        [
          'Não disponível',
          'Amostras insuficientes para calcular',
          'Tente de novo; faltaram dados, não é nota zero',
        ],
      ],
      stepsTitle: 'Como encontrar a origem das oscilações',
      steps: [
        'Se o problema vai e volta, escolha uma duração maior e deixe a página aberta até o fim.',
        'Anote a hora dos picos e o que acontecia em casa naquele momento.',
        'Repita perto do roteador e com um cabo, com a mesma duração; o servidor mais próximo é escolhido automaticamente e costuma ser o mesmo.',
        'Leve o gráfico, as interrupções e os horários ao suporte.',
      ],
      note: 'No gráfico, um pedido sem resposta aparece como zero. É só uma marca visual, não uma latência de 0 ms.',
      guideLabel: 'Ler como jitter e filas afetam a conexão',
    },
    {
      affectTitle: 'What affects stability',
      affect: [
        `For ${stabilityDurationsText.en} we repeat HTTP measurements and show the average, minimum, maximum, jitter, interruptions (runs without an answer) and the Stability Score, from 0 to 100. It starts at 100 and loses points for latency variation and HTTP failures, within the limits described on the methodology page. It is our own indicator, not an official certification.`,
        'Plenty can change the result halfway through: someone starts a download, you carry your phone to another room, a VPN reconnects, the device goes into power saving. That isn’t a flaw in the test. It is exactly what the test is there to catch.',
      ],
      tableTitle: 'Stability Score references',
      tableCaption: 'The ranges of the summary this page shows. The score is the site’s own indicator.',
      headers: ['Score', 'Displayed summary', 'How to investigate'],
      rows: [
        [
          `${steady}–100`,
          'Very stable connection in this round',
          'Look at the maximum and the interruptions too',
        ],
        [`${fairlySteady}–${steady - 1}`, 'Reasonably stable connection', 'Look for spikes in the chart'],
        [
          `Below ${fairlySteady}`,
          'Unstable connection in this measurement',
          'Repeat over a cable and compare',
        ],
        [
          'Not available',
          'Not enough samples to calculate',
          'Try again; data was missing, so this isn’t a score of zero',
        ],
      ],
      stepsTitle: 'How to find the source of fluctuations',
      steps: [
        'If the problem comes and goes, choose a longer duration and keep the page open until the end.',
        'Note the time of each spike and what was going on at home at that moment.',
        'Repeat near the router and over a cable, with the same duration; the closest server is picked for you and is usually the same one.',
        'Bring the chart, the interruptions and the times to support.',
      ],
      note: 'In the chart, a request without an answer appears as zero. That is only a visual marker, not a latency of 0 ms.',
      guideLabel: 'Read how jitter and queues affect your connection',
    },
    {
      affectTitle: 'Qué afecta la estabilidad',
      affect: [
        `Durante ${stabilityDurationsText.es} repetimos mediciones HTTP y mostramos el promedio, el mínimo, el máximo, el jitter, las interrupciones (secuencias sin respuesta) y la Puntuación de Estabilidad, de 0 a 100. Parte de 100 y pierde puntos por la variación de la latencia y por los fallos HTTP, dentro de los límites descritos en la página de metodología. Es un indicador nuestro, no una certificación oficial.`,
        'Muchas cosas pueden mover el resultado en plena medición: alguien empieza una descarga, llevas el celular a otra habitación, una VPN se reconecta, el dispositivo entra en ahorro de energía. No es un defecto de la prueba. Es justo lo que quiere descubrir.',
      ],
      tableTitle: 'Referencias de la Puntuación de Estabilidad',
      tableCaption:
        'Los rangos del resumen que muestra esta página. La puntuación es un indicador del propio sitio.',
      headers: ['Puntuación', 'Resumen mostrado', 'Cómo investigar'],
      rows: [
        [
          `${steady}–100`,
          'Conexión muy estable en esta ronda',
          'Mira también el máximo y las interrupciones',
        ],
        [`${fairlySteady}–${steady - 1}`, 'Conexión razonablemente estable', 'Busca picos en el gráfico'],
        [`Menos de ${fairlySteady}`, 'Conexión inestable en esta medición', 'Repite con un cable y compara'],
        [
          'No disponible',
          'Muestras insuficientes para calcular',
          'Inténtalo de nuevo; faltaron datos, no es un cero',
        ],
      ],
      stepsTitle: 'Cómo encontrar el origen de las oscilaciones',
      steps: [
        'Si el problema va y viene, elige una duración mayor y deja la página abierta hasta el final.',
        'Anota la hora de los picos y qué pasaba en casa en ese momento.',
        'Repite cerca del router y con un cable, con la misma duración; el servidor más cercano se elige automáticamente y suele ser el mismo.',
        'Lleva el gráfico, las interrupciones y las horas a soporte.',
      ],
      note: 'En el gráfico, una solicitud sin respuesta aparece como cero. Es solo una marca visual, no una latencia de 0 ms.',
      guideLabel: 'Leer cómo el jitter y las colas afectan la conexión',
    },
  ),
  calculator: trilingual<ToolGuideTexts>(
    {
      affectTitle: 'O que afeta a conversão e o tempo real',
      affect: [
        'A conversão é exata. Um byte tem 8 bits, portanto MB/s = Mbps ÷ 8, e 1 GB decimal são 8.000 megabits. Converter não deixa a conexão mais rápida: é a mesma velocidade, dita de outro jeito.',
        'Já um download de verdade demora mais do que a conta. Parte da capacidade carrega endereços e controle em vez do seu arquivo, e o Wi-Fi, os aparelhos e o servidor também seguram o ritmo. E cuidado com uma sigla parecida: MiB/s usa potências de 2 e não é igual a MB/s.',
      ],
      tableTitle: 'Exemplos teóricos para um arquivo de 10 GB',
      tableCaption:
        '10 GB decimais são 80.000 megabits. Os exemplos supõem uma taxa constante, sem dados de controle.',
      headers: ['Taxa', 'Taxa em MB/s', 'Tempo teórico'],
      rows: [
        ['50 Mbps', '6,25 MB/s', '26 min 40 s'],
        ['100 Mbps', '12,5 MB/s', '13 min 20 s'],
        ['300 Mbps', '37,5 MB/s', '4 min 27 s'],
        ['500 Mbps', '62,5 MB/s', '2 min 40 s'],
      ],
      stepsTitle: 'Como calcular sem confundir unidades',
      steps: [
        'Confira as unidades: b minúsculo é bit, B maiúsculo é byte.',
        'De Mbps para MB/s, divida por 8; de MB/s para Mbps, multiplique por 8.',
        'Para saber o tempo, converta o tamanho do arquivo em megabits e divida pela taxa em Mbps.',
        'Compare esse mínimo teórico com um download de verdade.',
      ],
      note: 'A calculadora não mede nada. Quem mostra a sua taxa real é o teste de velocidade.',
      guideLabel: 'Ver o guia Mbps x MB/s com exemplos',
    },
    {
      affectTitle: 'What affects conversion and real-world time',
      affect: [
        'The conversion is exact. One byte has 8 bits, so MB/s = Mbps ÷ 8, and 1 decimal GB is 8,000 megabits. Converting doesn’t make a connection faster: it is the same speed, put another way.',
        'A real download takes longer than the math says. Part of the capacity carries addresses and control data instead of your file, and the Wi-Fi, the devices and the server hold things back too. And watch out for a lookalike: MiB/s is based on powers of 2 and is not the same as MB/s.',
      ],
      tableTitle: 'Theoretical examples for a 10 GB file',
      tableCaption: '10 decimal GB is 80,000 megabits. The examples assume a constant rate without overhead.',
      headers: ['Rate', 'Rate in MB/s', 'Theoretical time'],
      rows: [
        ['50 Mbps', '6.25 MB/s', '26 min 40 s'],
        ['100 Mbps', '12.5 MB/s', '13 min 20 s'],
        ['300 Mbps', '37.5 MB/s', '4 min 27 s'],
        ['500 Mbps', '62.5 MB/s', '2 min 40 s'],
      ],
      stepsTitle: 'How to calculate without mixing units',
      steps: [
        'Check the units: a small b is a bit, a capital B is a byte.',
        'From Mbps to MB/s, divide by 8; from MB/s to Mbps, multiply by 8.',
        'To find the time, convert the file’s size to megabits and divide it by the rate in Mbps.',
        'Compare that theoretical minimum with a real download.',
      ],
      note: 'The calculator doesn’t measure anything. The speed test is what shows your real rate.',
      guideLabel: 'Read the Mbps vs MB/s guide with examples',
    },
    {
      affectTitle: 'Qué afecta la conversión y el tiempo real',
      affect: [
        'La conversión es exacta. Un byte tiene 8 bits, por lo tanto MB/s = Mbps ÷ 8, y 1 GB decimal son 8.000 megabits. Convertir no hace más rápida la conexión: es la misma velocidad, dicha de otra manera.',
        'Una descarga de verdad tarda más de lo que dice la cuenta. Parte de la capacidad lleva direcciones y control en lugar de tu archivo, y el Wi-Fi, los dispositivos y el servidor también frenan el ritmo. Y cuidado con una sigla parecida: MiB/s usa potencias de 2 y no es igual a MB/s.',
      ],
      tableTitle: 'Ejemplos teóricos para un archivo de 10 GB',
      tableCaption:
        '10 GB decimales son 80.000 megabits. Los ejemplos suponen una tasa constante, sin datos de control.',
      headers: ['Tasa', 'Tasa en MB/s', 'Tiempo teórico'],
      rows: [
        ['50 Mbps', '6,25 MB/s', '26 min 40 s'],
        ['100 Mbps', '12,5 MB/s', '13 min 20 s'],
        ['300 Mbps', '37,5 MB/s', '4 min 27 s'],
        ['500 Mbps', '62,5 MB/s', '2 min 40 s'],
      ],
      stepsTitle: 'Cómo calcular sin confundir unidades',
      steps: [
        'Revisa las unidades: b minúscula es bit, B mayúscula es byte.',
        'De Mbps a MB/s, divide entre 8; de MB/s a Mbps, multiplica por 8.',
        'Para saber el tiempo, convierte el tamaño del archivo a megabits y divídelo entre la tasa en Mbps.',
        'Compara ese mínimo teórico con una descarga de verdad.',
      ],
      note: 'La calculadora no mide nada. La que muestra tu tasa real es la prueba de velocidad.',
      guideLabel: 'Ver la guía Mbps vs MB/s con ejemplos',
    },
  ),
  plan: trilingual<ToolGuideTexts>(
    {
      affectTitle: 'O que afeta a velocidade necessária',
      affect: [
        'O que conta é o que acontece ao mesmo tempo, não quantas pessoas moram na casa. A estimativa soma um valor por atividade, multiplica por 0,7, porque nem tudo acontece junto, e acrescenta uma folga de 30%. É um ponto de partida, não um conselho de compra.',
        'Download não é tudo. Upload, ping, jitter e perda decidem se a reunião e o jogo vão bem. E as ofertas no Brasil mudam de um endereço para outro: compare também o upload, a tecnologia, o equipamento e o contrato.',
      ],
      tableTitle: 'Referências por atividade',
      tableCaption:
        'Valores tirados da documentação de serviços específicos; a estimativa desta página usa valores próprios.',
      headers: ['Atividade', 'Referência de banda', 'Também observe'],
      rows: [
        ['Vídeo Full HD', '5 Mbps de download por tela', 'A estabilidade e as outras telas ligadas'],
        ['Vídeo 4K', '15 Mbps de download por tela', 'Assinatura, aparelho e conteúdo compatíveis com 4K'],
        [
          'Chamada 1080p',
          'Cerca de 3 Mbps down / 3,8 Mbps up',
          'Ping, jitter e o upload dividido com a casa',
        ],
        [
          'Jogo em nuvem 720p/1080p',
          '15–25 Mbps de download',
          'Latência até o data center; cabo ou Wi-Fi de 5 GHz',
        ],
      ],
      stepsTitle: 'Como escolher e validar um plano',
      steps: [
        'Liste o que a casa faz ao mesmo tempo, sem esquecer o que envia dados, como chamadas, câmeras e backups.',
        'Use a estimativa como primeira faixa e confira os requisitos dos serviços que você usa.',
        'Compare as ofertas para o seu endereço e verifique o roteador, os cabos e o alcance do Wi-Fi.',
        'Depois da instalação, teste onde a internet é usada antes de culpar o plano.',
      ],
      note: 'Estas referências não somam todo o uso da casa nem garantem nada. A disponibilidade varia conforme o endereço.',
      guideLabel: 'Ler como avaliar se a internet é boa',
    },
    {
      affectTitle: 'What affects the speed you need',
      affect: [
        'What counts is what happens at the same time, not how many people live in the home. The estimate adds up a figure for each activity, multiplies the sum by 0.7, because not everything happens at once, and adds a 30% margin. It is a starting point, not buying advice.',
        'Download isn’t everything. Upload, ping, jitter and loss decide whether your meeting and your game go well. And offers in Brazil differ from one address to the next: compare upload, technology, equipment and contract as well.',
      ],
      tableTitle: 'References by activity',
      tableCaption:
        'Values taken from the documentation of specific services; this page’s estimate uses figures of its own.',
      headers: ['Activity', 'Bandwidth reference', 'Also consider'],
      rows: [
        ['Full HD video', '5 Mbps download per screen', 'Stability and the other screens in use'],
        ['4K video', '15 Mbps download per screen', 'A subscription, device and content that support 4K'],
        [
          '1080p call',
          'About 3 Mbps down / 3.8 Mbps up',
          'Ping, jitter and the upload you share with the household',
        ],
        [
          '720p/1080p cloud gaming',
          '15–25 Mbps download',
          'Latency to the data center; a cable or 5 GHz Wi-Fi',
        ],
      ],
      stepsTitle: 'How to choose and validate a plan',
      steps: [
        'List what your household does at the same time, including whatever uploads, such as calls, cameras and backups.',
        'Take the estimate as a first range and check the requirements of the services you use.',
        'Compare the offers at your address and check the router, the cables and how far the Wi-Fi reaches.',
        'After installation, test where the connection is used before blaming the plan.',
      ],
      note: 'These references don’t add up all household use and guarantee nothing. Availability varies by address.',
      guideLabel: 'Read how to tell whether your internet is good',
    },
    {
      affectTitle: 'Qué afecta la velocidad necesaria',
      affect: [
        'Lo que cuenta es lo que ocurre al mismo tiempo, no cuántas personas viven en la casa. La estimación suma un valor por actividad, lo multiplica por 0,7, porque no todo ocurre a la vez, y agrega un margen de 30%. Es un punto de partida, no un consejo de compra.',
        'La descarga no lo es todo. La subida, el ping, el jitter y la pérdida deciden si la reunión y el juego van bien. Y las ofertas en Brasil cambian de una dirección a otra: compara también la subida, la tecnología, el equipo y el contrato.',
      ],
      tableTitle: 'Referencias por actividad',
      tableCaption:
        'Valores tomados de la documentación de servicios específicos; la estimación de esta página usa valores propios.',
      headers: ['Actividad', 'Referencia de banda', 'También revisa'],
      rows: [
        ['Vídeo Full HD', '5 Mbps de descarga por pantalla', 'La estabilidad y las otras pantallas en uso'],
        [
          'Vídeo 4K',
          '15 Mbps de descarga por pantalla',
          'Suscripción, dispositivo y contenido compatibles con 4K',
        ],
        [
          'Llamada 1080p',
          'Unos 3 Mbps de bajada / 3,8 de subida',
          'Ping, jitter y la subida compartida con la casa',
        ],
        [
          'Juego en la nube 720p/1080p',
          '15–25 Mbps de descarga',
          'Latencia hasta el centro de datos; cable o Wi-Fi de 5 GHz',
        ],
      ],
      stepsTitle: 'Cómo elegir y validar un plan',
      steps: [
        'Haz una lista de lo que la casa hace al mismo tiempo, sin olvidar lo que sube datos, como llamadas, cámaras y copias de seguridad.',
        'Usa la estimación como primer rango y revisa los requisitos de los servicios que usas.',
        'Compara las ofertas para tu dirección y revisa el router, los cables y el alcance del Wi-Fi.',
        'Después de la instalación, haz la prueba donde se usa internet antes de culpar al plan.',
      ],
      note: 'Estas referencias no suman todo el uso de la casa ni garantizan nada. La disponibilidad varía según la dirección.',
      guideLabel: 'Leer cómo saber si tu internet es buena',
    },
  ),
}
