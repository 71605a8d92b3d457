export function drawCarrotPixel(_ctx: CanvasRenderingContext2D, _x: number, _y: number): void {}

/** The soft light behind a power-up that lies on a platform. */
export function drawPickupHalo(_ctx: CanvasRenderingContext2D, _x: number, _y: number, _time: number): void {}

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
