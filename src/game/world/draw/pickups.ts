import type { PowerUpKind } from '#game/world/sim/types.ts'

export function drawCarrotPixel(_ctx: CanvasRenderingContext2D, _x: number, _y: number): void {}

/** The soft light behind a power-up that lies on a platform. */
export function drawPickupHalo(_ctx: CanvasRenderingContext2D, _x: number, _y: number, _time: number): void {}

export function drawPickupIcon(
  _ctx: CanvasRenderingContext2D,
  _x: number,
  _y: number,
  _kind: PowerUpKind,
  _time: number,
  _glow = true,
): void {}

export function drawMagnetRing(
  _ctx: CanvasRenderingContext2D,
  _x: number,
  _y: number,
  _time: number,
  _magnetLeft: number,
): void {}

export function drawChaosArrows(
  _ctx: CanvasRenderingContext2D,
  _x: number,
  _y: number,
  _time: number,
  _chaosLeft: number,
): void {}
