import { afterEach, expect, test, vi } from 'vitest'
import { clearAdminCache } from '#admin/cache/adminCache.ts'
import { serveConfigRows } from '#admin/config/configRows.fixture.ts'
import { hasUnsavedWork } from '#admin/config/drafts.ts'
import { findFailingHistory, type Play, seedRange } from '#game/model/histories.fixture.ts'
import { sameContent } from '#shell/sameJson.ts'
import { type Notice, noNotice, noticeDrafts } from './noticeDrafts.ts'

afterEach(() => vi.restoreAllMocks())

const play: Play = async (steps) => {
  noticeDrafts.forget()
  await clearAdminCache()
  const backend = serveConfigRows([['live', {}]])
  const { rows } = backend
  const draft = noticeDrafts.draftOf('notice', 'live')
  const edit = (changes: Partial<Notice>) =>
    draft.update((config) => Object.assign(config, { notice: { ...noNotice, ...config.notice, ...changes } }))
  const publish = (notice?: Notice) => rows.set('live', { ...rows.get('live'), notice })
  const actions: Record<string, (n: number) => unknown> = {
    type: (n) => edit({ text: { pt: `${n}` } }),
    switch: (n) => edit({ on: n < 0.5 }),
    open: () => draft.revert(),
    refresh: () => draft.load(true),
    colleague: (n) => publish({ on: n < 0.5, text: { en: `${n}` } }),
    restore: () => publish(),
    lose: (n) => Object.assign(backend, { fault: n < 0.5 ? 'response lost' : 'connection cut' }),
    mend: () => Object.assign(backend, { fault: undefined }),
  }
  for (const { what, n } of steps) {
    if (what !== 'save') {
      await actions[what]!(n)
      continue
    }
    const { notice = noNotice } = draft.view().working
    const saved = draft.save()
    if (n < 0.3) actions.type!(n)
    if (!(await saved)) continue
    const shown = hasUnsavedWork(draft.view()) ? notice : draft.view().working.notice
    const isPublished = [notice, shown].every((each) => sameContent(each, rows.get('live')?.notice))
    if (!isPublished) return 'players get a different notice from the one that was saved'
  }
  return undefined
}

test('after a save, players get the notice that the operator sees, regardless of what others have published', async () => {
  const names = ['type', 'switch', 'open', 'refresh', 'colleague', 'restore', 'lose', 'mend', 'save', 'save']
  expect(await findFailingHistory(play, { names, ...seedRange(60), length: 20 })).toBeUndefined()
})

test('a notice that may have been stored is not replaced by an older copy', async () => {
  noticeDrafts.forget()
  await clearAdminCache()
  const backend = serveConfigRows([['live', {}]])
  const draft = noticeDrafts.draftOf('notice', 'live')
  await draft.load()
  draft.update((config) => Object.assign(config, { notice: { on: true, text: { pt: 'Oi' } } }))
  backend.fault = 'connection cut'
  await draft.save()
  expect(await draft.revert()).toBe(false)
  expect(draft.view()).toMatchObject({ working: { notice: { on: true } }, unclear: [{}] })
  backend.fault = undefined
  expect(await draft.revert()).toBe(true)
  expect(draft.view()).toMatchObject({ working: { notice: { on: true } }, unclear: [] })
})
