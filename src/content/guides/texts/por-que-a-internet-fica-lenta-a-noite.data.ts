/*
 * Holds the guide on why a connection slows down in the evening, as fixed prose in three languages
 * with extra Portuguese sections. It takes no numbers from the engine, so no change of test
 * settings can make its text stale, and its times and speeds are edited by hand. The sections
 * build on one another: the first names three queues, in the provider's network, on the air and
 * inside the home, and the second gives a comparison that tells them apart. Later advice assumes
 * the reader has already done that comparison.
 */
import type { GuideText } from '#content/guides/guideText.ts'
import { trilingual } from '#shell/languages.ts'

/**
 * Details repeat across sections and need to stay in step. The comparison at ten in the morning
 * and nine in the evening, over a cable, with one device and for three days, returns as the sample
 * complaint of 290 Mbps at 10h and 60 at 21h. That sample loses 230 of 290, about 79%, which is
 * beyond the two thirds the Portuguese extras call more than normal slowness; a milder pair of
 * numbers would weaken the example. English strings use the curly apostrophe, because a straight
 * one would end the single-quoted literal. Entries under sections hold one paragraph per language,
 * while extraSectionsPt takes plain strings with paragraphs in an array.
 */
export const text: GuideText = {
  sections: [
    {
      h: trilingual(
        'O horário de pico é suspeito, não culpado',
        'Peak hour is only a suspect',
        'La hora pico es sospechosa, no culpable',
      ),
      p: trilingual(
        'À noite, o bairro inteiro liga a TV ao mesmo tempo. Parte da rede da operadora é dividida entre muitos clientes, e a sua fatia encolhe. É como o chuveiro de um prédio antigo às sete da noite: a caixa-d’água é a mesma, mas todos abriram a torneira. Essa é a explicação mais comum. Só que, na mesma hora, a sua casa também enche, e o Wi-Fi dos vizinhos também. São três filas diferentes, com três remédios. Descubra em qual delas você está antes de ligar para reclamar.',
        'In the evening the whole neighborhood turns on the TV at once. Part of the provider’s network is shared among many customers, and your slice shrinks. Think of the shower in an old apartment building at seven in the evening: same water tank, every tap open. That is the most common explanation. But at the same hour your own home fills up too, and so does the neighbors’ Wi-Fi. Those are three different queues, with three remedies. Find out which one you are standing in before you call to complain.',
        'De noche, todo el barrio enciende la TV a la vez. Parte de la red del proveedor se reparte entre muchos clientes, y tu porción se achica. Es como la ducha de un edificio viejo a las siete de la noche: el tanque es el mismo, pero todos abrieron la llave. Esa es la explicación más común. Solo que, a la misma hora, también se llena tu casa, y también el Wi-Fi de los vecinos. Son tres colas distintas, con tres remedios. Descubre en cuál estás antes de llamar para reclamar.',
      ),
    },
    {
      h: trilingual(
        'Manhã e noite em pé de igualdade',
        'Morning and night on equal terms',
        'Mañana y noche en igualdad de condiciones',
      ),
      p: trilingual(
        'Use um computador no cabo. Teste às dez da manhã, com a casa quieta. Às nove da noite, recrie a cena: um aparelho só, nada baixando, mesmo servidor. Repita por três dias. A noite perdeu feio no cabo? A fila está na rede da operadora. Empatou no cabo, mas o Wi-Fi despenca à noite? A disputa é pelo ar, com os vizinhos. Empatou em tudo quando a família saiu da rede? Então a fila era a da sua própria sala.',
        'Use a computer on a cable. Test at ten in the morning, with the house quiet. At nine in the evening, recreate the scene: one device, nothing downloading, same server. Repeat for three days. Did night lose badly on the cable? The queue is in the provider’s network. A tie on the cable, but Wi-Fi plunges at night? You are fighting the neighbors for the airwaves. A tie everywhere once the family went offline? Then the queue was in your own living room.',
        'Usa una computadora con cable. Prueba a las diez de la mañana, con la casa en calma. A las nueve de la noche, recrea la escena: un solo dispositivo, nada descargándose, el mismo servidor. Repite durante tres días. ¿La noche perdió por mucho con cable? La cola está en la red del proveedor. ¿Empate con cable, pero el Wi-Fi se desploma de noche? Disputas el aire con los vecinos. ¿Empate en todo cuando la familia se desconectó? Entonces la cola estaba en tu propia sala.',
      ),
    },
    {
      h: trilingual('Uma TV ou a rede inteira?', 'One TV or the entire network?', '¿Una TV o la red entera?'),
      p: trilingual(
        'O filme travou? Antes de culpar a rede, pegue o celular no mesmo Wi-Fi e abra um vídeo de outro serviço. Se ele roda bem, o problema é da TV, do aplicativo ou do serviço, que também tem a sua hora de pico. Reinicie o aplicativo, depois a TV. Se os dois travam, faça o teste ali no sofá mesmo. Uma TV antiga, com Wi-Fi fraco, é sempre a primeira a sofrer e leva a fama pela casa toda.',
        'Movie frozen? Before blaming the network, take a phone on the same Wi-Fi and open a video from another service. If it plays well, the trouble lies with the TV, the app or the service, which has a peak hour of its own. Restart the app, then the TV. If both freeze, run the test right there on the couch. An old TV with weak Wi-Fi is always the first to suffer, and it gives the whole house a bad name.',
        '¿Se trabó la película? Antes de culpar a la red, toma un celular en el mismo Wi-Fi y abre un video de otro servicio. Si se ve bien, el problema es de la TV, de la aplicación o del servicio, que también tiene su hora pico. Reinicia la aplicación, luego la TV. Si los dos se traban, haz la prueba ahí mismo, en el sofá. Una TV vieja con Wi-Fi débil es siempre la primera en sufrir y le da mala fama a toda la casa.',
      ),
    },
    {
      h: trilingual('O que contar à operadora', 'What to tell your provider', 'Qué contarle al proveedor'),
      p: trilingual(
        'Não diga “fica lenta à noite”. Diga: “no cabo, com um aparelho, tenho 290 Mbps às 10h e 60 às 21h, há três dias”. Os números aqui são inventados; a forma é que importa. Informe também o ping das duas horas, que sobe quando há fila. Pergunte se existe ampliação prevista para a sua rua e peça o protocolo. Enquanto espera, baixe jogos e filmes de madrugada. A essa hora a estrada é quase toda sua.',
        'Don’t say “it gets slow at night”. Say: “on the cable, with one device, I get 290 Mbps at 10 a.m. and 60 at 9 p.m., three days running”. The numbers here are made up; it’s the form that matters. Give them the ping at both hours too, since it rises when there is a queue. Ask whether an upgrade is planned for your street, and get a ticket number. While you wait, download games and movies in the small hours. The road is nearly all yours then.',
        'No digas “se pone lenta de noche”. Di: “con cable y un solo dispositivo tengo 290 Mbps a las 10 de la mañana y 60 a las 9 de la noche, desde hace tres días”. Los números son inventados; lo que importa es la forma. Da también el ping de las dos horas, que sube cuando hay cola. Pregunta si hay una ampliación prevista para tu calle y pide el número de reclamo. Mientras esperas, descarga juegos y películas de madrugada. A esa hora la carretera es casi toda tuya.',
      ),
    },
  ],
  extraSectionsPt: [
    {
      h: 'Quando é o pico',
      p: [
        'Em geral, das 19h às 23h, com o auge por volta das 21h. Domingo costuma pesar, e a estreia de um jogo ou uma final de campeonato criam picos próprios. Nenhuma operadora constrói rede para todos usarem tudo no mesmo segundo, assim como nenhuma cidade tem uma pista por carro. Um pouco de lentidão faz parte. Perder dois terços da velocidade toda noite, não.',
      ],
    },
    {
      h: 'Como mostrar que é congestionamento',
      p: [
        'Três sinais juntos formam um caso forte. A curva: a velocidade cai aos poucos no fim da tarde e volta depois da meia-noite. O ping: sobe no mesmo horário, mesmo com a casa parada. E o vizinho: quem usa a mesma operadora na sua rua vê a mesma coisa. Já uma queda repentina, às três da tarde de uma terça, conta outra história. Essa tem cara de defeito.',
      ],
    },
    {
      h: 'O que fazer enquanto não melhora',
      p: [
        'Agende os downloads grandes para a madrugada. Nas piores horas, baixe a TV para Full HD; do sofá, pouca gente nota. Passe os aparelhos para a rede de 5 GHz, que sofre menos com os vizinhos. Se em algumas semanas nada mudar, registre a queixa na Anatel. E pergunte na rua qual operadora aguenta as nove da noite. Nenhum anúncio responde a isso, mas o vizinho do 32 sabe.',
      ],
    },
  ],
}
