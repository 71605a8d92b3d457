/*
 * Paints the hero on a canvas from smooth paths, back to front, so that later shapes cover earlier
 * ones. `composeVectorHero` moves the origin to his feet and then calls the painters for tail,
 * feet, ears, body, head and face, with outfit and accessory layers in between. The painters share
 * a `Look`, the colours chosen once per drawing from fur and skin, and they read the global
 * `facingAngle` to place and narrow their shapes. They also rely on the context's state, such as
 * the outline settings, so their order matters. `composePixelHero` falls back to this drawing
 * where there is no document.
 */
import { currentFurPalette, nowSeconds, patternColours } from '#game/art/furs/currentFurPalette.ts'
import { furPatternTexture } from '#game/art/furs/furTexture.ts'
import { drawOutfitCape } from '#game/art/outfits/outfitCape.ts'
import { drawOutfitHatCached } from '#game/art/outfits/outfitHat.ts'
import { drawOutfitBody, type SidePainter } from '#game/art/outfits/vectorOutfit.ts'
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { atOpacity, curve, ellipse, fill, fillStroke, line, polygon } from '#game/art/paint/paths.ts'
import { drawTurned } from '#game/art/turntable/drawTurned.ts'
import { isHatAccessory } from '#game/model/catalog/hatAccessories.ts'
import { currentSkin, type SkinDef } from '#game/model/catalog/skins.ts'
import type { FurFacet, FurPalette } from '#game/model/furs/furPalette.ts'
import { isPerformanceMode } from '#game/model/performance.ts'
import { facingAngle } from '#game/model/sets/facing.ts'
import { drawAccessoryLayer } from './accessoryLayer.ts'
import { type AccessoryLayer, drawAccessory } from './drawAccessory.ts'
import { type HeroPose, hasSpeedLines } from './heroPose.ts'
import { drawPirateCoat, drawPirateEyePatch, drawPirateHat } from './pirate.ts'

const ink = '#16303a'

/** Draws the hero with smooth shapes. His feet are at (x, y). */
export function composeVectorHero(ctx: CanvasRenderingContext2D, x: number, y: number, pose: HeroPose): void {
  const { vy, squash, time, dead, accessory } = pose
  const skin = currentSkin()
  const outfit = skin?.outfit
  const look = lookOf(skin)
  const sidePainter = sidePainterOn(ctx)
  const wearAccessory = (layer: AccessoryLayer, isSecondPass = false) =>
    drawAccessoryLayer(
      ctx,
      accessory,
      layer,
      false,
      () => drawAccessory(ctx, accessory, layer, time, vy),
      isSecondPass,
      time,
    )

  ctx.save()
  // Moving the origin to the feet comes first, so that the scaling and the wobble below pivot
  // there and a squashed hero stays on the ground.
  ctx.translate(x, y)
  // A squash of 1 makes him 1.2 times as wide and 0.75 times as tall. Rising (negative `vy`) adds
  // 0.08 to his height.
  ctx.scale(1 + 0.2 * squash, 1 - 0.25 * squash + (vy < 0 ? 0.08 : 0))
  if (dead) ctx.rotate(0.4 * Math.sin(20 * time))
  if (pose.perfect) paintPerfectFlash(ctx, time)
  if (hasSpeedLines(vy)) paintSpeedLines(ctx, look)
  wearAccessory('back')

  // The `fillStroke` calls of the body parts pass only a fill colour, so their outline depends on
  // these settings. A painter that changes them must restore them.
  ctx.strokeStyle = ink
  ctx.lineWidth = 2
  ctx.lineJoin = 'round'
  // This is the depth of a tail fixed at 10 left and 5 back, turned by the facing angle;
  // `paintTail` uses the matching sideways position. Facing forward it is -5, so the tail goes
  // under the body. From behind it is 5, so the tail has to be painted after the body and coat.
  const tailIsBehind = 10 * Math.sin(facingAngle) - 5 * Math.cos(facingAngle) <= 0
  if (tailIsBehind) paintTail(ctx)
  paintFeet(ctx, look)
  paintEars(ctx, look, time, vy)
  if (outfit) drawOutfitCape(ctx, outfit, time, false, false)
  paintBody(ctx, look, sidePainter)
  if (outfit === 'pirate') drawPirateCoat(ctx, sidePainter)
  else if (outfit) drawOutfitBody(ctx, outfit, sidePainter, time)
  if (!tailIsBehind) paintTail(ctx)
  if (outfit) drawOutfitCape(ctx, outfit, time, false, true)

  paintHead(ctx, look, time)
  if (skin?.supreme && !isPerformanceMode()) paintSparks(ctx, skin, time)
  paintHeadLight(ctx)
  // The centre and radii are those of the head, so the details on its back are cut off at its
  // edge. This call and the one for the face are never both visible, as their widths have opposite
  // signs.
  sidePainter(-21, 12.5, 12.5, 11, false, () => {
    fill(ellipse(ctx, 0, -11, 6, 2.2), look.dark)
    atOpacity(ctx, 0.25, () => fill(ellipse(ctx, 0, -24, 1.2, 6), look.dark))
  })
  sidePainter(-21, 12.5, 12.5, 11, true, () => {
    paintFace(ctx, look, time, dead, outfit === 'pirate')
    if (outfit === 'pirate' && !dead) drawPirateEyePatch(ctx, ink)
  })
  if (outfit && !isHatAccessory(accessory)) {
    if (outfit === 'pirate') {
      // At any angle other than 0 the hat gets time 0, so it is animated only while he faces
      // forward.
      drawTurned(ctx, 'piratehat', facingAngle, facingAngle ? 0 : time, false, (target, at) =>
        drawPirateHat(target, ink, at, vy),
      )
    } else drawOutfitHatCached(ctx, outfit, time, vy, false)
  }
  wearAccessory('back', true)
  wearAccessory('front')
  ctx.restore()
}

interface Look {
  main: string
  dark: string
  accent: string
  cheeks: string
  /** The colours of a gradient across the head. */
  grad?: readonly string[]
  fur: FurPalette | null
}

/**
 * Picks the colours in order of precedence: a chosen fur, then the default cream for no skin or
 * one with an outfit, then the skin's own colours. The cheeks depend on the skin alone, even when
 * a fur supplies the rest.
 */
function lookOf(skin: SkinDef | null): Look {
  const fur = currentFurPalette()
  const hasDefaultFur = !skin || Boolean(skin.outfit)
  const cheeks = hasDefaultFur ? 'rgba(255,143,160,.6)' : 'rgba(245,137,46,.55)'
  if (fur) return { main: fur.L, dark: fur.D, accent: fur.O, cheeks, grad: fur.grad, fur }
  if (hasDefaultFur) return { main: '#fff7ea', dark: '#e8cfab', accent: '#f6a3ad', cheeks, fur }
  return { main: skin.T, dark: skin.D, accent: '#f5892e', cheeks, grad: skin.grad, fur }
}

/**
 * Returns a function that paints details on the hero's front or back. They move across his body and narrow as he turns.
 */
function sidePainterOn(ctx: CanvasRenderingContext2D): SidePainter {
  return (centreY, radiusX, radiusY, slide, isFront, paint) => {
    const side = isFront ? 1 : -1
    const width = side * Math.cos(facingAngle)
    // Skips a side that is turned away or almost edge-on. At a facing angle of 60 degrees the
    // front has width 0.5 and is painted, while the back has -0.5 and is not.
    if (width <= 0.04) return
    ctx.save()
    // The clip is set before the move and the narrowing, so it stays on the body while the details
    // slide beneath its edge. With a slide of 11, a 60 degree turn shifts them by about 9.5.
    ellipse(ctx, 0, centreY, radiusX, radiusY).clip()
    ctx.translate(side * slide * Math.sin(facingAngle), 0)
    ctx.scale(width, 1)
    paint()
    ctx.restore()
  }
}

function paintPerfectFlash(ctx: CanvasRenderingContext2D, time: number) {
  // The ring pulses between radius 26 and 30.
  const radius = 24 + 4 * (1 - 0.5 * Math.sin(12 * time))
  line(ellipse(ctx, 0, -15, radius), 'rgba(245,137,46,.7)', 2.5)
  fillCircle(ctx, 0, -15, 22, 'rgba(34,163,181,.18)')
}

/** Paints tapering speed lines below the hero, with a gap so that he doesn't seem to stand on them. */
function paintSpeedLines(ctx: CanvasRenderingContext2D, { main, accent }: Look) {
  const draw = (x: number, from: number, to: number, colour: string) => {
    // Paint a wider, dark line first: without this rim, white lines would vanish on a pale background.
    for (const [half, fillColour] of [
      [1.9, speedLineRim],
      [1.1, colour],
    ] as const) {
      const end = to + 2 * half
      // A kite with its widest point just below the top. For a line from 8 to 15, the coloured
      // shape runs from 6.9 to 17.2 and the rim from 6.1 to 18.8, so the rim shows all round.
      fill(polygon(ctx, [x, from - half, x + half, from + half, x, end, x - half, from + half]), fillColour)
    }
  }
  for (const x of [-9, 9]) draw(x, 8, 15, main)
  draw(0, 9, 19, accent)
}

const speedLineRim = 'rgba(22,48,58,.3)'

function paintTail(ctx: CanvasRenderingContext2D) {
  fillStroke(ellipse(ctx, -10 * Math.cos(facingAngle) - 5 * Math.sin(facingAngle), -6, 4), '#ffffff')
}

function paintFeet(ctx: CanvasRenderingContext2D, { accent }: Look) {
  for (const side of [-1, 1]) {
    // At a quarter turn the cosine is 0, so both feet meet at x = 2 and the second covers the
    // first.
    const x = 5.5 * side * Math.cos(facingAngle) + 2 * Math.sin(facingAngle)
    fillStroke(ellipse(ctx, x, -1.5, 4.6, 3), accent)
  }
}

function paintEars(ctx: CanvasRenderingContext2D, { main, accent }: Look, time: number, vy: number) {
  const cos = Math.cos(facingAngle)
  // Multiplied by the ear's side, a positive tilt leans both ears outwards: 0.35 normally, and
  // -0.05, slightly inwards, while he falls.
  const tilt = 0.2 + (vy > 0 ? -0.25 : 0.15)
  // Larger values hang lower. The flop swings between -1.2 and -0.4 while he rises, and between
  // 0.1 and 0.9 otherwise.
  const flop = 0.4 * Math.sin(3 * time) + (vy < 0 ? -0.8 : 0.5)
  for (const side of [-1, 1]) {
    ctx.save()
    ctx.translate(5.5 * side * cos, -29)
    // The ears are mirrored before they tilt, so that they spread apart even when seen from behind.
    ctx.scale((cos < 0 ? -1 : 1) * Math.max(0.35, Math.abs(cos)), 1)
    ctx.rotate(side * tilt)
    if (side < 0) fillStroke(ellipse(ctx, 0, -10, 4.6, 11), main)
    else fillStroke(traceFoldedEar(ctx, flop), main)
    // The inner ear stays visible until slightly past a quarter turn, then disappears as the back
    // of the ear shows.
    if (cos > -0.1) fill(side < 0 ? ellipse(ctx, 0, -9, 2.1, 7.5) : traceInnerFoldedEar(ctx, flop), accent)
    ctx.restore()
  }
}

function traceFoldedEar(ctx: CanvasRenderingContext2D, flop: number) {
  // The crown follows only 0.3 of the flop while the folded tip follows all of it, so the ear
  // bends at the fold instead of moving as a whole.
  const crown = -17.5 + 0.3 * flop
  return curve(
    ctx,
    [-4.4, 0],
    [
      [-5.4, -9, -4.5, crown, 0, crown],
      [4.5, crown, 8, -15 + flop, 7.4, -11.5 + flop],
      [6.8, -8.7 + flop, 4.8, -9 + 0.5 * flop, 4.5, -10.2 + 0.5 * flop],
      [4.2, -7, 4.4, -3, 4.6, 0],
    ],
  )
}

function traceInnerFoldedEar(ctx: CanvasRenderingContext2D, flop: number) {
  const crown = -14.6 + 0.3 * flop
  return curve(
    ctx,
    [-1.9, -2],
    [
      [-2.4, -9, -1.8, crown, 0.4, crown],
      [2.4, crown + 1, 2, -7, 1.9, -2],
    ],
  )
}

function paintBody(ctx: CanvasRenderingContext2D, { main, fur }: Look, sidePainter: SidePainter) {
  fillStroke(ellipse(ctx, 0, -8, 10, 8.5), main)
  // The pattern's ellipse is 0.9 smaller than the body. The outline is 2 wide and reaches 1
  // inwards, so the pattern meets it without covering it.
  if (fur?.fx) paintPattern(ctx, fur, () => ellipse(ctx, 0, -8, 9.1, 7.6))
  sidePainter(-8, 10, 8.5, 9, true, () => fill(ellipse(ctx, 0, -6.5, 5.5, 5), '#ffffff'))
}

/** Fills the shape with the fur's pattern. */
function paintPattern(ctx: CanvasRenderingContext2D, fur: FurPalette, shape: () => CanvasRenderingContext2D) {
  // The pattern runs on its own clock, not on the pose's time, and its time wraps to 0 every 16
  // seconds.
  const texture = furPatternTexture(fur.fx!, patternColours(fur), nowSeconds() % 16, facingAngle)
  if (!texture) return
  ctx.save()
  shape().clip()
  ctx.imageSmoothingEnabled = true
  // Body and head draw the texture into the same rectangle and differ only in their clip, so the
  // pattern continues from one to the other.
  ctx.drawImage(texture, -17, -47, 34, 50)
  ctx.restore()
}

function paintHead(ctx: CanvasRenderingContext2D, { main, grad, fur }: Look, time: number) {
  fillStroke(ellipse(ctx, 0, -21, 12.5), grad ? headGradient(ctx, grad) : main)
  if (fur?.fx) paintPattern(ctx, fur, () => ellipse(ctx, 0, -21, 11.6))
  else if (fur?.facet) paintFacets(ctx, fur.facet)
  else if (fur?.stars) paintTwinkles(ctx, time)
}

function headGradient(ctx: CanvasRenderingContext2D, colours: readonly string[]): CanvasGradient {
  const gradient = ctx.createLinearGradient(-12, -34, 12, -9)
  colours.forEach((colour, stop) => {
    // Spreads the colours evenly: three get the stops 0, 0.5 and 1. At least two are needed,
    // because one would give 0 / 0, and `addColorStop` throws on NaN.
    gradient.addColorStop(stop / (colours.length - 1), colour)
  })
  return gradient
}

function paintFacets(ctx: CanvasRenderingContext2D, facets: readonly FurFacet[]) {
  ctx.save()
  ellipse(ctx, 0, -21, 11.6).clip()
  // Multiplying keeps any opacity that the caller has already set.
  ctx.globalAlpha *= 0.55
  for (let facet = 0; facet < 6; facet++) {
    const angle = (facet * Math.PI) / 3 + facingAngle
    const corner = (turn: number) => [16 * Math.cos(turn), -21 + 16 * Math.sin(turn)]
    const [light, mid] = facets[facet % facets.length]!
    // Each wedge spans 1.05 radians, a little more than the sixth of a turn between wedges, so
    // neighbours overlap without a gap. Corners at radius 16 keep even the straight outer edges,
    // about 13.9 from the centre, outside the clip of 11.6.
    const corners = [-3 * Math.sin(facingAngle), -24, ...corner(angle), ...corner(angle + 1.05)]
    fill(polygon(ctx, corners), facet % 2 ? light : mid)
  }
  ctx.restore()
}

function paintTwinkles(ctx: CanvasRenderingContext2D, time: number) {
  ctx.save()
  ellipse(ctx, 0, -21, 12).clip()
  for (let star = 0; star < 9; star++) {
    const light = 0.5 + 0.5 * Math.sin(3 * time + 1.7 * star)
    // The remainders scatter the stars but depend only on their number, so they keep their places
    // from frame to frame. Star 1 is at x = -5 and y = -24 when he faces forward.
    const x = ((47 * star) % 21) - 10 + 4 * Math.sin(facingAngle)
    atOpacity(ctx, 0.5 + 0.5 * light, () =>
      fillCircle(ctx, x, -32 + ((29 * star) % 21), 0.5 + 0.5 * light, star % 3 ? '#ffffff' : '#ffb8ec'),
    )
  }
  ctx.restore()
}

/** Paints the sparks that dance in front of the hero's face in the rarest outfits. */
function paintSparks(ctx: CanvasRenderingContext2D, { Q = '#ffffff', supreme }: SkinDef, time: number) {
  for (let spark = 0; spark < 4; spark++) {
    const angle = 2 * time + 1.6 * spark
    // Ranges from 0 to 1.2, or from 0.5 to 1.7 when `supreme` is 2. A spark that has shrunk to
    // nothing is skipped.
    const radius = 0.6 + 0.6 * Math.sin(6 * time + spark) + (supreme === 2 ? 0.5 : 0)
    if (radius > 0) fillCircle(ctx, 8 * Math.cos(angle), -21 + 7 * Math.sin(1.3 * angle), radius, Q)
  }
}

function paintHeadLight(ctx: CanvasRenderingContext2D) {
  // The shadow gets darker as the hero turns. At a constant strength, it would make his head flash grey when a spin
  // begins.
  const turned = Math.abs(Math.sin(facingAngle / 2))
  if (turned > 0) {
    const shade = ctx.createRadialGradient(-5, -27, 2, 0, -21, 13)
    shade.addColorStop(0, 'rgba(10,20,40,0)')
    shade.addColorStop(1, `rgba(10,20,40,${0.28 * turned})`)
    fill(ellipse(ctx, 0, -21, 12.5), shade)
  }
  fill(ellipse(ctx, -6, -28, 3, 1.8, -0.5), 'rgba(255,255,255,.35)')
}

function paintFace(
  ctx: CanvasRenderingContext2D,
  { accent, cheeks }: Look,
  time: number,
  dead: boolean,
  hasEyePatch: boolean,
) {
  fill(ellipse(ctx, 0, -16.5, 7, 4.6), '#ffffff')
  // The eye under the patch is left out. A dead hero gets both crosses instead, and the caller
  // then omits the patch.
  const openEyes = hasEyePatch ? [-5] : [-5, 5]
  ctx.fillStyle = ink
  if (dead) {
    ctx.font = '700 8px sans-serif'
    ctx.textAlign = 'center'
    ctx.fillText('x  x', 0, -19)
  } else if (Math.sin(2.3 * time) > 0.97) {
    // A blink: the sine stays above 0.97 for about 0.2 seconds in every 2.7.
    for (const x of openEyes) fillRectColor(ctx, x < 0 ? -8 : 3, -22, 5, 1.6, ink)
  } else {
    for (const x of openEyes) {
      fill(ellipse(ctx, x, -22, 3, 3.6), ink)
      fillCircle(ctx, x + 1, -23.4, 1.2, '#ffffff')
      fillCircle(ctx, x - 1.1, -20.6, 0.6, '#ffffff')
    }
  }
  fill(polygon(ctx, [-1.6, -18.6, 1.6, -18.6, 0, -17]), accent)
  line(ellipse(ctx, 0, -16.2, 2.2, 2.2, 0, 0.2, Math.PI - 0.2), ink, 1)
  for (const side of [-1, 1]) fillCircle(ctx, 8.5 * side, -17, 1.8, cheeks)
}
