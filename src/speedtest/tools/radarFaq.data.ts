import type { FaqItem } from '#shell/heads.ts'
import { trilingual } from '#shell/languages.ts'

export const radarFaq = trilingual<FaqItem[]>([], [], [])
