import { type ReactNode, useState } from 'react'
import { Button } from '#shell/kit/Button.tsx'

/** A button that is disabled while its file is being created, which can take a while. */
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
    // Let the browser draw the disabled button before a long export blocks the page.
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
