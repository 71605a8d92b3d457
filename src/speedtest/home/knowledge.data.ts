import { Briefcase, Gamepad2, Gauge, Wifi } from 'lucide-react'
import { trilingual } from '#shell/languages.ts'

export const KNOWLEDGE_GROUPS = [
  {
    id: 'games',
    Icon: Gamepad2,
    title: trilingual('Jogos e chamadas', 'Gaming and calls', 'Juegos y llamadas'),
    description: trilingual(
      'Resposta, variação e falhas que afetam atividades ao vivo.',
      'Response, variation and failures that affect live activities.',
      'Respuesta, variación y fallos que afectan actividades en vivo.',
    ),
    guides: ['o-que-e-ping', 'o-que-e-jitter', 'o-que-e-perda-de-pacotes', 'quantos-mbps-para-jogar'],
  },
  {
    id: 'work',
    Icon: Briefcase,
    title: trilingual('Home office e streaming', 'Remote work and streaming', 'Teletrabajo y streaming'),
    description: trilingual(
      'Banda para reuniões, aulas, filmes e várias telas.',
      'Bandwidth for meetings, classes, films and multiple screens.',
      'Banda para reuniones, clases, películas y varias pantallas.',
    ),
    guides: [
      'qual-internet-preciso-home-office',
      'quantos-mbps-para-netflix-4k',
      'como-saber-se-minha-internet-e-boa',
    ],
  },
  {
    id: 'wifi',
    Icon: Wifi,
    title: trilingual('Wi-Fi e roteadores', 'Wi-Fi and routers', 'Wi-Fi y routers'),
    description: trilingual(
      'Cobertura, canais, cabo e escolhas para cada cômodo.',
      'Coverage, channels, cabling and choices for each room.',
      'Cobertura, canales, cable y decisiones para cada habitación.',
    ),
    guides: ['wifi-ou-cabo', '24-ghz-ou-5-ghz', 'como-melhorar-o-wifi'],
  },
  {
    id: 'diagnosis',
    Icon: Gauge,
    title: trilingual('Diagnóstico e velocidade', 'Diagnostics and speed', 'Diagnóstico y velocidad'),
    description: trilingual(
      'Medições, unidades, DNS e causas de lentidão.',
      'Measurements, units, DNS and causes of slowness.',
      'Mediciones, unidades, DNS y causas de la lentitud.',
    ),
    guides: [
      'como-testar-a-velocidade-da-internet',
      'por-que-minha-internet-esta-lenta',
      'por-que-a-velocidade-varia',
      'por-que-a-internet-fica-lenta-a-noite',
      'mbps-x-mb-s',
      'dns-o-que-e',
    ],
  },
]

/** The speeds that common activities need, as recommended by the services themselves. */
export const SPEED_REFERENCES = {
  pt: {
    headers: ['Atividade', 'Download', 'Upload', 'Ponto de atenção'],
    rows: [
      ['Vídeo Full HD por tela', '5 Mbps', '—', 'Some outras telas e mantenha a conexão estável.'],
      [
        'Vídeo 4K por tela',
        '15 Mbps',
        '—',
        'O serviço, o aparelho e o conteúdo também precisam ser compatíveis.',
      ],
      ['Videochamada 1080p', '3 Mbps', '3,8 Mbps', 'Ping, jitter e upload compartilhado afetam a conversa.'],
      [
        'Jogo em nuvem 720p/1080p',
        '15–25 Mbps',
        'Consulte o serviço',
        'Latência até o data center é tão importante quanto banda.',
      ],
    ],
  },
  en: {
    headers: ['Activity', 'Download', 'Upload', 'Keep in mind'],
    rows: [
      ['Full HD video per screen', '5 Mbps', '—', 'Add other screens and keep the connection stable.'],
      ['4K video per screen', '15 Mbps', '—', 'The service, device and content must also support it.'],
      ['1080p video call', '3 Mbps', '3.8 Mbps', 'Ping, jitter and shared upload affect the conversation.'],
      [
        '720p/1080p cloud gaming',
        '15–25 Mbps',
        'Check the service',
        'Data-center latency matters as much as bandwidth.',
      ],
    ],
  },
  es: {
    headers: ['Actividad', 'Descarga', 'Subida', 'Punto de atención'],
    rows: [
      ['Vídeo Full HD por pantalla', '5 Mbps', '—', 'Suma otras pantallas y mantén la conexión estable.'],
      [
        'Vídeo 4K por pantalla',
        '15 Mbps',
        '—',
        'El servicio, el dispositivo y el contenido también deben ser compatibles.',
      ],
      [
        'Videollamada 1080p',
        '3 Mbps',
        '3,8 Mbps',
        'El ping, el jitter y la subida compartida afectan la conversación.',
      ],
      [
        'Juego en la nube 720p/1080p',
        '15–25 Mbps',
        'Consulta el servicio',
        'La latencia al centro de datos importa tanto como la banda.',
      ],
    ],
  },
}
