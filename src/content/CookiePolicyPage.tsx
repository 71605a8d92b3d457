/*
 * Shows the cookie policy and, below it, the visitor's choices. The choices pass through
 * `shownConsent`, which lives outside the components: stored consent is read into it on mount, the
 * boxes change it, and the button writes it back to storage. Until that last step, a change exists
 * only on screen.
 */
import { type ReactNode, useLayoutEffect, useState } from 'react'
import { readConsent, shownConsent, writeConsent } from '#shell/consent.ts'
import { LocalizedText, useI18n } from '#shell/i18n.tsx'
import { Card } from '#shell/kit/Card.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { PageSection } from '#shell/kit/PageSection.tsx'
import { PrimaryButton } from '#shell/kit/PillButtons.tsx'
import { trilingual } from '#shell/languages.ts'
import { useObservable } from '#shell/useObservable.ts'
import { cookieKinds, cookieSections } from './policies/cookies.data.ts'
import { TextSections } from './TextSections.tsx'

const title = trilingual('Política de cookies', 'Cookie policy', 'Política de cookies')
const intro = trilingual(
  'Você escolhe o que permitir.',
  'You choose what to allow.',
  'Tú eliges qué permitir.',
)

export function CookiePolicyPage() {
  const { tr } = useI18n()
  return (
    <>
      <PageHeader eyebrow="Cookies" title={tr(title)}>
        <p>{tr(intro)}</p>
      </PageHeader>
      <PageSection className="prose-qx">
        <TextSections sections={cookieSections} />
      </PageSection>
      <PageSection className="pb-16">
        <Choices />
      </PageSection>
    </>
  )
}

/** Shows the visitor's cookie consent and lets them change it. Changes are stored only when they press the button. */
function Choices() {
  const { tr } = useI18n()
  // Subscribing to the shared value, rather than copying it into local state, lets a choice made
  // in the banner or in another tab appear here at once, in place of unsaved changes.
  const consent = useObservable(shownConsent)
  // Affects only the button's label. It is set after a write for which `writeConsent` returned a
  // truthy result; otherwise the label stays as it was.
  const [isSaved, setSaved] = useState(false)
  // Not `useEffect`: a press just after hydration could come first, and store the initial choices.
  useLayoutEffect(() => shownConsent.set(readConsent()), [])
  // Each box passes only its own field to `change`, so that the other choice is kept: unticking
  // ads sends `{ ads: false }` and leaves analytics alone. The button reads `view()` at the moment
  // of the press, not the `consent` of the last render.
  return (
    <Card>
      <div className="divide-y">
        <Choice isAllowed isFixed>
          {tr(cookieKinds.needed)}
        </Choice>
        <Choice isAllowed={consent.analytics} onChange={(analytics) => shownConsent.change({ analytics })}>
          {tr(cookieKinds.analytics)}
        </Choice>
        <Choice isAllowed={consent.ads} onChange={(ads) => shownConsent.change({ ads })}>
          {tr(cookieKinds.ads)}
        </Choice>
      </div>
      <PrimaryButton
        className="mt-5 w-full sm:w-auto"
        onClick={() => writeConsent(shownConsent.view()) && setSaved(true)}
      >
        {isSaved ? (
          <LocalizedText pt="Preferências salvas" en="Preferences saved" es="Preferencias guardadas" />
        ) : (
          <LocalizedText pt="Salvar preferências" en="Save preferences" es="Guardar preferencias" />
        )}
      </PrimaryButton>
    </Card>
  )
}

/**
 * A controlled checkbox: a click only reports the wanted value, and the tick moves once the parent
 * passes it back as `isAllowed`.
 */
function Choice({
  isAllowed,
  isFixed,
  onChange,
  children,
}: {
  isAllowed: boolean
  /**
   * Disables the box. Such a choice needs no `onChange`, as for the necessary cookies, which are
   * always shown as allowed.
   */
  isFixed?: boolean
  onChange?: (isAllowed: boolean) => void
  children: ReactNode
}) {
  // The label encloses the input, so a press on the text toggles the box too, and the text becomes
  // its accessible name.
  return (
    <label className="flex min-h-14 items-center justify-between gap-4 font-semibold not-has-disabled:cursor-pointer">
      {children}
      <input
        type="checkbox"
        checked={isAllowed}
        disabled={isFixed}
        onChange={(event) => onChange?.(event.target.checked)}
        className="tick-box"
      />
    </label>
  )
}
