/*
 * Holds the text of a guide that narrows down a slow connection by elimination, as one constant
 * with no imported figures. The shared sections, in Portuguese, English and Spanish, move outward:
 * from the symptom, to one device or the whole home, to Wi-Fi or the provider's line, and last to
 * a complaint. Each stage relies on the one before it, since a complaint only carries weight once
 * a cable test in a quiet house has ruled out the home. The Portuguese-only block then retells the
 * path as a numbered checklist and adds detail on background traffic and old devices.
 */
import type { GuideText } from '#content/guides/guideText.ts'
import { trilingual } from '#shell/languages.ts'

/**
 * Keep the section order, because later advice assumes earlier checks: the street is blamed only
 * after a second device and a wired test. The seven-step checklist follows cost, from a minute's
 * look to days of comparing hours, so a new step belongs where its effort fits, and the
 * spelled-out numbers after it must shift. "Four culprits" is likewise a count in words, repeated
 * in each language, and changes with the list behind it. The device example works by ratio: 40 or
 * 50 Mbps on a 500 plan is at most a tenth, yet the line is fine if a newer device beside it marks
 * triple.
 */
export const text: GuideText = {
  sections: [
    {
      h: trilingual('Comece pelo sintoma', 'Start with the symptom', 'Empieza por el síntoma'),
      p: trilingual(
        'Quase sempre a culpa é de um destes quatro: Wi-Fi fraco, gente demais usando ao mesmo tempo, um aparelho cansado ou a rede da operadora. O sintoma ajuda a escolher. Vídeo que para e carrega sugere falta de download. Reunião em que os outros não ouvem você aponta para o upload. Jogo que reage atrasado é caso de ping. Um único site que não abre é problema do site. O teste mede download, upload e ping em separado, e o número mais fraco diz onde procurar.',
        'It is nearly always one of four culprits: weak Wi-Fi, too many people online at once, a tired device or the provider’s network. The symptom helps you choose. Video that stops to load suggests too little download. A meeting where others can’t hear you points to upload. A game that reacts late has a ping problem. A single site that won’t open is that site’s problem. The test measures download, upload and ping separately, and the weakest number tells you where to look.',
        'Casi siempre la culpa es de uno de estos cuatro: Wi-Fi débil, demasiada gente conectada a la vez, un dispositivo cansado o la red del proveedor. El síntoma ayuda a elegir. Un video que se detiene a cargar sugiere falta de descarga. Una reunión en la que no te oyen apunta a la subida. Un juego que reacciona tarde es cosa del ping. Un único sitio que no abre es problema de ese sitio. La prueba mide descarga, subida y ping por separado, y el número más flojo dice dónde buscar.',
      ),
    },
    {
      h: trilingual(
        'Um aparelho ou a casa inteira?',
        'One device or the whole home?',
        '¿Un dispositivo o toda la casa?',
      ),
      p: trilingual(
        'Pegue outro celular, no mesmo lugar, e abra a mesma coisa. Se ele voa, o problema está no primeiro: quarenta abas abertas, VPN esquecida, memória cheia. Reinicie-o e deixe o roteador em paz. Se os dois se arrastam, alguém está ocupando a linha ou a linha está doente. Procure os suspeitos: o console que atualiza, a câmera que grava na nuvem, o backup das fotos da viagem. Pause um de cada vez e teste de novo. O culpado se entrega quando a velocidade volta.',
        'Take another phone, in the same spot, and open the same thing. If it flies, the trouble is in the first one: forty open tabs, a forgotten VPN, full memory. Restart it and leave the router alone. If both crawl, either someone is hogging the line or the line itself is in trouble. Round up the suspects: the console updating itself, the camera recording to the cloud, the backup of your vacation photos. Pause one at a time and test again. The culprit gives itself away when the speed returns.',
        'Toma otro celular, en el mismo lugar, y abre lo mismo. Si vuela, el problema está en el primero: cuarenta pestañas abiertas, una VPN olvidada, la memoria llena. Reinícialo y deja en paz al router. Si los dos se arrastran, alguien está acaparando la línea o la propia línea tiene un problema. Reúne a los sospechosos: la consola que se actualiza, la cámara que graba en la nube, la copia de las fotos del viaje. Pausa uno a la vez y prueba de nuevo. El culpable se delata cuando vuelve la velocidad.',
      ),
    },
    {
      h: trilingual('No ar ou na rua?', 'In the air or in the street?', '¿En el aire o en la calle?'),
      p: trilingual(
        'Tire o Wi-Fi da história: teste num computador ligado por cabo ao roteador. Esse gesto separa a sua casa da rede da operadora. Rápido no fio e lento no ar? Cuide do Wi-Fi: lugar do roteador, faixa de 5 GHz, canal. Lento nos dois? Desligue modem e roteador da tomada por um minuto, religue e repita. Se nada mudar, compare manhã e noite: queda só à noite cheira a congestionamento; o dia todo, a defeito. Sem computador com entrada de rede, fique a dois metros do roteador, em 5 GHz. Não é perfeito, mas quebra o galho.',
        'Take Wi-Fi out of the story: test on a computer wired straight to the router. That one move separates your home from the provider’s network. Fast on the wire and slow in the air? Work on the Wi-Fi: router position, 5 GHz band, channel. Slow on both? Unplug modem and router for a minute, plug them back in and repeat. If nothing changes, compare morning and night: a drop only at night smells of congestion; all day long, of a fault. No computer with a network port? Stand two meters (six feet) from the router, on 5 GHz. Not perfect, but it will do.',
        'Saca el Wi-Fi de la historia: prueba en una computadora conectada por cable al router. Ese gesto separa tu casa de la red del proveedor. ¿Rápido por cable y lento por aire? Ocúpate del Wi-Fi: lugar del router, banda de 5 GHz, canal. ¿Lento en los dos? Desenchufa módem y router un minuto, vuelve a conectarlos y repite. Si nada cambia, compara mañana y noche: una caída solo de noche huele a congestión; todo el día, a avería. Si no tienes computadora con puerto de red, ponte a dos metros del router, en 5 GHz. No es perfecto, pero saca del apuro.',
      ),
    },
    {
      h: trilingual('Quando vale reclamar', 'When to complain', 'Cuándo vale la pena reclamar'),
      p: trilingual(
        'Reclame quando o cabo, com a casa quieta, entrega bem menos que o contratado em dias e horários diferentes. Um teste feito no Wi-Fi do quarto não serve: o atendente vai pedir o do cabo, e com razão. Leve os resultados datados e anote o número do protocolo. Se a resposta não vier ou não resolver, suba um degrau. No Brasil, a Anatel recebe a queixa e cobra uma resposta da operadora. Com prova na mão, essa conversa costuma ser curta.',
        'Complain when the cable, in a quiet house, delivers far less than you pay for, on different days and at different hours. A test over the bedroom Wi-Fi won’t do: the agent will ask for the cable one, and rightly so. Bring the dated results and write down the ticket number. If the answer never comes or doesn’t help, go one step up, to the telecom regulator. In Brazil that is Anatel, which takes your complaint and presses the provider for a reply. With proof in hand, that conversation tends to be short.',
        'Reclama cuando el cable, con la casa en calma, entrega mucho menos de lo contratado en distintos días y horarios. Una prueba hecha en el Wi-Fi del dormitorio no sirve: el agente pedirá la del cable, y con razón. Lleva los resultados con fecha y anota el número de reclamo. Si la respuesta no llega o no resuelve, sube un escalón y ve al regulador de telecomunicaciones. En Brasil es Anatel, que recibe la queja y exige una respuesta al proveedor. Con pruebas en la mano, esa charla suele ser corta.',
      ),
    },
  ],
  extraSectionsPt: [
    {
      h: 'O diagnóstico em ordem',
      p: [
        'Um: veja se a operadora avisou sobre alguma manutenção na sua região. Dois: teste outro aparelho. Três: pause o que está baixando. Quatro: chegue perto do roteador. Cinco: reinicie modem e roteador. Seis: teste no cabo. Sete: compare horários. A lista vai do que custa um minuto ao que custa alguns dias. Pare no primeiro passo que resolver e anote qual foi. Lentidão gosta de voltar pelo mesmo caminho.',
      ],
    },
    {
      h: 'Quem gasta sua internet em silêncio',
      p: [
        'Consoles baixam dezenas de gigabytes em modo de repouso. Câmeras enviam vídeo o dia todo. O celular espera o Wi-Fi de casa para subir as fotos do mês. E a TV da sala pode estar passando o sexto episódio para ninguém. O aplicativo do roteador costuma ter uma lista dos aparelhos conectados: dê uma olhada. Se houver ali um nome que ninguém reconhece, troque a senha.',
      ],
    },
    {
      h: 'Quando o problema é o aparelho',
      p: [
        'Um celular que só conhece a faixa de 2,4 GHz pode parar em 40 ou 50 Mbps, mesmo num plano de 500. Um notebook com o disco cheio engasga ao abrir páginas, e a culpa cai na rede. Para tirar a dúvida, ponha dois aparelhos lado a lado e teste um de cada vez. Se o novo marca o triplo do velho, a internet já chegou até ali. Quem não acompanha é o velho.',
      ],
    },
  ],
}
