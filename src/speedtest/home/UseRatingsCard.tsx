import { metricNames, type ProfileRating, profileNames, ratingLabels } from '#engine/ratings.ts'
import { useI18n } from '#shell/i18n.tsx'
import { Card } from '#shell/kit/Card.tsx'
import { PrimaryButton } from '#shell/kit/PillButtons.tsx'
import { trilingual } from '#shell/languages.ts'

const texts = {
  title: trilingual('Para você', 'For you', 'Para ti'),
  noData: trilingual('Dados insuficientes', 'Not enough data', 'Datos insuficientes'),
  retry: trilingual('Testar de novo', 'Test again', 'Probar de nuevo'),
  why: trilingual(
    'Por que recebi essa avaliação?',
    'Why did I get this rating?',
    '¿Por qué recibí esta evaluación?',
  ),
  weakest: trilingual(
    'o fator que mais pesou foi',
    'the factor that weighed most was',
    'el factor que más pesó fue',
  ),
  allExcellent: trilingual(
    'Todos os fatores medidos ficaram em faixas excelentes.',
    'All measured factors were in excellent ranges.',
    'Todos los factores medidos quedaron en rangos excelentes.',
  ),
  partial: trilingual(
    'Algumas métricas não puderam ser medidas, então a avaliação é parcial.',
    "Some metrics couldn't be measured, so the rating is partial.",
    'Algunas métricas no pudieron medirse, así que la evaluación es parcial.',
  ),
}

export function UseRatingsCard({
  ratings,
  onRetry,
}: {
  ratings: readonly ProfileRating[]
  onRetry: () => void
}) {
  const { lang, tr } = useI18n()
  const nameOf = ({ id, label }: ProfileRating) => profileNames[lang][id] ?? label
  const explained = ratings.filter(({ weakest }) => weakest !== null)
  const isJudged = ratings.some(({ level }) => level !== null)
  return (
    <Card>
      <h3 className="text-xl">{tr(texts.title)}</h3>
      <ul className="mt-3 divide-y">
        {ratings.map((rating) => (
          <li key={rating.id} className="flex items-center justify-between gap-3 py-3">
            <span className="font-semibold">
              <span aria-hidden="true" className="mr-2 text-lg">
                {rating.emoji}
              </span>
              {nameOf(rating)}
            </span>
            {rating.level === null ? (
              <span className="text-right text-muted">{tr(texts.noData)}</span>
            ) : (
              <span
                className="flex items-center gap-2 font-semibold"
                style={{ color: `var(--rating-${rating.level})` }}
              >
                <span aria-hidden="true" className="size-2.5 rounded-full bg-current" />
                {ratingLabels[lang][rating.level]}
              </span>
            )}
          </li>
        ))}
      </ul>
      <PrimaryButton className="mt-4 w-full" onClick={onRetry}>
        ↻ {tr(texts.retry)}
      </PrimaryButton>
      <details className="mt-4">
        <summary className="cursor-pointer py-1 font-semibold text-primary">{tr(texts.why)}</summary>
        <ul className="mt-2 space-y-1.5 text-muted">
          {explained.map((rating) => (
            <li key={rating.id}>
              {rating.emoji} {nameOf(rating)}: {tr(texts.weakest)}{' '}
              <strong className="text-foreground">
                {rating.weakest && metricNames[lang][rating.weakest]}
              </strong>
              .
            </li>
          ))}
          {isJudged && explained.length === 0 && <li>{tr(texts.allExcellent)}</li>}
        </ul>
        {ratings.some(({ partial }) => partial) && <p className="mt-2 text-muted">{tr(texts.partial)}</p>}
      </details>
    </Card>
  )
}
