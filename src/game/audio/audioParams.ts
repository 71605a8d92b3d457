/** Used in place of 0, because exponential ramps can neither start from nor reach 0. */
export const nearSilence = 0.0001

/**
 * Sets the first value of a new node's parameter, both directly and in its schedule. With the schedule alone, the
 * first samples would have the default value, such as 440 Hz or full gain.
 */
export function begin(context: BaseAudioContext, param: AudioParam, value: number, time: number): void {
  // Skipped for overdue notes: their schedule has already begun, and setting `value` would override it immediately.
  if (time >= context.currentTime) param.value = value
  param.setValueAtTime(value, time)
}

/**
 * Cancels all scheduled changes and keeps the parameter at its current value (but not below `min`), so that a new ramp
 * can start from it.
 */
export function hold(context: BaseAudioContext, param: AudioParam, min: number): void {
  const value = Math.max(min, param.value)
  param.cancelScheduledValues(context.currentTime)
  param.setValueAtTime(value, context.currentTime)
}
