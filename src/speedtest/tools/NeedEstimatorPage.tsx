/*
 * Asks how a household uses the internet and recommends a plan speed. Two tables describe the
 * questions, and their keys name the fields of a single answers object, so one update function
 * serves all the controls. Nothing is estimated until the button is pressed for the first time.
 * From then on the estimate is worked out from the current answers at each render, so it follows
 * later changes without another press. The number of presses is passed along too, to tell the
 * scrolling hook about a new press.
 */
import { Link } from '@tanstack/react-router'
import { useState } from 'react'
import { LocalizedText, useI18n } from '#shell/i18n.tsx'
import { Button } from '#shell/kit/Button.tsx'
import { Card } from '#shell/kit/Card.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { PageSection } from '#shell/kit/PageSection.tsx'
import { PrimaryButton } from '#shell/kit/PillButtons.tsx'
import { useScrollToElement } from '#shell/kit/scrollToElement.ts'
import { TestCta } from '#shell/kit/TestCta.tsx'
import { trilingual } from '#shell/languages.ts'
import { trackEvent } from '#shell/reporting/actions.ts'
import { estimateNeed, type HouseholdAnswers } from './needEstimate.ts'
import { ToolGuide } from './ToolGuide.tsx'

/**
 * The questions answered with a number, in the order shown. The lowest value is 0 for all of them,
 * and max is the highest that the plus button allows. "as const" keeps each key as a literal type,
 * so TypeScript knows that answers[key] is a number here. A new entry needs a numeric field of the
 * same name in HouseholdAnswers and in the starting answers.
 */
const counters = [
  { key: 'people', max: 12, label: trilingual('Pessoas na casa', 'People at home', 'Personas en casa') },
  {
    key: 'devices',
    max: 40,
    label: trilingual('Aparelhos conectados', 'Connected devices', 'Dispositivos conectados'),
  },
  {
    key: 'streams',
    max: 8,
    label: trilingual(
      'Telas assistindo vídeo ao mesmo tempo',
      'Screens watching video at the same time',
      'Pantallas viendo video al mismo tiempo',
    ),
  },
] as const

/**
 * The yes-or-no questions, drawn after the counters. They are a separate list because their keys
 * must lead to booleans, which the checkboxes take directly as their checked value.
 */
const choices = [
  { key: 'k4', label: trilingual('Assistem em 4K?', 'Watch in 4K?', '¿Ven en 4K?') },
  {
    key: 'games',
    label: trilingual('Alguém joga online?', 'Does anyone game online?', '¿Alguien juega en línea?'),
  },
  { key: 'office', label: trilingual('Home office?', 'Remote work?', '¿Teletrabajo?') },
  {
    key: 'calls',
    label: trilingual('Videochamadas frequentes?', 'Frequent video calls?', '¿Videollamadas frecuentes?'),
  },
  {
    key: 'downloads',
    label: trilingual(
      'Baixam jogos ou arquivos grandes?',
      'Download games or large files?',
      '¿Descargan juegos o archivos grandes?',
    ),
  },
] as const

/**
 * What the form shows at first, and what gets estimated if the visitor presses the button straight
 * away: two people, six devices, one screen and frequent video calls. The type requires a value
 * for each field, so no control starts without one. Numbers here should stay within 0 and the
 * counter's max, because the limits are applied only when a button is pressed.
 */
const firstAnswers: HouseholdAnswers = {
  people: 2,
  devices: 6,
  streams: 1,
  k4: false,
  games: false,
  office: false,
  calls: true,
  downloads: false,
}

/**
 * Shared by all the counters. Each button joins one of these words to its question, as in
 * "Decrease People at home", because the bare − and + signs would sound the same in every row.
 */
const decrease = trilingual('Diminuir', 'Decrease', 'Disminuir')
const increase = trilingual('Aumentar', 'Increase', 'Aumentar')

/**
 * Holds no answers itself. They live in the form below, so they are lost when the visitor leaves
 * the page.
 */
export function NeedEstimatorPage() {
  const { tr } = useI18n()
  return (
    <>
      <PageHeader
        eyebrow={tr(trilingual('Estimativa', 'Estimate', 'Estimación'))}
        title={tr(
          trilingual('Qual internet eu preciso?', 'What internet do I need?', '¿Qué internet necesito?'),
        )}
      >
        <p>
          <LocalizedText
            pt="Conte como sua casa usa a internet e calculamos uma faixa recomendada."
            en="Tell us how your home uses the internet and we'll calculate a recommended range."
            es="Cuéntanos cómo usa internet tu casa y calculamos un rango recomendado."
          />
        </p>
      </PageHeader>
      <PageSection>
        <Estimator />
      </PageSection>
      <PageSection className="prose-qx">
        <p>
          <LocalizedText pt="Já tem internet?" en="Already have internet?" es="¿Ya tienes internet?" />{' '}
          <Link to="/">
            <LocalizedText pt="Faça o teste" en="Run the test" es="Haz la prueba" />
          </Link>{' '}
          <LocalizedText
            pt="para ver se ela entrega isso na prática, e leia"
            en="to see if it delivers this in practice, and read"
            es="para ver si cumple en la práctica, y lee"
          />{' '}
          <Link to="/guias/$slug" params={{ slug: 'quantos-mbps-para-netflix-4k' }}>
            <LocalizedText
              pt="quantos Mbps para Netflix 4K"
              en="how many Mbps for Netflix 4K"
              es="cuántos Mbps para Netflix 4K"
            />
          </Link>
          .
        </p>
      </PageSection>
      <ToolGuide id="plan" />
      <PageSection className="pb-16">
        <TestCta />
      </PageSection>
    </>
  )
}

/**
 * Draws both lists from the tables above and owns the answers. The estimate gets them as a prop
 * and can't change them.
 */
function Estimator() {
  const { tr } = useI18n()
  const [answers, setAnswers] = useState(firstAnswers)
  // A count instead of a flag, because it has two uses: above 0 it reveals the estimate, and its
  // changing value marks each new press.
  const [presses, setPresses] = useState(0)
  // Merges one changed answer into the latest state and leaves the others as they were. change({
  // streams: 2 }) gives a new object in which just streams differs, and firstAnswers itself is
  // never modified.
  const change = (answer: Partial<HouseholdAnswers>) => setAnswers((before) => ({ ...before, ...answer }))
  // The counter buttons stay enabled at the limits, where pressing them has no effect: with 8
  // screens, Math.min(8, 9) is 8 again, and at 0, Math.max(0, -1) is 0. All three counts can
  // therefore reach 0, people included, and estimateNeed has to cope with that. The live region
  // around the estimate is on the page before the estimate is, so that a screen reader can notice
  // the text being added.
  return (
    <Card>
      <div className="divide-y">
        {counters.map(({ key, max, label }) => (
          <div key={key} className="flex items-center justify-between gap-4 py-3">
            <span className="font-semibold">{tr(label)}</span>
            <span className="flex items-center gap-2">
              <Button
                variant="outline"
                size="icon"
                aria-label={`${tr(decrease)} ${tr(label)}`}
                onClick={() => change({ [key]: Math.max(0, answers[key] - 1) })}
              >
                −
              </Button>
              <output
                aria-live="polite"
                className="w-8 text-center font-display text-lg font-semibold tabular-nums"
              >
                {answers[key]}
              </output>
              <Button
                variant="outline"
                size="icon"
                aria-label={`${tr(increase)} ${tr(label)}`}
                onClick={() => change({ [key]: Math.min(max, answers[key] + 1) })}
              >
                +
              </Button>
            </span>
          </div>
        ))}
        {choices.map(({ key, label }) => (
          <label key={key} className="flex min-h-14 cursor-pointer items-center justify-between gap-4">
            <span className="font-semibold">{tr(label)}</span>
            <input
              type="checkbox"
              checked={answers[key]}
              onChange={(event) => change({ [key]: event.target.checked })}
              className="tick-box"
            />
          </label>
        ))}
      </div>
      <PrimaryButton
        className="mt-5 w-full"
        onClick={() => {
          // Nothing is calculated here. The new count makes the form render again, and the
          // estimate is worked out during that render.
          setPresses(presses + 1)
          // Sent at each press, not just the first. The tool name tells these events apart from
          // others with the same event name.
          trackEvent('calculator_used', { tool: 'qual-internet' })
        }}
      >
        <LocalizedText pt="Calcular" en="Calculate" es="Calcular" />
      </PrimaryButton>
      <div aria-live="polite">{presses > 0 && <Estimate answers={answers} press={presses} />}</div>
    </Card>
  )
}

/**
 * Exists only after the first press. It stays mounted from then on, so changing a counter updates
 * the figures in place.
 */
function Estimate({ answers, press }: { answers: HouseholdAnswers; press: number }) {
  // Calculated again at each render instead of being stored, so the figures can't fall behind the
  // answers. The plan is a figure of its own, shown above the simultaneous use that is estimated
  // for each direction.
  const { down, up, plan } = estimateNeed(answers)
  // The hook gets the press count, not the answers. Pressing the button again gives it a new value
  // even if no answer changed, while changing an answer doesn't, so the page has no cause to move
  // while somebody is adjusting the form.
  return (
    <div
      ref={useScrollToElement<HTMLDivElement>(press)}
      className="mt-5 scroll-mb-3 rounded-2xl bg-soft p-5 text-center"
    >
      <p className="text-muted">
        <LocalizedText
          pt="Estimativa para sua casa"
          en="Estimate for your home"
          es="Estimación para tu casa"
        />
      </p>
      <p className="mt-1 font-display text-3xl font-bold">
        <LocalizedText pt="Plano de cerca de" en="A plan of about" es="Plan de cerca de" /> {plan} Mbps
      </p>
      <p className="mt-2 text-balance">
        <LocalizedText
          pt={`Uso simultâneo estimado: ~${down} Mbps de download e ~${up} Mbps de upload.`}
          en={`Estimated simultaneous use: ~${down} Mbps download and ~${up} Mbps upload.`}
          es={`Uso simultáneo estimado: ~${down} Mbps de descarga y ~${up} Mbps de subida.`}
        />
      </p>
      <p className="mt-3 text-sm text-balance text-muted">
        <LocalizedText
          pt="É uma estimativa baseada em consumos típicos, não uma garantia. Wi-Fi fraco pode limitar mais do que o plano."
          en="This is an estimate based on typical usage, not a guarantee. Weak Wi-Fi may limit you more than your plan."
          es="Es una estimación basada en consumos típicos, no una garantía. Un Wi-Fi débil puede limitar más que el plan."
        />
      </p>
    </div>
  )
}
