/*
 * Converts between megabits and megabytes per second and shows how long a 1 GB file would take.
 * The converter holds the text of both fields, and typing in one rewrites the other: the text is
 * read by the rules of the current language, converted, and formatted again. The time sentence is
 * worked out from the Mbps text at each render, so it has no state of its own. The table runs the
 * same conversion functions over fixed speeds, so its figures agree with the converter. The rest
 * is text in three languages, with a FAQ list picked by language.
 */
import { Link } from '@tanstack/react-router'
import { type ReactNode, useRef, useState } from 'react'
import { calculatorFaq } from '#content/toolFaqs.data.ts'
import { LocalizedText, useI18n } from '#shell/i18n.tsx'
import { Card } from '#shell/kit/Card.tsx'
import { FaqList } from '#shell/kit/FaqList.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { PageSection } from '#shell/kit/PageSection.tsx'
import { TestCta } from '#shell/kit/TestCta.tsx'
import { trilingual } from '#shell/languages.ts'
import { trackEvent } from '#shell/reporting/actions.ts'
import { formatNumber, gigabyteTime, readNumber, toMegabits, toMegabytes } from './mbpsConversion.ts'
import { ToolGuide } from './ToolGuide.tsx'

/**
 * Speeds in Mbps, in the order of the table's rows. Each value is also its row's React key, so a
 * speed must not appear twice.
 */
const tableSpeeds = [10, 50, 100, 300, 500, 1000, 2400]

export function MbpsCalculatorPage() {
  const { lang, tr } = useI18n()
  return (
    <>
      <PageHeader
        eyebrow={tr(trilingual('Calculadora', 'Calculator', 'Calculadora'))}
        title={tr(
          trilingual(
            'Mbps ou MB/s? Converta aqui',
            'Mbps or MB/s? Convert here',
            '¿Mbps o MB/s? Convierte aquí',
          ),
        )}
      >
        <p>
          <LocalizedText
            pt="A velocidade da internet é medida em bits; o tamanho dos arquivos, em bytes."
            en="Internet speed is measured in bits; file size, in bytes."
            es="La velocidad de internet se mide en bits; el tamaño de los archivos, en bytes."
          />
        </p>
      </PageHeader>
      <PageSection>
        <Converter />
      </PageSection>
      <PageSection>
        <QuickTable />
      </PageSection>
      <PageSection className="prose-qx">
        <Explainer />
      </PageSection>
      <ToolGuide id="calculator" />
      <PageSection>
        <FaqList items={calculatorFaq[lang]} />
      </PageSection>
      <PageSection className="pb-16">
        <TestCta />
      </PageSection>
    </>
  )
}

/**
 * Keeps two strings instead of one number, so that a half-typed value such as "12." stays as the
 * visitor wrote it. Nothing derives one string from the other during rendering. The two typing
 * handlers keep them in step, so a new way to change one field must also set the other.
 */
function Converter() {
  const { lang } = useI18n()
  // The starting texts must match by hand, 100 / 8 = 12.5, because no conversion runs until
  // somebody types.
  const [mbps, setMbps] = useState('100')
  const [megabytes, setMegabytes] = useState('12.5')
  // The language whose number rules fit the current texts. It differs from the page's language
  // just for the render in which a switch is noticed.
  const [shownIn, setShownIn] = useState(lang)
  // A ref, because remembering that the event was sent doesn't need another render.
  const used = useRef(false)

  // Rewrites numbers that the new language would read differently: "1.500" is 1500 in Portuguese, but 1.5 in English.
  if (shownIn !== lang) {
    // Reads the text by the old rules and then by the new ones. "12" gives 12 both ways and stays
    // exactly as typed; a text whose value would change is replaced by the formatted old number.
    const keepNumber = (text: string) => {
      const number = readNumber(text, shownIn)
      // Object.is counts NaN as equal to NaN, which === doesn't. A text that is NaN in both
      // languages is therefore left alone instead of being replaced.
      return Object.is(readNumber(text, lang), number) ? text : formatNumber(number)
    }
    // React allows a component to set its own state while rendering, and renders it again at once.
    // This call makes the condition above false on that next pass; without it the component would
    // loop. The function below still sees the old shownIn, because the constant belongs to this
    // render.
    setShownIn(lang)
    // Both setters take the function itself as an updater, so React passes in the current text of
    // each field.
    setMbps(keepNumber)
    setMegabytes(keepNumber)
  }

  // Both fields call this, but the event is sent at most once while the converter stays mounted.
  function reportFirstUse() {
    if (!used.current) trackEvent('calculator_used')
    used.current = true
  }
  return (
    <Card>
      <div className="grid gap-4 sm:grid-cols-2">
        <NumberField
          label={
            <LocalizedText
              pt="Mbps (megabits por segundo)"
              en="Mbps (megabits per second)"
              es="Mbps (megabits por segundo)"
            />
          }
          value={mbps}
          onType={(text) => {
            reportFirstUse()
            // Stores the typed text untouched and reformats just the other field; reformatting
            // this one would change the text under the visitor's cursor. Typing 200 here puts 200
            // / 8 = 25 in the MB/s field.
            setMbps(text)
            setMegabytes(formatNumber(toMegabytes(readNumber(text, lang))))
          }}
        />
        <NumberField
          label={
            <LocalizedText
              pt="MB/s (megabytes por segundo)"
              en="MB/s (megabytes per second)"
              es="MB/s (megabytes por segundo)"
            />
          }
          value={megabytes}
          onType={(text) => {
            reportFirstUse()
            // The reverse direction: 25 MB/s becomes 25 × 8 = 200 Mbps. Setting Mbps also updates
            // the time sentence, which reads that field.
            setMegabytes(text)
            setMbps(formatNumber(toMegabits(readNumber(text, lang))))
          }}
        />
      </div>
      <p role="status" className="mt-5 text-lg">
        <LocalizedText pt="Com" en="At" es="Con" /> {mbps || '—'} Mbps,{' '}
        <LocalizedText
          pt="um arquivo de 1 GB levaria cerca de"
          en="a 1 GB file would take about"
          es="un archivo de 1 GB tardaría cerca de"
        />{' '}
        <strong className="text-primary">{gigabyteTime(readNumber(mbps, lang))}</strong>{' '}
        <LocalizedText pt="em condições ideais." en="under ideal conditions." es="en condiciones ideales." />
      </p>
    </Card>
  )
}

/**
 * A controlled text input that does no parsing; the owner decides what the text means. It asks for
 * a decimal keypad but remains a text field, so a comma or an unfinished number still reaches the
 * handler. The label wraps the input, which ties them together without an id.
 */
function NumberField({
  label,
  value,
  onType,
}: {
  label: ReactNode
  value: string
  /**
   * Gets the raw text at each change. The owner must put it back into value, or React restores the
   * old text.
   */
  onType: (text: string) => void
}) {
  return (
    <label className="block">
      <span className="text-sm font-semibold text-muted">{label}</span>
      <input
        inputMode="decimal"
        value={value}
        onChange={(event) => onType(event.target.value)}
        className="mt-1 h-16 w-full rounded-2xl border bg-background px-4 font-display text-3xl font-semibold tabular-nums"
      />
    </label>
  )
}

/**
 * Needs no language for its numbers, because the speeds are already numbers and don't go through
 * readNumber. The note under the table gives the basis for the last column: at 1000 Mbps, 8,000
 * megabits take 8 seconds. If the conversion's definition of a gigabyte changes, the note must
 * change too.
 */
function QuickTable() {
  return (
    <Card>
      <h2 className="text-xl">
        <LocalizedText
          pt="Tabela rápida: Mbps em MB/s"
          en="Quick table: Mbps to MB/s"
          es="Tabla rápida: Mbps a MB/s"
        />
      </h2>
      <table className="mt-3 w-full text-right tabular-nums">
        <thead className="text-muted">
          <tr>
            <th scope="col" className="py-2 text-left font-semibold">
              Mbps
            </th>
            <th scope="col" className="font-semibold">
              MB/s
            </th>
            <th scope="col" className="font-semibold">
              <LocalizedText pt="1 GB em" en="1 GB in" es="1 GB en" />
            </th>
          </tr>
        </thead>
        <tbody className="divide-y border-t">
          {tableSpeeds.map((speed) => (
            <tr key={speed}>
              <th scope="row" className="py-2.5 text-left font-semibold">
                {speed}
              </th>
              <td>{formatNumber(toMegabytes(speed))}</td>
              <td>{gigabyteTime(speed)}</td>
            </tr>
          ))}
        </tbody>
      </table>
      <p className="mt-3 text-sm text-muted">
        <LocalizedText
          pt="Valores teóricos (1 GB = 8.000 megabits), sem perdas de protocolo."
          en="Theoretical values (1 GB = 8,000 megabits), without protocol overhead."
          es="Valores teóricos (1 GB = 8.000 megabits), sin pérdidas de protocolo."
        />
      </p>
    </Card>
  )
}

/**
 * Fixed text without state. It tells visitors to divide by 8, so it has to stay in line with
 * toMegabytes and with the converter's starting pair. The guide's slug is the same in all three
 * languages; just the link text is translated.
 */
function Explainer() {
  return (
    <>
      <h2>
        <LocalizedText
          pt="Bits e bytes, sem complicação"
          en="Bits and bytes, made simple"
          es="Bits y bytes, sin complicaciones"
        />
      </h2>
      <p>
        <LocalizedText
          pt="Mbps quer dizer megabits por segundo. É a unidade do seu contrato com a operadora e dos testes de velocidade."
          en="Mbps means megabits per second. It is the unit in your provider’s contract and in speed tests."
          es="Mbps significa megabits por segundo. Es la unidad de tu contrato con el proveedor y de las pruebas de velocidad."
        />
      </p>
      <p>
        <LocalizedText
          pt="MB/s, com B maiúsculo, são megabytes por segundo. É o que o navegador, as lojas de jogos e os programas de download mostram."
          en="MB/s, with a capital B, means megabytes per second. It is what browsers, game stores and download software show."
          es="MB/s, con B mayúscula, son megabytes por segundo. Es lo que muestran el navegador, las tiendas de juegos y los programas de descarga."
        />
      </p>
      <p>
        <LocalizedText
          pt="Pense nos bits como letras e nos bytes como palavras de oito letras: um byte tem 8 bits. Por isso, divida os Mbps por 8 e você chega aos MB/s."
          en="Think of bits as letters and bytes as eight-letter words: a byte has 8 bits. So divide Mbps by 8 and you get MB/s."
          es="Piensa en los bits como letras y en los bytes como palabras de ocho letras: un byte tiene 8 bits. Por eso, divide los Mbps entre 8 y obtienes los MB/s."
        />
      </p>
      <p>
        <LocalizedText
          pt="Quer ver com mais calma, com exemplos? Leia o guia"
          en="Want to take it slowly, with examples? Read the guide"
          es="¿Quieres verlo con calma y con ejemplos? Lee la guía"
        />{' '}
        <Link to="/guias/$slug" params={{ slug: 'mbps-x-mb-s' }}>
          <LocalizedText pt="Mbps x MB/s" en="Mbps vs MB/s" es="Mbps vs MB/s" />
        </Link>
        .
      </p>
    </>
  )
}
