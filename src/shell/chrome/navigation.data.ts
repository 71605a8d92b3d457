/*
 * Holds the link targets and labels of the header and the footer as constant data. The two lists
 * label their links differently: a header item carries a key of `uiTexts`, which has to be looked
 * up before `tr` can translate it, while the footer carries the text objects themselves. `as
 * const` keeps each path as a literal type instead of a plain string.
 */
import { trilingual } from '#shell/languages.ts'
import type { UiTextKey } from '#shell/uiTexts.data.ts'
import { uiTexts } from '#shell/uiTexts.data.ts'

/** The header's main links. The header adds the game's page after them. */
export const navItems = [
  { to: '/', label: 'nav.test' },
  { to: '/ferramentas', label: 'nav.tools' },
  { to: '/guias', label: 'nav.guides' },
  { to: '/meu-ip', label: 'nav.ip' },
] as const satisfies readonly { to: string; label: UiTextKey }[]

/**
 * Headings and labels are ready text objects here, so no lookup is needed. Where the footer
 * repeats a header label, as for `/meu-ip` and `/guias`, it takes the entry from `uiTexts`, so
 * that a change of wording reaches both places. Unlike `navItems`, this list has no `satisfies`,
 * so a column of another shape shows up only where it is used.
 */
export const footerColumns = [
  {
    heading: uiTexts['f.tests'],
    links: [
      { to: '/', label: trilingual('Velocidade', 'Speed', 'Velocidad') },
      { to: '/teste-ping', label: trilingual('Ping', 'Ping', 'Ping') },
      { to: '/teste-estabilidade', label: trilingual('Estabilidade', 'Stability', 'Estabilidad') },
      {
        to: '/teste-perda-pacotes',
        label: trilingual('Perda de pacotes', 'Packet loss', 'Pérdida de paquetes'),
      },
    ],
  },
  {
    heading: uiTexts['nav.tools'],
    links: [
      { to: '/meu-ip', label: uiTexts['nav.ip'] },
      {
        to: '/calculadora-mbps',
        label: trilingual('Calculadora Mbps', 'Mbps calculator', 'Calculadora Mbps'),
      },
      {
        to: '/qual-internet-preciso',
        label: trilingual('Qual internet preciso?', 'What internet do I need?', '¿Qué internet necesito?'),
      },
      { to: '/servidores', label: trilingual('Servidores', 'Servers', 'Servidores') },
    ],
  },
  {
    heading: uiTexts['f.about'],
    links: [
      { to: '/zorbo-climb', label: trilingual('Zorbo Climb', 'Zorbo Climb', 'Zorbo Climb') },
      { to: '/sobre', label: trilingual('Sobre o ZorboTest', 'About ZorboTest', 'Acerca de ZorboTest') },
      { to: '/metodologia', label: trilingual('Metodologia', 'Methodology', 'Metodología') },
      { to: '/contato', label: trilingual('Contato', 'Contact', 'Contacto') },
      { to: '/guias', label: uiTexts['nav.guides'] },
      { to: '/faq', label: trilingual('Perguntas frequentes', 'FAQ', 'Preguntas frecuentes') },
      { to: '/privacidade', label: trilingual('Privacidade', 'Privacy', 'Privacidad') },
      { to: '/termos', label: trilingual('Termos', 'Terms', 'Términos') },
      { to: '/cookies', label: trilingual('Cookies', 'Cookies', 'Cookies') },
    ],
  },
] as const
