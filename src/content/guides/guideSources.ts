/*
 * Keeps the catalog of documents that guides cite and the list of citations for each guide. Guides
 * refer to a source by its key, so a label or URL is changed in one place for every guide that
 * cites it. URLs are settled once, when the module loads: a setting from `env` wins, and the
 * built-in address is used otherwise. The types tie the two tables together, so that a misspelled
 * source key or a guide without an entry stops the type check.
 */
import { env } from '#shell/env.ts'
import type { GuideSlug } from './guideCards.data.ts'

/** A public document that guides cite. */
export interface GuideSource {
  /**
   * One string for all languages, unlike the guides' own texts, which are translated.
   */
  label: string
  /**
   * With `||`, an empty setting counts as not set, so the built-in address is used for it too.
   */
  url: string
}

/** The day on which all guides were last reviewed. */
export const guideReviewDate = '2026-11-18'

/** If a source has moved, a build setting can replace its URL, for example `ZORBO_SOURCE_ZOOM` for `zoom`. */
export const guideSources = {
  timing: {
    label: 'W3C — Resource Timing',
    url: env.ZORBO_SOURCE_TIMING || 'https://www.w3.org/TR/resource-timing/',
  },
  tcp: {
    label: 'IETF — RFC 9293: TCP',
    url: env.ZORBO_SOURCE_TCP || 'https://www.rfc-editor.org/rfc/rfc9293.html',
  },
  jitter: {
    label: 'IETF — RFC 3550: RTP (§ 6.4.1)',
    url: env.ZORBO_SOURCE_JITTER || 'https://www.rfc-editor.org/rfc/rfc3550.html#section-6.4.1',
  },
  queues: {
    label: 'IETF — RFC 7567: Active Queue Management',
    url: env.ZORBO_SOURCE_QUEUES || 'https://www.rfc-editor.org/rfc/rfc7567.html',
  },
  netflix: {
    label: 'Netflix — Internet connection speed recommendations',
    url: env.ZORBO_SOURCE_NETFLIX || 'https://help.netflix.com/en/node/306',
  },
  gaming: {
    label: 'NVIDIA — GeForce NOW system requirements',
    url: env.ZORBO_SOURCE_GAMING || 'https://www.nvidia.com/en-us/geforce-now/system-reqs/',
  },
  zoom: {
    label: 'Zoom — Web App system requirements',
    url: env.ZORBO_SOURCE_ZOOM || 'https://support.zoom.com/hc/en/article?id=zm_kb&sysparm_article=KB0060748',
  },
  wifi: {
    label: 'Apple — Recommended settings for Wi-Fi routers and access points',
    url: env.ZORBO_SOURCE_WIFI || 'https://support.apple.com/en-us/102766',
  },
  dns: {
    label: 'IETF — RFC 1034: Domain names',
    url: env.ZORBO_SOURCE_DNS || 'https://www.rfc-editor.org/rfc/rfc1034.html',
  },
  units: {
    label: 'NIST — Prefixes for binary multiples',
    url: env.ZORBO_SOURCE_UNITS || 'https://physics.nist.gov/cuu/Units/binary.html',
  },
  throughput: {
    label: 'Cloudflare — How does Cloudflare’s Speed Test really work?',
    url:
      env.ZORBO_SOURCE_THROUGHPUT ||
      'https://blog.cloudflare.com/how-does-cloudflares-speed-test-really-work/',
  },
} satisfies Record<string, GuideSource>

/**
 * The union of the exact keys, such as `'timing' | 'tcp'`. This works because `guideSources` is
 * checked with `satisfies`, which keeps its keys. A `Record<string, GuideSource>` annotation would
 * widen this type to `string`, and a wrong key in the lists below would go unnoticed.
 */
export type GuideSourceId = keyof typeof guideSources

/** The sources that each guide cites, in the order shown. */
export const guideSourceIds: Record<GuideSlug, readonly GuideSourceId[]> = {
  'como-saber-se-minha-internet-e-boa': ['timing', 'throughput', 'tcp'],
  'como-testar-a-velocidade-da-internet': ['timing', 'throughput'],
  'o-que-e-ping': ['timing', 'queues'],
  'o-que-e-jitter': ['jitter', 'queues'],
  'o-que-e-perda-de-pacotes': ['tcp'],
  'por-que-minha-internet-esta-lenta': ['wifi', 'throughput'],
  'wifi-ou-cabo': ['wifi', 'throughput'],
  '24-ghz-ou-5-ghz': ['wifi'],
  'quantos-mbps-para-netflix-4k': ['netflix'],
  'quantos-mbps-para-jogar': ['gaming', 'queues'],
  'qual-internet-preciso-home-office': ['zoom', 'queues'],
  'por-que-a-velocidade-varia': ['throughput'],
  'por-que-a-internet-fica-lenta-a-noite': ['throughput', 'wifi'],
  'como-melhorar-o-wifi': ['wifi'],
  'mbps-x-mb-s': ['units'],
  'dns-o-que-e': ['dns'],
}
