import { copyText } from '#shell/clipboard.ts'
import { trackEvent } from '#shell/reporting/actions.ts'
import { saveFile } from '#shell/saveFile.ts'

const fileName = 'zorbotest.png'

/** Shares the picture with the text. If the browser can't, shares only the text, or downloads the picture. */
export async function shareResultImage(text: string, render: () => Promise<Blob | null>): Promise<void> {
  trackEvent('share_result', { method: 'native' })
  const blob = await render().catch(() => null)
  const files = blob ? [new File([blob], fileName, { type: 'image/png' })] : []
  if (files.length > 0 && navigator.canShare?.({ files })) return share({ files, text })
  if ('share' in navigator) return share({ text })
  for (const file of files) saveFile(file)
}

/** Ignores failures, because closing the share sheet counts as one. */
async function share(data: ShareData): Promise<void> {
  await navigator.share(data).catch(() => {})
}

/** Copies a result as text. Resolves with whether that worked. */
export async function copyResult(text: string): Promise<boolean> {
  const isCopied = await copyText(text)
  if (isCopied) trackEvent('share_result', { method: 'copy' })
  return isCopied
}
