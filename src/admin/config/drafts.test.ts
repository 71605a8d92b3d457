import { expect, test } from 'vitest'
import { dailyRewardConfig } from '#game/model/daily/dailyConfig.ts'
import { findFailingHistory, type Play, readHistory, seedRange } from '#game/model/histories.fixture.ts'
import { editableConfig, keepContentInUse } from '#game/model/live/keepContentInUse.ts'
import type { BuilderContent, LiveConfig } from '#game/model/live/state.ts'
import { type ConfigRow, type ConfigTable, rowOfChannel, versionAfter } from './configTable.ts'
import { type Change, createDrafts, type DeepMutable, type Draft, type Drafts } from './drafts.ts'
import { saveChanges } from './saveChanges.ts'
import type { SaveError } from './saveLiveConfig.ts'

/**
 * A draft's edits, keyed by what they changed in the configuration, such as `price` or `day 3`. Each edit writes a
 * unique number: `was` is the one before the edit, `is` the current one.
 */
type Edits = Map<string, { was?: string; is?: string }>

/** A save, with the edits that it should store. */
interface Save {
  edits: Edits
  isStored: boolean
  reported?: 'saved' | 'refused' | 'unclear'
}

/** A pending request. `arrive` applies it at the backend. */
interface Request {
  arrive: () => void
  respond: () => void
  /** Ends the request without a response. */
  fail: () => void
}

const cards = ['spring', 'feather', 'shell']
const picture = { w: 1, h: 1, palette: ['#000000'], data: 'a' }

/** Runs a sequence of operators' steps in two windows, on a network that delays and loses requests. */
const play: Play = async (steps) => {
  let fault: string | undefined
  const reportFault = (what: string) => {
    fault ??= what
  }

  /** Paths in the configuration whose last save got no clear response. A later save may revert them. */
  const doubtful = new Set<string>()
  const authors = new Set<string>()

  // The place in the configuration that each mark was written to. A mark is a unique number, and every edit writes one.
  const placeOf = new Map<string, string>()
  const createMark = (place: string) => {
    const mark = String(900_000 + placeOf.size)
    placeOf.set(mark, place)
    return mark
  }
  function marksIn(config: LiveConfig): Map<string, string> {
    const marks = new Set(JSON.stringify(editableConfig(config)).match(/\b9\d{5}\b/g))
    const byPlace = new Map(Array.from(marks, (mark) => [placeOf.get(mark)!, mark]))
    for (const mark of marks) {
      const place = placeOf.get(mark)!
      // Not a fault: after an unclear save, the next save may add an entry a second time if somebody else has changed
      // the list.
      const isExcused = doubtful.has(place) && authors.size > 1
      if (byPlace.get(place) !== mark && !isExcused) reportFault(`${place} exists twice`)
    }
    return byPlace
  }
  const containsAll = (save: Save, marks: ReadonlyMap<string, string>) =>
    [...save.edits].every(([place, { is }]) => marks.get(place) === is)

  // The rows that the simulated backend stores, by key.
  const rows = new Map<string, { data: LiveConfig; updated_at: string }>()
  const sold = new Map<string, Set<string>>()
  const present = (): ConfigRow[] => Array.from(rows, ([key, row]) => ({ key, ...structuredClone(row) }))
  const published = (key: string) => rowOfChannel(present(), key)?.data ?? {}
  function store(key: string, data: LiveConfig, updated_at: string, save?: Save) {
    // A channel's first save has no earlier version to compare with, so compare it with itself. The web channel's row,
    // from which it was copied, may have changed since.
    const before = marksIn(rows.get(key)?.data ?? data)
    const after = marksIn(data)
    const hats = sold.get(key) ?? new Set()
    sold.set(key, hats)
    rows.set(key, { data: structuredClone(data), updated_at })
    const elements = data.builder?.elements ?? []
    for (const { id, forSale } of elements) if (forSale) hats.add(id)
    for (const id of hats) {
      if (!elements.some((element) => element.id === id && element.pixel))
        reportFault('a hat has lost its picture')
    }
    if (!save) return
    save.isStored = true
    if (save.reported === 'refused') reportFault('a save that was reported as refused is stored')
    for (const place of new Set([...before.keys(), ...after.keys()])) {
      if (before.get(place) !== after.get(place) && !save.edits.has(place) && !doubtful.has(place))
        reportFault(`a save has also changed ${place}`)
    }
    if (!containsAll(save, after)) reportFault('a save has left something out')
  }

  // The simulated network. Requests wait until a later step answers or loses them.
  const requests: Request[] = []
  const delayed: Request[] = []
  const send = <T>(arrive: () => T, failure: () => T | Promise<T>) =>
    new Promise<T>((resolve) => {
      requests.push({ arrive, respond: () => resolve(arrive()), fail: () => resolve(failure()) })
    })
  const failRequest = () => Promise.reject(new TypeError('Failed to fetch'))
  const hasVersion = (key: string, from?: string | null) => (rows.get(key)?.updated_at ?? null) === from
  const tableFor = (save?: Save): ConfigTable => ({
    read: () => send(present, failRequest),
    write: (key, data, from, to) =>
      send<SaveError | null>(
        () => {
          if (!hasVersion(key, from)) return { message: 'outdated', isOutdated: true }
          store(key, data, to, save)
          return null
        },
        () => ({ message: 'no response', isUnclear: true }),
      ),
    cancelPendingWrite: (key, from) =>
      send(() => {
        const isOld = hasVersion(key, from)
        if (isOld) rows.get(key)!.updated_at = versionAfter(from)
        return isOld
      }, failRequest),
  })

  // The unsaved edits of each draft.
  const edits = new Map<Draft, Edits>()
  const windows = ['ana', 'bia'].map((name) => {
    const window: { operator?: string; drafts: Drafts } = {
      operator: name,
      drafts: createDrafts({
        load: (key) =>
          tableFor()
            .read(key)
            .catch(() => null),
        async save(key, changes) {
          const [, pending] = [...edits].find(([draft]) => draft.view().working === changes.working) ?? []
          const save: Save = { edits: structuredClone(pending ?? new Map()), isStored: false }
          const outcome = await saveChanges(tableFor(save), key, changes)
          save.reported = typeof outcome === 'string' ? outcome : 'saved'
          // A save also counts as stored if the published version already contains its edits.
          const isPublished = save.isStored || containsAll(save, marksIn(published(key)))
          if (save.reported === 'saved' && !isPublished)
            reportFault('a save was reported as stored, but is not')
          if (save.reported === 'refused' && save.isStored)
            reportFault('a save was reported as refused, but is stored')
          if (save.reported === 'unclear') for (const place of save.edits.keys()) doubtful.add(place)
          if (save.reported === 'saved') {
            for (const [place, { was, is }] of save.edits) {
              // An edit that is no longer pending was undone during the save, so its value is `was` again.
              const now = pending!.has(place) ? pending!.get(place)!.is : was
              if (now === is) pending!.delete(place)
              else pending!.set(place, { was: is, is: now })
            }
          }
          return outcome
        },
        operator: () => window.operator,
      }),
    }
    return window
  })
  const pick = <T>(list: readonly T[], n: number) => list[Math.floor(n * list.length)]
  const pickWindow = (n: number) => pick(windows, n)!
  const deriveRandom = (n: number, times = 10) => (n * times) % 1
  const makers = new Map<Draft, string>()
  function pickDraft(n: number, editor = deriveRandom(n) < 0.5 ? 'content' : 'studio'): Draft | undefined {
    const { operator, drafts } = pickWindow(n)
    if (operator === undefined) return undefined
    const draft = drafts.draftOf(editor, deriveRandom(n, 100) < 0.8 ? 'live' : 'live:itch')
    if ((makers.get(draft) ?? operator) !== operator)
      reportFault('an operator was given the draft of another')
    makers.set(draft, operator)
    return draft
  }
  function edit(draft: Draft | undefined, change: Change) {
    if (draft?.view().state !== 'ready') return
    const before = marksIn(draft.view().working)
    draft.update(change)
    const after = marksIn(draft.view().working)
    const pending = edits.get(draft) ?? new Map()
    edits.set(draft, pending)
    for (const place of new Set([...before.keys(), ...after.keys()])) {
      const [was, is] = [before.get(place), after.get(place)]
      if (was === is) continue
      authors.add(makers.get(draft)!)
      const original = pending.has(place) ? pending.get(place)!.was : was
      if (original === is) pending.delete(place)
      else pending.set(place, { was: original, is })
    }
  }

  const backups: LiveConfig[] = [{}]
  const versions: BuilderContent[] = [{}]
  const actions: Record<string, (n: number) => void> = {
    open: (n) => void pickDraft(n)?.load(),
    save(n) {
      const draft = pickDraft(n)
      if (draft?.view().state === 'ready') void draft.save()
    },
    price: (n) =>
      edit(pickDraft(n, 'content'), (config) => {
        config.items = { ...config.items, cap: { cost: { coins: Number(createMark('price')) } } }
      }),
    text: (n) =>
      edit(pickDraft(n, 'content'), (config) => {
        const card = pick(cards, deriveRandom(n))!
        config.cards = { ...config.cards, [card]: { name: { pt: createMark(card) } } }
      }),
    day: (n) =>
      edit(pickDraft(n, 'content'), (config) => {
        const day = Math.floor(deriveRandom(n) * 7)
        const { days } = dailyRewardConfig(config.daily ?? {})
        config.daily = {
          ...config.daily,
          days: days.with(day, { coins: Number(createMark(`day ${day}`)) }) as never,
        }
      }),
    topic: (n) =>
      edit(pickDraft(n, 'content'), (config) => {
        const extra = [...(config.howto?.extra ?? [])]
        const at = Math.floor(deriveRandom(n) * (extra.length + 1))
        const [known] = marksIn({ howto: { extra: extra.slice(at, at + 1) } }).keys()
        const place = known ?? `topic ${placeOf.size}`
        const topic = { adv: true, title: { pt: place, en: 'Jump' }, text: { pt: createMark(place) } }
        if (known && deriveRandom(n, 1000) < 0.3) extra.splice(at, 1)
        else extra[at] = topic
        config.howto = { ...config.howto, extra }
      }),
    element: (n) =>
      edit(pickDraft(n, 'studio'), (config) => {
        const elements = [...(config.builder?.elements ?? [])]
        const at = Math.floor(deriveRandom(n) * (elements.length + 1))
        const id = elements[at]?.id ?? `custom_${String(placeOf.size).padStart(32, '0')}`
        const isHat = Number(id.at(-1)) % 2 === 0
        const hat = { kind: 'item', enabled: true, forSale: true, pixel: picture }
        if (elements[at] && deriveRandom(n, 1000) < 0.3) elements.splice(at, 1)
        else
          elements[at] = {
            id,
            shapes: [],
            name: createMark(id),
            ...(isHat ? hat : { kind: 'enemy' }),
          } as never
        config.builder = { ...config.builder, elements }
      }),
    restore: (n) =>
      edit(pickDraft(n, 'studio'), (config) => {
        config.builder = structuredClone(pick(versions, deriveRandom(n))) as DeepMutable<BuilderContent>
      }),
    keep() {
      backups.push(structuredClone(published('live')))
      versions.push(editableConfig(published('live')).builder ?? {})
    },
    import(n) {
      const key = deriveRandom(n) < 0.7 ? 'live' : 'live:itch'
      const restored = keepContentInUse(published(key), pick(backups, n)!)
      store(key, restored, versionAfter(rows.get(key)?.updated_at))
    },
    leave(n) {
      const window = pickWindow(n)
      if (window.operator) window.drafts.forget()
      window.operator = undefined
    },
    expire: (n) => Object.assign(pickWindow(n), { operator: undefined }),
    enter(n) {
      pickWindow(n).operator ??= pick(['ana', 'bia', 'caio'], deriveRandom(n))
    },
    answer: (n) => requests.splice(Math.floor(n * requests.length), 1)[0]?.respond(),
    // Delivers a request again, as browsers do if its connection breaks.
    repeat(n) {
      const [request] = requests.splice(Math.floor(n * requests.length), 1)
      request?.arrive()
      request?.respond()
    },
    lose(n) {
      const [request] = requests.splice(Math.floor(n * requests.length), 1)
      if (deriveRandom(n) < 0.3) request?.arrive()
      else if (request && deriveRandom(n) < 0.6) delayed.push(request)
      request?.fail()
    },
    arrive: (n) => delayed.splice(Math.floor(n * delayed.length), 1)[0]?.arrive(),
  }
  const settled = () => new Promise((resolve) => setImmediate(resolve))
  for (const { what, n } of steps) {
    actions[what]!(n)
    await settled()
    if (fault) return fault
  }

  // Answers the pending requests, and any others that are sent in the meantime.
  async function finishRequests() {
    for (let idle = 0; idle < 3; idle += 1) {
      if (requests.length > 0) idle = 0
      requests.shift()?.respond()
      await settled()
    }
  }
  await finishRequests()
  for (const window of windows) window.operator ??= 'ana'
  // Try to save every draft. Drafts that belong to another operator refuse, as they should.
  for (const draft of edits.keys()) void draft.save()
  await finishRequests()
  if (windows.some(({ drafts }) => drafts.unsavedChannels().length > 0)) return 'work is left unsaved'
  return fault
}

const names = [
  ...['price', 'text', 'day', 'topic', 'topic', 'element', 'element', 'save', 'save', 'save', 'open', 'open'],
  ...['restore', 'keep', 'import', 'leave', 'expire', 'enter', 'enter', 'lose', 'lose', 'repeat', 'arrive'],
  ...Array<string>(8).fill('answer'),
]

test.each([
  ['a version that was read during a save', 'open 0.656, answer 0.2771, open 0.5746, save 0.7833'],
  [
    'topics that a restored backup has removed, next to a new one',
    'open 0.5447, answer 0.2947, topic 0.6138, save 0.5116, topic 0.557, answer 0.2623, answer 0.4871, import 0.1453',
  ],
  [
    'an element created while somebody else restored an empty version',
    'open 0.9854, answer 0.1792, element 0.7823, save 0.8628, answer 0.9454, answer 0.7256, open 0.0608, answer 0.8495, element 0.8779, restore 0.0625',
  ],
  [
    'a topic that was changed after an unclear save',
    'open 0.305, answer 0.0519, topic 0.1252, save 0.1121, answer 0.255, topic 0.1254, lose 0.4061, lose 0.7425',
  ],
])('saves correctly: %s', async (_, history) => {
  expect(await play(readHistory(history), 0)).toBeUndefined()
})

test('every save stores exactly what it reports, regardless of what operators and the network do', async () => {
  expect(await findFailingHistory(play, { names, ...seedRange(200), length: 150 })).toBeUndefined()
})

test("an operator who signs in from another tab can't save the previous operator's work", async () => {
  let operator = 'ana'
  const saved: LiveConfig[] = []
  const { draftOf } = createDrafts({
    load: async () => [],
    save: async (_, { working }) => {
      saved.push(working)
      return working
    },
    operator: () => operator,
  })
  const draft = draftOf('content', 'live')
  await draft.load()
  draft.update((config) => void Object.assign(config, { tabs: { acc: false } }))
  operator = 'bia'
  expect([await draft.save(), saved]).toEqual([null, []])
  operator = 'ana'
  expect(await draft.save()).toEqual({ tabs: { acc: false } })
})
