/**
 * Returns a pseudo-random number in [0, 1) that is always the same for the same index and salt. Used to place
 * decorations, so that a scene looks the same in every frame.
 */
export function seededNoise(index: number, salt: number): number {
  const wave = Math.sin(127.1 * index + 311.7 * salt) * 43_758.5453
  return wave - Math.floor(wave)
}
