import { expect, test } from 'vitest'
import { lossVerdict, pingVerdict, stabilityVerdict } from './verdicts.ts'

test('verdicts change just past their limits', () => {
  expect([20, 20.4, 50, 100, 100.1, null].map((ms) => pingVerdict(ms, 'en').split(' — ')[0])).toEqual([
    'Very fast response',
    'Fast response',
    'Fast response',
    'Reasonable response',
    'Slow response',
    "Couldn't measure ping.",
  ])
  expect([3.4, 4.1].map((loss) => pingVerdict(12, 'en', loss).split(' — ')[0])).toEqual([
    'Very fast response',
    'Many measurements went unanswered',
  ])
  expect([0, 1, 1.1, null].map((percent) => lossVerdict(percent, 'en'))).toEqual([
    'No loss detected',
    'Small loss',
    'Significant loss detected',
    "Couldn't estimate",
  ])
  expect([85, 84, 65, 64, null].map((points) => stabilityVerdict(points, 'en'))).toEqual([
    'Very stable connection',
    'Reasonably stable connection',
    'Reasonably stable connection',
    'Unstable connection',
    'Not enough data to evaluate',
  ])
})
