/*
 * Runs the studio's editors in a real browser, inside a small `Studio` component that stands for
 * the page around them. The editors change the content through `updateBuilder`, and the tests read
 * the result from the shared variable `content` or exchange it with `replace`. Simulated pointer
 * events arrive faster than React renders, while `userEvent` produces real input, which is needed
 * wherever focus, text selection or native dragging matters. Many expectations poll, because an
 * exchanged version reaches the editors with the next render.
 */
import { useState } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import type { DeepMutable } from '#admin/config/drafts.ts'
import { tapWithoutFocus } from '#admin/kit/tapWithoutFocus.fixture.ts'
import { type BuilderElement, newContentEntry } from '#game/model/custom/elements.ts'
import type { BuilderContent } from '#game/model/live/state.ts'
import { encodeSprite } from '#game/model/sprites/pixelSprite.ts'
import { getStudioTry, setStudioTry } from '#game/world/hero/studioTry.ts'
import { ignoreDoublePresses } from '#shell/kit/doublePress.ts'
import { longerThanDoublePress } from '#shell/kit/longerThanDoublePress.fixture.ts'
import type { BuilderEditorProps } from './builder.ts'
import { FarmPaletteEditor } from './colours/FarmPaletteEditor.tsx'
import { newFarmEvent } from './colours/farmEvents.ts'
import { ElementsEditor } from './elements/ElementsEditor.tsx'
import { loadEditorFrames } from './pixels/editorFrames.ts'
import { PixelEditor } from './pixels/PixelEditor.tsx'
import { readPictureFile } from './pixels/pictureFiles.ts'
import { referenceLayer } from './pixels/reference.ts'

// Needed by the double press tests below. Where a second press soon after the first has to count,
// the tests wait with `longerThanDoublePress`.
ignoreDoublePresses()

beforeEach(() => {
  // Mocked, because browsers refuse to capture simulated pointers.
  vi.spyOn(Element.prototype, 'setPointerCapture').mockImplementation(() => {})
})

/** The studio's content. `replace` exchanges it, as if a newer version had been loaded. */
let content: BuilderContent
let replace: (content: BuilderContent) => void

/**
 * Keeps the content as React state and copies it to `content` on each render, so `content` and
 * `replace` can be used once the component has been rendered.
 */
function Studio({
  start,
  children,
}: {
  start: BuilderContent
  children: (props: BuilderEditorProps) => React.ReactNode
}) {
  const [state, setState] = useState(start)
  content = state
  replace = setState
  return children({
    content: state,
    updateBuilder: (mutation) => {
      // Clones `content` instead of `state`, because several updates can arrive before the next
      // render and each must build on the one before. The clone also keeps the previous version
      // unchanged for whoever still holds it.
      const next = structuredClone(content)
      mutation(next as DeepMutable<BuilderContent>)
      // Set at once, so that the next update and the expectations see the change without waiting
      // for a render.
      content = next
      setState(next)
    },
  })
}

type Position = readonly [x: number, y: number]

/** Sends a pointer event to a canvas, at a position from 0 to 1 on each axis. */
function sendPointerEvent(canvas: Element, type: string, [x, y]: Position, init?: PointerEventInit) {
  const { left, top, width, height } = canvas.getBoundingClientRect()
  const at = { clientX: left + x * width, clientY: top + y * height }
  // Bubbling is required, because React listens at its root and not on the canvas itself. `init`
  // comes last, so a test can override any of these values.
  canvas.dispatchEvent(new PointerEvent(type, { bubbles: true, pointerId: 1, ...at, ...init }))
}

/** Draws a line so quickly that nothing is rendered until it ends. */
function draw(canvas: Element, from: Position, to = from) {
  // Without a second position, the move stays on the same cell and the result is a single dot.
  sendPointerEvent(canvas, 'pointerdown', from)
  sendPointerEvent(canvas, 'pointermove', to)
  sendPointerEvent(canvas, 'pointerup', to)
}

/**
 * Returns false if a listener prevented the default action, which works only for a cancelable
 * event.
 */
const opensContextMenu = (canvas: Element) =>
  canvas.dispatchEvent(new MouseEvent('contextmenu', { bubbles: true, cancelable: true }))

/**
 * Half a cell is added to hit the middle of the cell, away from rounding at its edges. Columns and
 * rows below 0 or above 63 give positions outside the canvas.
 */
const cell = (column: number, row: number): Position => [(column + 0.5) / 64, (row + 0.5) / 64]
/**
 * Returns a stored drawing with one coloured cell, in column 0 of the row. The size and offset are
 * those that `storeEditorFrames` gives a drawing, so the cell keeps its place when it is loaded.
 */
const dot = (row: number, colour: string) => {
  const cells = Array.from({ length: 64 * 64 }, (_, at) => (at === row * 64 ? colour : ''))
  return { ...encodeSprite(cells, 64, 64), ox: 15, oy: 10 }
}
/**
 * Lists the coloured cells of the stored front layer as `column,row colour`, from top to bottom.
 * Index 325, for example, is column 5 of row 5, since 5 * 64 + 5 = 325.
 */
const drawnCells = () =>
  loadEditorFrames(content.sprites?.default)
    .frames[0]!.front.map((colour, at) => colour && `${at % 64},${Math.floor(at / 64)} ${colour}`)
    .filter(Boolean)

async function openPixels(start: BuilderContent) {
  const screen = await render(
    <Studio start={start}>
      {({ content: b, updateBuilder }) => <PixelEditor b={b} upB={updateBuilder} initialTarget="default" />}
    </Studio>,
  )
  return { screen, canvas: screen.getByLabelText('Tela de desenho 64 por 64').element() }
}

test("continues another operator's newer drawing instead of overwriting it", async () => {
  const { canvas } = await openPixels({ sprites: { default: dot(0, '#111111') } })
  replace({ sprites: { default: dot(5, '#222222') } })
  await expect.poll(drawnCells).toEqual(['0,5 #222222'])
  // An editor that still held the first drawing would now store it again, with the cell at 0,0 and
  // without the one at 0,5.
  draw(canvas, cell(1, 7))
  await expect.poll(drawnCells).toEqual(['0,5 #222222', '1,7 #ff7f8f'])
})

test('the press that picks a colour draws nothing', async () => {
  const { screen, canvas } = await openPixels({ sprites: { default: dot(0, '#111111') } })
  await userEvent.click(screen.getByRole('button', { name: 'Conta-gotas' }))
  sendPointerEvent(canvas, 'pointerdown', cell(0, 0))
  // Picking a colour switches back to the pen while the pointer is still down. Waiting for this
  // makes sure that the moves below meet the pen and not the picker.
  await expect.element(screen.getByRole('button', { name: 'Lápis' })).toHaveAttribute('aria-pressed', 'true')
  sendPointerEvent(canvas, 'pointermove', cell(3, 0))
  sendPointerEvent(canvas, 'pointerup', cell(3, 0))
  expect(drawnCells()).toEqual(['0,0 #111111'])
  // A new press does draw, and with the picked colour instead of the default one.
  draw(canvas, cell(5, 0))
  expect(drawnCells()).toEqual(['0,0 #111111', '5,0 #111111'])
})

test('a stroke that leaves the canvas and returns elsewhere draws no line across it', async () => {
  const { canvas } = await openPixels({ sprites: { default: dot(0, '#111111') } })
  sendPointerEvent(canvas, 'pointerdown', cell(9, 0))
  // Goes out over the top edge, around the corner and back in from the right. Joining the last
  // cell inside, 9,0, with 63,30 would paint a line of 55 cells.
  for (const outside of [cell(9, -5), cell(70, -5), cell(70, 30)])
    sendPointerEvent(canvas, 'pointermove', outside)
  sendPointerEvent(canvas, 'pointermove', cell(63, 30))
  sendPointerEvent(canvas, 'pointerup', cell(63, 30))
  expect(drawnCells()).toEqual(['0,0 #111111', '9,0 #ff7f8f', '63,30 #ff7f8f'])
})

test('a right click draws nothing, and opens no context menu that would swallow its release', async () => {
  const { canvas } = await openPixels({ sprites: { default: dot(0, '#111111') } })
  // On a Mac, a click with the control key held counts as a right click, although it reports the
  // main button.
  for (const rightClick of [{ button: 2 }, { ctrlKey: true }]) {
    sendPointerEvent(canvas, 'pointerdown', cell(3, 3), rightClick)
    // No release follows, as when a context menu takes it. The move must not draw, and the next
    // stroke must start afresh.
    sendPointerEvent(canvas, 'pointermove', cell(9, 9))
  }
  draw(canvas, cell(7, 0))
  expect(drawnCells()).toEqual(['0,0 #111111', '7,0 #ff7f8f'])
  expect(opensContextMenu(canvas)).toBe(false)
})

test("draws whole strokes while the page's text is selected", async () => {
  const { screen, canvas } = await openPixels({ sprites: { default: dot(0, '#111111') } })
  // Dragging on selected text normally starts the browser's own drag, which cancels the pointer
  // events and would cut the stroke short.
  getSelection()!.selectAllChildren(document.body)
  const at = (column: number) => ({ x: ((column + 0.5) / 64) * canvas.clientWidth, y: 20 })
  const board = screen.getByLabelText('Tela de desenho 64 por 64')
  // Nine steps across 30 columns skip cells, so the stroke is complete only if the gaps between
  // the events are filled.
  await userEvent.dragAndDrop(board, board, { sourcePosition: at(10), targetPosition: at(40), steps: 9 })
  // Columns 10 to 40 are 31 cells, and the dot that was there before makes 32.
  expect(drawnCells()).toHaveLength(32)
})

test('a stroke is one undo step, even if its first cell changes nothing', async () => {
  const { screen, canvas } = await openPixels({ sprites: { default: dot(0, '#111111') } })
  await userEvent.click(screen.getByRole('button', { name: 'Borracha' }))
  // The press at 3,3 erases nothing, so there is no undo step yet when the move reaches 0,0. The
  // stroke must begin its own step then, instead of adding to an earlier one.
  draw(canvas, cell(3, 3), cell(0, 0))
  await expect.poll(drawnCells).toEqual([])
  await userEvent.click(screen.getByRole('button', { name: 'Desfazer' }))
  expect(drawnCells()).toEqual(['0,0 #111111'])
})

test("does not open the hero's drawing in place of a deleted element", async () => {
  const elements = [newContentEntry('enemy', 'custom_1')]
  const screen = await render(
    <Studio start={{ elements }}>
      {({ content: b, updateBuilder }) => <PixelEditor b={b} upB={updateBuilder} initialTarget="custom_1" />}
    </Studio>,
  )
  const canvas = screen.getByLabelText('Tela de desenho 64 por 64')
  await expect.element(canvas).toBeVisible()
  // Another operator deletes the element while it is open. The canvas must go away, since a stroke
  // on it would end up in a drawing that nobody chose.
  replace({ elements: [] })
  await expect.element(screen.getByText(/não existe mais/)).toBeVisible()
  expect(canvas.elements()).toEqual([])
})

test("does not open the farm's permanent colours in place of a deleted event", async () => {
  const event = newFarmEvent(Date.now())
  const screen = await render(
    <Studio start={{ farmEvents: [event] }}>{(props) => <FarmPaletteEditor {...props} />}</Studio>,
  )
  // The pattern is tied to the start of the label, because more text can follow the event's name.
  await userEvent.click(screen.getByRole('button', { name: new RegExp(`^${event.name}`) }))
  replace({ farmEvents: [] })
  await expect.element(screen.getByRole('alert')).toBeVisible()
  // No colour field may be left, or a change meant for the event would alter the permanent
  // palette. That palette opens again once it is chosen explicitly.
  expect(screen.container.querySelector('input[type=color]')).toBeNull()
  await userEvent.click(screen.getByRole('button', { name: 'Paleta permanente' }))
  expect(screen.container.querySelector('input[type=color]')).not.toBeNull()
})

test("the guide shows the hero's face, with and without an outfit", () => {
  // With the hero's frame at 15,10, this cell is column 12, row 25 of the sprite. `drawHero`
  // paints the hero's front after the coat, so an outfit must not change it.
  const eye = (target: string) => referenceLayer(target)[35 * 64 + 27]
  expect(eye('default')).toBe(eye('pass_ocean'))
})

test('imports an SVG picture too, centred at the bottom', async () => {
  const square =
    '<svg xmlns="http://www.w3.org/2000/svg" width="20" height="20"><path fill="#123456" d="M0 0h20v20H0z"/></svg>'
  const cells = await readPictureFile(new File([square], 'a.svg', { type: 'image/svg+xml' }))
  const places = cells!.flatMap((colour, at) => (colour === '#123456' ? [at] : []))
  // The picture keeps its size of 20 by 20, or 400 cells. Centred, it begins at column (64 - 20) /
  // 2 = 22, and resting on the bottom edge, at row 64 - 20 = 44.
  expect([places.length, places[0], places.at(-1)]).toEqual([400, 44 * 64 + 22, 63 * 64 + 41])
})

async function openElement(element: BuilderElement, sprites?: BuilderContent['sprites']) {
  return render(
    <Studio start={{ elements: [element], ...(sprites && { sprites }) }}>
      {({ content: b, updateBuilder }) => <ElementsEditor b={b} upB={updateBuilder} onPixel={() => {}} />}
    </Studio>,
  )
}

test('a shape is as large as it was drawn, and all colours tried on it are one undo step', async () => {
  const screen = await openElement(newContentEntry('enemy', 'custom_1'))
  const shapes = () => content.elements![0]!.shapes.map(({ w, fill }) => [w, fill])
  // Two buttons have this label: the first chooses the tool for drawing on the board, and the last
  // adds a finished shape at once.
  await userEvent.click(screen.getByRole('button', { name: 'Retângulo' }).first())
  draw(screen.getByLabelText('Prancheta vetorial').element(), [0, 0], [0.5, 0.5])
  // The board is 34 units wide, so a drag across half of it gives a width of 17.
  await expect.poll(shapes).toEqual([[17, '#2bb5a0']])
  const colour = screen.getByLabelText('Cor da forma')
  // A colour field reports each colour that is tried. These changes must merge, so that one undo
  // brings back the first colour.
  for (const tried of ['#111111', '#222222', '#333333']) await userEvent.fill(colour, tried)
  expect(shapes()).toEqual([[17, '#333333']])
  await userEvent.click(screen.getByRole('button', { name: 'Desfazer desenho' }))
  expect(shapes()).toEqual([[17, '#2bb5a0']])
})

test("a shape isn't begun by a right click, and can be drawn while text is selected", async () => {
  const screen = await openElement(newContentEntry('enemy', 'custom_1'))
  // Rounded, because real pointer positions fall on whole pixels and don't give exactly 17.
  const widths = () => content.elements![0]!.shapes.map(({ w }) => Math.round(w))
  await userEvent.click(screen.getByRole('button', { name: 'Retângulo' }).first())
  const board = screen.getByLabelText('Prancheta vetorial')
  // Never released, so a shape begun here would show up as an extra width below.
  sendPointerEvent(board.element(), 'pointerdown', [0, 0], { button: 2 })
  draw(board.element(), [0, 0], [0.5, 0.5])
  await expect.poll(widths).toEqual([17])
  expect(opensContextMenu(board.element())).toBe(false)
  getSelection()!.selectAllChildren(document.body)
  const { clientWidth } = board.element()
  const [sourcePosition, targetPosition] = [0, 1 / 2].map((x) => ({ x: x * clientWidth + 1, y: 40 }))
  await userEvent.dragAndDrop(board, board, { sourcePosition, targetPosition, steps: 9 })
  await expect.poll(widths).toEqual([17, 17])
})

test("undo doesn't bring back shapes from before another operator's changes", async () => {
  const element = newContentEntry('enemy', 'custom_1')
  const screen = await openElement(element)
  const fills = () => content.elements![0]!.shapes.map(({ fill }) => fill)
  const undo = () => userEvent.click(screen.getByRole('button', { name: 'Desfazer desenho' }))
  const addShape = screen.getByRole('button', { name: 'Elipse' }).last()
  await userEvent.click(addShape)
  await userEvent.click(addShape)
  // Simulate a save, which loads the same shapes again as new objects.
  replace(structuredClone(content))
  await undo()
  // Reloading equal shapes must keep the undo history, so this undo still takes back the second
  // ellipse.
  expect(fills()).toEqual(['#2bb5a0'])
  const theirs = { kind: 'rect' as const, x: 0, y: 0, w: 2, h: 2, fill: '#111111' }
  replace({ elements: [{ ...element, shapes: [theirs] }] })
  // Wait until the editor shows the other operator's shape. An undo before that would still act on
  // the old history.
  await expect.element(screen.getByRole('button', { name: '1 · Retângulo' })).toBeVisible()
  await undo()
  expect(fills()).toEqual(['#111111'])
  await userEvent.click(addShape)
  // The history starts again from the loaded shape, so this takes back the added ellipse and goes
  // no further.
  await undo()
  expect(fills()).toEqual(['#111111'])
})

test('typed text stays with its shape or event, even if tapping another one leaves the focus in the field', async () => {
  const shapes = [4, 8].map((x) => ({ kind: 'rect' as const, x, y: 0, w: 2, h: 2, fill: '#111111' }))
  const drawing = await openElement({ ...newContentEntry('enemy', 'custom_1'), shapes })
  await userEvent.fill(drawing.getByLabelText('Forma x'), '6')
  // The field keeps the focus, so no blur event stores the typed number before the selection
  // changes. It must still go to the first shape, and the field must then show the 8 of the
  // second.
  await tapWithoutFocus(drawing.getByRole('button', { name: '2 · Retângulo' }))
  await expect.element(drawing.getByLabelText('Forma x')).toHaveValue('8')
  expect(content.elements![0]!.shapes.map(({ x }) => x)).toEqual([6, 8])
  // Deletes both shapes while a number is still being typed. The number belongs to the deleted
  // shape and must not bring it back or reach the other one.
  for (const typed of ['1', '2']) {
    await userEvent.fill(drawing.getByLabelText('Forma x'), typed)
    await tapWithoutFocus(drawing.getByRole('button', { name: 'Excluir forma' }))
    await longerThanDoublePress()
  }
  expect(content.elements![0]!.shapes).toEqual([])
  // Removed first, so that the farm editor is alone on the page.
  await drawing.unmount()

  const farmEvents = ['Natal', 'Carnaval'].map((name) => ({ ...newFarmEvent(0), id: name, name }))
  const farm = await render(
    <Studio start={{ farmEvents }}>{(props) => <FarmPaletteEditor {...props} />}</Studio>,
  )
  await userEvent.click(farm.getByRole('button', { name: /^Natal/ }))
  await userEvent.fill(farm.getByLabelText('Nome do evento'), 'Páscoa')
  await tapWithoutFocus(farm.getByRole('button', { name: /^Carnaval/ }))
  await expect.element(farm.getByLabelText('Nome do evento')).toHaveValue('Carnaval')
  expect(content.farmEvents!.map(({ name }) => name)).toEqual(['Páscoa', 'Carnaval'])
})

test('numbers that are still being typed count for the next press on the board', async () => {
  const shapes = [4, 20].map((x) => ({ kind: 'rect' as const, x, y: 0, w: 10, h: 10, fill: '#111111' }))
  const screen = await openElement({ ...newContentEntry('enemy', 'custom_1'), shapes })
  const board = screen.getByLabelText('Prancheta vetorial')
  await userEvent.fill(screen.getByLabelText('Espessura do traço'), '5')
  // Draws a path in the middle of the board, which must already have the stroke width that is
  // still being typed.
  await userEvent.click(board)
  await userEvent.click(screen.getByRole('button', { name: 'Selecionar e mover' }))
  await userEvent.click(screen.getByRole('button', { name: '1 · Retângulo' }))
  await userEvent.fill(screen.getByLabelText('Forma w'), '6')
  // A hundred pixels are about 10 units here, so the drag begins near 25,5, inside the second
  // rectangle, and moves it down by 10.
  await userEvent.dragAndDrop(board, board, {
    sourcePosition: { x: 250, y: 50 },
    targetPosition: { x: 250, y: 150 },
  })
  // The typed width belongs to the first rectangle, although the press selects the second one,
  // which must keep its width of 10.
  const expected = [
    { w: 6, y: 0 },
    { w: 10, y: expect.closeTo(10, 0) },
    { kind: 'path', stroke: 5 },
  ]
  expect(content.elements![0]!.shapes).toMatchObject(expected)
})

test('a double press creates one element, and a later press another', async () => {
  const screen = await render(
    <Studio start={{}}>
      {({ content: b, updateBuilder }) => <ElementsEditor b={b} upB={updateBuilder} onPixel={() => {}} />}
    </Studio>,
  )
  const create = screen.getByRole('button', { name: 'Criar novo' })
  await userEvent.dblClick(create)
  expect(content.elements).toHaveLength(1)
  await longerThanDoublePress()
  await userEvent.click(create)
  expect(content.elements).toHaveLength(2)
})

test('quick taps on two buttons create two shapes, and a double press deletes one of them', async () => {
  const screen = await openElement(newContentEntry('enemy', 'custom_1'))
  for (const name of ['Retângulo', 'Elipse']) await userEvent.click(screen.getByText(name, { exact: true }))
  expect(content.elements![0]!.shapes).toMatchObject([{ kind: 'rect' }, { kind: 'ellipse' }])
  // After the first press, the button would delete the remaining rectangle, so the second press
  // has to be ignored.
  await userEvent.dblClick(screen.getByRole('button', { name: 'Excluir forma' }))
  expect(content.elements![0]!.shapes).toMatchObject([{ kind: 'rect' }])
})

test('a creation that is put on replaces one that is no longer in the list', async () => {
  // The hero already wears a creation whose id isn't among the elements. The button must still
  // offer to put the new one on, and taking that off must not bring the old one back.
  setStudioTry({ id: 'custom_2', name: 'Antiga', art: dot(0, '#111111') })
  const screen = await openElement(newContentEntry('item', 'custom_1'), { custom_1: dot(0, '#222222') })
  await userEvent.click(screen.getByRole('button', { name: 'Vestir no meu coelho' }))
  await longerThanDoublePress()
  await userEvent.click(screen.getByRole('button', { name: 'Tirar do meu coelho' }))
  await expect.element(screen.getByRole('button', { name: 'Vestir no meu coelho' })).toBeVisible()
  expect(getStudioTry()).toBeNull()
})

test('deleting an element that may have been sold keeps its picture', async () => {
  // A real dialog would block the page, so the question is answered with yes.
  vi.spyOn(window, 'confirm').mockReturnValue(true)
  const imported = { ...newContentEntry('item', 'custom_1'), forSale: true }
  const screen = await openElement(imported, { custom_1: dot(0, '#111111') })
  // The element is no longer for sale when it is deleted, but it was before. Players may own it,
  // so its drawing has to stay under its id.
  await userEvent.click(screen.getByLabelText(/À venda/))
  await userEvent.click(screen.getByRole('button', { name: 'Excluir elemento' }))
  expect(content).toEqual({ elements: [], sprites: { custom_1: dot(0, '#111111') } })
})

test('keeps a typed price, in whole carrots, if the next click chooses a colour', async () => {
  const screen = await openElement(newContentEntry('fur', 'custom_1'))
  // Written the Brazilian way, with a dot for thousands and a comma for decimals: 1199.5, which is
  // rounded to 1200.
  await userEvent.fill(screen.getByLabelText('Preço (cenouras)'), '1.199,5')
  // Moves on without confirming the price. Both changes must end up in the same element, neither
  // overwriting the other.
  await userEvent.fill(screen.getByLabelText('Luz', { exact: true }), '#123456')
  expect(content.elements![0]).toMatchObject({ price: 1200, fur: { L: '#123456' } })
})
