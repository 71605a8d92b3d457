/*
 * Builds the guide on running a speed test as one exported constant, with its prose partly filled
 * in from the test's own settings. The durations, the stream counts, the ping count and the
 * warm-up come from the engine's figures, so the first and last trilingual sections quote the same
 * values the engine module exports. Those values pass through a milliseconds-to-seconds helper and
 * one derived megabyte figure before landing in template strings. That happens once, when the
 * module loads, so the imported figures must already hold their values by then. The other sections
 * are fixed prose that needs editing by hand.
 */
import type { GuideText } from '#content/guides/guideText.ts'
import { downloadFigures as down, pingFigures, uploadFigures as up } from '#engine/figures.ts'
import { trilingual } from '#shell/languages.ts'

/**
 * Takes milliseconds and does not round: 10000 gives 10, while 2500 gives 2.5 and would print with
 * a dot in the Portuguese and Spanish prose too. It has to stay above the constant below, which
 * calls it while the module loads; a const arrow function cannot be used before its own line has
 * run. That constant turns megabits into megabytes by dividing by 8, so a 10-second download would
 * give 100 × 10 / 8 = 125. It uses the full duration, warm-up included, because data moves during
 * those seconds even though they are left out of the speed result.
 */
const seconds = (ms: number) => ms / 1000
/** How much the download test transfers at 100 Mbps. */
const megabytesAt100 = (100 * seconds(down.duration)) / 8

/**
 * Headings and paragraphs in sections go to trilingual in the order Portuguese, English, Spanish,
 * so a changed fact needs the same edit in three strings. Extra sections are Portuguese only, with
 * a plain heading and a list of paragraphs. The 100 Mbps in the mobile data section is typed by
 * hand and must match the 100 inside megabytesAt100. The quoted result label and share button are
 * literal text, so renaming them in the interface does not update them here. The example follows
 * the middle-of-three rule: 286 by cable against 92 by Wi-Fi is about a third, hence two thirds
 * lost.
 */
export const text: GuideText = {
  sections: [
    {
      h: trilingual(
        'O que o teste mede de verdade',
        'What the test really measures',
        'Lo que la prueba mide de verdad',
      ),
      p: trilingual(
        `Pause os downloads, desligue a VPN, faça três testes e mude uma coisa por vez: o método inteiro cabe nessa frase. O teste mede o caminho entre o seu aparelho e um servidor, naquele instante. São ${pingFigures.count} pedidos curtos para o ping, cerca de ${seconds(down.duration)} segundos de download por ${down.streams} conexões simultâneas e ${seconds(up.duration)} segundos de upload por ${up.streams}. Os primeiros ${seconds(down.warmUp)} segundos do download ficam fora da conta final, porque a conexão ainda está ganhando embalo. O resultado não serve de laudo do seu plano, mas é a medida honesta de um trajeto.`,
        `Pause downloads, turn off the VPN, run three tests and change one thing at a time: the whole method fits in that sentence. The test measures the path between your device and one server, at that moment. It makes ${pingFigures.count} short requests for the ping, then downloads for about ${seconds(down.duration)} seconds over ${down.streams} connections at once and uploads for ${seconds(up.duration)} seconds over ${up.streams}. The first ${seconds(down.warmUp)} seconds of download are left out of the final figure, because the connection is still picking up speed. The result can’t certify your plan, but it is an honest measurement of one route.`,
        `Pausa las descargas, apaga la VPN, haz tres pruebas y cambia una cosa a la vez: todo el método cabe en esa frase. La prueba mide el camino entre tu dispositivo y un servidor, en ese instante. Son ${pingFigures.count} solicitudes cortas para el ping, unos ${seconds(down.duration)} segundos de descarga por ${down.streams} conexiones simultáneas y ${seconds(up.duration)} segundos de subida por ${up.streams}. Los primeros ${seconds(down.warmUp)} segundos de descarga quedan fuera de la cifra final, porque la conexión todavía está tomando impulso. El resultado no certifica tu plan, pero es la medida honesta de un recorrido.`,
      ),
    },
    {
      h: trilingual('Prepare o terreno', 'Set the stage', 'Prepara el terreno'),
      p: trilingual(
        'Avise a casa: a série do quarto ao lado entra no seu resultado. Pare backups e atualizações. Tire o celular do modo de economia de energia e ligue o notebook na tomada. Feche as outras abas e fique na do teste até o fim, porque o navegador trabalha devagar nas páginas que você não está vendo. Se a VPN faz parte do seu trabalho, teste com ela e sem ela, mas não misture os resultados: são duas redes diferentes.',
        'Tell the household: the show playing in the next room ends up in your result. Stop backups and updates. Take the phone out of power-saving mode and plug in the laptop. Close the other tabs and stay on the test until it ends, because browsers slow down pages you aren’t looking at. If a VPN is part of your job, test with it and without it, but keep the results apart: those are two different networks.',
        'Avisa en casa: la serie de la habitación de al lado entra en tu resultado. Detén copias de seguridad y actualizaciones. Desactiva el ahorro de energía del celular y enchufa la laptop. Cierra las otras pestañas y quédate en la de la prueba hasta el final, porque el navegador frena las páginas que no estás mirando. Si la VPN es parte de tu trabajo, prueba con ella y sin ella, pero no mezcles los resultados: son dos redes distintas.',
      ),
    },
    {
      h: trilingual(
        'Três comparações, uma mudança em cada',
        'Three comparisons, one change each',
        'Tres comparaciones, un cambio en cada una',
      ),
      p: trilingual(
        'A primeira: cabo contra Wi-Fi, no mesmo aparelho. A segunda: ao lado do roteador contra o cômodo do problema, no mesmo Wi-Fi. A terceira: manhã contra noite, sem mudar mais nada. Em cada dupla só um detalhe é diferente, e é ele que explica o que você vê. Trocar de sala, de celular e de horário de uma só vez rende dois números e nenhuma resposta. Faça três rodadas de cada lado e compare as do meio, ignorando a melhor e a pior.',
        'First: cable against Wi-Fi, on the same device. Second: next to the router against the problem room, on the same Wi-Fi. Third: morning against night, with nothing else changed. In each pair only one detail differs, and that detail explains what you see. Switch rooms, phones and hours all at once and you get two numbers and no answer. Do three rounds on each side and compare the middle ones, ignoring the best and the worst.',
        'La primera: cable contra Wi-Fi, en el mismo dispositivo. La segunda: junto al router contra la habitación del problema, en el mismo Wi-Fi. La tercera: mañana contra noche, sin cambiar nada más. En cada par solo un detalle es distinto, y ese detalle explica lo que ves. Si cambias de cuarto, de celular y de hora de una sola vez, obtienes dos números y ninguna respuesta. Haz tres rondas de cada lado y compara las del medio, sin contar la mejor ni la peor.',
      ),
    },
    {
      h: trilingual('Como ler a diferença', 'How to read the difference', 'Cómo leer la diferencia'),
      p: trilingual(
        'Um exemplo ilustrativo, com plano de 300 Mbps. No cabo, três testes dão 286, 291 e 279. No quarto, pelo Wi-Fi, dão 92, 110 e 71. O plano chega até a sua casa, mas dois terços dele se perdem no ar até a cama. Ligar para a operadora não vai adiantar; mexer no Wi-Fi, sim. Se o cabo também marcasse 90, a história seria outra: aí valeria trocar o cabo, conferir a porta do computador e, por fim, pegar o telefone. Diferenças de 5% ou 10% entre rodadas são o balanço normal da rede.',
        'Here is an illustrative example on a 300 Mbps plan. On the cable, three tests give 286, 291 and 279. In the bedroom, over Wi-Fi, they give 92, 110 and 71. The plan reaches the house, but two thirds of it vanish in the air on the way to the bed. Calling the provider won’t help; working on the Wi-Fi will. Had the cable shown 90 as well, the story would change: swap the cable, check the computer’s port and only then pick up the phone. Differences of 5% or 10% between rounds are just the network breathing.',
        'Un ejemplo ilustrativo, con un plan de 300 Mbps. Con cable, tres pruebas dan 286, 291 y 279. En el dormitorio, por Wi-Fi, dan 92, 110 y 71. El plan llega a tu casa, pero dos tercios se pierden en el aire antes de la cama. Llamar al proveedor no servirá; ocuparse del Wi-Fi, sí. Si el cable también marcara 90, la historia sería otra: habría que cambiar el cable, revisar el puerto de la computadora y solo entonces tomar el teléfono. Las diferencias del 5% o 10% entre rondas son el vaivén normal de la red.',
      ),
    },
    {
      h: trilingual(
        'Dados móveis e resultados que faltam',
        'Mobile data and missing results',
        'Datos móviles y resultados que faltan',
      ),
      p: trilingual(
        `O teste transfere dados de verdade, e quanto mais rápida a conexão, mais ele gasta. A 100 Mbps, só os ${seconds(down.duration)} segundos de download gastam cerca de ${megabytesAt100} MB. No plano do celular, use com moderação. Se uma medida aparecer como “Não disponível neste teste”, ela não foi feita; talvez a conexão tenha caído no meio. Isso não quer dizer zero nem nota ruim: a pontuação considera apenas o que foi medido, e sem o download ou o upload não há pontuação. Repita o teste antes de tirar conclusões.`,
        `The test moves real data, and the faster your connection, the more it uses. At 100 Mbps, the ${seconds(down.duration)} seconds of download alone use about ${megabytesAt100} MB. On a phone plan, go easy. If a figure reads “Not available in this test”, it was never measured; perhaps the connection dropped halfway. That doesn’t mean zero or a bad grade: the score only counts what was measured, and without the download or the upload there is no score. Run it again before drawing conclusions.`,
        `La prueba transfiere datos de verdad, y cuanto más rápida es la conexión, más gasta. A 100 Mbps, solo los ${seconds(down.duration)} segundos de descarga se llevan unos ${megabytesAt100} MB. Con el plan del celular, úsala con moderación. Si una medida aparece como “No disponible en esta prueba”, no se llegó a medir; quizá la conexión se cortó a la mitad. Eso no significa cero ni mala nota: la puntuación solo cuenta lo que se midió, y sin la descarga o la subida no hay puntuación. Repite la prueba antes de sacar conclusiones.`,
      ),
    },
  ],
  extraSectionsPt: [
    {
      h: 'Erros que distorcem o resultado',
      p: [
        'O campeão é testar pelo celular, no quarto dos fundos, e comparar com o plano. Esse número fala do Wi-Fi. Outro clássico é a porta de rede antiga: muitas param em 100 Mbps, e o teste empaca perto de 94, seja qual for o plano.',
        'Há ainda quem compare sites de teste. Servidores diferentes medem caminhos diferentes. Um site que vai só até um servidor dentro da rede da sua operadora mostra um ping menor que o nosso, que vai até a nuvem. Nenhum dos dois mente. Eles respondem a perguntas diferentes.',
      ],
    },
    {
      h: 'Guarde provas para a operadora',
      p: [
        'Reclamação com dados anda mais rápido. Teste por cabo em três dias, de manhã e à noite, e anote o servidor usado. O botão “Compartilhar imagem” gera um cartão com os números, a data e a hora.',
        'No atendimento, conte o que você já descartou: “testei no cabo, com um aparelho só e sem VPN”. Isso pula metade do roteiro do atendente. Peça o número do protocolo. Se nada se resolver, é com ele que você abre uma reclamação na Anatel.',
      ],
    },
    {
      h: 'Por que dois testes não batem',
      p: [
        'Entre um teste e outro, um celular subiu fotos, alguém ligou o micro-ondas, a rota mudou. Espere uma diferença de poucos pontos percentuais no cabo e bem maior no Wi-Fi. O que pede atenção é o degrau: um valor que cai à metade e fica lá. Depois de alguns testes, o ZorboTest compara o seu download com a média guardada neste aparelho, e o degrau salta aos olhos.',
      ],
    },
  ],
}
