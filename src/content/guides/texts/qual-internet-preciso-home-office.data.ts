/*
 * Holds the text of a guide on choosing and checking a connection for working from home, as a
 * single constant built at load time. Its shared sections, written in Portuguese, English and
 * Spanish, go from sizing the plan, to preparing for a meeting, to telling network trouble from a
 * struggling computer, to the notes a support desk will ask for. Upload is the thread through
 * them: it sizes the plan, explains why turning the camera off helps, and is the first figure to
 * read after a bad call. The Portuguese-only block adds the site's rating levels, desk setup and
 * VPN advice.
 */
import type { GuideText } from '#content/guides/guideText.ts'
import { trilingual } from '#shell/languages.ts'

/**
 * The 50 down and 15 up in the first paragraph are the same pair the Portuguese block gives for
 * “Muito boa”, so change them together. One 1080p call takes about 3 Mbps down and 3.8 up, leaving
 * 47 and 11.2 free at that level. Two calls take 6 and 7.6: the lower level, 20 and 8, would have
 * just 0.4 Mbps of upload to spare, which is why two people are pointed to the higher one. These
 * levels are plain text here, not read from the rating code. The decimal mark also differs: 3,8 in
 * Portuguese and Spanish, 3.8 in English.
 */
export const text: GuideText = {
  sections: [
    {
      h: trilingual(
        'Dimensione o trabalho, não o plano',
        'Size the work, not the plan',
        'Dimensiona el trabajo, no el plan',
      ),
      p: trilingual(
        'Para uma pessoa que faz reuniões com vídeo, 50 Mbps de download e 15 de upload já dão conforto. Uma chamada em 1080p usa cerca de 3 Mbps para receber e 3,8 para enviar; o resto é folga para a nuvem, o e-mail e a família. Olhe bem o upload no contrato. É ele que leva o seu rosto e a sua voz, e muitos planos o deixam bem menor que o download. Quem envia vídeos ou projetos pesados precisa de mais. Quem vive em planilhas, de bem menos.',
        'For one person who takes video meetings, 50 Mbps down and 15 up is already comfortable. A 1080p call uses about 3 Mbps to receive and 3.8 to send; the rest is breathing room for the cloud, email and the family. Check the upload in your contract. It carries your face and your voice, and many plans make it much smaller than the download. If you send videos or large files, you need more. If you live in spreadsheets, far less.',
        'Para una persona que hace reuniones con video, 50 Mbps de descarga y 15 de subida alcanzan con holgura. Una llamada en 1080p usa unos 3 Mbps para recibir y 3,8 para enviar; el resto es aire para la nube, el correo y la familia. Mira bien la subida en el contrato. Es la que lleva tu cara y tu voz, y muchos planes la dejan mucho menor que la descarga. Quien envía videos o proyectos pesados necesita más. Quien vive entre hojas de cálculo, bastante menos.',
      ),
    },
    {
      h: trilingual(
        'Cinco minutos antes da reunião',
        'Five minutes before the meeting',
        'Cinco minutos antes de la reunión',
      ),
      p: trilingual(
        'Pause o backup e a sincronização de fotos. Ligue o notebook por cabo ou, se não der, sente-se perto do roteador. Combine com a casa que o jogo novo baixa depois. Se a voz falhar mesmo assim, desligue a sua câmera: o áudio precisa de uma fração da banda e volta a respirar. E tenha um plano B ensaiado, com o celular pronto para compartilhar a internet. Procurar essa opção pela primeira vez com o cliente na linha não é um bom momento.',
        'Pause the backup and the photo sync. Plug the laptop into a cable or, failing that, sit near the router. Get everyone at home to agree that the new game can wait. If your voice breaks up anyway, turn off your camera: audio needs a fraction of the bandwidth and can breathe again. And keep a rehearsed plan B, with your phone ready to share its connection. Hunting for that option for the first time while the client waits is no fun.',
        'Pausa la copia de seguridad y la sincronización de fotos. Conecta la laptop por cable o, si no puedes, siéntate cerca del router. Acuerda en casa que el juego nuevo se descargue después. Si aun así la voz falla, apaga tu cámara: el audio necesita una fracción del ancho de banda y vuelve a respirar. Y ten un plan B ensayado, con el celular listo para compartir internet. Buscar esa opción por primera vez con el cliente en línea no es buena idea.',
      ),
    },
    {
      h: trilingual(
        'É a rede ou é o aplicativo?',
        'Is it the network or the app?',
        '¿Es la red o es la aplicación?',
      ),
      p: trilingual(
        'Quando a reunião engasgar, abra um vídeo qualquer por alguns segundos. Ele roda liso? Então olhe para o computador. Fundo desfocado e tela compartilhada pesam num notebook antigo, e a voz falha como se fosse a rede. Se tudo engasga junto, faça o teste completo, mas só depois que a chamada terminar, porque ele próprio ocupa a linha. Leia nesta ordem: upload, jitter, perda. O download é o último suspeito.',
        'When the meeting stutters, open any video for a few seconds. Does it play smoothly? Then look at the computer. Blurred backgrounds and screen sharing weigh on an old laptop, and the voice fails as if the network were to blame. If everything stutters together, run the full test, but only once the call is over, because the test itself fills the line. Read it in this order: upload, jitter, loss. Download is the last suspect.',
        'Cuando la reunión se trabe, abre un video cualquiera unos segundos. ¿Se ve fluido? Entonces mira la computadora. El fondo desenfocado y la pantalla compartida pesan en una laptop vieja, y la voz falla como si fuera la red. Si todo se traba a la vez, haz la prueba completa, pero cuando termine la llamada, porque ella misma ocupa la línea. Léela en este orden: subida, jitter, pérdida. La descarga es la última sospechosa.',
      ),
    },
    {
      h: trilingual(
        'O que anotar antes de pedir ajuda',
        'What to note before asking for help',
        'Qué anotar antes de pedir ayuda',
      ),
      p: trilingual(
        'O suporte da empresa e o da operadora fazem as mesmas perguntas. A que horas? Em qual programa? Com VPN? Cabo ou Wi-Fi? Falhou só para você ou para todos? Anote as respostas quando acontecer, em uma linha. Junte um teste com a VPN ligada e outro sem ela. Se só o primeiro vai mal, fale com a empresa. Se os dois vão mal no cabo, fale com a operadora. Uma semana de linhas curtas convence mais que um desabafo.',
        'Your company’s support and your provider’s ask the same questions. What time? Which program? With the VPN? Cable or Wi-Fi? Did it fail for you alone or for everyone? Jot down the answers when it happens, in a single line. Add one test with the VPN on and one without it. If only the first does badly, talk to the company. If both do badly over a cable, talk to the provider. A week of short lines is more convincing than one long rant.',
        'El soporte de la empresa y el del proveedor hacen las mismas preguntas. ¿A qué hora? ¿En qué programa? ¿Con VPN? ¿Cable o Wi-Fi? ¿Te falló solo a ti o a todos? Anota las respuestas cuando pase, en una línea. Agrega una prueba con la VPN encendida y otra sin ella. Si solo la primera sale mal, habla con la empresa. Si las dos salen mal con cable, habla con el proveedor. Una semana de líneas cortas convence más que un desahogo.',
      ),
    },
  ],
  extraSectionsPt: [
    {
      h: 'Mínimos sugeridos',
      p: [
        'No ZorboTest, a avaliação “Boa” para home office começa em 20 Mbps de download, 8 de upload e estabilidade 62. “Muito boa” pede 50, 15 e 78. O primeiro degrau atende uma pessoa com chamadas diárias. Para duas em reunião ao mesmo tempo, mire o segundo. São critérios do próprio site, não uma norma; a empresa pode exigir outros, sobretudo se você atende clientes por voz.',
      ],
    },
    {
      h: 'Um posto de trabalho confiável',
      p: [
        'Mesa com cabo até o roteador. Fone com microfone, que poupa os colegas do eco. Um nobreak pequeno para o modem e o roteador: eles gastam pouco, e a fibra muitas vezes continua viva quando falta luz na rua. Se o seu emprego depende da conexão, pense numa segunda, de outra operadora e outra tecnologia. Um chip de dados já serve. Custa menos que uma entrevista perdida.',
      ],
    },
    {
      h: 'VPN da empresa',
      p: [
        'A VPN leva os seus dados primeiro à empresa e só então ao destino. Se a sede é longe ou o servidor está cheio, tudo anda mais devagar, e a sua internet não tem culpa. Meça com e sem ela, no mesmo minuto. Se a queda for grande, pergunte à TI se as videochamadas podem sair por fora do túnel, um ajuste comum chamado split tunneling. Só não a desligue por conta própria: ela protege dados que não são apenas seus.',
      ],
    },
  ],
}
