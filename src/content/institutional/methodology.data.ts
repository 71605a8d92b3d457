/*
 * Builds the text of the methodology page in Portuguese, English and Spanish, with numbers taken
 * from the figures in `#engine/figures.ts`. The constants first turn durations from milliseconds
 * into seconds, then the template strings insert them beside counts, weights and limits. All this
 * happens once, when the module loads, not on each render. A changed figure reaches the three
 * translations by itself, but the sentences around it don't change, so a new way of calculating
 * something needs its wording edited in every language. The finished sections keep their languages
 * together until `pages.ts` separates them.
 */
import {
  downloadFigures,
  historyFigures,
  jitterFigures,
  lossFigures,
  minScoredMetrics,
  pingFigures,
  scoreFigures as score,
  stabilityFigures as stability,
  uploadFigures,
} from '#engine/figures.ts'
import { notAvailableText } from '#shell/format.ts'
import { type Lang, localeTag, trilingual } from '#shell/languages.ts'

/**
 * Divides without rounding, so a figure prints exactly as it divides: 10000 becomes 10, 1500
 * becomes 1.5 and 1234 becomes 1.234. The results are placed in the text by plain interpolation,
 * which writes a decimal point in all three languages and never adds a thousands separator. Whole
 * seconds therefore read the same everywhere. The word for the unit belongs to each sentence and
 * stands in the plural, so a result of exactly 1 would need other wording. The ping interval and
 * the jitter margin don't pass through here, because their sentences give them in milliseconds.
 */
const inSeconds = (ms: number) => ms / 1000
/**
 * The limit for a single ping attempt, not for the whole series: a timeout of 2000 would be
 * printed as 2 seconds for each attempt. The section on estimated loss depends on the same idea,
 * since it tells readers that requests which ran out of time count as lost. With 20 requests sent
 * and 19 answered, its formula gives (20 − 19) ÷ 20 × 100 = 5%. If the meaning of the timeout
 * changes, for example to cover all attempts together, both the ping paragraph and the loss
 * paragraph need new wording in three languages.
 */
const pingSeconds = inSeconds(pingFigures.timeout)
/**
 * The planned length of the download, which the sentences introduce with “about” because it is not
 * an exact duration. The connections run at the same time, so this period isn't multiplied by
 * their number. It is also the order of magnitude for the seconds in the printed formula:
 * 125,000,000 bytes in 10 seconds are 1,000,000,000 bits, or 100,000,000 bits per second, which
 * makes 100 Mbps. The divisor of 1,000,000 is written directly in the text, formatted for each
 * language, and means decimal megabits, so 1,048,576 would give a different result.
 */
const downloadSeconds = inSeconds(downloadFigures.duration)
/**
 * Part of the download time, not an addition to it, so it has to stay below `downloadSeconds` for
 * the sentence to make sense. Suppose a test of 10 seconds has a warm-up of 2, with 20,000,000
 * bytes arriving in the warm-up and 100,000,000 afterwards. Counting everything gives 120,000,000
 * × 8 ÷ 10 ÷ 1,000,000 = 96 Mbps, while leaving out the start gives 100,000,000 × 8 ÷ 8 ÷
 * 1,000,000 = 100 Mbps. The warm-ups of the ping are different: they are a number of requests, so
 * they are inserted without conversion.
 */
const warmUpSeconds = inSeconds(downloadFigures.warmUp)
/**
 * Used twice: printed as the usual length of the upload, and multiplied on the next line to get
 * the longest one, so it must be declared first. The text explains that only completed uploads
 * count, which is why the figure tends to be low. If 50,000,000 bytes were completed in 10 seconds
 * while another 5,000,000 were still on their way, the result would be 50,000,000 × 8 ÷ 10 ÷
 * 1,000,000 = 40 Mbps, not the 44 that all the bytes would give. That explanation has to change if
 * partial uploads ever count.
 */
const uploadSeconds = inSeconds(uploadFigures.duration)
/**
 * The total time a weak connection may take, with the usual duration included. With 10 seconds and
 * a factor of 2 the text says 20 seconds overall, which means 10 more than usual, not 20 more. The
 * factor must be above 1, or the sentence about finishing uploads already started would make no
 * sense. `uploadSeconds` is already in seconds, so the product must not go through `inSeconds`
 * again. The product isn't rounded either: 3 × 1.1 would be printed as 3.3000000000000004, so the
 * two figures should multiply to a short number.
 */
const weakUploadSeconds = uploadSeconds * uploadFigures.slowConnectionFactor
/**
 * A function instead of a constant, because the same number is written differently in each
 * language: 2.5 becomes “2,5” in Portuguese and “2.5” in English. Each translation must pass its
 * own language code, since a wrong one would still compile. By default `toLocaleString` keeps at
 * most three decimals, so 2.3456 would appear as “2,346” in Portuguese, slightly off the real
 * factor. The text uses the number as one of three candidates, of which the smallest is taken off:
 * with a factor of 2.5, a standard deviation of 4 ms offers 10 points.
 */
const deviationFactor = (lang: Lang) => stability.pings.perDeviation.toLocaleString(localeTag(lang))

/**
 * Each `trilingual` call takes Portuguese, English and Spanish in that order; the compiler can't
 * notice two swapped strings. Scales for ping, jitter and loss run from best to worst, but
 * stability runs from worst to best, because there a higher value is better. Missing measures pass
 * on their weight: if only weights of 30, 30 and 20 remain, a 30 counts as 30 ÷ 80 = 37.5%. Rules
 * written in words, such as requiring download and upload, don't follow the figures.
 * `notAvailableText` is called per language so that the quotation matches what that function
 * returns.
 */
export const methodologySections = [
  {
    title: trilingual(
      'Servidor e condições do teste',
      'Server and test conditions',
      'Servidor y condiciones de la prueba',
    ),
    paragraphs: [
      trilingual(
        'O servidor principal é a mesma rede de borda que entrega este site. Quando há outros servidores configurados, eles aparecem na lista de escolha. Se um servidor não informa onde fica, não adivinhamos a cidade. Cada resultado descreve o caminho entre o seu aparelho e o servidor usado, e nada além dele.',
        'The main server is the same edge network that delivers this site. When further servers are configured, they appear in the list you choose from. If a server doesn’t say where it is, we don’t guess its city. Each result describes the path between your device and the server used, and nothing beyond it.',
        'El servidor principal es la misma red de borde que entrega este sitio. Cuando hay otros servidores configurados, aparecen en la lista para elegir. Si un servidor no informa dónde está, no adivinamos la ciudad. Cada resultado describe el camino entre tu dispositivo y el servidor usado, y nada más.',
      ),
      trilingual(
        'Para comparar resultados, repita as condições: mesmo servidor, mesmo aparelho, downloads e envios em pausa. Desligue a VPN se quiser medir sem ela, compare o Wi-Fi com o cabo e teste em horários diferentes. Uma medição sozinha não prova falha da operadora.',
        'To compare results, repeat the conditions: same server, same device, downloads and uploads paused. Turn your VPN off if you want to measure without it, compare Wi-Fi with a cable and test at different times of day. One measurement alone doesn’t prove that your provider is at fault.',
        'Para comparar resultados, repite las condiciones: mismo servidor, mismo dispositivo, descargas y subidas en pausa. Apaga la VPN si quieres medir sin ella, compara el Wi-Fi con el cable y haz pruebas a distintas horas. Una sola medición no prueba una falla del proveedor.',
      ),
    ],
  },
  {
    title: trilingual('Ping HTTP e jitter', 'HTTP ping and jitter', 'Ping HTTP y jitter'),
    paragraphs: [
      trilingual(
        `Primeiro enviamos ${pingFigures.warmUps} pedidos de aquecimento, que são descartados. Depois vêm ${pingFigures.count} tentativas, com pausas de ${pingFigures.interval} ms, e cada uma tem ${pingSeconds} segundos para responder. O ping mostrado é a menor resposta válida. Contamos do início do pedido ao início da resposta quando o navegador informa esses instantes; quando não informa, vale o tempo do pedido inteiro. É um ping HTTP: não é o ICMP do comando ping nem a latência até o servidor de um jogo.`,
        `First we send ${pingFigures.warmUps} warm-up requests, which are thrown away. Then come ${pingFigures.count} attempts, with pauses of ${pingFigures.interval} ms, and each has ${pingSeconds} seconds to answer. The ping shown is the lowest valid response. We count from the start of the request to the start of the response when the browser reports those moments; otherwise the time of the whole request counts. This is an HTTP ping: neither the ICMP of the ping command nor the latency to a game’s server.`,
        `Primero enviamos ${pingFigures.warmUps} solicitudes de calentamiento, que se descartan. Después vienen ${pingFigures.count} intentos, con pausas de ${pingFigures.interval} ms, y cada uno tiene ${pingSeconds} segundos para responder. El ping que ves es la respuesta válida más rápida. Contamos desde el inicio de la solicitud hasta el inicio de la respuesta cuando el navegador informa esos instantes; si no, vale el tiempo de la solicitud entera. Es un ping HTTP: no es el ICMP del comando ping ni la latencia hasta el servidor de un juego.`,
      ),
      trilingual(
        `O jitter diz o quanto esse tempo varia, e precisa de pelo menos ${jitterFigures.minSamples} respostas. Tiramos os picos isolados, acima de ${jitterFigures.spikeFactor} vezes a mediana mais ${jitterFigures.spikeMargin} ms. Do que sobra, calculamos a média das diferenças absolutas entre cada resposta e a seguinte. Não é o jitter RTP da RFC 3550, por isso outros programas podem mostrar outro valor.`,
        `Jitter tells you how much that time varies, and it needs at least ${jitterFigures.minSamples} responses. We drop isolated spikes, those above ${jitterFigures.spikeFactor} times the median plus ${jitterFigures.spikeMargin} ms. From what remains we take the mean of the absolute differences between each response and the next. This is not the RTP jitter of RFC 3550, so other programs may show another value.`,
        `El jitter dice cuánto varía ese tiempo, y necesita al menos ${jitterFigures.minSamples} respuestas. Quitamos los picos aislados, por encima de ${jitterFigures.spikeFactor} veces la mediana más ${jitterFigures.spikeMargin} ms. Con lo que queda calculamos el promedio de las diferencias absolutas entre cada respuesta y la siguiente. No es el jitter RTP de la RFC 3550, por eso otros programas pueden mostrar otro valor.`,
      ),
    ],
  },
  {
    title: trilingual(
      'Download, upload e uso de dados',
      'Download, upload and data use',
      'Descarga, subida y uso de datos',
    ),
    paragraphs: [
      trilingual(
        `O download usa ${downloadFigures.streams} conexões ao mesmo tempo durante cerca de ${downloadSeconds} segundos. A conta: bytes recebidos × 8 ÷ segundos ÷ 1.000.000 = Mbps. Uma conexão leva um instante para pegar ritmo, por isso os primeiros ${warmUpSeconds} segundos ficam fora do valor final quando há dados suficientes.`,
        `The download uses ${downloadFigures.streams} connections at once for about ${downloadSeconds} seconds. The math: bytes received × 8 ÷ seconds ÷ 1,000,000 = Mbps. A connection takes a moment to get up to speed, so the first ${warmUpSeconds} seconds are left out of the final figure when there is enough data.`,
        `La descarga usa ${downloadFigures.streams} conexiones al mismo tiempo durante unos ${downloadSeconds} segundos. La cuenta: bytes recibidos × 8 ÷ segundos ÷ 1.000.000 = Mbps. Una conexión tarda un instante en tomar ritmo, por eso los primeros ${warmUpSeconds} segundos quedan fuera del valor final cuando hay datos suficientes.`,
      ),
      trilingual(
        `O upload usa ${uploadFigures.streams} conexões durante cerca de ${uploadSeconds} segundos e envia dados aleatórios, criados na memória do navegador. Nenhum arquivo seu é lido. Só entram na conta os bytes dos envios concluídos, divididos pelo tempo decorrido. Por isso, o valor costuma ficar um pouco abaixo do que a conexão alcança, e uma conexão fraca ainda pode concluir os envios que começou, em até ${weakUploadSeconds} segundos ao todo. Onde o navegador permite, as duas medições rodam à parte da página, para que jogar durante o teste não altere os valores.`,
        `The upload uses ${uploadFigures.streams} connections for about ${uploadSeconds} seconds and sends random data made in the browser’s memory. None of your files is ever read. Only the bytes of completed uploads count, divided by the time elapsed. So the figure is usually a little below what the connection can reach, and a weak connection may still finish the uploads it has started, within ${weakUploadSeconds} seconds overall. Where the browser allows it, both measurements run separately from the page, so that playing in the meantime doesn’t change the figures.`,
        `La subida usa ${uploadFigures.streams} conexiones durante unos ${uploadSeconds} segundos y envía datos aleatorios, creados en la memoria del navegador. Ningún archivo tuyo se lee. Solo cuentan los bytes de los envíos completados, divididos entre el tiempo transcurrido. Por eso, el valor suele quedar un poco por debajo de lo que la conexión alcanza, y una conexión débil todavía puede completar los envíos que empezó, en un máximo de ${weakUploadSeconds} segundos en total. Donde el navegador lo permite, las dos mediciones se hacen aparte de la página, para que jugar durante la prueba no cambie los valores.`,
      ),
      trilingual(
        'Os testes transferem dados de verdade e podem gastar boa parte da franquia de um celular. A velocidade também depende do navegador, do aparelho e dos nossos servidores, e não promete o mesmo para outros destinos da internet.',
        'The tests transfer real data and can use up a large part of a mobile allowance. The speed also depends on your browser, your device and our servers, and it promises nothing for other places on the internet.',
        'Las pruebas transfieren datos de verdad y pueden gastar buena parte del plan de un celular. La velocidad también depende del navegador, del dispositivo y de nuestros servidores, y no promete lo mismo para otros destinos de internet.',
      ),
    ],
  },
  {
    title: trilingual(
      'Perda estimada e estabilidade',
      'Estimated loss and stability',
      'Pérdida estimada y estabilidad',
    ),
    paragraphs: [
      trilingual(
        `A perda estimada é (pedidos enviados − respostas recebidas) ÷ pedidos enviados × 100, com pelo menos ${lossFigures.minSent} pedidos. Ela conta pedidos HTTP que falharam ou passaram do tempo, não pacotes UDP perdidos.`,
        `Estimated loss is (requests sent − responses received) ÷ requests sent × 100, with at least ${lossFigures.minSent} requests. It counts HTTP requests that failed or ran out of time, not lost UDP packets.`,
        `La pérdida estimada es (solicitudes enviadas − respuestas recibidas) ÷ solicitudes enviadas × 100, con al menos ${lossFigures.minSent} solicitudes. Cuenta solicitudes HTTP que fallaron o agotaron el tiempo, no paquetes UDP perdidos.`,
      ),
      trilingual(
        `A estabilidade parte de 100 e perde pontos a cada tipo de oscilação; precisa de pelo menos ${stability.minPings} respostas de ping. A variação do ping tira o menor destes valores: CV × ${stability.pings.perVariation}, desvio padrão × ${deviationFactor('pt')} ou ${stability.pings.limit}. A perda tira a sua porcentagem × ${stability.loss.perPercent}, no máximo ${stability.loss.limit}. Com pelo menos ${stability.throughput.minSamples} amostras positivas de velocidade, a variação delas tira CV × ${stability.throughput.perVariation}, no máximo ${stability.throughput.limit}. CV é o desvio padrão dividido pela média. O resultado é arredondado e fica entre 0 e 100.`,
        `Stability starts at 100 and loses points for each kind of fluctuation; it needs at least ${stability.minPings} ping responses. Variation in ping takes off the smallest of these: CV × ${stability.pings.perVariation}, standard deviation × ${deviationFactor('en')} or ${stability.pings.limit}. Loss takes off its percentage × ${stability.loss.perPercent}, at most ${stability.loss.limit}. With at least ${stability.throughput.minSamples} positive speed samples, their variation takes off CV × ${stability.throughput.perVariation}, at most ${stability.throughput.limit}. CV is the standard deviation divided by the mean. The result is rounded and kept between 0 and 100.`,
        `La estabilidad parte de 100 y pierde puntos por cada tipo de oscilación; necesita al menos ${stability.minPings} respuestas de ping. La variación del ping resta el menor de estos valores: CV × ${stability.pings.perVariation}, desviación estándar × ${deviationFactor('es')} o ${stability.pings.limit}. La pérdida resta su porcentaje × ${stability.loss.perPercent}, como máximo ${stability.loss.limit}. Con al menos ${stability.throughput.minSamples} muestras positivas de velocidad, su variación resta CV × ${stability.throughput.perVariation}, como máximo ${stability.throughput.limit}. CV es la desviación estándar dividida entre el promedio. El resultado se redondea y queda entre 0 y 100.`,
      ),
    ],
  },
  {
    title: trilingual(
      'Pontuação ZorboTest e avaliações por uso',
      'ZorboTest Score and use ratings',
      'Puntuación ZorboTest y evaluaciones por uso',
    ),
    paragraphs: [
      trilingual(
        `A pontuação, de 0 a 100, é uma média em que cada medida tem um peso: download ${score.download.weight}, upload ${score.upload.weight}, ping ${score.ping.weight}, jitter ${score.jitter.weight}, perda estimada ${score.packetLoss.weight} e estabilidade ${score.stability.weight}. Antes, cada uma vira um valor de 0 a 1. Download e upload seguem uma escala logarítmica, com ${score.download.best} e ${score.upload.best} Mbps como referência do valor máximo. No ping, a escala vai de ${score.ping.best} a ${score.ping.worst} ms; no jitter, de ${score.jitter.best} a ${score.jitter.worst} ms; na perda, de ${score.packetLoss.best} a ${score.packetLoss.worst}%; na estabilidade, de ${score.stability.worst} a ${score.stability.best}. Só conta o que foi medido: o peso do que falta se reparte entre o resto. São necessárias pelo menos ${minScoredMetrics} medidas, entre elas o download e o upload: senão, uma conexão fraca demais para medir um dos dois sairia melhor do que outra mais forte.`,
        `The score, from 0 to 100, is an average in which each measure has a weight: download ${score.download.weight}, upload ${score.upload.weight}, ping ${score.ping.weight}, jitter ${score.jitter.weight}, estimated loss ${score.packetLoss.weight} and stability ${score.stability.weight}. First, each one is turned into a value from 0 to 1. Download and upload follow a logarithmic scale, with ${score.download.best} and ${score.upload.best} Mbps as the reference for the top value. For ping the scale runs from ${score.ping.best} to ${score.ping.worst} ms; for jitter, from ${score.jitter.best} to ${score.jitter.worst} ms; for loss, from ${score.packetLoss.best} to ${score.packetLoss.worst}%; for stability, from ${score.stability.worst} to ${score.stability.best}. Only what was measured counts: the weight of anything missing is shared among the rest. At least ${minScoredMetrics} measures are needed, download and upload among them: otherwise a connection too weak to measure one of the two would score better than a stronger one.`,
        `La puntuación, de 0 a 100, es un promedio en el que cada medida tiene un peso: descarga ${score.download.weight}, subida ${score.upload.weight}, ping ${score.ping.weight}, jitter ${score.jitter.weight}, pérdida estimada ${score.packetLoss.weight} y estabilidad ${score.stability.weight}. Antes, cada una se convierte en un valor de 0 a 1. La descarga y la subida siguen una escala logarítmica, con ${score.download.best} y ${score.upload.best} Mbps como referencia del valor máximo. En el ping, la escala va de ${score.ping.best} a ${score.ping.worst} ms; en el jitter, de ${score.jitter.best} a ${score.jitter.worst} ms; en la pérdida, de ${score.packetLoss.best} a ${score.packetLoss.worst}%; en la estabilidad, de ${score.stability.worst} a ${score.stability.best}. Solo cuenta lo que se midió: el peso de lo que falta se reparte entre el resto. Hacen falta al menos ${minScoredMetrics} medidas, entre ellas la descarga y la subida: de lo contrario, una conexión demasiado débil para medir una de las dos saldría mejor que otra más fuerte.`,
      ),
      trilingual(
        'Não é uma nota oficial, e uma pontuação alta não garante nada em nenhum aplicativo. As avaliações para jogos, streaming, chamadas e trabalho seguem outra regra: manda a pior das medidas que são críticas para aquele uso, e avisamos quando faltam dados. Sem o download, nenhum uso recebe avaliação; sem o upload, só jogos e streaming.',
        'It is not an official grade, and a high score guarantees nothing in any application. The ratings for games, streaming, calls and work follow another rule: the worst of the measures that are critical for that use decides, and we say so when data is missing. Without the download no use gets a rating; without the upload, only games and streaming do.',
        'No es una nota oficial, y una puntuación alta no garantiza nada en ninguna aplicación. Las evaluaciones para juegos, streaming, llamadas y trabajo siguen otra regla: manda la peor de las medidas que son críticas para ese uso, y avisamos cuando faltan datos. Sin la descarga, ningún uso recibe evaluación; sin la subida, solo juegos y streaming.',
      ),
    ],
  },
  {
    title: trilingual('Dados ausentes e histórico', 'Missing data and history', 'Datos ausentes e historial'),
    paragraphs: [
      trilingual(
        `O que não pôde ser medido aparece como “${notAvailableText('pt')}”, nunca como zero nem como um valor inventado. Se algo parecer errado, escreva para nós e diga qual ferramenta usou, a hora, o navegador, se estava no Wi-Fi ou no cabo e que mensagem apareceu.`,
        `Whatever could not be measured appears as “${notAvailableText('en')}”, never as zero or an invented value. If something looks wrong, write to us and say which tool you used, the time, your browser, whether you were on Wi-Fi or a cable and what message you saw.`,
        `Lo que no se pudo medir aparece como “${notAvailableText('es')}”, nunca como cero ni como un valor inventado. Si algo parece estar mal, escríbenos y dinos qué herramienta usaste, la hora, el navegador, si estabas en Wi-Fi o con cable y qué mensaje apareció.`,
      ),
      trilingual(
        `O seu navegador guarda até ${historyFigures.maxTests} testes, só com os resultados, sem a lista completa de amostras. As médias do histórico exigem pelo menos ${historyFigures.minForAverage} valores de cada medida.`,
        `Your browser keeps up to ${historyFigures.maxTests} tests, with their results only, not the full list of samples. History averages need at least ${historyFigures.minForAverage} values for each measure.`,
        `Tu navegador guarda hasta ${historyFigures.maxTests} pruebas, solo con los resultados, sin la lista completa de muestras. Los promedios del historial necesitan al menos ${historyFigures.minForAverage} valores de cada medida.`,
      ),
    ],
  },
]
