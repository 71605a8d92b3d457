import { drawHead, drawScale, panelColours, pointAt, scaleEnd, siteColours } from './mark.ts'

export const shareImageSize = { width: 1200, height: 630 }

/** The site's colours, adjusted for a dark disc. */
const colours = { ...siteColours, ground: '#0f3645', scale: '#26566a' }

/** The scale's labels, in Mbps, chosen so that they don't touch Zorbo's ears. */
const speeds = [0, 50, 100, 500, 1000]

/** The preview image for links to this site. To find its fonts, the page must be opened in their folder. */
export const shareImagePage = `<!doctype html>
<link rel="stylesheet" href="fonts.css">
<style>
  body { margin: 0; width: 1200px; height: 630px; position: relative; overflow: hidden; color: #fff;
    background: radial-gradient(circle at 846px 344px, ${colours.ground} 346px, ${panelColours.ground} 347px) }
  svg { position: absolute; inset: 0 }
  div { position: absolute; left: 72px; top: 0; height: 100%; width: 430px; display: flex; flex-direction: column; justify-content: center }
  h1 { margin: 0 0 26px; font: 700 82px/1 Sora; letter-spacing: -0.04em }
  h1 span { color: ${colours.reading} }
  p { margin: 0; font: 500 40px/1.3 Manrope; color: #c3dbe3; text-wrap: balance }
  text { text-anchor: middle; dominant-baseline: central; fill: #8fb2bf; font: 600 19px Manrope }
  .speed { fill: #fff; font: 700 66px Sora; letter-spacing: -0.03em }
</style>
<svg viewBox="0 0 1200 630">
  <g transform="translate(846 344)">
    <g transform="scale(1.28)">${drawScale(colours)}${drawHead(colours)}
    ${speeds.map(drawSpeed).join('')}</g>
    <text class="speed" y="206">240<tspan font-size="30" dx="12">Mbps</tspan></text>
  </g>
</svg>
<div>
  <h1>Zorbo<span>Test</span></h1>
  <p>A velocidade real da sua internet, sem cadastro.</p>
</div>`

function drawSpeed(speed: number, index: number): string {
  const angle = -scaleEnd + (2 * scaleEnd * index) / (speeds.length - 1)
  const [x, y] = pointAt(218, angle).split(' ')
  return `<text x="${x}" y="${y}">${speed}</text>`
}
