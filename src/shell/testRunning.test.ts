import { expect, test } from 'vitest'
import { markTestRunning, testRunning, whenNoTestRuns } from './testRunning.ts'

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
