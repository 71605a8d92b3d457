/*
 * Supplies the guide on DNS as a single constant of fixed prose, with nothing computed or read
 * from the test engine. The trilingual sections run as a procedure: what a lookup does, which
 * symptoms point to it, how to change it reversibly, and how to confirm the result. Later steps
 * lean on earlier ones, so their order matters. The Portuguese extras then add background,
 * well-known services and where the setting lives. The remark that the full test shows no separate
 * resolution time is plain text, so it has to be revisited by hand if the results screen ever
 * gains one.
 */
import type { GuideText } from '#content/guides/guideText.ts'
import { trilingual } from '#shell/languages.ts'

/**
 * The last trilingual section asks the reader to repeat what used to fail, meaning the symptoms
 * listed in the second, so edits to one should be checked against the other. Starting with one
 * device and moving to the router only after success is a rule stated in the third and fourth
 * sections and again in the final extra. In the services paragraph the numbers come in pairs, main
 * then reserve, matching the two fields described earlier; Android's private DNS field takes a
 * name instead. English strings use the curly apostrophe, since a straight one would end the
 * single-quoted literal.
 */
export const text: GuideText = {
  sections: [
    {
      h: trilingual(
        'A agenda de contatos da internet',
        'The internet’s contact list',
        'La agenda de contactos de internet',
      ),
      p: trilingual(
        'O DNS traduz nomes em endereços. Você digita o nome de um site, e ele devolve o número do servidor, como a agenda do celular, que disca por você. Isso acontece antes de a página começar a carregar e costuma durar menos que um piscar de olhos. Trocar de DNS ajuda quando os sites demoram a começar ou não são encontrados. Não ajuda a ganhar velocidade: achar o telefone mais depressa não faz a conversa correr.',
        'DNS translates names into addresses. You type a site’s name and it hands back the server’s number, like the contact list on your phone that dials for you. This happens before the page starts loading and is usually over in less than the blink of an eye. Changing your DNS helps when sites are slow to start or can’t be found. It won’t make your connection faster: finding the phone number sooner doesn’t speed up the conversation.',
        'El DNS traduce nombres en direcciones. Escribes el nombre de un sitio y el DNS devuelve el número del servidor, como la agenda del celular, que marca por ti. Eso ocurre antes de que la página empiece a cargar y suele durar menos que un parpadeo. Cambiar de DNS ayuda cuando los sitios tardan en arrancar o no se encuentran. No sirve para ganar velocidad: hallar el teléfono más rápido no acelera la conversación.',
      ),
    },
    {
      h: trilingual('Quando desconfiar dele', 'When to suspect it', 'Cuándo sospechar de él'),
      p: trilingual(
        'O sinal clássico: a chamada em curso continua, as mensagens chegam, mas sites novos não abrem, e o navegador diz que não encontrou o endereço. Outro sinal é uma pausa longa antes de cada página, seguida de um carregamento normal. Já um vídeo que trava no meio ou um jogo que atrasa não é culpa dele: àquela altura, o DNS já fez a sua parte e saiu de cena. O teste completo do ZorboTest não mostra um tempo separado de resolução de DNS, então não procure a resposta ali.',
        'The classic sign: the call you are on keeps going, messages arrive, but new sites won’t open and the browser says it can’t find the address. Another is a long pause before every page, followed by normal loading. A video that freezes halfway or a game that lags isn’t its fault: by then, DNS has done its part and left the stage. ZorboTest’s full test doesn’t show a separate DNS resolution time, so don’t look for the answer there.',
        'La señal clásica: la llamada en curso sigue, los mensajes llegan, pero los sitios nuevos no abren y el navegador dice que no encontró la dirección. Otra es una pausa larga antes de cada página, seguida de una carga normal. El video que se traba a la mitad o el juego con retraso no son culpa del DNS; a esa altura ya hizo su parte y salió de escena. La prueba completa de ZorboTest no muestra un tiempo separado de resolución de DNS, así que no busques la respuesta ahí.',
      ),
    },
    {
      h: trilingual(
        'Troque deixando um caminho de volta',
        'Change it, but leave a way back',
        'Cámbialo, pero deja un camino de vuelta',
      ),
      p: trilingual(
        'Antes de mexer, fotografe a tela com a configuração atual. Comece por um aparelho só, não pelo roteador; se algo der errado, a casa nem percebe. Escolha um serviço conhecido e preencha os dois endereços que ele informa, o principal e o reserva. No computador da empresa, pergunte primeiro, porque os sistemas internos podem depender do DNS dela. Se um site sumir ou o controle parental parar de funcionar, volte ao automático. Leva um minuto.',
        'Before you touch anything, photograph the screen with the current settings. Start with a single device, not the router; if something goes wrong, the household won’t even notice. Choose a well-known service and fill in both addresses it gives you, the main one and the backup. On a company computer, ask first, because internal systems may depend on the company’s own DNS. If a site vanishes or parental controls stop working, go back to automatic. It takes a minute.',
        'Antes de tocar nada, fotografía la pantalla con la configuración actual. Empieza por un solo dispositivo, no por el router; si algo sale mal, la casa ni se entera. Elige un servicio conocido y completa las dos direcciones que indica, la principal y la de reserva. En la computadora de la empresa, pregunta primero, porque los sistemas internos pueden depender de su propio DNS. Si un sitio desaparece o el control parental deja de funcionar, vuelve a automático. Lleva un minuto.',
      ),
    },
    {
      h: trilingual(
        'Confira com o sintoma do começo',
        'Check it against the first symptom',
        'Compruébalo con el síntoma del principio',
      ),
      p: trilingual(
        'Repita exatamente o que falhava. O site que não abria agora abre? A pausa sumiu? Era o DNS, e você pode levar a mudança ao roteador para atender a casa toda. Nada mudou? Desfaça e procure em outro lugar. Não julgue pela velocidade medida, que deve ficar igual. E use por um dia antes de decidir: o aparelho guarda os endereços que já consultou, e a primeira impressão engana.',
        'Repeat exactly what used to fail. Does the site that wouldn’t open come up now? Is the pause gone? It was the DNS, and you can carry the change over to the router to serve the whole home. Nothing different? Undo it and look elsewhere. Don’t judge by the measured speed, which should stay the same. And live with it for a day before you decide: your device remembers addresses it has already looked up, so first impressions mislead.',
        'Repite exactamente lo que fallaba. ¿El sitio que no abría ahora abre? ¿Desapareció la pausa? Era el DNS, y puedes llevar el cambio al router para toda la casa. ¿Nada cambió? Deshazlo y busca en otro lado. No juzgues por la velocidad medida, que debería quedar igual. Y úsalo un día antes de decidir: el dispositivo recuerda las direcciones que ya consultó, y la primera impresión engaña.',
      ),
    },
  ],
  extraSectionsPt: [
    {
      h: 'Onde o DNS pesa na navegação',
      p: [
        'Uma página de notícias busca peças em dezenas de endereços: fotos, fontes, anúncios, vídeos. Cada nome novo é uma consulta. Com um DNS próximo, ninguém nota; com um distante ou sobrecarregado, a soma aparece. Depois o aparelho lembra as respostas por um tempo, e a segunda visita nem pergunta. O DNS também influencia qual cópia de um serviço atende você, e um DNS mal escolhido às vezes leva a uma cópia do outro lado do mundo.',
      ],
    },
    {
      h: 'Serviços públicos conhecidos',
      p: [
        'Três são muito usados, todos gratuitos: o da Cloudflare, 1.1.1.1 com reserva em 1.0.0.1; o do Google, 8.8.8.8 e 8.8.4.4; e o Quad9, 9.9.9.9 e 149.112.112.112, que barra sites conhecidos por golpes. Nenhum vence sempre. O DNS da sua operadora fica perto e às vezes ganha de todos. Lembre que quem responde às consultas fica sabendo quais sites você procura, e leia a política de privacidade antes de escolher.',
      ],
    },
    {
      h: 'Onde mexer',
      p: [
        'No Android, procure “DNS privado” nas opções de rede; ali se escreve um nome, não um número. No iPhone, toque no “i” ao lado da rede Wi-Fi e em “Configurar DNS”. No Windows e no Mac, a opção está nos detalhes da conexão. Prefira, quando houver, o DNS com criptografia: assim, quem divide o Wi-Fi com você não vê as suas consultas. No roteador, mexa por último, quando o resto já estiver aprovado.',
      ],
    },
  ],
}
