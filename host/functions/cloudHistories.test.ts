import { afterAll, beforeAll, expect, inject, test } from 'vitest'
import { type Play, readHistory, searchFault, searchSize } from '#game/model/histories.fixture.ts'
import { type Database, openDatabase } from '../backend/database.ts'
import { newTestData } from '../backend/emptyDatabase.fixture.ts'
import { playCloud } from './cloudHistories.fixture.ts'
import { cloudSteps } from './cloudSteps.fixture.ts'

const size = searchSize(30)

const data = await newTestData()
let hosts: [Database, ...Database[]]
let play: Play
beforeAll(async () => {
  hosts = [await openDatabase(data.database)]
  if (inject('databaseServer')) hosts.push(await openDatabase(data.database))
  play = await playCloud(hosts)
})
afterAll(async () => {
  for (const host of hosts) await host.close()
  await data.remove()
})

test('ends with two devices and the cloud in agreement, nothing lost and nothing paid twice', {
  timeout: 60_000 + 2000 * size.histories,
}, async () => {
  expect(await searchFault(play, { names: cloudSteps, ...size })).toBeUndefined()
})

/** What loses or doubles somebody's progress as soon as one of the rules is left out. */
test.each([
  [
    'an answer that is lost',
    'sign in 0.1, finish all 0.1, climb 0.1, push 0.1, answer all 0.1, answer all 0.1, answer 0.101, wait long 0.1',
  ],
  [
    'a death between two notes',
    'sign in 0.1, finish all 0.1, earn carrots 0.1, die while writing 0.17, push 0.1, finish all 0.1',
  ],
  [
    'a sign-out without a network',
    'sign in 0.1, finish all 0.1, earn carrots 0.1, lose the network 0.1, sign out 0.1, wait long 0.1',
  ],
  [
    'a link that carries the session of somebody else',
    'find an item 0.1, open a link with a session 0.1, finish all 0.1, open a link with a session 0.4, finish all 0.1',
  ],
  [
    'a reset that arrives between a look and a change',
    'sign in 0.1, finish all 0.1, sign in 0.1005, finish all 0.1005, climb 0.1005, push 0.1005, answer all 0.1005, answer all 0.1005, delete the progress 0.1, finish all 0.1, finish all 0.1005',
  ],
  [
    'another account in the middle of a look',
    'sign in 0.1, finish all 0.1, earn carrots 0.1, push 0.1, answer all 0.1, sign in 0.9, finish all 0.1',
  ],
  [
    'a sign-out in another tab',
    'sign in 0.1, finish all 0.1, pull 0.1, answer all 0.1, sign out 0.108, wait long 0.1, finish all 0.1',
  ],
  [
    'a sign-in in another tab, in the middle of a sign-out',
    'sign in 0.1, finish all 0.1, earn carrots 0.5, push 0.1, finish all 0.1, sign out 0.1, sign in 0.108, wait a little 0.1, earn carrots 0.108, finish all 0.1',
  ],
  [
    'a sign-in by somebody else there',
    'sign in 0.9, finish all 0.1, earn carrots 0.5, push 0.1, finish all 0.1, sign in 0.1, finish all 0.1, sign out 0.1, sign in 0.908, wait a little 0.1, earn carrots 0.108, pull 0.108, finish all 0.1',
  ],
  [
    'two sign-outs, and somebody who plays between them',
    'sign in 0.1, finish all 0.1, earn carrots 0.1, sign out 0.1, wait a little 0.1, sign out 0.108, wait a little 0.1, wait a little 0.1, find an item 0.1, wait long 0.1',
  ],
  [
    'changes during every send',
    'sign in 0.1, finish all 0.1, climb 0.1, push 0.1, answer all 0.1, answer all 0.1, climb 0.1, answer all 0.1, climb 0.1, answer all 0.1, climb 0.1, answer all 0.1, finish all 0.1',
  ],
  [
    'changes that arrive after a reset',
    'sign in 0.1, finish all 0.1, climb 0.1, push 0.1, finish all 0.1, sign in 0.1005, finish all 0.1005, climb 0.1005, push 0.1005, answer all 0.1005, answer all 0.1005, lose the network 0.1005, delete the progress 0.1, finish all 0.1, find the network 0.1005',
  ],
  [
    'a deletion by one account, where another one has yet to be saved',
    'sign in 0.9, finish all 0.1, earn carrots 0.1, sign in 0.1, delete the account 0.1, finish all 0.1',
  ],
  [
    'a deletion while another tab waits for what it asked about the account',
    'sign in 0.108, answer all 0.1, answer 0.4, delete the account 0.1, answer 0.6, answer 0.6, wait a little 0.1, answer all 0.1',
  ],
  [
    'another account on a device without room',
    'sign in 0.1, finish all 0.1, climb 0.1, fill the device 0.1, sign in 0.9, finish all 0.1',
  ],
  [
    'a merge that is taken back after a reset',
    'sign in 0.1, finish all 0.1, merge a device 0.1, delete the progress 0.1, finish all 0.1, sign in 0.1, finish all 0.1, earn carrots 0.1, push 0.1, finish all 0.1, take a merge back 0.1',
  ],
  [
    'a reward of the day that two devices claim',
    'sign in 0.1, finish all 0.1, sign in 0.1005, finish all 0.1005, claim the day 0.1, claim the day 0.1005',
  ],
  [
    'a level, a goal and a purchase on two devices at once',
    'give a present 0.1, sign in 0.1, finish all 0.1, sign in 0.1005, finish all 0.1005, climb 0.8, climb 0.8005, claim a level 0.1, claim a level 0.1005, reach and claim a goal 0.1, reach and claim a goal 0.1005, buy something 0.1, buy something 0.1005',
  ],
  [
    'a sign-out without room for it, after a day that was claimed twice',
    'sign in 0.1, finish all 0.1, claim the day 0.1, set the clock ahead 0.1, lose the network 0.1, climb 0.9, claim the day 0.1, fill the device 0.1, sign out 0.1, wait long 0.1',
  ],
  [
    'two goals that two devices claim in different orders',
    'sign in 0.1, sign in 0.1005, finish all 0.1005, reach and claim a goal 0.1, reach and claim a goal 0.5007',
  ],
  [
    'what is earned before the cloud copy has arrived',
    'sign in 0.1, finish all 0.1, earn carrots 0.9, push 0.1, finish all 0.1, sign in 0.1005, earn carrots 0.2005, claim the day 0.1005, claim the day 0.1',
  ],
  [
    'a clock far ahead, and a reward on the next day',
    'sign in 0.1, finish all 0.1, sign in 0.1005, finish all 0.1005, set the clock ahead 0.1, claim the day 0.1, push 0.1, finish all 0.1, a day passes 0.1, pull 0.1005, finish all 0.1005, claim the day 0.1005',
  ],
  [
    'a tab that earns just before another one stores what came from elsewhere',
    'sign in 0.1, finish all 0.1, sign in 0.1005, finish all 0.1005, earn carrots 0.1005, push 0.1005, finish all 0.1005, earn while another tab writes 0.1, pull 0.1, finish all 0.1',
  ],
  [
    'a tab that earns just after another one has stored what came from elsewhere',
    'sign in 0.1, finish all 0.1, sign in 0.1005, finish all 0.1005, earn carrots 0.1005, push 0.1005, finish all 0.1005, earn while another tab writes 0.7, pull 0.1, finish all 0.1',
  ],
  [
    'a host that goes back in time',
    'sign in 0.1, finish all 0.1, earn carrots 0.1, push 0.1, finish all 0.1, copy the host 0.1, earn carrots 0.9, climb 0.1, push 0.1, finish all 0.1, put the copy back 0.1',
  ],
  [
    'a host that goes back in time, and a device that is signed out by it',
    'sign in 0.1, finish all 0.1, copy the host 0.1, sign in 0.1, finish all 0.1, earn carrots 0.9, climb 0.1, push 0.1, finish all 0.1, put the copy back 0.1, lose the session 0.1, look for the session 0.1, finish all 0.1, wait long 0.1',
  ],
  [
    'a host that goes back in time, and a deletion by another account on the device that remembers',
    'copy the host 0.1, sign in 0.1005, climb 0.6059, finish all 0.7756, put the copy back 0.1, sign in 0.9715, delete the account 0.4806, finish all 0.1005',
  ],
  [
    'a host that goes back in time, and a climb that it was never told of',
    'sign in 0.0241, earn carrots 0.8231, copy the host 0.5263, sign out 0.9404, finish all 0.1683, climb 0.6123, sign out 0.805, put the copy back 0.6545',
  ],
  [
    'a sign-out in the middle of a climb',
    'sign in 0.1, finish all 0.1, begin a climb 0.1, sign out 0.1, wait long 0.1, finish all 0.1',
  ],
  [
    'a sign-out in another tab, and a climb that ends after it',
    'sign in 0.1, finish all 0.1, begin a climb 0.1, sign out 0.108, wait long 0.1, finish all 0.1, end the climb 0.1',
  ],
  [
    'a deletion without an account in the middle of a climb',
    'begin a climb 0.1, delete the progress 0.1, finish all 0.1',
  ],
])('holds with %s', async (_, told) => {
  expect(await play(readHistory(told), 0)).toBeUndefined()
})
