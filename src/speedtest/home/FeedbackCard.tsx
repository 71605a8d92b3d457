import { useRef, useState } from 'react'
import { getPlayerId } from '#game/account/ownPlayerId.ts'
import { insertAnonymously } from '#shell/backend.ts'
import { useI18n } from '#shell/i18n.tsx'
import { Notice } from '#shell/kit/Notice.tsx'
import { PrimaryButton } from '#shell/kit/PillButtons.tsx'
import { usePanelFocus } from '#shell/kit/stages.ts'
import { trilingual } from '#shell/languages.ts'
import { withTimeout } from '#shell/network.ts'
import { localStore } from '#shell/storage.ts'

const sentKey = 'zq_feedback_sent'
const maxCommentLength = 1000
const faces = ['😞', '🙁', '😐', '🙂', '😍']

const questions = [
  {
    column: 'test_rating',
    text: trilingual(
      'O teste mediu bem a sua conexão?',
      'Did the test measure your connection well?',
      '¿La prueba midió bien tu conexión?',
    ),
  },
  {
    column: 'site_rating',
    text: trilingual(
      'O que achou do visual e da facilidade do site?',
      "How do you like the site's look and ease of use?",
      '¿Qué te parecen el diseño y la facilidad del sitio?',
    ),
  },
  {
    column: 'game_rating',
    text: trilingual(
      'O que achou do Zorbo Climb?',
      'What did you think of Zorbo Climb?',
      '¿Qué te pareció Zorbo Climb?',
    ),
  },
] as const

const commentStep = questions.length
const thanksStep = commentStep + 1

const texts = {
  title: trilingual('Avalie o ZorboTest', 'Rate ZorboTest', 'Califica ZorboTest'),
  notPlayed: trilingual('Ainda não joguei', "Haven't played yet", 'Aún no he jugado'),
  comment: trilingual('Observações (opcional)', 'Comments (optional)', 'Comentarios (opcional)'),
  send: trilingual('Enviar', 'Send', 'Enviar'),
  refused: trilingual(
    'Não foi possível enviar. Sua resposta continua aqui: tente de novo.',
    'We couldn’t send it. Your answer is still here, so try again.',
    'No se pudo enviar. Tu respuesta sigue aquí: inténtalo de nuevo.',
  ),
  thanks: trilingual('Obrigado pela sua opinião!', 'Thanks for your feedback!', '¡Gracias por tu opinión!'),
}

type Ratings = Partial<Record<(typeof questions)[number]['column'], number | null>>

/** Asks for three ratings and an optional comment, unless this browser has already sent some. */
export function FeedbackCard({ className = '' }: { className?: string }) {
  const { lang, tr } = useI18n()
  const [wanted] = useState(() => localStore.read(sentKey) !== '1')
  const [step, setStep] = useState(0)
  const [ratings, setRatings] = useState<Ratings>({})
  const [comment, setComment] = useState('')
  const [delivery, setDelivery] = useState<'sending' | 'refused'>()
  const request = useRef<Promise<void>>(undefined)
  const panel = usePanelFocus(step)
  if (!wanted) return null

  const card = `rounded-2xl border bg-card p-4 text-center outline-none ${className}`
  if (step === thanksStep) {
    return (
      <p ref={panel} tabIndex={-1} role="status" className={`${card} font-semibold`}>
        {tr(texts.thanks)}
      </p>
    )
  }

  function send() {
    if (delivery === 'sending') return
    setDelivery('sending')
    // After the timeout, the answers may still arrive. So sending them again only waits for the same request: another
    // one could store them twice.
    request.current ??= store().finally(() => {
      request.current = undefined
    })
    withTimeout(request.current).catch(() => setDelivery('refused'))
  }

  async function store() {
    const row = {
      ...ratings,
      comment: comment.trim().slice(0, maxCommentLength) || null,
      lang,
      player_id: await getPlayerId(),
    }
    const stored = await insertAnonymously('site_feedback', row)
    // If sending fails, the card keeps its answers, so that the visitor can try again.
    if (!stored) return setDelivery('refused')
    localStore.write(sentKey, '1')
    setStep(thanksStep)
  }

  const question = questions[step]
  const rate = (rating: number | null) => () => {
    if (question) setRatings({ ...ratings, [question.column]: rating })
    setStep(step + 1)
  }
  return (
    <section ref={panel} tabIndex={-1} aria-label={tr(texts.title)} className={card}>
      <div className="flex items-center justify-between text-sm">
        <span className="font-semibold">⭐ {tr(texts.title)}</span>
        <span className="text-muted tabular-nums">
          {step + 1}/{thanksStep}
        </span>
      </div>
      {question ? (
        // The next question has the same buttons, and the last one has another below them.
        <div data-quick-presses="one">
          <p aria-live="polite" className="mt-3 font-semibold">
            {tr(question.text)}
          </p>
          <div className="mt-3 flex justify-center gap-2">
            {faces.map((face, index) => (
              <button
                key={face}
                type="button"
                aria-label={`${index + 1}/5`}
                onClick={rate(index + 1)}
                className="grid size-12 place-items-center rounded-full bg-soft text-2xl transition hover:scale-110 active:scale-95"
              >
                {face}
              </button>
            ))}
          </div>
          {question.column === 'game_rating' && (
            <button
              type="button"
              onClick={rate(null)}
              className="mt-3 min-h-9 text-sm text-muted underline underline-offset-4 hover:text-primary"
            >
              {tr(texts.notPlayed)}
            </button>
          )}
        </div>
      ) : (
        <>
          <textarea
            rows={3}
            maxLength={maxCommentLength}
            value={comment}
            onChange={(event) => setComment(event.target.value)}
            placeholder={tr(texts.comment)}
            aria-label={tr(texts.comment)}
            className="mt-3 w-full rounded-xl border bg-background p-3"
          />
          {/* Not `disabled`, which would take the focus from the button. */}
          <PrimaryButton
            className="mt-2 w-full aria-disabled:opacity-50"
            aria-disabled={delivery === 'sending'}
            onClick={send}
          >
            {tr(texts.send)}
          </PrimaryButton>
          {delivery === 'refused' && (
            <Notice role="alert" className="mt-2 text-sm font-semibold text-rating-1">
              {tr(texts.refused)}
            </Notice>
          )}
        </>
      )}
    </section>
  )
}
