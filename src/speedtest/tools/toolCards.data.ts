/*
 * Holds the cards of the tools hub, in the order in which they appear there. `ToolsHubPage`
 * translates the title and description of each card and passes the remaining properties to the
 * router's `Link`. The number of ping samples and the longest stability test come from the
 * engine's own constants, so these descriptions follow when the values change.
 */
import { pingTestRun } from '#engine/figures.ts'
import { maxStabilityMinutes } from '#engine/figureTexts.ts'
import { trilingual } from '#shell/languages.ts'

/**
 * `as const` keeps each `to` as a literal type instead of a plain string, so the router's types
 * can check it against the known routes. A path with a placeholder needs matching `params`:
 * `/guias/$slug` with the slug `dns-o-que-e` leads to `/guias/dns-o-que-e`. The Portuguese title
 * also serves as the card's key and must differ from the others. The services in the radar card's
 * description are written out by hand, so they have to be adjusted if one of them leaves
 * `radarTargets`.
 */
export const TOOL_CARDS = [
  {
    to: '/',
    emoji: '⚡',
    title: trilingual('Teste de velocidade', 'Speed test', 'Prueba de velocidad'),
    description: trilingual(
      'Download, upload, ping e a interpretação do resultado.',
      'Download, upload, ping and what the result means.',
      'Descarga, subida, ping y la interpretación del resultado.',
    ),
  },
  {
    to: '/teste-ping',
    emoji: '📶',
    title: trilingual('Teste de ping', 'Ping test', 'Prueba de ping'),
    description: trilingual(
      `Tempo de resposta e jitter em ${pingTestRun.count} medições.`,
      `Response time and jitter over ${pingTestRun.count} samples.`,
      `Tiempo de respuesta y jitter en ${pingTestRun.count} mediciones.`,
    ),
  },
  {
    to: '/radar',
    emoji: '🎯',
    title: trilingual(
      'Radar de jogos e streaming',
      'Gaming & streaming radar',
      'Radar de juegos y streaming',
    ),
    description: trilingual(
      'Ping até Netflix, YouTube, Steam, Riot, Discord e outros.',
      'Ping to Netflix, YouTube, Steam, Riot, Discord and more.',
      'Ping hasta Netflix, YouTube, Steam, Riot, Discord y otros.',
    ),
  },
  {
    to: '/teste-estabilidade',
    emoji: '📡',
    title: trilingual('Teste de estabilidade', 'Stability test', 'Prueba de estabilidad'),
    description: trilingual(
      `Acompanhe a conexão por até ${maxStabilityMinutes} minutos.`,
      `Monitor your connection for up to ${maxStabilityMinutes} minutes.`,
      `Monitorea la conexión hasta ${maxStabilityMinutes} minutos.`,
    ),
  },
  {
    to: '/teste-perda-pacotes',
    emoji: '📉',
    title: trilingual('Perda de pacotes', 'Packet loss', 'Pérdida de paquetes'),
    description: trilingual(
      'Veja se dados estão se perdendo no caminho.',
      'See if data is getting lost along the way.',
      'Mira si se pierden datos en el camino.',
    ),
  },
  {
    to: '/meu-ip',
    emoji: '🌐',
    title: trilingual('Meu IP', 'My IP', 'Mi IP'),
    description: trilingual(
      'IP público, provedor e região aproximada.',
      'Public IP, provider and approximate region.',
      'IP pública, proveedor y región aproximada.',
    ),
  },
  {
    to: '/guias/$slug',
    params: { slug: 'dns-o-que-e' },
    emoji: '🧭',
    title: trilingual('DNS', 'DNS', 'DNS'),
    description: trilingual(
      'Entenda o que é DNS e quando vale trocar.',
      "Understand what DNS is and when it's worth changing.",
      'Entiende qué es el DNS y cuándo vale la pena cambiarlo.',
    ),
  },
  {
    to: '/calculadora-mbps',
    emoji: '🧮',
    title: trilingual('Calculadora Mbps', 'Mbps calculator', 'Calculadora Mbps'),
    description: trilingual(
      'Converta Mbps em MB/s e vice-versa.',
      'Convert Mbps to MB/s and back.',
      'Convierte Mbps a MB/s y viceversa.',
    ),
  },
  {
    to: '/qual-internet-preciso',
    emoji: '🏠',
    title: trilingual('Qual internet preciso?', 'What internet do I need?', '¿Qué internet necesito?'),
    description: trilingual(
      'Estimativa de velocidade para sua casa.',
      'Speed estimate for your home.',
      'Estimación de velocidad para tu casa.',
    ),
  },
] as const
