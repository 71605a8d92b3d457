/*
 * Checks how a server is picked for a test and how the picker's list is narrowed. Small fake
 * servers carry just the fields that a case depends on, and fake probes pair them with a latency,
 * where null means no response.
 */
import { expect, test } from 'vitest'
import type { ServerProbe, TestServer } from '#engine/servers.ts'
import { chooseTestServer, filterServers, serversForPurpose } from './serverChoice.ts'

const server = (server_id: string, more: Partial<TestServer> = {}) =>
  ({ server_id, name: server_id, endpoint: '', ...more }) as TestServer
const probe = (of: TestServer, latency: number | null) => ({ server: of, latency }) as ServerProbe

/**
 * Neither this server nor `strong` has tags, so both suit every purpose and the first test depends
 * on latency and capacity alone.
 */
const near = server('near', { city: 'São Paulo', capacity: 0 })
const strong = server('strong', { country: 'US', capacity: 30 })
const gaming = server('gaming', { tags: ['jogos'] })
const office = server('office', { tags: ['trabalho'] })

test('capacity makes up for latency, and a server picked by hand is used only if it responded', () => {
  const all = [near, strong]
  const probes = [probe(near, 30), probe(strong, 40)]
  // `strong` is 10 ms slower, yet its capacity of 30 against 0 outweighs that.
  expect(chooseTestServer(probes, 'geral', 'auto', all)).toBe(strong)
  expect(chooseTestServer(probes, 'jogos', 'near', all)).toBe(near)
  // No fallback to `strong`, although it responded: a choice made by hand is never replaced
  // silently.
  expect(chooseTestServer([probe(near, null), probe(strong, 40)], 'geral', 'near', all)).toBeNull()
  expect(chooseTestServer([probe(near, null)], 'geral', 'auto', all)).toBeNull()
})

test('servers that suit the purpose come first, then any that responds', () => {
  const all = [gaming, office]
  expect(chooseTestServer([probe(gaming, 90), probe(office, 5)], 'jogos', 'auto', all)).toBe(gaming)
  // The only suited server is silent, so the unsuited one is used.
  expect(chooseTestServer([probe(gaming, null), probe(office, 5)], 'jogos', 'auto', all)).toBe(office)
  expect(serversForPurpose('streaming', all)).toEqual(all)
  expect(serversForPurpose('jogos', [near, ...all])).toEqual([near, gaming])
})

test('the list can be filtered by region and by any part of the name or place', () => {
  const list = (region: 'todos' | 'br' | 'ext', query = '') =>
    filterServers([near, strong], { purpose: 'geral', region, query })
  // `near` names a city but no country, and still has to count as domestic.
  expect(list('br')).toEqual([near])
  expect(list('ext')).toEqual([strong])
  expect(list('todos', '  são PAULO ')).toEqual([near])
  expect(list('todos', 'x')).toEqual([])
})
