import { expect, test, vi } from 'vitest'
import { withLock, withLockIfFree } from './locks.ts'

const dispatchPageTransition = (type: 'pagehide' | 'pageshow') =>
  window.dispatchEvent(new PageTransitionEvent(type, { persisted: true }))

test('a page in the back/forward cache neither takes a lock nor waits for one until it returns', async () => {
  let releaseOther = () => {}
  const other = new Promise<void>((resolve) => {
    releaseOther = resolve
  })
  void navigator.locks.request('shared', () => other)
  const waiting = withLock('shared', () => 'too late')
  // Put the page into the back/forward cache. This must cancel its waiting request, which could otherwise still be
  // granted.
  dispatchPageTransition('pagehide')
  await expect(waiting).rejects.toThrow('abort')
  releaseOther()

  const acts = [vi.fn(), vi.fn()] as const
  const late = [withLock('shared', acts[0]), withLockIfFree('free', acts[1])]
  for (const name of ['shared', 'free']) await navigator.locks.request(name, () => {})
  for (const act of acts) expect(act).not.toHaveBeenCalled()
  dispatchPageTransition('pageshow')
  await Promise.all(late)
  for (const act of acts) expect(act).toHaveBeenCalledOnce()
})
