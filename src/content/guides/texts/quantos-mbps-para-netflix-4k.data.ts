/*
 * Holds the text of one guide on how much bandwidth 4K streaming needs, as plain data with no
 * logic of its own. The exported object has two lists: sections, whose headings and paragraphs go
 * through trilingual, and extraSectionsPt, which holds plain Portuguese strings. The main sections
 * run from the rate per screen, to adding up a household, to the conditions besides speed, to a
 * picture that gets worse at night. The extra ones go deeper into the same topics. The figures in
 * both lists build on the same base rates, so a change to one of them spreads through the whole
 * text.
 */
import type { GuideText } from '#content/guides/guideText.ts'
import { trilingual } from '#shell/languages.ts'

/**
 * The base rates are 15 Mbps for a 4K stream and 5 for Full HD, and the other numbers follow from
 * them. One of each plus a 3 Mbps call gives 23, and a third on top makes about 30. In the
 * Portuguese extras, three 4K screens (45), two calls received at 3 each (6) and a reserve of 10
 * give 61; the sending side of the calls is not in that sum. An hour at 15 Mbps is 15 × 3600 / 8 =
 * 6750 MB, or 6.75 GB, and at 5 Mbps it is 2.25 GB. If a rate changes, redo these in each
 * language.
 */
export const text: GuideText = {
  sections: [
    {
      h: trilingual('São 15 Mbps por tela', '15 Mbps per screen', 'Son 15 Mbps por pantalla'),
      p: trilingual(
        'A Netflix recomenda 15 Mbps ou mais para 4K e 5 Mbps para Full HD. O segredo está em duas palavras: por tela. A recomendação vale para uma transmissão, não para a casa, e duas TVs em 4K já pedem 30 Mbps ao mesmo tempo. Ainda assim é pouco perto dos planos de hoje. Se você tem 300 Mbps e o filme perde nitidez, o tamanho do plano dificilmente é o motivo, e contratar o dobro pode não mudar nada.',
        'Netflix recommends 15 Mbps or more for 4K and 5 Mbps for Full HD. The secret lies in two words: per screen. The recommendation covers one stream, not the household, so two 4K TVs already want 30 Mbps at the same time. That is still little next to today’s plans. If you have 300 Mbps and the movie turns soft, the size of your plan is unlikely to be the reason, and paying for twice as much may change nothing.',
        'Netflix recomienda 15 Mbps o más para 4K y 5 Mbps para Full HD. El secreto está en dos palabras: por pantalla. La recomendación vale para una transmisión, no para la casa, y dos TV en 4K ya piden 30 Mbps a la vez. Aun así es poco al lado de los planes de hoy. Si tienes 300 Mbps y la película pierde nitidez, difícilmente se deba al tamaño del plan, y contratar el doble puede no cambiar nada.',
      ),
    },
    {
      h: trilingual(
        'Some só o que acontece junto',
        'Add up only what happens together',
        'Suma solo lo que ocurre a la vez',
      ),
      p: trilingual(
        'Sua casa pode ter vinte aparelhos. Quantos trabalham às nove da noite? Some esses. Um exemplo ilustrativo: uma TV em 4K, outra em Full HD e uma videochamada dão 15 + 5 + 3, ou 23 Mbps. Com um terço de folga para celulares e câmeras, que nunca dormem, uns 30 bastam. Baixar um jogo é outra história, porque o download toma tudo o que encontra livre. Nossa estimativa para a casa faz essa soma por você, com valores próprios e uma margem.',
        'Your home may hold twenty devices. How many are at work at nine in the evening? Add those. An illustrative case: one TV in 4K, another in Full HD and a video call make 15 + 5 + 3, or 23 Mbps. With a third on top for phones and cameras, which never sleep, about 30 will do. Downloading a game is another story, because a download takes whatever it finds free. Our household estimate does this math for you, with its own figures and a safety margin.',
        'Tu casa puede tener veinte dispositivos. ¿Cuántos trabajan a las nueve de la noche? Suma esos. Un ejemplo ilustrativo: una TV en 4K, otra en Full HD y una videollamada dan 15 + 5 + 3, o sea 23 Mbps. Con un tercio de margen para celulares y cámaras, que nunca duermen, unos 30 alcanzan. Descargar un juego es otra historia, porque la descarga toma todo lo que encuentra libre. Nuestra estimación para la casa hace esta suma por ti, con valores propios y un margen.',
      ),
    },
    {
      h: trilingual(
        'Só velocidade não traz o 4K',
        'Speed alone won’t bring you 4K',
        'La velocidad por sí sola no trae el 4K',
      ),
      p: trilingual(
        'Quatro respostas precisam ser “sim”. Sua assinatura inclui Ultra HD? O título está disponível em 4K? A TV é compatível? A qualidade de reprodução do perfil está em alta ou automática? Se uma falha, você vê Full HD até com 1 Gbps. No computador, o navegador e o monitor também precisam ser compatíveis. Passe por essa lista antes de mexer no roteador. Ela leva dois minutos e resolve muitos casos.',
        'Four answers have to be “yes”. Does your subscription include Ultra HD? Is the title available in 4K? Is the TV compatible? Is the profile’s playback quality set to high or auto? If one fails, you get Full HD even on 1 Gbps. On a computer, the browser and the monitor have to support it too. Go through this list before you touch the router. It takes two minutes and settles many cases.',
        'Cuatro respuestas tienen que ser “sí”. ¿Tu suscripción incluye Ultra HD? ¿El título está disponible en 4K? ¿La TV es compatible? ¿La calidad de reproducción del perfil está en alta o automática? Si una falla, verás Full HD hasta con 1 Gbps. En la computadora, el navegador y el monitor también tienen que ser compatibles. Repasa esta lista antes de tocar el router. Lleva dos minutos y resuelve muchos casos.',
      ),
    },
    {
      h: trilingual(
        'Se a imagem piora à noite',
        'If the picture gets worse at night',
        'Si la imagen empeora de noche',
      ),
      p: trilingual(
        'O player prefere um filme borrado a um filme parado, por isso baixa a qualidade quando os dados atrasam. Meça na hora do problema, com um celular ao lado da TV. Deu menos de 15 Mbps? Pause os downloads da casa e passe para a rede de 5 GHz; se não bastar, leve um cabo até a TV. Se de manhã sobra e à noite falta, até no cabo, leve os dois resultados à operadora. Se o teste dá folga e só um serviço embaça, o aperto é dele. Espere um pouco e tente de novo.',
        'The player would rather show a blurry film than a frozen one, so it lowers the quality when data runs late. Measure while it happens, with a phone next to the TV. Less than 15 Mbps? Pause the household’s downloads and switch to the 5 GHz network; if that isn’t enough, run a cable to the TV. If there is plenty in the morning and too little at night, even on the cable, take both results to your provider. If the test shows room to spare and only one service goes soft, the squeeze is on their side. Wait a while and try again.',
        'El reproductor prefiere una película borrosa a una detenida, por eso baja la calidad cuando los datos se atrasan. Mide en el momento del problema, con un celular al lado de la TV. ¿Menos de 15 Mbps? Pausa las descargas de la casa y pasa a la red de 5 GHz; si no alcanza, lleva un cable hasta la TV. Si de mañana sobra y de noche falta, incluso con cable, lleva los dos resultados al proveedor. Si la prueba da margen y solo un servicio se ve borroso, el problema es suyo. Espera un rato y vuelve a intentarlo.',
      ),
    },
  ],
  extraSectionsPt: [
    {
      h: 'A conta da casa inteira',
      p: [
        'Pegue papel e pense no momento mais cheio do dia. Para cada tela em 4K, escreva 15; em Full HD, 5. Para cada reunião com vídeo, 3 para receber e quase 4 para enviar. Reserve uns 10 para o resto. Três telas em 4K e duas chamadas chegam a 61 Mbps. Um plano de 100, entregue de verdade em cada cômodo, dá conta. “Em cada cômodo” é a parte difícil.',
      ],
    },
    {
      h: 'Por que a imagem não está em 4K',
      p: [
        'Procure o selo Ultra HD na página do título. Se ele não aparece, é a assinatura, o aparelho ou o próprio filme que não permite. Com um reprodutor externo, o cabo e a entrada HDMI precisam aceitar 4K com a proteção HDCP 2.2. O modo de economia de dados também segura a qualidade. E dê meio minuto ao player: o começo é sempre mais borrado, enquanto ele mede a sua rede.',
      ],
    },
    {
      h: 'Quanto isso gasta de dados',
      p: [
        'Quinze megabits por segundo, durante uma hora, somam 6,75 GB. Em Full HD, a 5 Mbps, são 2,25 GB. Na fibra de casa, quase sempre sem franquia, ninguém percebe. No plano do celular, um longa em 4K pode levar o mês embora. Antes da viagem, baixe os episódios pelo Wi-Fi ou reduza a qualidade no aplicativo; numa tela de seis polegadas, você não vai sentir falta.',
      ],
    },
  ],
}
