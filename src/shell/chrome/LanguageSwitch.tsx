import { useAddressBarPath, useI18n } from '#shell/i18n.tsx'
import { LanguageFlag } from '#shell/kit/LanguageFlag.tsx'
import { languageOptions, languageTags, localizePath } from '#shell/languages.ts'

export function LanguageSwitch() {
  const { lang, setLang, t } = useI18n()
  const path = useAddressBarPath()
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset is for form controls, and these are links
    <div role="group" aria-label={t('lang')} className="flex min-w-0 items-center">
      {languageOptions.map(({ id, label }) => (
        <a
          key={id}
          href={localizePath(path, id)}
          hrefLang={languageTags[id]}
          aria-current={id === lang ? 'true' : undefined}
          title={label}
          onClick={(event) => {
            event.preventDefault()
            setLang(id)
          }}
          className={`grid h-9 w-8 place-items-center sm:w-9 rounded-xl transition ${
            id === lang ? 'bg-soft' : 'opacity-55 grayscale-[40%] hover:opacity-100 hover:grayscale-0'
          }`}
        >
          <LanguageFlag lang={id} />
          <span className="sr-only">{label}</span>
        </a>
      ))}
    </div>
  )
}
