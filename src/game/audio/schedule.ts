/** Exponential ramps can neither start from nor reach zero. */
export const nearSilence = 0.0001

/**
 * Gives a new node's parameter its first value, and a schedule that starts from it. With the schedule alone
 * the first samples would sound with the platform's own value, such as 440 Hz or full gain.
 */
export function begin(context: BaseAudioContext, param: AudioParam, value: number, time: number): void {
  // What is set here is scheduled for this moment. In a note that is overdue it would come too late.
  if (time >= context.currentTime) param.value = value
  param.setValueAtTime(value, time)
}

/** Drops what was scheduled and keeps the parameter where it is now, so that a new ramp starts from there. */
export function hold(context: BaseAudioContext, param: AudioParam, least: number): void {
  const value = Math.max(least, param.value)
  param.cancelScheduledValues(context.currentTime)
  param.setValueAtTime(value, context.currentTime)
}
