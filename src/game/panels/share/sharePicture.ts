import { isItch } from '#shell/channel.ts'
import { copyText } from '#shell/clipboard.ts'
import { saveFile } from '#shell/saveFile.ts'

/** The formats of the share picture. The vertical one is for stories. */
export const shareFormats = ['vertical', 'horizontal'] as const
export type ShareFormat = (typeof shareFormats)[number]

export interface ShareImage {
  file: File
  /** An object URL for showing the picture, valid while the menu is open. */
  url: string
  /**
   * The file in Base64, the only form that the Android app accepts. Prepared in advance, since the app must be called
   * as soon as the player presses "share".
   */
  base64?: string
}

/** Functions that the Android app provides to the page. */
interface ZorboApk {
  shareImage?: (base64: string, name: string, text: string) => boolean
}

function androidApp(): ZorboApk | undefined {
  return (window as { ZorboApk?: ZorboApk }).ZorboApk
}

export async function shareImageOf(format: ShareFormat, picture: Blob): Promise<ShareImage> {
  const file = new File([picture], `zorbo-climb-${format}.png`, { type: 'image/png' })
  return { file, base64: await base64ForApp(file), url: URL.createObjectURL(file) }
}

/** Resolves with the file in Base64, or with undefined outside the Android app. */
async function base64ForApp(file: File): Promise<string | undefined> {
  if (!androidApp()) return undefined
  return new Promise((resolve) => {
    const reader = new FileReader()
    reader.onloadend = () => resolve(reader.result?.toString().split(',')[1])
    reader.readAsDataURL(file)
  })
}

/**
 * What happened to the picture. `saved` means downloaded, `savedAndCopied` also means that the text is on the
 * clipboard. `preview` means that the page can neither share nor download, so it should show the picture.
 */
type ShareOutcome = 'shared' | 'saved' | 'savedAndCopied' | 'cancelled' | 'preview'

/** Shares the picture and the text in the best way that the device supports. */
export async function sharePicture(image: ShareImage, text: string): Promise<ShareOutcome> {
  const { file } = image
  const base64 = image.base64 ?? (await base64ForApp(file))
  if (base64 && shareInApp(base64, file.name, text)) return 'shared'
  const sheet = await openShareSheet({ files: [file], text })
  if (sheet) return sheet
  if (isItch()) return 'preview'
  saveFile(file)
  return (await copyText(text)) ? 'savedAndCopied' : 'saved'
}

function shareInApp(base64: string, name: string, text: string): boolean {
  try {
    return androidApp()?.shareImage?.(base64, name, text) === true
  } catch {
    return false
  }
}

async function openShareSheet(data: ShareData): Promise<'shared' | 'cancelled' | null> {
  try {
    if (!navigator.canShare?.(data)) return null
    await navigator.share(data)
    return 'shared'
  } catch (error) {
    return (error as Error).name === 'AbortError' ? 'cancelled' : null
  }
}

/** Copies the picture. Resolves with whether it is on the clipboard. */
export async function copyPicture(file: File): Promise<boolean> {
  try {
    await navigator.clipboard.write([new ClipboardItem({ [file.type]: file })])
    return true
  } catch {
    return false
  }
}
