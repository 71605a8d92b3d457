import { afterAll, beforeAll, expect, inject, test } from 'vitest'
import { findFailingHistory, type Play, readHistory, seedRange } from '#game/model/histories.fixture.ts'
import { type Database, openDatabase } from '../backend/database.ts'
import { newTestData } from '../backend/emptyDatabase.fixture.ts'
import { createCloudSimulation } from './cloudHistories.fixture.ts'
import { cloudSteps } from './cloudSteps.fixture.ts'

const seeds = seedRange(30)

const data = await newTestData()
let hosts: [Database, ...Database[]]
let play: Play
beforeAll(async () => {
  hosts = [await openDatabase(data.database)]
  if (inject('databaseServer')) hosts.push(await openDatabase(data.database))
  play = await createCloudSimulation(hosts)
})
afterAll(async () => {
  for (const host of hosts) await host.close()
  await data.remove()
})

test('ends with two devices and the cloud in agreement, nothing lost and nothing paid twice', {
  timeout: 60_000 + 2000 * seeds.histories,
}, async () => {
  expect(await findFailingHistory(play, { names: cloudSteps, ...seeds })).toBeUndefined()
})

/** Sequences of steps that would lose or duplicate progress if the code didn't handle their special cases. */
test.each([
  [
    'a lost response',
    'sign in 0.1, finish all 0.1, climb 0.1, push 0.1, answer all 0.1, answer all 0.1, answer 0.101, wait long 0.1',
  ],
  [
    'a page that dies between two writes',
    'sign in 0.1, finish all 0.1, earn carrots 0.1, die while writing 0.17, push 0.1, finish all 0.1',
  ],
  [
    'an offline sign-out',
    'sign in 0.1, finish all 0.1, earn carrots 0.1, lose the network 0.1, sign out 0.1, wait long 0.1',
  ],
  [
    'a link with somebody else’s session',
    'find an item 0.1, open a link with a session 0.1, finish all 0.1, open a link with a session 0.4, finish all 0.1',
  ],
  [
    'a reset that arrives after a device has read the cloud copy, but before it sends changes',
    'sign in 0.1, finish all 0.1, sign in 0.1005, finish all 0.1005, climb 0.1005, push 0.1005, answer all 0.1005, answer all 0.1005, delete the progress 0.1, finish all 0.1, finish all 0.1005',
  ],
  [
    'another account that signs in while the cloud copy is being read',
    'sign in 0.1, finish all 0.1, earn carrots 0.1, push 0.1, answer all 0.1, sign in 0.9, finish all 0.1',
  ],
  [
    'a sign-out in another tab',
    'sign in 0.1, finish all 0.1, pull 0.1, answer all 0.1, sign out 0.108, wait long 0.1, finish all 0.1',
  ],
  [
    'a sign-in in another tab during a sign-out',
    'sign in 0.1, finish all 0.1, earn carrots 0.5, push 0.1, finish all 0.1, sign out 0.1, sign in 0.108, wait a little 0.1, earn carrots 0.108, finish all 0.1',
  ],
  [
    'a sign-in by somebody else in another tab during a sign-out',
    'sign in 0.9, finish all 0.1, earn carrots 0.5, push 0.1, finish all 0.1, sign in 0.1, finish all 0.1, sign out 0.1, sign in 0.908, wait a little 0.1, earn carrots 0.108, pull 0.108, finish all 0.1',
  ],
  [
    'two sign-outs, and somebody who plays in between',
    'sign in 0.1, finish all 0.1, earn carrots 0.1, sign out 0.1, wait a little 0.1, sign out 0.108, wait a little 0.1, wait a little 0.1, find an item 0.1, wait long 0.1',
  ],
  [
    'a sign-out before the cloud copy has arrived, and a sign-in by somebody else during it',
    'sign in 0.844, lose the session 0.1034, answer everybody at once 0.9564, give a present 0.3141, answer all 0.378, sign out 0.1282, sign in 0.0503, climb 0.7231, finish all 0.9841',
  ],
  [
    'a sign-in and another sign-out before the first one has ended',
    'sign in 0.1, finish all 0.1, sign out 0.1, sign in 0.9, sign out 0.1',
  ],
  [
    'new changes while earlier ones are being sent',
    'sign in 0.1, finish all 0.1, climb 0.1, push 0.1, answer all 0.1, answer all 0.1, climb 0.1, answer all 0.1, climb 0.1, answer all 0.1, climb 0.1, answer all 0.1, finish all 0.1',
  ],
  [
    'changes that arrive after a reset',
    'sign in 0.1, finish all 0.1, climb 0.1, push 0.1, finish all 0.1, sign in 0.1005, finish all 0.1005, climb 0.1005, push 0.1005, answer all 0.1005, answer all 0.1005, lose the network 0.1005, delete the progress 0.1, finish all 0.1, find the network 0.1005',
  ],
  [
    'the deletion of an account on a device with unsaved progress of another one',
    'sign in 0.9, finish all 0.1, earn carrots 0.1, sign in 0.1, delete the account 0.1, finish all 0.1',
  ],
  [
    'a deletion while another tab waits for a response about the account',
    'sign in 0.108, answer all 0.1, answer 0.4, delete the account 0.1, answer 0.6, answer 0.6, wait a little 0.1, answer all 0.1',
  ],
  [
    'another account on a full device',
    'sign in 0.1, finish all 0.1, climb 0.1, fill the device 0.1, sign in 0.9, finish all 0.1',
  ],
  [
    'a merge that is undone after a reset',
    'sign in 0.1, finish all 0.1, merge a device 0.1, delete the progress 0.1, finish all 0.1, sign in 0.1, finish all 0.1, earn carrots 0.1, push 0.1, finish all 0.1, take a merge back 0.1',
  ],
  [
    'a daily reward that two devices claim',
    'sign in 0.1, finish all 0.1, sign in 0.1005, finish all 0.1005, claim the day 0.1, claim the day 0.1005',
  ],
  [
    'a level, a goal and a purchase on two devices at the same time',
    'give a present 0.1, sign in 0.1, finish all 0.1, sign in 0.1005, finish all 0.1005, climb 0.8, climb 0.8005, claim a level 0.1, claim a level 0.1005, reach and claim a goal 0.1, reach and claim a goal 0.1005, buy something 0.1, buy something 0.1005',
  ],
  [
    'a sign-out on a full device, after a daily reward was claimed twice',
    'sign in 0.1, finish all 0.1, claim the day 0.1, set the clock ahead 0.1, lose the network 0.1, climb 0.9, claim the day 0.1, fill the device 0.1, sign out 0.1, wait long 0.1',
  ],
  [
    'two goals that two devices claim in different orders',
    'sign in 0.1, sign in 0.1005, finish all 0.1005, reach and claim a goal 0.1, reach and claim a goal 0.5007',
  ],
  [
    'a goal that two devices claim, and a climb on the next day before either claim is sent',
    'sign in 0.1, sign in 0.1005, reach and claim a goal 0.1, reach and claim a goal 0.1005, a day passes 0.1, climb 0.1',
  ],
  [
    'carrots earned before the cloud copy has arrived',
    'sign in 0.1, finish all 0.1, earn carrots 0.9, push 0.1, finish all 0.1, sign in 0.1005, earn carrots 0.2005, claim the day 0.1005, claim the day 0.1',
  ],
  [
    'a device whose clock is far ahead, and a reward on the next day',
    'sign in 0.1, finish all 0.1, sign in 0.1005, finish all 0.1005, set the clock ahead 0.1, claim the day 0.1, push 0.1, finish all 0.1, a day passes 0.1, pull 0.1005, finish all 0.1005, claim the day 0.1005',
  ],
  [
    'a tab that earns carrots just before another one stores changes from another device',
    'sign in 0.1, finish all 0.1, sign in 0.1005, finish all 0.1005, earn carrots 0.1005, push 0.1005, finish all 0.1005, earn while another tab writes 0.1, pull 0.1, finish all 0.1',
  ],
  [
    'a tab that earns carrots just after another one has stored changes from another device',
    'sign in 0.1, finish all 0.1, sign in 0.1005, finish all 0.1005, earn carrots 0.1005, push 0.1005, finish all 0.1005, earn while another tab writes 0.7, pull 0.1, finish all 0.1',
  ],
  [
    'a host that is restored from a copy',
    'sign in 0.1, finish all 0.1, earn carrots 0.1, push 0.1, finish all 0.1, copy the host 0.1, earn carrots 0.9, climb 0.1, push 0.1, finish all 0.1, put the copy back 0.1',
  ],
  [
    'a host that is restored from a copy, and a daily reward that the device with fewer claims has claimed',
    'copy the host 0.1, sign in 0.1005, claim the day 0.1005, a day passes 0.1, claim the day 0.1005, finish all 0.1005, put the copy back 0.1, a day passes 0.1, sign in 0.1, claim the day 0.1',
  ],
  [
    'a host that is restored from a copy, which signs a device out',
    'sign in 0.1, finish all 0.1, copy the host 0.1, sign in 0.1, finish all 0.1, earn carrots 0.9, climb 0.1, push 0.1, finish all 0.1, put the copy back 0.1, lose the session 0.1, look for the session 0.1, finish all 0.1, wait long 0.1',
  ],
  [
    'a host that is restored from a copy, and another account’s deletion on the device that remembers more',
    'copy the host 0.1, sign in 0.1005, climb 0.6059, finish all 0.7756, put the copy back 0.1, sign in 0.9715, delete the account 0.4806, finish all 0.1005',
  ],
  [
    'a host that is restored from a copy, and a climb that was never sent to it',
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
    'a session that has ended elsewhere, and a climb in another tab',
    'sign in 0.1, finish all 0.1, begin a climb 0.1, end the sessions 0.1, lose the session 0.1, look for the session 0.108, finish all 0.1, wait long 0.1',
  ],
  [
    'a session that has ended elsewhere, and two tabs that notice it before they learn of each other',
    'sign in 0.1, finish all 0.1, begin a climb 0.1, begin a climb 0.208, end the sessions 0.1, lose the session 0.1, hear late of other tabs 0.108, look for the session 0.1, look for the session 0.108, finish all 0.1, wait a little 0.1, finish all 0.1',
  ],
  [
    'a tab that ends its climb before it learns of a sign-out in another tab',
    'sign in 0.1, finish all 0.1, begin a climb 0.108, hear late of other tabs 0.108, sign out 0.1, finish all 0.1, wait a little 0.1, end the climb 0.1',
  ],
  [
    'a sign-out from an account that another device has deleted',
    'sign in 0.1, earn carrots 0.1, finish all 0.1, sign in 0.1005, delete the account 0.1005, finish all 0.1005, sign out 0.1, finish all 0.1',
  ],
  [
    'carrots that another tab earns during a sign-out',
    'sign in 0.1, earn carrots 0.1, finish all 0.1, sign out 0.1, earn carrots 0.108, finish all 0.1',
  ],
  ['a page that closes during a sign-out', 'sign in 0.1, sign out 0.1, close the page 0.1'],
  [
    'a browser that is killed during a sign-out',
    'sign in 0.1, finish all 0.1, earn carrots 0.1, sign out 0.1, kill the browser 0.1',
  ],
  [
    'a browser that is killed while it stores the cloud copy',
    'sign in 0.1, earn carrots 0.1, die while writing 0.9, finish all 0.1',
  ],
  [
    'a climb, and an IndexedDB that doesn’t work when the session has ended',
    'sign in 0.1, finish all 0.1, begin a climb 0.1, break the database 0.1, end the sessions 0.1, lose the session 0.1, look for the session 0.1, finish all 0.1, wait a little 0.1',
  ],
  [
    'a climb by somebody else who has signed in, but whose cloud copy hasn’t arrived',
    'sign in 0.9, finish all 0.1, sign in 0.1, begin a climb 0.1, end the climb 0.1',
  ],
  [
    'somebody else who signs in and earns something during a deletion',
    'sign in 0.0546, answer 0.3488, pull 0.3739, delete the progress 0.9356, answer 0.0589, answer 0.7296, sign in 0.8618, reach and claim a goal 0.4995, finish all 0.0209',
  ],
  [
    'a deletion without an account in the middle of a climb',
    'begin a climb 0.1, delete the progress 0.1, finish all 0.1',
  ],
])('neither loses nor duplicates progress with %s', async (_, told) => {
  expect(await play(readHistory(told), 0)).toBeUndefined()
})
