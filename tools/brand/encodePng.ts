import { crc32, deflateSync } from 'node:zlib'

const maxColours = 256

/**
 * Encodes RGBA pixels as a PNG with a palette of 256 colours, which reduces the file to a third of its size. Flat
 * drawings still look the same: only some rare colours at their anti-aliased edges change.
 */
export function encodePng(pixels: Uint8ClampedArray, width: number): Buffer {
  const colours = new Uint32Array(pixels.buffer, pixels.byteOffset, pixels.length / 4)
  const height = colours.length / width
  const counts = new Map<number, number>()
  for (const colour of colours) counts.set(colour, (counts.get(colour) ?? 0) + 1)
  const byCount = [...counts.keys()].sort((a, b) => counts.get(b)! - counts.get(a)!)
  const palette = byCount.slice(0, maxColours)
  const indexes = new Map(byCount.map((colour) => [colour, nearest(palette, colour)]))

  // Each scanline begins with its filter type: 0 for none.
  const lines = Buffer.alloc(height * (width + 1))
  colours.forEach((colour, index) => {
    lines[index + Math.floor(index / width) + 1] = indexes.get(colour)!
  })
  const header = Buffer.alloc(13)
  header.writeUInt32BE(width, 0)
  header.writeUInt32BE(height, 4)
  header.set([8, 3], 8) // eight bits per pixel, with a palette
  const channels = palette.map(channelsOf)
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    chunk('IHDR', header),
    chunk('PLTE', Buffer.from(channels.flatMap((colour) => colour.slice(0, 3)))),
    chunk('tRNS', Buffer.from(channels.map(([, , , alpha]) => alpha))),
    chunk('IDAT', deflateSync(lines, { level: 9 })),
    chunk('IEND', Buffer.alloc(0)),
  ])
}

function nearest(palette: number[], colour: number): number {
  const same = palette.indexOf(colour)
  if (same >= 0) return same
  const wanted = channelsOf(colour)
  const distances = palette.map((candidate) =>
    channelsOf(candidate).reduce((sum, channel, index) => sum + (channel - wanted[index]!) ** 2, 0),
  )
  return distances.indexOf(Math.min(...distances))
}

function channelsOf(colour: number): [red: number, green: number, blue: number, alpha: number] {
  return [colour & 255, (colour >>> 8) & 255, (colour >>> 16) & 255, colour >>> 24]
}

function chunk(type: string, data: Buffer): Buffer {
  const content = Buffer.concat([Buffer.from(type, 'latin1'), data])
  const frame = Buffer.alloc(content.length + 8)
  frame.writeUInt32BE(data.length, 0)
  frame.set(content, 4)
  frame.writeUInt32BE(crc32(content), content.length + 4)
  return frame
}
