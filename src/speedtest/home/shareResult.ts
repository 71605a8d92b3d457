import { copyText } from '#shell/clipboard.ts'
import { trackEvent } from '#shell/reporting/actions.ts'
import { saveFile } from '#shell/saveFile.ts'

const fileName = 'zorbotest.png'

/** Shares the picture with the text, or the text alone, or downloads the picture: the best the browser can. */
export async function shareResultImage(text: string, render: () => Promise<Blob | null>): Promise<void> {
  trackEvent('share_result', { method: 'native' })
  const blob = await render().catch(() => null)
  const files = blob ? [new File([blob], fileName, { type: 'image/png' })] : []
  if (files.length > 0 && navigator.canShare?.({ files })) return share({ files, text })
  if ('share' in navigator) return share({ text })
  for (const file of files) saveFile(file)
}

/** A visitor who closes the share sheet has not failed at anything. */
async function share(data: ShareData): Promise<void> {
  await navigator.share(data).catch(() => {})
}

/** Answers whether the text is on the clipboard now. */
export async function copyResult(text: string): Promise<boolean> {
  const isCopied = await copyText(text)
  if (isCopied) trackEvent('share_result', { method: 'copy' })
  return isCopied
}
