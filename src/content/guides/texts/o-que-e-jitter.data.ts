/*
 * Builds the content of a guide about jitter as one exported data object, in Portuguese, English
 * and Spanish, with some further sections in Portuguese alone. Nothing here measures anything: the
 * prose explains a calculation, and the limits it quotes are read from the engine's figures when
 * the module loads. Those numbers are placed into template strings once, so the finished object
 * holds plain text and later code has nothing left to compute. One quoted number, the cut-off for
 * a sample median, is worked out here first, because the explanation needs a concrete case and not
 * just the formula.
 */
import type { GuideText } from '#content/guides/guideText.ts'
import { diagnosisLimits, jitterFigures as jitter } from '#engine/figures.ts'
import { maxStabilityMinutes } from '#engine/figureTexts.ts'
import { trilingual } from '#shell/languages.ts'

/**
 * Applies the spike rule from the third section to a median of 20 ms: factor times median, plus
 * margin. If the factor were 3 and the margin 10, for illustration, the result would be 3 * 20 +
 * 10 = 70, and a response of 71 ms would be dropped before the averaging. The 20 is also typed
 * into the sentence in all three languages, so a different sample median has to be changed here
 * and in those three strings together. The constant stands above the object because the template
 * strings read it while the object is being built.
 */
const cutAt20 = jitter.spikeFactor * 20 + jitter.spikeMargin

/**
 * Arguments to trilingual go by position: Portuguese, English, Spanish. Swapping two would still
 * compile but show the wrong language. The worked example is typed by hand: 20, 24, 22, 30, 24
 * differ by 4, 2, 8 and 6, which sum to 20, and five responses give four differences, so 20 / 4 =
 * 5 ms. Changing one response alters up to two differences, the sum and the result, in three
 * languages. In the Portuguese extras the 10 and 20 ms bands are also typed, while the warning
 * limit beside them is interpolated, so reread that paragraph whenever the limit changes.
 */
export const text: GuideText = {
  sections: [
    {
      h: trilingual(
        'O ônibus que não respeita o horário',
        'The bus that ignores its schedule',
        'El autobús que no respeta el horario',
      ),
      p: trilingual(
        'Jitter é a irregularidade do ping: o quanto o tempo de resposta muda de um pedido para o outro. Um ônibus que passa de dez em dez minutos permite planejar a vida. Outro, que passa ora em dois, ora em vinte, estraga o dia, mesmo com média parecida. Nas chamadas é igual. O aplicativo espera cada pedacinho de voz na hora certa, e o que chega tarde demais vai para o lixo. Daí a voz de robô. Um atraso fixo se tolera; o que muda a toda hora, não.',
        'Jitter is how irregular your ping is: how much the response time changes from one request to the next. A bus that comes every ten minutes lets you plan your life. One that comes after two minutes, then after twenty, ruins your day even if the average is similar. Calls work the same way. The app expects each sliver of voice on time, and whatever arrives too late goes in the trash. Hence the robot voice. People put up with a fixed delay; one that keeps changing is another matter.',
        'El jitter es la irregularidad del ping: cuánto cambia el tiempo de respuesta de una solicitud a la siguiente. Un autobús que pasa cada diez minutos te deja organizar la vida. Otro, que pasa a los dos minutos y luego a los veinte, te arruina el día aunque el promedio sea parecido. En las llamadas es igual. La aplicación espera cada pedacito de voz a su hora, y lo que llega demasiado tarde va a la basura. De ahí la voz de robot. Un retraso fijo se tolera; uno que cambia todo el tiempo, no.',
      ),
    },
    {
      h: trilingual('Faça a conta', 'Do the math yourself', 'Haz la cuenta'),
      p: trilingual(
        'Imagine cinco respostas: 20, 24, 22, 30 e 24 ms. Veja quanto cada uma difere da anterior: 4, 2, 8 e 6. A soma é 20. Dividida por quatro, dá um jitter de 5 ms. Outra conexão responde em 60, 61, 60, 61 e 60 ms. É bem mais lenta, mas o jitter fica em 1 ms, e uma conversa por ela pode soar melhor. Os números são inventados para o exemplo. A conta é a mesma que o ZorboTest faz com as suas medições.',
        'Picture five responses: 20, 24, 22, 30 and 24 ms. See how far each one is from the one before: 4, 2, 8 and 6. They add up to 20. Divide by four and you get a jitter of 5 ms. Another connection answers in 60, 61, 60, 61 and 60 ms. It is far slower, but its jitter is just 1 ms, and a conversation over it may well sound better. The numbers are made up for the example. It’s the same math ZorboTest does with your measurements.',
        'Imagina cinco respuestas: 20, 24, 22, 30 y 24 ms. Mira cuánto se aparta cada una de la anterior: 4, 2, 8 y 6. La suma es 20. Dividida entre cuatro, da un jitter de 5 ms. Otra conexión responde en 60, 61, 60, 61 y 60 ms. Es mucho más lenta, pero su jitter es de apenas 1 ms, y una conversación por ella puede sonar mejor. Los números son inventados para el ejemplo. La cuenta es la misma que hace ZorboTest con tus mediciones.',
      ),
    },
    {
      h: trilingual(
        'O que o nosso cálculo vê e o que deixa passar',
        'What our formula sees, and what it misses',
        'Lo que nuestro cálculo ve y lo que se le escapa',
      ),
      p: trilingual(
        `O site tira a média das diferenças absolutas entre respostas válidas seguidas e precisa de pelo menos ${jitter.minSamples}. Antes, descarta os picos: tudo que passa de ${jitter.spikeFactor} vezes a mediana mais ${jitter.spikeMargin} ms. Com mediana de 20 ms, o corte fica em ${cutAt20}. Assim um único soluço não domina o resultado. O preço é que um jitter baixo não garante uma linha sem picos. Para enxergá-los, olhe o valor máximo e o gráfico na página do teste de ping. E não compare com o jitter que alguns programas de chamada exibem: a fórmula deles é outra.`,
        `The site averages the absolute differences between consecutive valid responses, and it needs at least ${jitter.minSamples}. First it drops spikes: anything above ${jitter.spikeFactor} times the median plus ${jitter.spikeMargin} ms. With a median of 20 ms, the cut-off is ${cutAt20}. That way a single hiccup can’t run the show. The price is that a low jitter doesn’t guarantee a line without spikes. To see them, look at the maximum and the chart on the ping test page. And don’t compare it with the jitter some calling apps display: they use another formula.`,
        `El sitio promedia las diferencias absolutas entre respuestas válidas consecutivas y necesita al menos ${jitter.minSamples}. Antes descarta los picos: todo lo que supera ${jitter.spikeFactor} veces la mediana más ${jitter.spikeMargin} ms. Con una mediana de 20 ms, el corte queda en ${cutAt20}. Así un solo tropiezo no domina el resultado. El precio es que un jitter bajo no garantiza una línea sin picos. Para verlos, mira el valor máximo y el gráfico en la página de la prueba de ping. Y no lo compares con el jitter que muestran algunos programas de llamadas: usan otra fórmula.`,
      ),
    },
    {
      h: trilingual('É o ar ou é a fila?', 'Is it the air or the queue?', '¿Es el aire o es la cola?'),
      p: trilingual(
        'Dois suspeitos respondem por quase tudo: o Wi-Fi, que tropeça, e a fila, que se forma quando alguém ocupa a linha. Um cabo separa os dois. Ligue o computador ao roteador e meça com a casa parada. O jitter sumiu? Era o rádio: distância, parede ou canal disputado. Agora peça que alguém envie um vídeo grande e meça de novo. Voltou? É fila no roteador. E se o cabo já mostrava jitter com a casa em silêncio, a causa provavelmente mora depois da sua porta.',
        'Two suspects account for nearly everything: Wi-Fi, which stumbles, and the queue that forms when someone hogs the line. A cable tells them apart. Plug the computer into the router and measure while the house is quiet. Jitter gone? It was the radio: distance, a wall or a crowded channel. Now ask someone to upload a big video and measure again. It’s back? That is a queue in the router. And if the cable showed jitter even in a silent house, the cause probably lives beyond your front door.',
        'Dos sospechosos explican casi todo: el Wi-Fi, que tropieza, y la cola, que se forma cuando alguien acapara la línea. Un cable los separa. Conecta la computadora al router y mide con la casa en calma. ¿Desapareció el jitter? Era la radio: distancia, pared o canal disputado. Ahora pide que alguien suba un video grande y mide otra vez. ¿Volvió? Es una cola en el router. Y si el cable ya mostraba jitter con la casa en silencio, la causa probablemente vive más allá de tu puerta.',
      ),
    },
    {
      h: trilingual('A hora de chamar o suporte', 'When to call support', 'Cuándo llamar a soporte'),
      p: trilingual(
        `Ligue quando o jitter aparece no cabo, sem ninguém usando a rede, em mais de um dia. Antes disso, deixe o teste de estabilidade rodar por ${maxStabilityMinutes} minutos em horários diferentes e anote jitter, máximo e interrupções. Traduza também em sintomas: “a voz some por dois segundos, umas cinco vezes por hora”. Isso diz mais ao técnico que “a internet está ruim”. Se o problema só existe no Wi-Fi, trocar a linha não muda nada; comece pelo lugar do roteador.`,
        `Call when jitter shows up on the cable, with nobody else on the network, on more than one day. Before that, let the stability test run for ${maxStabilityMinutes} minutes at different times and note the jitter, the maximum and the interruptions. Put it in symptoms, too: “the voice drops for two seconds, about five times an hour”. That tells a technician more than “the internet is bad”. If the trouble only exists on Wi-Fi, a new line changes nothing; start with where the router sits.`,
        `Llama cuando el jitter aparezca con cable, sin nadie más en la red, en más de un día. Antes, haz la prueba de estabilidad durante ${maxStabilityMinutes} minutos a distintas horas y anota el jitter, el máximo y las interrupciones. Tradúcelo también a síntomas: “la voz desaparece dos segundos, unas cinco veces por hora”. Eso le dice más al técnico que “internet anda mal”. Si el problema solo existe en el Wi-Fi, cambiar la línea no cambia nada; empieza por el lugar del router.`,
      ),
    },
  ],
  extraSectionsPt: [
    {
      h: 'Valores de referência',
      p: [
        `Até uns 10 ms, chamadas e jogos correm sem susto. Entre 10 e 20 ms, jogos rápidos já podem acusar. Acima de ${diagnosisLimits.jitter} ms, o ZorboTest avisa no diagnóstico, porque as travadas ficam prováveis. Jogos são mais exigentes que chamadas: um programa de voz guarda uma pequena reserva de áudio para alisar as diferenças, e uma partida quase não tem esse luxo.`,
      ],
    },
    {
      h: 'De onde ele costuma vir',
      p: [
        'Micro-ondas, babá eletrônica e o Wi-Fi dos vizinhos disputam o ar, sobretudo em 2,4 GHz. Um backup de fotos entope o envio. Um celular em economia de energia cochila entre um dado e outro. Roteadores antigos se atrapalham com vinte aparelhos ligados. No 4G e no 5G, a torre reparte o tempo entre todos que estão por perto. Repare no que não está na lista: falta de Mbps quase nunca é a causa.',
      ],
    },
    {
      h: 'Para estabilizar, nesta ordem',
      p: [
        'Primeiro, passe para o cabo o aparelho da chamada ou do jogo. Segundo, agende backups e atualizações para a madrugada. Terceiro, ative o controle de filas do roteador e informe a ele uns 10% menos que a velocidade medida, para que a fila se forme onde ele manda. Quarto, atualize o firmware. Meça depois de cada passo e pare quando resolver. Quem muda tudo de uma vez nunca descobre o que funcionou.',
      ],
    },
  ],
}
