/** Larger than any distance in a picture. */
const unreachable = 2 ** 20

/**
 * Computes each pixel's distance from the nearest marked pixel, counting 3 for a straight step and 4 for a diagonal
 * one. Fills `nearest` with the index of that marked pixel.
 */
export function chamferDistance(
  mask: Uint8Array,
  size: number,
  distance: Int32Array,
  nearest?: Int32Array,
): Int32Array {
  const length = mask.length
  for (let at = 0; at < length; at++) {
    distance[at] = mask[at] ? 0 : unreachable
    if (nearest) nearest[at] = at
  }
  for (let at = 1; at < length; at++) {
    if (!distance[at]) continue
    const column = at % size
    if (column) look(at, at - 1, 3)
    if (at < size) continue
    look(at, at - size, 3)
    if (column) look(at, at - size - 1, 4)
    if (column < size - 1) look(at, at - size + 1, 4)
  }
  for (let at = length - 2; at >= 0; at--) {
    if (!distance[at]) continue
    const column = at % size
    if (column < size - 1) look(at, at + 1, 3)
    if (at + size >= length) continue
    look(at, at + size, 3)
    if (column < size - 1) look(at, at + size + 1, 4)
    if (column) look(at, at + size - 1, 4)
  }
  return distance

  function look(at: number, neighbour: number, step: number) {
    const way = distance[neighbour]! + step
    if (way >= distance[at]!) return
    distance[at] = way
    if (nearest) nearest[at] = nearest[neighbour]!
  }
}
