import { expect, test, vi } from 'vitest'
import { gameClosedEvent, holdReload } from '#shell/reloadGuard.ts'
import { reloadOnceUpdated } from './serviceWorker.ts'

test('an update waits for the end of every game and test, then reloads the page once', async () => {
  const workers = new EventTarget()
  const reload = vi.fn()
  reloadOnceUpdated(workers, reload)
  const endGame = holdReload()
  const endTest = holdReload()
  endGame()
  workers.dispatchEvent(new Event('controllerchange'))
  workers.dispatchEvent(new Event('controllerchange'))
  window.dispatchEvent(new Event(gameClosedEvent))
  await Promise.resolve()
  expect(reload).not.toHaveBeenCalled()

  endTest()
  await Promise.resolve()
  expect(reload).toHaveBeenCalledTimes(1)
  window.dispatchEvent(new Event(gameClosedEvent))
  workers.dispatchEvent(new Event('controllerchange'))
  await Promise.resolve()
  expect(reload).toHaveBeenCalledTimes(1)
})
