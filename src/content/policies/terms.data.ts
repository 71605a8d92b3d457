/*
 * Lists the sections of the terms of use in Portuguese, English and Spanish: what the results
 * mean, what counts as an estimate, what use is forbidden and how much data a test consumes.
 * Everything is fixed text except the last section, which inserts the measured amounts from
 * testDataUse, so those figures are kept in one place and reach the terms when the module loads.
 */
import { testDataUse } from '#content/testDataUse.data.ts'
import { trilingual } from '#shell/languages.ts'

/**
 * The last paragraph picks pt, en and es by hand, because each template already belongs to one
 * language; the field must match the position. The inserted phrase starts in lower case and has no
 * full stop, since the template puts it after a colon and adds the stop. The figures equal about
 * 15 seconds at full speed: 93 MB × 8 ÷ 50 Mbps is 14.9. They also back the sentence before them:
 * 50 Mbps stays just under 100 MB, while 300 Mbps reaches 540 MB.
 */
export const termsSections = [
  {
    title: trilingual('O serviço', 'The service', 'El servicio'),
    paragraphs: [
      trilingual(
        'O ZorboTest oferece ferramentas gratuitas para medir e entender a sua conexão. Os resultados mostram as condições no momento do teste, entre o seu aparelho e o servidor usado. Eles não substituem medições oficiais.',
        'ZorboTest offers free tools to measure and understand your connection. Results show the conditions at the time of the test, between your device and the server used. They don’t replace official measurements.',
        'ZorboTest ofrece herramientas gratuitas para medir y entender tu conexión. Los resultados muestran las condiciones en el momento de la prueba, entre tu dispositivo y el servidor usado. No sustituyen las mediciones oficiales.',
      ),
    ],
  },
  {
    title: trilingual(
      'Interpretações e estimativas',
      'Interpretations and estimates',
      'Interpretaciones y estimaciones',
    ),
    paragraphs: [
      trilingual(
        'As avaliações por uso, a Pontuação ZorboTest e a estimativa “Qual internet preciso?” são indicadores e cálculos nossos. Servem para ajudar você a decidir, não como garantia.',
        'The use ratings, the ZorboTest Score and the “What internet do I need?” estimate are our own indicators and calculations. They are there to help you decide, not as a guarantee.',
        'Las evaluaciones por uso, la Puntuación ZorboTest y la estimación “¿Qué internet necesito?” son indicadores y cálculos nuestros. Sirven para ayudarte a decidir, no como garantía.',
      ),
    ],
  },
  {
    title: trilingual('Uso aceitável', 'Acceptable use', 'Uso aceptable'),
    paragraphs: [
      trilingual(
        'É proibido automatizar testes em massa, sobrecarregar os servidores ou usar os endereços de teste para qualquer outra finalidade. O número de pedidos pode ser limitado, e acessos abusivos podem ser bloqueados.',
        'Automating tests in bulk, overloading the servers and using the test addresses for any other purpose are forbidden. The number of requests may be limited, and abusive access may be blocked.',
        'Está prohibido automatizar pruebas en masa, sobrecargar los servidores o usar las direcciones de prueba para cualquier otro fin. El número de solicitudes puede limitarse, y los accesos abusivos pueden bloquearse.',
      ),
    ],
  },
  {
    title: trilingual('Consumo de dados', 'Data consumption', 'Consumo de datos'),
    paragraphs: [
      trilingual(
        `Os testes transferem dados de verdade. Em redes móveis, eles podem ser descontados da sua franquia, e um único teste de velocidade pode passar de 100 MB: ${testDataUse.pt}.`,
        `The tests transfer real data. On mobile networks it may count against your allowance, and a single speed test can go over 100 MB: ${testDataUse.en}.`,
        `Las pruebas transfieren datos de verdad. En redes móviles pueden descontarse de tu plan, y una sola prueba de velocidad puede pasar de 100 MB: ${testDataUse.es}.`,
      ),
    ],
  },
]
