import { TextInput } from '#admin/kit/fields.tsx'
import { type LocalizedString, languages } from '#shell/languages.ts'

/** One text field per language. */
export function LocalizedInputs({
  label,
  value,
  maxLength,
  onChange,
}: {
  label: string
  value: LocalizedString
  maxLength: number
  onChange: (value: LocalizedString) => void
}) {
  return (
    <div className="grid w-full gap-2 sm:grid-cols-3">
      {languages.map((lang) => (
        <label key={lang} className="grid gap-1 text-sm">
          {label} {lang}
          <TextInput
            maxLength={maxLength}
            placeholder={lang.toUpperCase()}
            value={value[lang]}
            onChange={(text) => onChange({ ...value, [lang]: text })}
          />
        </label>
      ))}
    </div>
  )
}
