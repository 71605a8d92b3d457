/*
 * Pins the shared text line by line, and the form of the link in it, by comparing them with exact
 * strings.
 */
import { expect, test } from 'vitest'
import { buildShareText, shareUrl } from './shareText.ts'

/**
 * Covers rounding both ways (12.6 becomes 13, 1.2 becomes 1) and a missing upload, which shows as
 * words.
 */
const result = { download: 312.4, upload: null, ping: 12.6, jitter: 1.2, score: 91 }

test('a shared result contains its figures and a link to the site', () => {
  expect(buildShareText(result, 'Pronta para tudo').split('\n')).toEqual([
    'ZorboTest: Pronta para tudo',
    '⬇️ Download: 312 Mbps',
    '⬆️ Upload: Não disponível neste teste',
    '📶 Ping: 13 ms · Jitter: 1 ms',
    'Pontuação ZorboTest: 91/100',
    'Teste a sua: /?ref=share&v=2026-11-08',
  ])
  // Without a score its line disappears instead of staying blank.
  expect(buildShareText({ ...result, score: null }, 'x').split('\n')).toHaveLength(5)
})

test('the link keeps the language and has no double slash', () => {
  expect(shareUrl('pt', 'https://a.example/')).toBe('https://a.example/?ref=share&v=2026-11-08')
  expect(shareUrl('es', 'https://a.example')).toBe('https://a.example/es?ref=share&v=2026-11-08')
})
