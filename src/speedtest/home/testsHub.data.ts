/*
 * Holds the links to the site's tests and tools as plain data, in titled groups. An entry joins a
 * path, an icon and two texts, given in Portuguese, English and Spanish in that order. The number
 * of ping samples and the longest stability run are read from the engine's constants when the
 * module loads, so these descriptions follow a change there without being edited. Icons are
 * component references, not elements, so the code that displays an entry decides on their size and
 * style.
 */
import { Activity, Calculator, Gamepad2, House, RadioTower, Smartphone, TrendingDown } from 'lucide-react'
import { pingTestRun } from '#engine/figures.ts'
import { maxStabilityMinutes } from '#engine/figureTexts.ts'
import { trilingual } from '#shell/languages.ts'

/**
 * The paths are the same for all languages and carry no language prefix. `as const` makes the
 * lists read-only and keeps a path such as '/radar' a literal type. There is no declared type for
 * an entry, so one that lacks a field isn't rejected here; the error would appear only where that
 * field is read.
 */
export const TESTS_HUB_GROUPS = [
  {
    title: trilingual('Testes de conexão', 'Connection tests', 'Pruebas de conexión'),
    items: [
      {
        to: '/radar',
        Icon: Gamepad2,
        title: trilingual('Radar gamer', 'Gaming radar', 'Radar gamer'),
        description: trilingual(
          'Ping para jogos e streaming',
          'Ping to games and streaming',
          'Ping a juegos y streaming',
        ),
      },
      {
        to: '/teste-ping',
        Icon: RadioTower,
        title: trilingual('Ping e jitter', 'Ping & jitter', 'Ping y jitter'),
        description: trilingual(
          `${pingTestRun.count} medições de resposta`,
          `${pingTestRun.count} response samples`,
          `${pingTestRun.count} mediciones de respuesta`,
        ),
      },
      {
        to: '/teste-estabilidade',
        Icon: Activity,
        title: trilingual('Estabilidade', 'Stability', 'Estabilidad'),
        description: trilingual(
          `Até ${maxStabilityMinutes} minutos de monitoramento`,
          `Up to ${maxStabilityMinutes} minutes of monitoring`,
          `Hasta ${maxStabilityMinutes} minutos de monitoreo`,
        ),
      },
      {
        to: '/teste-perda-pacotes',
        Icon: TrendingDown,
        title: trilingual('Perda de pacotes', 'Packet loss', 'Pérdida de paquetes'),
        description: trilingual(
          'Dados perdidos no caminho',
          'Data lost along the way',
          'Datos perdidos en el camino',
        ),
      },
    ],
  },
  {
    title: trilingual('Diagnóstico e utilidades', 'Diagnosis & utilities', 'Diagnóstico y utilidades'),
    items: [
      {
        to: '/meu-ip',
        Icon: Smartphone,
        title: trilingual('Meu IP', 'My IP', 'Mi IP'),
        description: trilingual('IP público e provedor', 'Public IP and provider', 'IP pública y proveedor'),
      },
      {
        to: '/calculadora-mbps',
        Icon: Calculator,
        title: trilingual('Calculadora Mbps', 'Mbps calculator', 'Calculadora Mbps'),
        description: trilingual('Mbps → MB/s e tempo', 'Mbps → MB/s and time', 'Mbps → MB/s y tiempo'),
      },
      {
        to: '/qual-internet-preciso',
        Icon: House,
        title: trilingual('Qual internet preciso?', 'What internet do I need?', '¿Qué internet necesito?'),
        description: trilingual(
          'Plano ideal para sua casa',
          'Right plan for your home',
          'Plan ideal para tu casa',
        ),
      },
    ],
  },
] as const
