import { maxStabilityMinutes } from '#engine/figureTexts.ts'
import type { Localized } from '#shell/languages.ts'

/** One finding in one language. `{v}` in the text stands for the measured value. */
export interface DiagnosisItem {
  title: string
  text: string
  causes: string[]
  tips: string[]
}

export const diagnosisTexts: Record<
  'download' | 'upload' | 'ping' | 'jitter' | 'packetLoss' | 'stability',
  Localized<DiagnosisItem>
> = {
  download: {
    pt: {
      title: 'Download baixo',
      text: 'Medimos {v} Mbps de download. Isso pode limitar vídeos em alta resolução e vários aparelhos ao mesmo tempo.',
      causes: [
        'Uma possível causa é o Wi-Fi fraco ou distante do roteador.',
        'Pode haver outros aparelhos usando a internet agora.',
        'O plano contratado pode ser menor do que você precisa.',
      ],
      tips: [
        'Repita o teste perto do roteador ou com cabo.',
        'Pause downloads e atualizações durante o teste.',
      ],
    },
    en: {
      title: 'Low download',
      text: 'We measured {v} Mbps download. This may limit high-resolution video and many devices at once.',
      causes: [
        'A possible cause is weak Wi-Fi or being far from the router.',
        'Other devices may be using the internet right now.',
        'Your plan may be smaller than what you need.',
      ],
      tips: [
        'Repeat the test near the router or with a cable.',
        'Pause downloads and updates during the test.',
      ],
    },
    es: {
      title: 'Descarga baja',
      text: 'Medimos {v} Mbps de descarga. Esto puede limitar videos en alta resolución y varios dispositivos a la vez.',
      causes: [
        'Una posible causa es un Wi-Fi débil o lejos del router.',
        'Puede haber otros dispositivos usando internet ahora.',
        'El plan contratado puede ser menor de lo que necesitas.',
      ],
      tips: [
        'Repite la prueba cerca del router o con cable.',
        'Pausa descargas y actualizaciones durante la prueba.',
      ],
    },
  },
  upload: {
    pt: {
      title: 'Upload baixo',
      text: 'Medimos {v} Mbps de envio. Videochamadas e envio de arquivos podem ficar lentos.',
      causes: [
        'Muitos planos têm upload bem menor que download.',
        'Uma possível causa é backup em nuvem rodando em segundo plano.',
      ],
      tips: [
        'Verifique se há sincronização de fotos ou backups ativos.',
        'Prefira cabo em reuniões importantes.',
      ],
    },
    en: {
      title: 'Low upload',
      text: 'We measured {v} Mbps upload. Video calls and file uploads may be slow.',
      causes: [
        'Many plans have much lower upload than download.',
        'A possible cause is a cloud backup running in the background.',
      ],
      tips: ['Check for active photo sync or backups.', 'Prefer a cable for important meetings.'],
    },
    es: {
      title: 'Subida baja',
      text: 'Medimos {v} Mbps de subida. Las videollamadas y el envío de archivos pueden ser lentos.',
      causes: [
        'Muchos planes tienen subida mucho menor que descarga.',
        'Una posible causa es una copia de seguridad en la nube en segundo plano.',
      ],
      tips: [
        'Revisa si hay sincronización de fotos o copias de seguridad activas.',
        'Prefiere cable en reuniones importantes.',
      ],
    },
  },
  ping: {
    pt: {
      title: 'Ping alto',
      text: 'O tempo de resposta foi de {v} ms. Em jogos e chamadas, isso pode causar atraso perceptível.',
      causes: [
        'A distância até o servidor pode influenciar.',
        'Uma possível causa é congestionamento na rede local ou da operadora.',
        'Redes móveis (4G) costumam ter ping mais alto.',
      ],
      tips: ['Teste com outro servidor, se disponível.', 'Use cabo ou a rede 5 GHz do roteador.'],
    },
    en: {
      title: 'High ping',
      text: 'Response time was {v} ms. In games and calls this may cause noticeable delay.',
      causes: [
        'Distance to the server may play a role.',
        "A possible cause is congestion on your local network or your provider's.",
        'Mobile networks (4G) usually have higher ping.',
      ],
      tips: ['Test with another server, if available.', "Use a cable or the router's 5 GHz network."],
    },
    es: {
      title: 'Ping alto',
      text: 'El tiempo de respuesta fue de {v} ms. En juegos y llamadas, esto puede causar retraso perceptible.',
      causes: [
        'La distancia al servidor puede influir.',
        'Una posible causa es congestión en la red local o del proveedor.',
        'Las redes móviles (4G) suelen tener ping más alto.',
      ],
      tips: ['Prueba con otro servidor, si está disponible.', 'Usa cable o la red de 5 GHz del router.'],
    },
  },
  jitter: {
    pt: {
      title: 'Variação do ping (jitter) alta',
      text: 'O ping variou em média {v} ms entre medições. Isso pode causar travadas em chamadas e jogos.',
      causes: [
        'Uma possível causa é interferência no Wi-Fi.',
        'Outros aparelhos usando muita banda ao mesmo tempo.',
      ],
      tips: ['Aproxime-se do roteador ou use cabo.', 'Mude o canal do Wi-Fi nas configurações do roteador.'],
    },
    en: {
      title: 'High ping variation (jitter)',
      text: 'Ping varied by {v} ms on average between measurements. This may cause stutters in calls and games.',
      causes: [
        'A possible cause is Wi-Fi interference.',
        'Other devices using a lot of bandwidth at the same time.',
      ],
      tips: ['Move closer to the router or use a cable.', 'Change the Wi-Fi channel in the router settings.'],
    },
    es: {
      title: 'Variación del ping (jitter) alta',
      text: 'El ping varió en promedio {v} ms entre mediciones. Esto puede causar cortes en llamadas y juegos.',
      causes: [
        'Una posible causa es interferencia en el Wi-Fi.',
        'Otros dispositivos usando mucho ancho de banda al mismo tiempo.',
      ],
      tips: ['Acércate al router o usa cable.', 'Cambia el canal del Wi-Fi en la configuración del router.'],
    },
  },
  packetLoss: {
    pt: {
      title: 'Perda de pacotes detectada',
      text: '{v}% das medições não voltaram a tempo. Isso pode causar cortes de áudio e "teleportes" em jogos.',
      causes: [
        'Uma possível causa é sinal Wi-Fi instável.',
        'Pode haver problema momentâneo na rede da operadora ou no servidor.',
      ],
      tips: ['Repita o teste em outro horário.', 'Se persistir com cabo, vale contatar a operadora.'],
    },
    en: {
      title: 'Packet loss detected',
      text: '{v}% of measurements didn\'t return in time. This may cause audio dropouts and "teleporting" in games.',
      causes: [
        'A possible cause is an unstable Wi-Fi signal.',
        "There may be a temporary issue on the provider's network or the server.",
      ],
      tips: [
        'Repeat the test at another time.',
        'If it persists on a cable, consider contacting your provider.',
      ],
    },
    es: {
      title: 'Pérdida de paquetes detectada',
      text: 'El {v}% de las mediciones no volvió a tiempo. Esto puede causar cortes de audio y "teletransportes" en juegos.',
      causes: [
        'Una posible causa es una señal Wi-Fi inestable.',
        'Puede haber un problema momentáneo en la red del proveedor o en el servidor.',
      ],
      tips: ['Repite la prueba en otro horario.', 'Si persiste con cable, conviene contactar al proveedor.'],
    },
  },
  stability: {
    pt: {
      title: 'Conexão instável',
      text: 'Os resultados oscilaram bastante durante o teste.',
      causes: [
        'Uma possível causa é interferência de outros Wi-Fi próximos.',
        'O dispositivo pode estar economizando energia.',
        'Congestionamento em horário de pico.',
      ],
      tips: [
        `Faça o teste de estabilidade de 1 a ${maxStabilityMinutes} minutos para confirmar.`,
        'Reinicie o roteador se a instabilidade continuar.',
      ],
    },
    en: {
      title: 'Unstable connection',
      text: 'Results fluctuated a lot during the test.',
      causes: [
        'A possible cause is interference from nearby Wi-Fi networks.',
        'The device may be in power-saving mode.',
        'Peak-hour congestion.',
      ],
      tips: [
        `Run the 1–${maxStabilityMinutes} minute stability test to confirm.`,
        'Restart the router if the instability continues.',
      ],
    },
    es: {
      title: 'Conexión inestable',
      text: 'Los resultados oscilaron bastante durante la prueba.',
      causes: [
        'Una posible causa es interferencia de otras redes Wi-Fi cercanas.',
        'El dispositivo puede estar en ahorro de energía.',
        'Congestión en horario pico.',
      ],
      tips: [
        `Haz la prueba de estabilidad de 1 a ${maxStabilityMinutes} minutos para confirmar.`,
        'Reinicia el router si la inestabilidad continúa.',
      ],
    },
  },
}
