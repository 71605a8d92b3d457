/*
 * Checks how work is held back while a test runs: plain waiting, server requests and loads that a
 * visitor asks for. The cases share one module-wide count of running tests, so each must call the
 * end functions it received, or a later wait would never finish.
 */
import { expect, test, vi } from 'vitest'
import { readAnonymously } from './backend.ts'
import { callServerFunction } from './serverFunctions.ts'
import {
  isTestRunning,
  loadInNextBreak,
  markTestRunning,
  runPendingLoads,
  whenNoTestRuns,
} from './testRunning.ts'

test('waits until the last of several tests is over', async () => {
  await whenNoTestRuns()
  let wentOn = false
  const endFirst = markTestRunning()
  const endSecond = markTestRunning()
  const waiting = whenNoTestRuns().then(() => {
    wentOn = true
  })
  endFirst()
  // This second call changes nothing, because an end function counts only once. Otherwise the
  // count would go 2, 1, 0 while the second test still runs.
  endFirst()
  await Promise.resolve()
  expect([isTestRunning(), wentOn]).toEqual([true, false])
  endSecond()
  await waiting
  expect(isTestRunning()).toBe(false)
})

test('requests wait for a test to end, unless a visitor is waiting for the response', async () => {
  const ask = vi.fn(async (_url: string) => Response.json([]))
  vi.stubGlobal('fetch', ask)
  const end = markTestRunning()
  const calls = [
    callServerFunction('calm'),
    readAnonymously('rows'),
    callServerFunction('pressed', {}, { isUrgent: true }),
  ]
  await new Promise(setImmediate)
  expect(ask.mock.calls.map(([url]) => url)).toEqual(['/_serverFn/pressed'])
  end()
  await Promise.all(calls)
  expect(ask).toHaveBeenCalledTimes(3)
  vi.unstubAllGlobals()
})

test('what a visitor opens during a test loads in its next break, which waits for it, or after the test', async () => {
  const seen: string[] = []
  const open = (name: string) => async () => {
    await null
    seen.push(name)
  }
  const end = markTestRunning()
  loadInNextBreak(() => Promise.reject(new Error('did not come')))
  loadInNextBreak(open('in the break'))
  await null
  expect(seen).toEqual([])
  // Empties the set before loading, so neither load runs again after `end()`. The rejected one
  // does not stop the other.
  await runPendingLoads()
  loadInNextBreak(open('at the end'))
  expect(seen).toEqual(['in the break'])
  end()
  await vi.waitFor(() => expect(seen).toEqual(['in the break', 'at the end']))
})
