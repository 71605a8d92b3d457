import { expect, test } from 'vitest'
import { configKey, itchPageUrl, parseChannel } from './channel.ts'

test('a channel is known by its exact name and has its own configuration', () => {
  expect(['itch', 'ITCH', '', null].map(parseChannel)).toEqual(['itch', 'web', 'web', 'web'])
  expect([configKey('web'), configKey('itch'), configKey('google_play')]).toEqual([
    'live',
    'live:itch',
    'live:google_play',
  ])
})

const ownPage = 'https://zorbotest.itch.io/zorbo-climb'

test.each([
  [undefined, ownPage],
  ['https://maker.itch.io/zorbo-climb?ref=x#top', 'https://maker.itch.io/zorbo-climb'],
  ['https://maker.itch.io/zorbo-climb/donate', 'https://maker.itch.io/zorbo-climb'],
  ['https://maker.itch.io/zorbo-climbing', ownPage],
  ['http://maker.itch.io/zorbo-climb', null],
  ['https://evilitch.io/zorbo-climb', null],
  ['/zorbo-climb', null],
])('the store page for %s is %s', (url, page) => {
  expect(itchPageUrl(url)).toBe(page)
})
