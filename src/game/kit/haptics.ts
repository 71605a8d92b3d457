import { getVibration } from '#game/model/settings/vibration.ts'
import { HAPTIC_PATTERNS, HAPTIC_PRIORITY, type HapticEvent, type HapticStep } from './haptics.data.ts'

/** For this many milliseconds, an event can't be interrupted by one with a lower priority. */
const uninterruptedMs = 180

let last: { event: HapticEvent; at: number } | null = null

/** Vibrates the device and every gamepad. */
export function haptic(event: HapticEvent): void {
  if (typeof window === 'undefined' || !getVibration()) return
  const now = performance.now()
  if (last && now - last.at < uninterruptedMs && priorityOf(last.event) > priorityOf(event)) return
  last = { event, at: now }
  const steps = HAPTIC_PATTERNS[event]
  try {
    navigator.vibrate?.(vibrationPattern(steps))
  } catch {
    // Ignored: some browsers can't vibrate.
  }
  rumbleGamepads(steps)
}

function priorityOf(event: HapticEvent): number {
  return HAPTIC_PRIORITY[event] ?? 0
}

/**
 * Returns a pattern for `navigator.vibrate`: pulses and pauses in turn, in milliseconds. A phone's motor has only one
 * strength, so gentle steps become short pulses.
 */
export function vibrationPattern(steps: readonly HapticStep[]): number[] {
  const pattern = steps.flatMap(([duration, strong, weak, gap]) => {
    const strength = Math.max(strong, weak)
    if (strength >= 0.5 || duration <= 24) {
      return [Math.max(5, Math.round(duration * (0.55 + 0.45 * strength))), gap]
    }
    const pulse = Math.max(4, Math.round(8 * strength + 3))
    const count = Math.max(2, Math.round(duration / 16))
    return Array.from({ length: count }, (_, index) => [pulse, index < count - 1 ? 8 : gap]).flat()
  })
  return pattern.slice(0, pattern.findLastIndex((duration) => duration > 0) + 1)
}

export function rumbleGamepads(steps: readonly HapticStep[]): void {
  const actuators = findActuators()
  if (actuators.length === 0) return
  let offset = 0
  for (const [duration, strongMagnitude, weakMagnitude, gap] of steps) {
    const effect = { startDelay: 0, duration, strongMagnitude, weakMagnitude }
    setTimeout(() => {
      for (const actuator of actuators) playEffect(actuator, effect)
    }, offset)
    offset += duration + gap
  }
}

function findActuators(): GamepadHapticActuator[] {
  try {
    return navigator
      .getGamepads()
      .map((gamepad) => gamepad?.vibrationActuator)
      .filter((actuator): actuator is GamepadHapticActuator => typeof actuator?.playEffect === 'function')
  } catch {
    return []
  }
}

async function playEffect(actuator: GamepadHapticActuator, effect: GamepadEffectParameters): Promise<void> {
  try {
    await actuator.playEffect('dual-rumble', effect)
  } catch {
    // Ignored: the gamepad may not support the effect, or may have been disconnected.
  }
}
