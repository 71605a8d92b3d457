import { expect, test, vi } from 'vitest'
import { readAnonymously } from './backend.ts'
import { callServerFunction } from './serverFunctions.ts'
import { inNextBreak, markTestRunning, takeBreak, testRunning, whenNoTestRuns } from './testRunning.ts'

test('whoever waits goes on once the last of several tests is over', async () => {
  await whenNoTestRuns()
  let wentOn = false
  const endFirst = markTestRunning()
  const endSecond = markTestRunning()
  const waiting = whenNoTestRuns().then(() => {
    wentOn = true
  })
  endFirst()
  endFirst()
  await Promise.resolve()
  expect([testRunning(), wentOn]).toEqual([true, false])
  endSecond()
  await waiting
  expect(testRunning()).toBe(false)
})

test('requests leave the line to a test, unless somebody has pressed for them', async () => {
  const ask = vi.fn(async (_address: string) => Response.json([]))
  vi.stubGlobal('fetch', ask)
  const end = markTestRunning()
  const answers = [
    callServerFunction('calm'),
    readAnonymously('rows'),
    callServerFunction('pressed', {}, { isUrgent: true }),
  ]
  await new Promise(setImmediate)
  expect(ask.mock.calls.map(([address]) => address)).toEqual(['/_serverFn/pressed'])
  end()
  await Promise.all(answers)
  expect(ask).toHaveBeenCalledTimes(3)
  vi.unstubAllGlobals()
})

test('what is opened beside a test comes in its next break, which waits for it, or at its end', async () => {
  const seen: string[] = []
  const open = (name: string) => async () => {
    await null
    seen.push(name)
  }
  const end = markTestRunning()
  inNextBreak(() => Promise.reject(new Error('did not come')))
  inNextBreak(open('in the break'))
  await null
  expect(seen).toEqual([])
  await takeBreak()
  inNextBreak(open('at the end'))
  expect(seen).toEqual(['in the break'])
  end()
  await vi.waitFor(() => expect(seen).toEqual(['in the break', 'at the end']))
})
