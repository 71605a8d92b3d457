/*
 * Supplies the text that tells visitors what to send for each kind of message: trouble with a
 * test, a correction to a guide, or a privacy or game request. It is static data in the same shape
 * as aboutSections, a list of titles with arrays of trilingual paragraphs. The text points to the
 * official email without spelling it out; InstitutionalPage shows that address from contactEmail
 * when the id is 'contato', so a new address needs no edit here.
 */
import { trilingual } from '#shell/languages.ts'

/**
 * A section with a single paragraph still wraps it in an array, so each entry has the same shape
 * and can be walked in the same way. The last section has two paragraphs: the first covers
 * personal data and the game, the second marks off what belongs to the visitor's internet
 * provider. The warning against sending passwords, access codes or payment details stands in the
 * first section, next to the list of what to include, and must survive in each language. The
 * advice to prefer support inside the game rests on tickets there being tied to a player ID.
 */
export const contactSections = [
  {
    title: trilingual(
      'Dúvidas e problemas nos testes',
      'Questions and problems with the tests',
      'Dudas y problemas con las pruebas',
    ),
    paragraphs: [
      trilingual(
        'Conte qual ferramenta você usou, a data e a hora aproximadas, o navegador, o tipo de conexão (Wi-Fi, cabo ou rede móvel), a mensagem de erro e os passos para repetir o problema. Nunca envie senhas, códigos de acesso ou dados de pagamento.',
        'Tell us which tool you used, the approximate date and time, your browser, the type of connection (Wi-Fi, cable or mobile), the error message and the steps to make the problem happen again. Never send passwords, access codes or payment details.',
        'Cuéntanos qué herramienta usaste, la fecha y la hora aproximadas, el navegador, el tipo de conexión (Wi-Fi, cable o red móvil), el mensaje de error y los pasos para repetir el problema. Nunca envíes contraseñas, códigos de acceso ni datos de pago.',
      ),
    ],
  },
  {
    title: trilingual('Correções nos guias', 'Corrections to the guides', 'Correcciones en las guías'),
    paragraphs: [
      trilingual(
        'Achou um erro? Envie o endereço da página e o trecho, de preferência com uma fonte técnica ou um exemplo que a gente consiga repetir. Sugestões de temas vão para o mesmo endereço.',
        'Found a mistake? Send the page’s address and the passage, ideally with a technical source or an example we can repeat. Suggestions for new topics go to the same address.',
        '¿Encontraste un error? Envía la dirección de la página y el fragmento, de preferencia con una fuente técnica o un ejemplo que podamos repetir. Las sugerencias de temas van a la misma dirección.',
      ),
    ],
  },
  {
    title: trilingual(
      'Privacidade e suporte do jogo',
      'Privacy and game support',
      'Privacidad y soporte del juego',
    ),
    paragraphs: [
      trilingual(
        'Em pedidos sobre os seus dados pessoais, diga de que recurso se trata e o que você quer que façamos. Não publique informações particulares no ranking. Para problemas no Zorbo Climb, prefira o suporte dentro do jogo, que liga o chamado ao seu ID de jogador. O e-mail oficial também vale.',
        'If your request is about your personal data, tell us which feature is involved and what you would like us to do. Don’t publish private information in the ranking. For problems in Zorbo Climb, the support inside the game works best, because it ties your ticket to your player ID. The official email works too.',
        'Si tu solicitud es sobre tus datos personales, indica de qué función se trata y qué quieres que hagamos. No publiques información privada en el ranking. Para problemas en Zorbo Climb, es mejor el soporte dentro del juego, que vincula tu caso con tu ID de jugador. El correo oficial también sirve.',
      ),
      trilingual(
        'O ZorboTest não é a sua operadora e não pode mudar contratos, roteadores ou planos. Cobrança, instalação e disponibilidade da rede se resolvem no suporte dela.',
        'ZorboTest is not your internet provider and cannot change contracts, routers or plans. Billing, installation and network availability are matters for your provider’s support.',
        'ZorboTest no es tu proveedor de internet y no puede cambiar contratos, routers ni planes. La facturación, la instalación y la disponibilidad de la red se resuelven con el soporte de tu proveedor.',
      ),
    ],
  },
]
