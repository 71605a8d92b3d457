/*
 * Holds the article on choosing between 2.4 and 5 GHz Wi-Fi, as data with no logic of its own.
 * `loadGuideText` imports it by a path built from the slug, so the file name must stay equal to
 * the slug of its card. `baseSections` then picks one string from each `trilingual` heading and
 * paragraph, and `guideSections` adds the extra sections after them for Portuguese only. The
 * shared part builds up in order: which band to use, why walls matter, how to measure at home, and
 * what to do when neither band works.
 */
import type { GuideText } from '#content/guides/guideText.ts'
import { trilingual } from '#shell/languages.ts'

/**
 * Portuguese readers get 4 + 3 = 7 sections, others 4. The two parts must agree: the shared text
 * speaks of three channels on 2.4 GHz that don't collide, and the extra part names them as 1, 6
 * and 11 at 20 MHz. Channel centers lie 5 MHz apart, so 1 and 6 are 25 MHz apart and stay clear of
 * each other. Channel 3 is 10 MHz from 1 and 15 MHz from 6, so it overlaps both. Channels 36 to 48
 * are suggested because they lie below the part of the band shared with radars.
 */
export const text: GuideText = {
  sections: [
    {
      h: trilingual('Duas faixas do mesmo roteador', 'Two bands, one router', 'Dos bandas del mismo router'),
      p: trilingual(
        'Perto do roteador, use a faixa de 5 GHz: é mais rápida e menos disputada. Longe dele, com duas ou três paredes no meio, a de 2,4 GHz costuma segurar melhor. E não confunda: o 5 GHz do Wi-Fi não é o 5G do celular. O primeiro é a frequência do rádio dentro da sua casa; o segundo, a quinta geração da rede móvel. Uma rede chamada “Casa_5G” é só o roteador falando em 5 GHz, com a mesma internet da vizinha “Casa”.',
        'Near the router, use 5 GHz: it is faster and less crowded. Far from it, with two or three walls in between, 2.4 GHz usually holds up better. And don’t mix them up: the 5 GHz of Wi-Fi is not the 5G of your phone. The first is a radio frequency inside your home; the second, the fifth generation of mobile networks. A network called “Home_5G” is just the router speaking on 5 GHz, with the same internet as its neighbor “Home”.',
        'Cerca del router, usa la banda de 5 GHz: es más rápida y está menos disputada. Lejos, con dos o tres paredes de por medio, la de 2,4 GHz suele aguantar mejor. Y no las confundas: los 5 GHz del Wi-Fi no son el 5G del celular. Lo primero es la frecuencia de radio dentro de tu casa; lo segundo, la quinta generación de la red móvil. Una red llamada “Casa_5G” es solo el router hablando en 5 GHz, con la misma internet que su vecina “Casa”.',
      ),
    },
    {
      h: trilingual(
        'O grave atravessa a parede',
        'Bass gets through the wall',
        'Los graves atraviesan la pared',
      ),
      p: trilingual(
        'Da festa do vizinho, o que chega ao seu quarto é o grave; o agudo morre na parede. Com o rádio é parecido. A onda de 2,4 GHz atravessa obstáculos com mais facilidade, e a de 5 GHz perde força depressa. Em troca, a faixa de 5 GHz é muito mais larga, e por ela passam centenas de Mbps. Em 2,4 GHz cabem só três canais sem atropelo, e você os divide com o prédio inteiro, os fones Bluetooth e o forno de micro-ondas.',
        'When a neighbor throws a party, it’s the bass that reaches your bedroom; the treble dies in the wall. Radio behaves much the same. The 2.4 GHz wave slips through obstacles more easily, while 5 GHz fades fast. In exchange, the 5 GHz band is far wider, and hundreds of Mbps fit through it. On 2.4 GHz there is room for just three channels that don’t collide, and you share them with the whole building, the Bluetooth headphones and the microwave oven.',
        'De la fiesta del vecino, a tu cuarto llegan los graves; los agudos mueren en la pared. Con la radio pasa algo parecido. La onda de 2,4 GHz atraviesa obstáculos con más facilidad, y la de 5 GHz pierde fuerza rápido. A cambio, la banda de 5 GHz es mucho más ancha, y por ella pasan cientos de Mbps. En 2,4 GHz caben solo tres canales sin chocar, y los compartes con todo el edificio, los audífonos Bluetooth y el horno de microondas.',
      ),
    },
    {
      h: trilingual('Quem decide são as suas paredes', 'Your walls decide', 'Deciden tus paredes'),
      p: trilingual(
        'Vá ao cômodo onde você passa mais tempo. Conecte-se à rede de 2,4 GHz e faça dois testes; sem sair do lugar, passe para a de 5 GHz e faça mais dois. Olhe o download, mas também o ping e o jitter. Para uma reunião, 80 Mbps firmes valem mais que 200 que oscilam. Seu roteador mostra um nome só? Ele juntou as duas faixas. Dá para separá-las nas configurações por uma tarde, medir e juntar de novo.',
        'Go to the room where you spend the most time. Join the 2.4 GHz network and run two tests; without moving, switch to 5 GHz and run two more. Look at the download, but also at ping and jitter. For a meeting, a steady 80 Mbps beats a wobbly 200. Does your router show a single name? It has merged the two bands. You can split them in the settings for an afternoon, measure, and merge them again.',
        'Ve a la habitación donde pasas más tiempo. Conéctate a la red de 2,4 GHz y haz dos pruebas; sin moverte, pasa a la de 5 GHz y haz otras dos. Mira la descarga, pero también el ping y el jitter. Para una reunión, 80 Mbps firmes valen más que 200 que oscilan. ¿Tu router muestra un solo nombre? Juntó las dos bandas. Puedes separarlas en la configuración por una tarde, medir y volver a juntarlas.',
      ),
    },
    {
      h: trilingual(
        'Quando trocar de faixa não resolve',
        'When switching bands isn’t enough',
        'Cuando cambiar de banda no alcanza',
      ),
      p: trilingual(
        'Se as duas redes vão mal no mesmo ponto, o sinal chegou ao limite. Traga o roteador para mais perto do centro da casa; se ainda sobrar um canto sem sinal, leve até ele um ponto de acesso. Se as duas vão mal mesmo com o aparelho ao lado do roteador, o assunto não é Wi-Fi, e o próximo teste é no cabo. Mas, se tudo funciona com um nome só, não mexa. Os aparelhos escolhem a faixa sozinhos e, na maior parte do tempo, escolhem bem.',
        'If both networks do badly in the same spot, the signal has reached its limit. Bring the router closer to the center of the home; if a dead corner remains, take an access point there. If both do badly even beside the router, Wi-Fi isn’t the issue, and the next test is over a cable. But if everything works under a single name, leave it alone. Devices pick the band by themselves and, most of the time, they pick well.',
        'Si las dos redes andan mal en el mismo punto, la señal llegó a su límite. Acerca el router al centro de la casa; si queda un rincón sin señal, lleva hasta ahí un punto de acceso. Si las dos andan mal incluso junto al router, el asunto no es el Wi-Fi, y la próxima prueba es con cable. Pero si todo funciona con un solo nombre, no lo toques. Los dispositivos eligen la banda solos y, casi siempre, eligen bien.',
      ),
    },
  ],
  extraSectionsPt: [
    {
      h: 'As diferenças em resumo',
      p: [
        'A faixa de 2,4 GHz vai mais longe, corre menos e tem vizinhança demais. A de 5 GHz alcança menos, corre mais e respira melhor. Num mesmo sofá, é comum medir de 40 a 80 Mbps na primeira e algumas centenas na segunda; tome os números como ilustração. Roteadores recentes trazem ainda a de 6 GHz, do Wi-Fi 6E e do Wi-Fi 7, com mais espaço e alcance menor. Só aparelhos novos a enxergam.',
      ],
    },
    {
      h: 'Cada aparelho na sua faixa',
      p: [
        'Em 5 GHz: TV, console, notebook e celular, sempre que o sinal chegar bem. Em 2,4 GHz: lâmpadas, tomadas, robô aspirador e impressora, que enviam pouco e muitas vezes só conhecem essa faixa. Por isso uma lâmpada nova às vezes se recusa a conectar: o celular que a configura está em 5 GHz. Passe-o para 2,4 por alguns minutos e tente outra vez.',
      ],
    },
    {
      h: 'A escolha do canal',
      p: [
        'Em 2,4 GHz, use o canal 1, o 6 ou o 11, com largura de 20 MHz. Um canal do meio, como o 3, briga com dois vizinhos de uma vez. Em 5 GHz, o automático costuma acertar. Há um detalhe curioso: parte dessa faixa pertence também a radares, e o roteador é obrigado a sair quando ouve um. Se a sua rede some por um minuto sem explicação, experimente um canal de 36 a 48, que não tem esse compromisso.',
      ],
    },
  ],
}
