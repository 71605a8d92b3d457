/** Encodes a WAV file with 16 bits per sample. */
export function encodeWav(channels: readonly ArrayLike<number>[], sampleRate: number): Buffer {
  const frameBytes = 2 * channels.length
  // The first channel sets the size, so no other may be longer: writing past the buffer's end
  // throws.
  const dataBytes = frameBytes * channels[0]!.length
  const file = Buffer.alloc(44 + dataBytes)
  file.write('RIFF', 0)
  // Leaves out the 8 bytes up to and including this field.
  file.writeUInt32LE(36 + dataBytes, 4)
  file.write('WAVEfmt ', 8)
  file.writeUInt32LE(16, 16)
  file.writeUInt16LE(1, 20) // uncompressed samples
  file.writeUInt16LE(channels.length, 22)
  file.writeUInt32LE(sampleRate, 24)
  file.writeUInt32LE(sampleRate * frameBytes, 28)
  file.writeUInt16LE(frameBytes, 32)
  file.writeUInt16LE(16, 34)
  file.write('data', 36)
  file.writeUInt32LE(dataBytes, 40)
  for (const [side, samples] of channels.entries()) {
    for (let i = 0; i < samples.length; i++) {
      // Louder samples could exceed 16 bits, and writeInt16LE would throw.
      const sample = Math.max(-1, Math.min(1, samples[i]!))
      // Interleaves the channels: in stereo, index 3 of the second channel lands at 44 + 3 * 4 + 2
      // = 58.
      file.writeInt16LE(Math.round(sample * 32767), 44 + i * frameBytes + 2 * side)
    }
  }
  return file
}
