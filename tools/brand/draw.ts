/*
 * Renders SVG drawings and HTML pages in Chromium and writes them as image files. One shared page
 * does all the rendering, so the steps run strictly one after another. The icons need no fonts and
 * come first; then the page moves to the fonts' folder for the share image and the wordmark. PNGs
 * pass through `paintPng`, which reads raw pixels in the browser and leaves the encoding to
 * `encodePng`, while the share image is a JPEG straight from a screenshot.
 */
import { writeFileSync } from 'node:fs'
import { chromium } from 'playwright-core'
import { shareImageDate } from '#shell/heads.ts'
import { findBrowser } from '../browser.ts'
import { encodePng } from './encodePng.ts'
import { drawMark, gameColours, panelColours, siteColours } from './mark.ts'
import { partnerLogo } from './partnerLogo.ts'
import { shareImagePage, shareImageSize } from './shareImage.ts'
import { wordmarkPage, wordmarkSize } from './wordmark.ts'

// Redraws every icon, the share image and the game's wordmark: node tools/brand/draw.ts

const publicFolder = new URL('../../public/', import.meta.url)

/** For systems that round an icon's corners themselves, such as iOS. */
const square = { square: true }
const pictures: [file: string, side: number, drawing: string][] = [
  ['icon.png', 1024, drawMark(siteColours, 'bold')],
  // `icon.png`, in the size that the site's pages use.
  ['icon-136.png', 136, drawMark(siteColours, 'bold')],
  ['icon-192.png', 192, drawMark(siteColours)],
  ['icon-512.png', 512, drawMark(siteColours)],
  ['apple-touch-icon.png', 180, drawMark(siteColours, 'full', square)],
  ['jogo-icon-192.png', 192, drawMark(gameColours)],
  ['jogo-icon-512.png', 512, drawMark(gameColours)],
  ['jogo-apple-touch-icon.png', 180, drawMark(gameColours, 'full', square)],
  ['adm-icon-192.png', 192, drawMark(panelColours)],
  ['adm-icon-512.png', 512, drawMark(panelColours)],
  ['partner-logo.png', 144, partnerLogo],
]

const browser = await chromium.launch({ executablePath: findBrowser() })
const page = await browser.newPage({ viewport: shareImageSize })
for (const [file, side, drawing] of pictures) save(file, await drawPng(drawing, side))
save(
  'favicon.ico',
  packIcons([
    [16, await drawPng(drawMark(siteColours, 'head'), 16)],
    [32, await drawPng(drawMark(siteColours, 'bold'), 32)],
    [48, await drawPng(drawMark(siteColours, 'bold'), 48)],
  ]),
)
// Open a file in the fonts' folder first: the pages below find their fonts only from that folder, and `setContent`
// keeps the URL.
await page.goto(new URL('fonts/fonts.css', publicFolder).href)
await page.setContent(shareImagePage)
// Text that is drawn before its font has loaded would appear in a fallback font.
await page.evaluate(() => document.fonts.ready)
save(`zorbotest-share-${shareImageDate}.jpg`, await page.screenshot({ type: 'jpeg', quality: 90 }))
await page.setContent(wordmarkPage)
await page.evaluate(() => document.fonts.ready)
/**
 * The viewport still has the share image's 1200 × 630 pixels, so the clip cuts out the wordmark's
 * 1152 × 576. Omitting the background keeps the area around the letters transparent.
 */
const wordmark = await page.screenshot({ clip: { x: 0, y: 0, ...wordmarkSize }, omitBackground: true })
save(
  '../src/game/kit/zorbo-climb-wordmark.png',
  await paintPng(`data:image/png;base64,${wordmark.toString('base64')}`, wordmarkSize),
)
await browser.close()

function save(file: string, content: Uint8Array): void {
  // Names are resolved against the public folder, so a path with `../` leads out of it.
  writeFileSync(new URL(file, publicFolder), content)
}

function drawPng(drawing: string, side: number): Promise<Buffer> {
  // Colours such as `#0e7490` must be escaped, because a bare `#` would end the data URL's
  // content.
  return paintPng(`data:image/svg+xml,${encodeURIComponent(drawing)}`, { width: side, height: side })
}

async function paintPng(source: string, size: { width: number; height: number }): Promise<Buffer> {
  const pixels = await page.evaluate(
    async ([source, { width, height }]) => {
      const picture = new Image(width, height)
      picture.src = source
      // A picture that hasn't loaded yet would leave the canvas empty.
      await picture.decode()
      const context = new OffscreenCanvas(width, height).getContext('2d')!
      context.drawImage(picture, 0, 0, width, height)
      return context.getImageData(0, 0, width, height).data
    },
    [source, size] as const,
  )
  return encodePng(pixels, size.width)
}

/** Creates an ICO file: a header, a 16-byte entry for each picture, and the pictures. */
function packIcons(icons: [side: number, png: Buffer][]): Buffer {
  const directory = Buffer.alloc(6 + 16 * icons.length)
  directory.writeUInt16LE(1, 2)
  directory.writeUInt16LE(icons.length, 4)
  // The pictures follow the directory. With three icons it takes 6 + 16 × 3 = 54 bytes, so the
  // first picture starts at 54, and the second at 54 plus the first one's length.
  let offset = directory.length
  icons.forEach(([side, png], index) => {
    const entry = 6 + 16 * index
    directory.set([side, side], entry)
    directory.writeUInt16LE(1, entry + 4) // colour planes
    directory.writeUInt16LE(32, entry + 6) // bits per pixel
    directory.writeUInt32LE(png.length, entry + 8)
    directory.writeUInt32LE(offset, entry + 12)
    offset += png.length
  })
  return Buffer.concat([directory, ...icons.map(([, png]) => png)])
}
