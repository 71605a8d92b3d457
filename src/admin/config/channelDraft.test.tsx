import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render, renderHook } from 'vitest-browser-react'
import { clearAdminCache } from '#admin/cache/adminCache.ts'
import { TextInput } from '#admin/kit/fields.tsx'
import { tapWithoutFocus } from '#admin/kit/tapWithoutFocus.fixture.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { hasUnsavedWork, useChannelDraft } from './channelDraft.ts'

/** The rows of the backend, and what goes wrong with the next write. */
let rows: Map<string, LiveConfig>
let trouble: 'refused' | 'answer lost' | null

beforeEach(async () => {
  await clearAdminCache()
  rows = new Map([['live', { tabs: { acc: false }, items: { cap: { off: true } } }]])
  trouble = null
  vi.spyOn(window, 'fetch').mockImplementation(async (_address, request) => {
    if (request?.method !== 'POST') return Response.json(Array.from(rows, ([key, data]) => ({ key, data })))
    const { key, data } = JSON.parse(String(request.body))
    if (trouble === 'refused') return Response.json({ message: 'no' }, { status: 403 })
    rows.set(key, data)
    if (trouble === 'answer lost') throw new TypeError('Failed to fetch')
    return new Response(null, { status: 201 })
  })
})
afterEach(() => vi.restoreAllMocks())

/** Editors of a name of their own begin with nothing. */
async function open(editor: string, key = 'live') {
  const { result, act, unmount } = await renderHook(() => useChannelDraft(editor, key))
  await expect.poll(() => result.current.draft.state).toBe('ready')
  const save = async () => {
    let saved = false
    await act(async () => {
      saved = (await result.current.save()) !== null
    })
    return saved
  }
  return { result, act, save, unmount }
}

test('saves what was changed here, and leaves alone what others saved meanwhile', async () => {
  const { result, act, save } = await open('a')
  await act(() => result.current.update((config) => Object.assign(config, { tabs: { trails: false } })))
  rows.set('live', { ...rows.get('live'), notice: { on: true, text: { pt: 'Oi' } } })
  expect(await save()).toBe(true)
  expect(rows.get('live')).toEqual({
    tabs: { trails: false },
    items: { cap: { off: true } },
    notice: { on: true, text: { pt: 'Oi' } },
  })
  expect(result.current.draft).toMatchObject({ status: 'Salvo — já vale no jogo', working: rows.get('live') })
  // Another editor that begins now begins with it, though a copy is still fresh.
  const other = await open('b')
  expect(other.result.current.draft.working).toEqual(rows.get('live'))
})

test('a channel without a configuration begins with that of the web, and gets one of its own', async () => {
  const { result, act, save } = await open('c', 'live:itch')
  await act(() => result.current.update((config) => Object.assign(config, { seasons: { natal: true } })))
  await save()
  expect(rows.get('live:itch')).toEqual({ ...rows.get('live'), seasons: { natal: true } })
  expect(rows.get('live')?.seasons).toBeUndefined()
})

test('says truly how a save went, also when its answer was lost', async () => {
  const { result, act, save } = await open('d')
  await act(() => result.current.update((config) => Object.assign(config, { tabs: {} })))
  trouble = 'refused'
  expect([await save(), result.current.draft.status]).toEqual([false, 'Erro ao salvar'])
  trouble = 'answer lost'
  expect([await save(), result.current.draft.status]).toEqual([true, 'Salvo — já vale no jogo'])
})

test('pressed twice, a save is one, and leaves nothing unsaved', async () => {
  const { result, act } = await open('f')
  await act(() => result.current.update((config) => Object.assign(config, { tabs: { skins: false } })))
  rows.set('live', { ...rows.get('live'), seasons: { natal: true } })
  await act(() => Promise.all([result.current.save(), result.current.save()]))
  expect(hasUnsavedWork(result.current.draft)).toBe(false)
})

test('keeps unsaved work while another channel is looked at, and asks before it is lost', async () => {
  const { result, act, unmount } = await open('e')
  await act(() => result.current.update((config) => Object.assign(config, { tabs: { relics: false } })))
  await unmount()
  expect(window.dispatchEvent(new Event('beforeunload', { cancelable: true }))).toBe(false)
  await open('e', 'live:itch')
  const back = await renderHook(() => useChannelDraft('e', 'live'))
  expect(back.result.current.draft.working.tabs).toEqual({ relics: false })
})

function Editor() {
  const { draft, update, save } = useChannelDraft('g', 'live')
  const change = (pt: string) =>
    update((config) => Object.assign(config, { notice: { on: true, text: { pt } } }))
  return (
    <>
      <TextInput value={draft.working.notice?.text?.pt ?? ''} onChange={change} />
      <button type="button" onClick={save}>
        Salvar
      </button>
    </>
  )
}

test('saves a text too whose field has not been left', async () => {
  const screen = await render(<Editor />)
  await userEvent.fill(screen.getByRole('textbox'), 'Oi')
  await tapWithoutFocus(screen.getByRole('button'))
  await expect.poll(() => rows.get('live')?.notice?.text).toEqual({ pt: 'Oi' })
})
