/*
 * Holds the text of the guide that weighs Wi-Fi against a network cable, in the same GuideText
 * shape as the 4K guide and likewise without logic. The main sections form a path for the reader:
 * why a wire is steadier, which devices to connect, how to compare the two, and what to check when
 * both do badly. Later sections lean on earlier ones, so their order carries meaning; the last one
 * opens with “Then” in answer to its own heading and assumes the comparison has been made. The
 * extra sections, in Portuguese only, add typical figures, alternatives to wiring and buying
 * advice.
 */
import type { GuideText } from '#content/guides/guideText.ts'
import { trilingual } from '#shell/languages.ts'

/**
 * Arguments to trilingual go Portuguese, English, Spanish; swapping two would put text under the
 * wrong language, and as they are all strings the types would hardly catch it. In sections, p is
 * one trilingual text, while in extraSectionsPt it is an array of plain strings, so a second
 * paragraph there is a new array item. Some figures depend on each other: a TV port limited to 100
 * Mbps still leaves ample room for the 15 Mbps of a 4K film, the rate the 4K guide also uses, and
 * the 94 Mbps result is about what a 100 Mbps link delivers once protocol overhead is taken off.
 */
export const text: GuideText = {
  sections: [
    {
      h: trilingual(
        'O cabo tira o acaso da conta',
        'A cable takes luck out of the equation',
        'El cable elimina el azar',
      ),
      p: trilingual(
        'Para um aparelho que não sai do lugar, o cabo é melhor. Para o resto, um bom Wi-Fi basta. O fio não aumenta o seu plano; ele tira do caminho as paredes, os vizinhos e o micro-ondas. No Wi-Fi, os aparelhos se revezam para falar, como gente educada numa mesa cheia. No cabo, cada um tem a própria linha, de ida e de volta ao mesmo tempo. O ganho aparece menos no download e mais na constância: o ping salta menos, e a chamada quase não falha.',
        'For a device that never moves, cable is better. For everything else, good Wi-Fi is enough. The wire doesn’t make your plan bigger; it takes walls, neighbors and the microwave oven out of the way. On Wi-Fi, devices take turns speaking, like polite guests at a crowded table. On a cable, each has its own line, both ways at once. You notice it less in download and more in consistency: the ping jumps less, and calls seldom break up.',
        'Para un dispositivo que no se mueve, el cable es mejor. Para el resto, basta un buen Wi-Fi. El cable no agranda tu plan; quita del medio las paredes, los vecinos y el microondas. En el Wi-Fi, los dispositivos hablan por turnos, como gente educada en una mesa llena. Con cable, cada uno tiene su propia línea, de ida y de vuelta a la vez. Se nota menos en la descarga y más en la constancia: el ping salta menos y las llamadas casi no se cortan.',
      ),
    },
    {
      h: trilingual('Quem merece o fio', 'Who deserves the wire', 'Quién merece el cable'),
      p: trilingual(
        'Console, computador de trabalho e TV passam anos no mesmo lugar: leve o cabo até eles. Cada um que sai do ar deixa mais espaço para os celulares, então ganha até quem continua sem fio. Tablet e notebook de sofá ficam no Wi-Fi, sem culpa. Um aviso evita decepção: muitas TVs têm porta de rede limitada a 100 Mbps e marcam menos no cabo que no Wi-Fi. Não faz mal. Um filme em 4K pede 15, e chega sem soluços.',
        'A console, a work computer and a TV spend years in the same place: run the cable to them. Each one that leaves the airwaves frees up room for the phones, so even those still on Wi-Fi gain. The tablet and the couch laptop stay wireless, no guilt attached. One warning saves disappointment: many TVs have a network port limited to 100 Mbps and score lower on cable than on Wi-Fi. No harm done. A 4K movie asks for 15, and it arrives without hiccups.',
        'La consola, la computadora de trabajo y la TV pasan años en el mismo lugar: lleva el cable hasta ellas. Cada una que sale del aire deja más espacio a los celulares, así que gana hasta quien sigue sin cable. La tablet y la laptop del sofá se quedan en el Wi-Fi, sin culpa. Un aviso evita decepciones: muchas TV tienen un puerto de red limitado a 100 Mbps y marcan menos con cable que por Wi-Fi. No importa. Una película en 4K pide 15, y llega sin tropiezos.',
      ),
    },
    {
      h: trilingual('Um duelo justo', 'A fair duel', 'Un duelo justo'),
      p: trilingual(
        'Use o mesmo notebook, no mesmo cômodo, com a casa quieta. Rode um minuto do teste de estabilidade no Wi-Fi. Depois ligue o cabo, desative o Wi-Fi do aparelho e repita. É importante desativar: com os dois ligados, você não sabe por onde os dados passaram. Compare jitter, máximo e interrupções, não só a média. Se o resultado for quase igual, ótima notícia: seu Wi-Fi vai bem, e você acaba de escapar de furar uma parede.',
        'Use the same laptop, in the same room, while the house is quiet. Run one minute of the stability test on Wi-Fi. Then plug in the cable, switch the laptop’s Wi-Fi off and repeat. Switching it off matters: with both active, you can’t tell which way the data went. Compare jitter, maximum and interruptions, not just the average. If the results are almost equal, that is great news: your Wi-Fi is doing well, and you have just avoided drilling through a wall.',
        'Usa la misma laptop, en la misma habitación, con la casa en calma. Haz un minuto de la prueba de estabilidad por Wi-Fi. Luego conecta el cable, apaga el Wi-Fi del equipo y repite. Es importante apagarlo: con los dos activos no sabes por dónde pasaron los datos. Compara el jitter, el máximo y las interrupciones, no solo el promedio. Si el resultado es casi igual, gran noticia: tu Wi-Fi está bien, y acabas de librarte de perforar una pared.',
      ),
    },
    {
      h: trilingual('E se os dois forem mal?', 'What if both do badly?', '¿Y si los dos andan mal?'),
      p: trilingual(
        'Então o problema não está no ar. Confira o simples: o conector encaixa com um clique? A luzinha da porta acende? Tente outro cabo e outra porta do roteador. Depois deixe um único aparelho ligado e meça de manhã e à noite. Continua ruim? Restam o modem, a linha e a operadora, e você já tem o que mostrar a ela. Só não compre um roteador com mais antenas agora. Ele melhoraria o sinal, que é justamente o que não está em julgamento.',
        'Then the problem isn’t in the air. Check the simple things: does the plug click into place? Does the port’s little light come on? Try another cable and another router port. Next, leave a single device connected and measure in the morning and at night. Still bad? That leaves the modem, the line and the provider, and you already have something to show them. Just don’t buy a router with more antennas now. It would improve the signal, which is precisely what isn’t on trial.',
        'Entonces el problema no está en el aire. Revisa lo simple: ¿el conector encaja con un clic? ¿Se enciende la lucecita del puerto? Prueba otro cable y otro puerto del router. Después deja un solo dispositivo conectado y mide de mañana y de noche. ¿Sigue mal? Quedan el módem, la línea y el proveedor, y ya tienes qué mostrarle. Eso sí, no compres ahora un router con más antenas. Mejoraría la señal, que es justo lo que no está en duda.',
      ),
    },
  ],
  extraSectionsPt: [
    {
      h: 'Frente a frente',
      p: [
        'Velocidade: um cabo gigabit entrega mais de 900 Mbps em qualquer ponto da casa; o Wi-Fi depende de cada parede. Ping: o fio quase não acrescenta nada; o Wi-Fi soma alguns milissegundos num dia bom. Interferência: o cabo ignora, o Wi-Fi convive. Liberdade: Wi-Fi, de lavada. Instalação: Wi-Fi outra vez. São valores típicos, não promessas. Repare que ninguém ganha em tudo.',
      ],
    },
    {
      h: 'Não dá para passar cabo?',
      p: [
        'Há saídas. O adaptador MoCA aproveita o cabo coaxial da antiga TV por assinatura e chega perto de um cabo de rede. O PLC usa a fiação elétrica: numa casa é ótimo, em outra decepciona, então compre onde aceitem devolução. O mesh espalha pontos de Wi-Fi pela casa. E um cabo chato, preso ao rodapé, é quase invisível e custa menos que todos eles.',
      ],
    },
    {
      h: 'Qual cabo comprar',
      p: [
        'Para casa, Cat5e ou Cat6 resolvem: ambos levam 1 Gbps por até 100 metros. O Cat6 alcança 10 Gbps em trechos de até uns 55 metros, e o Cat6A, nos 100. Prefira cobre puro ao alumínio cobreado, vendido como CCA, que é mais frágil. E não pague por brilho: cabo caro não acelera o plano. Um resultado sempre colado em 94 Mbps, aliás, denuncia um fio ou uma porta que só vai até 100.',
      ],
    },
  ],
}
