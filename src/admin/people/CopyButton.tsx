/*
 * Offers a button that copies a text and confirms this with a check mark for a moment, and a
 * variant that shows the text beside the button.
 */
import { Check, Copy } from 'lucide-react'
import { type MouseEvent, useEffect, useState } from 'react'
import { copyText } from '#shell/clipboard.ts'

const shownMs = 1200

export function CopyButton({ value, label = 'Copiar' }: { value: string; label?: string }) {
  const [isCopied, setIsCopied] = useState(false)
  useEffect(() => {
    // Runs the timer only while the check mark is shown. The cleanup stops it if the button is
    // removed earlier.
    if (!isCopied) return
    const timer = setTimeout(() => setIsCopied(false), shownMs)
    return () => clearTimeout(timer)
  }, [isCopied])
  async function copy(event: MouseEvent) {
    // Keeps the click from also triggering a handler of an element around the button, such as a
    // clickable row.
    event.stopPropagation()
    // The check mark appears only if `copyText` reports success.
    if (await copyText(value)) setIsCopied(true)
  }
  const Icon = isCopied ? Check : Copy
  return (
    <button
      type="button"
      aria-label={`${label}: ${value}`}
      title={isCopied ? 'Copiado!' : label}
      className="inline-grid size-8 shrink-0 place-items-center rounded-lg align-middle hover:bg-soft"
      onClick={copy}
    >
      <Icon aria-hidden size={15} />
    </button>
  )
}

export function CopyableValue({ value, mono = true }: { value: string; mono?: boolean }) {
  return (
    <span>
      <span className={`break-all select-text ${mono ? 'font-mono text-xs sm:text-sm' : ''}`}>{value}</span>
      <CopyButton value={value} />
    </span>
  )
}
