import { type ComponentProps, type ReactNode, useEffect, useRef, useState } from 'react'
import { type Lang, type LocalizedString, languages } from '#shell/languages.ts'
import { askBeforeLeaving } from '#shell/leaveQuestion.ts'
import { parseNumber } from './parseNumber.ts'

/** The look of entries that players don't see: pale, but still legible. */
export const fadedClasses = 'border-dashed text-muted [&_canvas]:opacity-40'

const look = 'w-full min-w-0 rounded-xl border bg-background px-3 py-2 placeholder:text-muted/70'

export function TextField({ className = '', ...attributes }: ComponentProps<'input'>) {
  return <input type="text" {...attributes} className={`${look} min-h-10 ${className}`} />
}

/** A text field that reports its value on blur or Enter, and shows exactly what was typed until then. */
export function TextInput({
  value,
  onChange,
  ...attributes
}: Omit<ComponentProps<'input'>, 'value' | 'onChange'> & {
  value: string
  onChange: (text: string) => void
}) {
  const [typed, setTyped] = useState<string | null>(null)
  const field = useRef<HTMLInputElement>(null)
  const isTyping = typed !== null
  const isUnreported = isTyping && typed !== value
  function finish() {
    if (isUnreported) onChange(typed)
    setTyped(null)
    // Browsers keep showing a date without its time, although the field's value is then empty. If only another window
    // has the focus, the field is still the active element, and the operator may return to type the time.
    if (field.current !== document.activeElement && field.current?.validity.badInput) field.current.value = ''
  }
  // Blur the field on every click outside it. Some browsers keep the focus in a field when a button is tapped, but the
  // button's action needs the new text.
  useEffect(() => {
    if (!isTyping) return
    const leave = ({ target }: MouseEvent) => {
      if (target !== field.current) field.current?.blur()
    }
    window.addEventListener('click', leave, true)
    return () => window.removeEventListener('click', leave, true)
  }, [isTyping])
  // Ask before the page is left, for example by a reload, while the field contains text that `onChange` hasn't
  // received.
  useEffect(() => (isUnreported ? askBeforeLeaving(() => true) : undefined), [isUnreported])
  return (
    <TextField
      ref={field}
      {...attributes}
      value={typed ?? value}
      onChange={(event) => setTyped(event.target.value)}
      onBlur={finish}
      onKeyDown={(event) => event.key === 'Enter' && finish()}
    />
  )
}

/** A field for whole numbers that reports every change, and undefined when it is empty. */
export function DigitsInput({
  value,
  emptyMeans,
  onChange,
  ...attributes
}: Omit<ComponentProps<'input'>, 'value' | 'onChange'> & {
  value?: number
  /** The number that an empty field stands for, shown as its placeholder. */
  emptyMeans?: number
  onChange: (value: number | undefined) => void
}) {
  const formatted = value === emptyMeans ? '' : textOf(value)
  const [text, setText] = useState(formatted)
  // Keep what was typed if it means the same number, such as 007.
  const shown = (numberOf(text) ?? emptyMeans) === value ? text : formatted
  return (
    <TextField
      inputMode="numeric"
      maxLength={12}
      placeholder={textOf(emptyMeans)}
      {...attributes}
      value={shown}
      onChange={(event) => {
        const digits = event.target.value.replace(/\D/g, '')
        setText(digits)
        onChange(numberOf(digits))
      }}
    />
  )
}

function textOf(value: number | undefined): string {
  return value === undefined ? '' : String(value)
}

function numberOf(text: string): number | undefined {
  return text === '' ? undefined : Number(text)
}

/** A number field that reports its value on blur or Enter, so that typing 60 doesn't report a 6 first. */
export function NumberInput({
  value,
  onChange,
  ...attributes
}: Omit<ComponentProps<'input'>, 'value' | 'onChange'> & {
  value: number
  /** Called with 0 if the field is empty. */
  onChange: (value: number) => void
}) {
  const reportNumber = (typed: string) => {
    const number = parseNumber(typed)
    if (Number.isFinite(number) && number !== value) onChange(number)
  }
  return (
    <TextInput
      inputMode="decimal"
      maxLength={12}
      {...attributes}
      value={String(value).replace('.', ',')}
      onChange={reportNumber}
    />
  )
}

export function SliderInput({
  onChange,
  ...attributes
}: Omit<ComponentProps<'input'>, 'type' | 'className' | 'onChange'> & { onChange: (value: number) => void }) {
  return (
    <input
      {...attributes}
      type="range"
      className="accent-primary"
      onChange={(event) => onChange(event.target.valueAsNumber)}
    />
  )
}

/** Fields for texts that replace the game's defaults. An empty field shows the default as its placeholder. */
export function TrilingualFields({
  base,
  value,
  onChange,
  area = false,
}: {
  base: LocalizedString
  value?: Partial<LocalizedString>
  onChange: (value: Partial<LocalizedString>) => void
  area?: boolean
}) {
  const fieldProps = (lang: Lang) => ({
    'aria-label': lang,
    placeholder: base[lang],
    maxLength: maxTextLength,
    value: value?.[lang] ?? '',
    onChange: (event: { target: { value: string } }) => onChange({ ...value, [lang]: event.target.value }),
  })
  return (
    <div className="grid gap-2 sm:grid-cols-3">
      {languages.map((lang) =>
        area ? (
          <textarea key={lang} rows={2} {...fieldProps(lang)} className={`${look} min-h-16`} />
        ) : (
          <TextField key={lang} {...fieldProps(lang)} />
        ),
      )}
    </div>
  )
}

/** The maximum length of a translated text, in characters. Backups with longer texts are rejected. */
const maxTextLength = 6000

export function CheckField({
  checked,
  onChange,
  children,
}: {
  checked: boolean
  onChange: (checked: boolean) => void
  children: ReactNode
}) {
  return (
    <label className="flex min-h-10 items-center gap-2.5">
      <input
        type="checkbox"
        className="size-5 shrink-0 accent-primary"
        checked={checked}
        onChange={(event) => onChange(event.target.checked)}
      />
      {children}
    </label>
  )
}
