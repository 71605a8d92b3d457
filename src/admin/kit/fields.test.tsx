import { useState } from 'react'
import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { DigitsInput, NumberInput, TextInput } from './fields.tsx'
import { SaveBar } from './SaveBar.tsx'

function Digits({ onChange }: { onChange: (value: number | undefined) => void }) {
  const [value, setValue] = useState<number | undefined>(7)
  const handleChange = (next: number | undefined) => {
    onChange(next)
    setValue(next)
  }
  return <DigitsInput value={value} onChange={handleChange} />
}

test('reports digits as they are typed, and undefined for an empty field', async () => {
  const change = vi.fn()
  const screen = await render(<Digits onChange={change} />)
  const field = screen.getByRole('textbox')
  await userEvent.fill(field, '007')
  await expect.element(field).toHaveValue('007')
  await userEvent.fill(field, '1a2')
  await expect.element(field).toHaveValue('12')
  await userEvent.fill(field, '')
  expect(change.mock.calls.flat()).toEqual([7, 12, undefined])
})

test('reports a number when its field loses the focus', async () => {
  const change = vi.fn()
  const screen = await render(<NumberInput value={100} onChange={change} />)
  const field = screen.getByRole('textbox')
  await userEvent.fill(field, '6')
  await userEvent.type(field, '0')
  expect(change).not.toHaveBeenCalled()
  await userEvent.tab()
  expect(change.mock.calls).toEqual([[60]])
  for (const typed of ['1.500', '0,5', '2.5']) {
    await userEvent.fill(field, typed)
    await userEvent.tab()
  }
  expect(change.mock.calls.splice(1)).toEqual([[1500], [0.5], [2.5]])
  await userEvent.fill(field, 'abc')
  await userEvent.tab()
  await expect.element(field).toHaveValue('100')
  expect(change).toHaveBeenCalledTimes(1)
})

test('a date without its time disappears, since the field has no value', async () => {
  const screen = await render(
    <TextInput type="datetime-local" aria-label="Até" value="" onChange={() => {}} />,
  )
  const field = screen.getByLabelText('Até')
  await userEvent.click(field)
  await userEvent.keyboard('01012031')
  await expect.element(field).toBeInvalid()
  // As when another window gets the focus, where the operator may look up the time.
  field.element().dispatchEvent(new FocusEvent('focusout', { bubbles: true }))
  await expect.element(field).toBeInvalid()
  await userEvent.click(document.body)
  await expect.element(field).toBeValid()
})

function SavedForm({ onPress }: { onPress: () => void }) {
  const [status, setStatus] = useState('Salvo')
  return (
    <>
      <SaveBar title="" status={status}>
        {null}
      </SaveBar>
      <NumberInput value={1} onChange={() => setStatus('')} />
      <button type="button" onClick={onPress}>
        Restaurar
      </button>
    </>
  )
}

test('a press reaches its button, even if it also commits a field and so clears the status', async () => {
  const press = vi.fn()
  const screen = await render(<SavedForm onPress={press} />)
  await userEvent.fill(screen.getByRole('textbox'), '2')
  await userEvent.click(screen.getByRole('button'))
  expect(press).toHaveBeenCalledOnce()
})
