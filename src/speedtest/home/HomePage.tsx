import { Link } from '@tanstack/react-router'
import { homeFaq } from '#content/faq.ts'
import { AdSlotBottom } from '#shell/ads/Slot.tsx'
import { notAvailableText } from '#shell/format.ts'
import { LocalizedText, useI18n } from '#shell/i18n.tsx'
import { FaqList } from '#shell/kit/FaqList.tsx'
import { PageSection } from '#shell/kit/PageSection.tsx'
import { trilingual } from '#shell/languages.ts'
import { KnowledgeCenter } from './KnowledgeCenter.tsx'
import { SpeedTestWidget } from './SpeedTestWidget.tsx'
import { TestsHub } from './TestsHub.tsx'

export function HomePage() {
  return (
    <>
      <Hero />
      <TestsHub />
      <WhyAnswers />
      <HowItWorks />
      <KnowledgeCenter />
      <ShortFaq />
      <AdSlotBottom />
    </>
  )
}

function Hero() {
  return (
    <section className="relative overflow-clip border-b bg-[radial-gradient(90%_60%_at_50%_0%,var(--glow),transparent)]">
      {/* The introduction is hidden while a test is running or its result is shown. */}
      <div className="mx-auto max-w-2xl gutter-4 pt-[calc(var(--spacing-breath)*2)] pb-14 text-center has-data-testing:pt-breath has-data-testing:[&_[data-intro]]:hidden short:idle:grid short:idle:max-w-4xl short:idle:grid-cols-2 short:idle:items-start short:idle:gap-6 sm:gutter-6 sm:pt-air">
        <div className="short:not-in-has-data-testing:pt-[6svh]">
          <p
            data-intro
            className="text-sm font-bold tracking-[0.08em] text-primary uppercase sm:tracking-[0.14em]"
          >
            <LocalizedText
              pt="Teste de velocidade da internet"
              en="Internet speed test"
              es="Test de velocidad de internet"
            />
          </p>
          {/* `static` overrides the `absolute` in `sr-only`, which would make the page jump for readers below. */}
          <h1 className="mt-1 text-[clamp(2.25rem,min(7svh,9vw+0.4rem),3.75rem)] leading-[1.1] font-bold in-has-data-testing:sr-only in-has-data-testing:static enlarged:text-2xl">
            ZorboTest
          </h1>
          <p
            data-intro
            className="mt-[max(0.5rem,var(--spacing-breath))] font-display text-lg leading-snug font-semibold text-balance sm:text-2xl"
          >
            <LocalizedText
              pt="Sua internet entrega o que você paga?"
              en="Is your internet worth what you pay?"
              es="¿Tu internet cumple con lo que pagas?"
            />
          </p>
          <p data-intro className="mt-1 text-sm text-muted sm:text-base">
            <LocalizedText
              pt="Velocidade, ping e estabilidade."
              en="Speed, ping and stability."
              es="Velocidad, ping y estabilidad."
            />{' '}
            {/* If possible, the line breaks before this sentence, not inside it. */}
            <span className="inline-block text-balance">
              <LocalizedText
                pt="Números reais, um diagnóstico claro."
                en="Real measurements, a clear diagnosis."
                es="Mediciones reales, un diagnóstico claro."
              />
            </span>
          </p>
        </div>
        <div className="mt-[calc(var(--spacing-breath)*2)] in-has-data-testing:mt-0 short:idle:mt-2">
          <SpeedTestWidget />
        </div>
      </div>
    </section>
  )
}

function WhyAnswers() {
  return (
    <PageSection className="text-center">
      <h2 className="text-3xl">
        <LocalizedText
          pt="Números são o começo, não a resposta"
          en="Numbers are the start, not the answer"
          es="Los números son el comienzo, no la respuesta"
        />
      </h2>
      <p className="mx-auto mt-4 max-w-2xl text-lg leading-relaxed text-muted">
        <LocalizedText
          pt="Outros testes param em “300 Mbps”. O ZorboTest transforma o que mediu em respostas para o seu dia: dá para jogar online sem travar? A reunião vai congelar? A TV em 4K e os celulares funcionam juntos? E, para quem quer ir a fundo, os dados técnicos estão logo abaixo."
          en="Other tests stop at “300 Mbps”. ZorboTest turns what it measured into answers for your day: can you play online without lag? Will the meeting freeze? Can the 4K TV and the phones run together? And if you want to dig deeper, the technical data is right below."
          es="Otras pruebas se quedan en “300 Mbps”. ZorboTest convierte lo que midió en respuestas para tu día: ¿puedes jugar en línea sin cortes? ¿Se va a congelar la reunión? ¿Funcionan juntos la TV en 4K y los celulares? Y si quieres ir más a fondo, los datos técnicos están justo debajo."
        />
      </p>
    </PageSection>
  )
}

const nightGuide = trilingual(
  'por que a internet fica lenta à noite',
  'why internet gets slow at night',
  'por qué internet se pone lenta de noche',
)

function HowItWorks() {
  const { lang, tr } = useI18n()
  return (
    <PageSection className="prose-qx pb-16">
      <h2>
        <LocalizedText pt="Como o teste funciona" en="How the test works" es="Cómo funciona la prueba" />
      </h2>
      <p>
        <LocalizedText
          pt={
            <>
              Primeiro medimos o tempo de resposta, com vários pedidos rápidos de ida e volta. Depois baixamos
              dados aleatórios por alguns segundos, em várias conexões ao mesmo tempo, para estimar o{' '}
              <strong>download</strong>. Em seguida enviamos dados para medir o <strong>upload</strong>. Por
              fim, olhamos quanto tudo variou: essa é a <strong>estabilidade</strong>.
            </>
          }
          en={
            <>
              First we measure the response time with several quick requests back and forth. Then we download
              random data for a few seconds, over several connections at once, to estimate the{' '}
              <strong>download</strong>. Next we send data to measure the <strong>upload</strong>. Last, we
              look at how much everything varied: that is the <strong>stability</strong>.
            </>
          }
          es={
            <>
              Primero medimos el tiempo de respuesta con varias solicitudes rápidas de ida y vuelta. Después
              descargamos datos aleatorios durante unos segundos, por varias conexiones a la vez, para estimar
              la <strong>descarga</strong>. Luego enviamos datos para medir la <strong>subida</strong>. Por
              último, miramos cuánto varió todo: esa es la <strong>estabilidad</strong>.
            </>
          }
        />
      </p>
      <p>
        <LocalizedText
          pt="Quando não dá para medir algo, por exemplo porque a conexão caiu no meio, mostramos"
          en="When something can’t be measured, for example because the connection dropped midway, we show"
          es="Cuando algo no se puede medir, por ejemplo porque la conexión se cortó a la mitad, mostramos"
        />{' '}
        “{notAvailableText(lang)}”
        <LocalizedText
          pt=", e nunca um número inventado."
          en=", never a made-up number."
          es=", nunca un número inventado."
        />
      </p>
      <h3>
        <LocalizedText
          pt="Dicas para um resultado mais fiel"
          en="Tips for a more accurate result"
          es="Consejos para un resultado más fiel"
        />
      </h3>
      <ul>
        <li>
          <LocalizedText
            pt="Pause downloads, atualizações e vídeos nos outros aparelhos."
            en="Pause downloads, updates and videos on other devices."
            es="Pausa las descargas, actualizaciones y videos en los otros dispositivos."
          />
        </li>
        <li>
          <LocalizedText
            pt="Use um cabo de rede para comparar com o plano contratado."
            en="Use a network cable to compare with the plan you pay for."
            es="Usa un cable de red para comparar con el plan contratado."
          />
        </li>
        <li>
          <LocalizedText
            pt="Repita em horários diferentes. Veja"
            en="Repeat at different times. See"
            es="Repite en horarios diferentes. Mira"
          />{' '}
          <Link to="/guias/$slug" params={{ slug: 'por-que-a-internet-fica-lenta-a-noite' }}>
            {tr(nightGuide)}
          </Link>
          .
        </li>
      </ul>
    </PageSection>
  )
}

function ShortFaq() {
  const { lang } = useI18n()
  return (
    <PageSection className="py-16">
      <h2 className="mb-6 text-3xl">
        <LocalizedText pt="Perguntas frequentes" en="Frequently asked questions" es="Preguntas frecuentes" />
      </h2>
      <FaqList items={homeFaq(lang)} />
      <Link to="/faq" className="mt-6 inline-block font-semibold text-primary hover:underline">
        <LocalizedText pt="Ver todas as perguntas" en="See all questions" es="Ver todas las preguntas" /> →
      </Link>
    </PageSection>
  )
}
