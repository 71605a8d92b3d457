/*
 * Supplies the guide on improving home Wi-Fi as a single constant, which pages load on demand and
 * `guides.ts` loads with all the others. The advice runs from free to paid: measure each room,
 * move the router, adjust band and channel, and buy equipment last. That order carries meaning,
 * because the last shared section opens by saying that now it is worth buying, which only makes
 * sense after the free steps. A change to a shared section has to be made in all three languages,
 * since readers can switch between them and expect the same advice.
 */
import type { GuideText } from '#content/guides/guideText.ts'
import { trilingual } from '#shell/languages.ts'

/**
 * Each `trilingual` call takes Portuguese, English and Spanish in this order, while
 * `extraSectionsPt` holds plain Portuguese strings, with `p` as an array. “WPA2/WPA3” passes the
 * tests' check for paths because its slash follows a digit and not a space. The repeater advice
 * rests on simple arithmetic: it receives and resends everything on the same radio, so 200 Mbps at
 * its position leaves about 100 for the device. Channels 1, 6 and 11 and the 20 MHz width are also
 * recommended in `24-ghz-ou-5-ghz.data.ts`, so a change to either belongs in both.
 */
export const text: GuideText = {
  sections: [
    {
      h: trilingual(
        'Desenhe um mapa antes de comprar',
        'Draw a map before you buy',
        'Dibuja un mapa antes de comprar',
      ),
      p: trilingual(
        'O que mais melhora o Wi-Fi é de graça: pôr o roteador no lugar certo. Para achar esse lugar, rabisque a planta da casa num papel e faça um teste em cada cômodo. Anote a velocidade de download no desenho. Em quinze minutos você vê onde o sinal morre e, quase sempre, por quê: um armário, um banheiro azulejado, um corredor comprido. Guarde o papel. Depois de cada mudança, volte aos dois piores pontos e veja se valeu a pena.',
        'What improves Wi-Fi most is free: putting the router in the right place. To find that place, sketch your floor plan on paper and run a test in every room. Write the download speed on the drawing. In fifteen minutes you can see where the signal dies and, almost always, why: a closet, a tiled bathroom, a long hallway. Keep the paper. After each change, go back to the two worst spots and see whether it was worth it.',
        'Lo que más mejora el Wi-Fi es gratis: poner el router en el lugar correcto. Para encontrarlo, dibuja el plano de tu casa en un papel y haz una prueba en cada habitación. Anota la velocidad de descarga en el dibujo. En quince minutos ves dónde muere la señal y, casi siempre, por qué: un armario, un baño con azulejos, un pasillo largo. Guarda el papel. Después de cada cambio, vuelve a los dos peores puntos y mira si valió la pena.',
      ),
    },
    {
      h: trilingual('Posição antes de potência', 'Position before power', 'Posición antes que potencia'),
      p: trilingual(
        'Pense no roteador como uma lâmpada. Dentro do armário, ela não ilumina a sala; atrás da TV, faz sombra. Ponha-o no meio da casa, no alto e à vista, longe do micro-ondas, do aquário e de espelhos grandes. Água absorve o sinal, metal o devolve. Se a fibra entra num canto, um cabo mais comprido até o corredor rende mais que um aparelho novo com oito antenas. Nenhuma delas abre caminho no concreto.',
        'Think of the router as a lamp. Inside a closet it won’t light the living room; behind the TV it casts a shadow. Put it in the middle of the home, up high and in plain sight, away from the microwave, the fish tank and large mirrors. Water soaks up the signal, metal bounces it back. If the fiber comes in at a corner, a longer cable to the hallway does more than a new box with eight antennas. None of them can cut a path through concrete.',
        'Piensa en el router como una lámpara. Dentro del armario no ilumina la sala; detrás de la TV hace sombra. Ponlo en medio de la casa, en alto y a la vista, lejos del microondas, de la pecera y de los espejos grandes. El agua absorbe la señal, el metal la devuelve. Si la fibra entra por un rincón, un cable más largo hasta el pasillo rinde más que un aparato nuevo con ocho antenas. Ninguna abre camino en el concreto.',
      ),
    },
    {
      h: trilingual('Faixa, canal e manutenção', 'Band, channel and upkeep', 'Banda, canal y mantenimiento'),
      p: trilingual(
        'Quem está perto usa 5 GHz; quem está longe e as lâmpadas inteligentes ficam em 2,4. Deixe o canal no automático. Se as quedas continuarem em 2,4 GHz, experimente o 1, o 6 e o 11, um por dia. Atualize o firmware pelo aplicativo do roteador: além de corrigir travamentos, isso fecha portas a invasores. Use a segurança WPA3 ou, se algum aparelho reclamar, o modo misto WPA2/WPA3. E troque a senha que metade do prédio já conhece.',
        'Devices nearby use 5 GHz; distant ones and smart bulbs stay on 2.4. Leave the channel on automatic. If 2.4 GHz keeps dropping, try channels 1, 6 and 11, one per day. Update the firmware through the router’s app: besides fixing freezes, it shuts the door on intruders. Use WPA3 security or, if some device objects, the mixed WPA2/WPA3 mode. And change the password that half the building already knows.',
        'Los dispositivos cercanos usan 5 GHz; los lejanos y las lámparas inteligentes quedan en 2,4. Deja el canal en automático. Si en 2,4 GHz siguen los cortes, prueba el 1, el 6 y el 11, uno por día. Actualiza el firmware desde la aplicación del router: además de corregir bloqueos, les cierra la puerta a los intrusos. Usa la seguridad WPA3 o, si algún dispositivo protesta, el modo mixto WPA2/WPA3. Y cambia la contraseña que medio edificio ya conoce.',
      ),
    },
    {
      h: trilingual(
        'Mesh, repetidor ou ponto de acesso?',
        'Mesh, repeater or access point?',
        '¿Mesh, repetidor o punto de acceso?',
      ),
      p: trilingual(
        'Sobrou um cômodo sem sinal? Agora, sim, vale comprar. Se chega um cabo até lá, ponha nele um ponto de acesso: é a solução mais estável. Sem cabo e com casa grande, escolha um mesh, que espalha vários pontos com um nome só, e o aparelho troca de um para o outro sozinho. Para um único cantinho, um repetidor barato basta, mas costuma cortar a velocidade perto da metade, porque ouve e repete no mesmo rádio. Sem fio, mesh e repetidor ficam no meio do caminho, onde o sinal ainda é bom. Onde não há sinal, só repetem o silêncio.',
        'Is one room still without a signal? Now it is worth buying something. If a cable reaches it, put an access point there: nothing is more stable. No cable and a large home? Choose a mesh system, which spreads several points under one name and hands you from one to the next. For a single corner, a cheap repeater will do, though it tends to cut speed roughly in half, because it listens and repeats on the same radio. Without a wire, mesh points and repeaters belong halfway, where the signal is still good. In the dead zone they only repeat the silence.',
        '¿Quedó una habitación sin señal? Ahora sí vale la pena comprar. Si llega un cable hasta ahí, ponle un punto de acceso: es la solución más estable. Sin cable y con casa grande, elige un mesh, que reparte varios puntos con un solo nombre, y el dispositivo cambia de uno a otro automáticamente. Para un único rincón, un repetidor barato alcanza, pero suele recortar la velocidad casi a la mitad, porque escucha y repite con la misma radio. Sin cable, el mesh y el repetidor van a mitad de camino, donde la señal todavía es buena. En la zona sin señal solo repiten el silencio.',
      ),
    },
  ],
  extraSectionsPt: [
    {
      h: 'Onde pôr o roteador, na prática',
      p: [
        'Apartamento comprido: no corredor. Sobrado: perto da escada, no alto do térreo. Se ele tem antenas externas, deixe-as em pé, porque elas irradiam para os lados e não pela ponta; incline uma delas para alcançar o outro andar. Não o empilhe sobre o modem nem o esconda atrás dos livros. Se a beleza pesar, pendure-o na parede. Roteador escondido trabalha contrariado.',
      ],
    },
    {
      h: 'Ajustes que valem dez minutos',
      p: [
        'Um nome de rede igual para as duas faixas, para os aparelhos trocarem sozinhos. Largura de 20 MHz em 2,4 GHz e automática em 5 GHz. Uma senha nova para o painel do roteador, que muitas vezes ainda usa a de fábrica. Uma rede de visitas, boa também para aquela câmera baratinha em que você não confia muito. Feito isso, esqueça que o painel existe.',
      ],
    },
    {
      h: 'Quando trocar o equipamento',
      p: [
        'Troque se ele só tem 2,4 GHz, se não recebe atualização há anos, se as portas param em 100 Mbps num plano maior ou se trava toda semana. Pergunte antes à operadora, que muitas vezes substitui o aparelho dela sem custo. Para uma casa comum, um Wi-Fi 6 de duas faixas dura bastante. Mas, se ao lado do roteador atual o teste já alcança o plano, um novo não acelera nada. O que falta é cobertura.',
      ],
    },
  ],
}
