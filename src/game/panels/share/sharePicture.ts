import { isItch } from '#shell/channel.ts'
import { copyText } from '#shell/clipboard.ts'
import { saveFile } from '#shell/saveFile.ts'

/** The story image, and the wide one. */
export const shareFormats = ['vertical', 'horizontal'] as const
export type ShareFormat = (typeof shareFormats)[number]

export interface ShareImage {
  file: File
  /** Shows the picture for as long as the menu is open. */
  url: string
  /** For the Android app, which takes nothing else. Made after the press, it would come too late for it. */
  base64?: string
}

/** What the Android app offers to its pages. */
interface ZorboApk {
  shareImage?: (base64: string, name: string, text: string) => boolean
}

function androidApp(): ZorboApk | undefined {
  return (window as { ZorboApk?: ZorboApk }).ZorboApk
}

export async function shareImageOf(format: ShareFormat, picture: Blob): Promise<ShareImage> {
  const file = new File([picture], `zorbo-climb-${format}.png`, { type: 'image/png' })
  return { file, base64: await textForApp(file), url: URL.createObjectURL(file) }
}

/** Nothing without the app, or when the file can't be read: then the picture is shared without its help. */
async function textForApp(file: File): Promise<string | undefined> {
  if (!androidApp()) return undefined
  return new Promise((resolve) => {
    const reader = new FileReader()
    reader.onloadend = () => resolve(reader.result?.toString().split(',')[1])
    reader.readAsDataURL(file)
  })
}

/**
 * How the picture has left the page: by a share sheet, or as a download, with or without the text on the clipboard. The
 * player may have changed his mind, and where the page may do neither, he gets a preview.
 */
type ShareOutcome = 'shared' | 'saved' | 'savedAndCopied' | 'cancelled' | 'preview'

/** Hands out picture and text in the best way that there is here. */
export async function sharePicture(image: ShareImage, text: string): Promise<ShareOutcome> {
  const { file } = image
  const base64 = image.base64 ?? (await textForApp(file))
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

/** Answers whether it is on the clipboard now. */
export async function copyPicture(file: File): Promise<boolean> {
  try {
    await navigator.clipboard.write([new ClipboardItem({ [file.type]: file })])
    return true
  } catch {
    return false
  }
}
