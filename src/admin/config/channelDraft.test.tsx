import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render, renderHook } from 'vitest-browser-react'
import { panelOwner } from '#admin/access/adminRole.ts'
import { clearAdminCache } from '#admin/cache/adminCache.ts'
import { requestAdminRefresh } from '#admin/cache/refresh.ts'
import { ContentEditor } from '#admin/editors/ContentEditor.tsx'
import { TextInput } from '#admin/kit/fields.tsx'
import { tapWithoutFocus } from '#admin/kit/tapWithoutFocus.fixture.ts'
import { BuilderHost } from '#admin/studio/BuilderHost.tsx'
import { newContentEntry } from '#game/model/custom/elements.ts'
import { backendSessionKey } from '#shell/backend.ts'
import { confirmLosingWork } from '#shell/leaveQuestion.ts'
import { useChannelDraft } from './channelDraft.ts'
import { type ConfigBackend, serveConfigRows } from './configRows.fixture.ts'
import { hasUnsavedWork } from './drafts.ts'

let backend: ConfigBackend
let rows: ConfigBackend['rows']

beforeEach(async () => {
  await clearAdminCache()
  backend = serveConfigRows([['live', { tabs: { acc: false }, items: { cap: { off: true } } }]])
  rows = backend.rows
})
afterEach(() => {
  vi.restoreAllMocks()
  localStorage.clear()
  panelOwner.set(undefined)
})

/** Opens an editor. Drafts outlive a test, so each test uses its own `editor` name. */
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

test('saves the changes made here, and keeps what others have saved since', async () => {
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
  // Open another editor. It starts from the cached copy, which still counts as fresh, so saving must have updated that
  // copy.
  const other = await open('b')
  expect(other.result.current.draft.working).toEqual(rows.get('live'))
})

test('a refresh or a restored connection loads what others have published, and keeps unsaved work', async () => {
  vi.mocked(fetch).mockRejectedValueOnce(new TypeError('Failed to fetch'))
  const { result, act } = await renderHook(() => useChannelDraft('k', 'live'))
  await expect.poll(() => result.current.draft.state).toBe('absent')
  await act(() => window.dispatchEvent(new Event('online')))
  await expect.poll(() => result.current.draft.working.tabs).toEqual({ acc: false })

  rows.set('live', { tabs: { skins: false } })
  await act(() => requestAdminRefresh())
  await expect.poll(() => result.current.draft.working.tabs).toEqual({ skins: false })

  await act(() => result.current.update((config) => Object.assign(config, { seasons: { natal: true } })))
  rows.set('live', { tabs: { relics: false } })
  await act(() => requestAdminRefresh())
  await act(() => result.current.save())
  expect(rows.get('live')).toEqual({ tabs: { relics: false }, seasons: { natal: true } })
})

test("a channel without a configuration starts with the web's, and gets its own with the first save", async () => {
  const { result, act, save } = await open('c', 'live:itch')
  await act(() => result.current.update((config) => Object.assign(config, { seasons: { natal: true } })))
  await save()
  expect(rows.get('live:itch')).toEqual({ ...rows.get('live'), seasons: { natal: true } })
  expect(rows.get('live')?.seasons).toBeUndefined()
})

test.each([ContentEditor, BuilderHost])(
  'until its first save, an editor warns that the channel will stop following the web channel',
  async (Editor) => {
    const screen = await render(<Editor channel="itch" />)
    const warning = screen.getByText(/^Este canal ainda segue/)
    await expect.element(warning).toBeVisible()
    await userEvent.click(screen.getByRole('button', { name: /^Salvar/ }))
    await expect.element(screen.getByText('Salvo — já vale no jogo')).toBeVisible()
    expect(warning.elements()).toEqual([])
  },
)

test('reports correctly whether a save succeeded, even if its response was lost', async () => {
  const { result, act, save } = await open('d')
  await act(() => result.current.update((config) => Object.assign(config, { tabs: {} })))
  for (const trouble of ['refused', 'no administrator', 'failed'] as const) {
    backend.fault = trouble
    expect([await save(), result.current.draft.status]).toEqual([false, 'Erro ao salvar'])
  }
  backend.fault = 'response lost'
  expect([await save(), result.current.draft.status]).toEqual([true, 'Salvo — já vale no jogo'])
})

test('says that a change may have been stored until a save shows whether it was', async () => {
  const { result, act, save } = await open('l')
  await act(() => result.current.update((config) => Object.assign(config, { tabs: {} })))
  const statuses = []
  for (const trouble of ['connection cut', 'no connection', 'refused', undefined] as const) {
    backend.fault = trouble
    await save()
    statuses.push(result.current.draft.status)
  }
  const doubt = expect.stringContaining('Talvez tenha sido salvo')
  expect(statuses).toEqual([doubt, doubt, doubt, 'Salvo — já vale no jogo'])
})

test('two saves at the same moment both keep their changes', async () => {
  const { result, act, save } = await open('h')
  await act(() => result.current.update((config) => Object.assign(config, { tabs: { trails: false } })))
  backend.beforeWrite = () => rows.set('live', { ...rows.get('live'), seasons: { natal: true } })
  expect(await save()).toBe(true)
  expect(rows.get('live')).toMatchObject({ tabs: { trails: false }, seasons: { natal: true } })
})

test.each([true, false])(
  'elements that somebody else deletes during an edit come back whole or not at all: %s',
  async (bringsBack) => {
    const ask = vi.spyOn(window, 'confirm').mockReturnValue(bringsBack)
    const drawing = (data: string) => ({ w: 1, h: 1, palette: ['#000000'], data })
    const drawings = (data: string) => ({ custom_1: drawing(data), custom_2: drawing(data) })
    const [first, second] = ['custom_1', 'custom_2'].map((id) => ({
      ...newContentEntry('enemy', id),
      name: id,
    }))
    rows.set('live', { builder: { elements: [first!, second!], sprites: drawings('a') } })
    const { result, act, save } = await open(`deleted ${bringsBack}`)
    await act(() =>
      result.current.update(({ builder }) => void Object.assign(builder!.sprites!, drawings('.'))),
    )
    rows.set('live', { builder: { elements: [second!], sprites: { custom_2: drawing('a') } } })
    // Simulate another operator who deletes the second element too, just before the save is stored.
    backend.beforeWrite = () => rows.set('live', { builder: { elements: [], sprites: {} } })
    expect(await save()).toBe(true)
    expect(ask.mock.calls.map(([question]) => question?.match(/custom_\d/g))).toEqual([
      ['custom_1'],
      ['custom_2'],
    ])
    const { elements, sprites } = rows.get('live')!.builder!
    expect(elements?.map(({ id }) => id).sort()).toEqual(bringsBack ? ['custom_1', 'custom_2'] : [])
    expect(sprites).toEqual(bringsBack ? drawings('.') : {})
  },
)

test('typing during a save does not hide its error, which stays until the next save', async () => {
  const { result, act } = await open('i')
  const write = (pt: string) =>
    result.current.update((config) => Object.assign(config, { notice: { on: true, text: { pt } } }))
  const statuses: string[] = []
  const note = () => statuses.push(result.current.draft.status)
  await act(() => write('a'))
  backend.fault = 'refused'
  await act(async () => {
    const ended = result.current.save()
    write('ab')
    await ended
  })
  note()
  await act(() => write('abc'))
  note()
  backend.fault = undefined
  await act(() => result.current.save())
  note()
  await act(() => write(''))
  note()
  expect(statuses).toEqual(['Erro ao salvar', 'Erro ao salvar', 'Salvo — já vale no jogo', ''])
  expect(rows.get('live')?.notice?.text.pt).toBe('abc')
})

function signIn(id: string) {
  const session = { access_token: 'a', refresh_token: 'r', expires_at: 9_999_999_999, user: { id } }
  localStorage.setItem(backendSessionKey(), JSON.stringify(session))
  panelOwner.set(id)
}

test('a save publishes nothing if another operator signs in while it is running', async () => {
  signIn('ana')
  const { result, act } = await open('l')
  await act(() => result.current.update((config) => Object.assign(config, { tabs: { skins: false } })))
  await act(async () => {
    const saved = result.current.save()
    signIn('bia')
    expect(await saved).toBeNull()
  })
  expect(rows.get('live')?.tabs).toEqual({ acc: false })
})

test('unsaved work stays with its operator, and is discarded when they sign out', async () => {
  const drop = vi.spyOn(window, 'confirm').mockReturnValue(false)
  signIn('ana')
  const { result, act, unmount } = await open('j')
  await act(() => result.current.update((config) => Object.assign(config, { tabs: { skins: false } })))
  await unmount()
  const tabsOf = async (operator: string) => {
    signIn(operator)
    const editor = await open('j')
    await editor.unmount()
    return editor.result.current.draft.working.tabs
  }
  expect([await tabsOf('bia'), await tabsOf('ana')]).toEqual([{ acc: false }, { skins: false }])
  expect(confirmLosingWork('Sair?')).toBe(false)
  drop.mockReturnValue(true)
  expect([confirmLosingWork('Sair?'), await tabsOf('ana')]).toEqual([true, { acc: false }])
  expect(drop).toHaveBeenCalledTimes(2)
})

test('pressing the button twice saves once, and leaves nothing unsaved', async () => {
  const { result, act } = await open('f')
  await act(() => result.current.update((config) => Object.assign(config, { tabs: { skins: false } })))
  rows.set('live', { ...rows.get('live'), seasons: { natal: true } })
  await act(() => Promise.all([result.current.save(), result.current.save()]))
  expect(hasUnsavedWork(result.current.draft)).toBe(false)
})

test('keeps unsaved work during a visit to another channel, and asks before it is lost', async () => {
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

test('also saves the text of a field that still has the focus', async () => {
  const screen = await render(<Editor />)
  await userEvent.fill(screen.getByRole('textbox'), 'Oi')
  await tapWithoutFocus(screen.getByRole('button'))
  await expect.poll(() => rows.get('live')?.notice?.text).toEqual({ pt: 'Oi' })
})
