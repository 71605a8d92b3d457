import { type ReactNode, useState } from 'react'
import { Button } from '#shell/kit/Button.tsx'

/** Rests while its file is made, which can take a while. */
export function ExportButton({
  onExport,
  disabled,
  children,
}: {
  onExport: () => Promise<void>
  disabled: boolean
  children: ReactNode
}) {
  const [isBusy, setIsBusy] = useState(false)
  async function run() {
    setIsBusy(true)
    // The button shows that it rests before a long file holds the page up.
    await new Promise((resolve) => setTimeout(resolve, 50))
    await onExport().catch(() => {})
    setIsBusy(false)
  }
  return (
    <Button variant="outline" size="sm" disabled={disabled || isBusy} aria-busy={isBusy} onClick={run}>
      {children}
    </Button>
  )
}
