import type { FurRow } from './furPalette.ts'

/** Furs outside the holiday and zodiac sets. */
export const namedFurs: Readonly<Record<string, FurRow>> = {
  fur_moonpearl: { fur: ['#eef0fb', '#d3d8ef', '#a9b1d6', '#5f6894', '#ffffff', '#f7c6d8', '#c98aa6'] },
  fur_soil: { fur: ['#c99566', '#a8784c', '#80552f', '#4a2f18', '#efd3ad', '#f2b2a0', '#b9725e'] },
  fur_supernova: {
    fur: ['#ffd0e8', '#ff8ac0', '#a85ad8', '#4a1a7a', '#fff4fa', '#ffd23a', '#ff8a3a'],
    grad: ['#ffb27a', '#ff8ac0', '#c87aff', '#6a5aff'],
  },
  fur_ivory: { fur: ['#fffdf4', '#f4ecd6', '#d8c9a0', '#a8730c', '#ffffff', '#f5c22e', '#a8730c'] },
  fur_dawn: {
    fur: ['#fff4e8', '#ffd8c4', '#f0a8b8', '#b86a8a', '#ffffff', '#fff3b0', '#e6cf8a'],
    grad: ['#fff6dc', '#ffe0c8', '#ffc8d8', '#f0b8e0'],
  },
  fur_jade: { fur: ['#c8f0dc', '#8fd4b4', '#5aa888', '#2a6a52', '#effff6', '#ffc2c8', '#d88a94'] },
  fur_copper: { fur: ['#f0b888', '#d88a50', '#a85a2a', '#5a2a10', '#ffe0c4', '#5ff6ff', '#2f8e94'] },
  fur_chrome: {
    fur: ['#ffffff', '#d8dde6', '#9aa2b2', '#4a5060', '#ffffff', '#ff8ad0', '#ff2fb0'],
    grad: ['#ffffff', '#c8ceda', '#f2f4f8', '#9aa2b2'],
  },
  fur_smoke: { fur: ['#a4a8b4', '#80848f', '#5a5d68', '#2e3038', '#d6d9e2', '#e8b0b8', '#a8707a'] },
  fur_raspberry: { fur: ['#ffc2d8', '#f792b8', '#d0628e', '#8a2a54', '#fff0f6', '#fff4e0', '#e8b8c8'] },
  fur_electric: { fur: ['#8fd4ff', '#3ab0ff', '#1a7ad0', '#0c3a7a', '#e0f4ff', '#ffc2a8', '#e0866c'] },
  fur_lime: { fur: ['#f4ff9a', '#d9f25a', '#a8c832', '#5f7a14', '#fdffe0', '#ffb3a8', '#e07a6c'] },
  fur_caramel: { fur: ['#f2ba76', '#e0a05c', '#c67d34', '#8f4c18', '#fce5be', '#f3b6a4', '#c98270'] },
  fur_mint: { fur: ['#d4f7e6', '#a9ecd0', '#76cfae', '#3f9c80', '#f2fff9', '#ffb8c8', '#e0889c'] },
  fur_choco: { fur: ['#9a6a48', '#7d5236', '#5e3a24', '#3a2214', '#d9b48e', '#e8b89a', '#b98260'] },
  fur_cotton: {
    fur: ['#ffd6ec', '#ffbfe0', '#a9cfff', '#7a9fe0', '#ffffff', '#ffffff', '#ffd0e8'],
    grad: ['#ffc6e6', '#ffe0f2', '#cfe4ff', '#a9cfff'],
  },
  fur_lavender: { fur: ['#ece2ff', '#d2bdfb', '#a88ae6', '#6f54b0', '#fbf8ff', '#ffb8de', '#d77fb0'] },
  fur_gold: {
    fur: ['#fff1a8', '#ffd94a', '#e0a82a', '#9a6a10', '#fffbe0', '#ffffff', '#ffe48a'],
    grad: ['#fff6c4', '#ffd94a', '#f5b72e', '#fff1a8'],
  },
  fur_obsidian: { fur: ['#55556e', '#3c3c52', '#26263a', '#121220', '#9aa2c8', '#7ae8ff', '#3aa8d0'] },
  fur_prism: {
    fur: ['#bff6ff', '#c69bff', '#ff7ab8', '#5a2bd0', '#ffffff', '#fff3a8', '#ffb84a'],
    grad: ['#7de8ff', '#b36bff', '#ff6fae', '#ffd84a', '#6bffb8'],
    facet: [
      ['#c8faff', '#7de8ff', '#3aa8d6'],
      ['#e2c8ff', '#b36bff', '#7a3ad0'],
      ['#ffd0e6', '#ff6fae', '#c8306e'],
      ['#fff3b0', '#ffd84a', '#d09a10'],
      ['#c8ffe4', '#6bffb8', '#22b878'],
    ],
  },
  fur_nebula: {
    fur: ['#5a6ad8', '#3a3fa8', '#2a1e72', '#120a3a', '#c8b8ff', '#ff8ad8', '#b04aa0'],
    grad: ['#1e1a5e', '#3a3fa8', '#7a3ad0', '#2a6ad0'],
    stars: true,
  },
  fur_sky: { fur: ['#d6ecff', '#a8d4f8', '#6fb0e4', '#3a78b4', '#f2faff', '#ffb8c8', '#e0889c'] },
  fur_sunset: {
    fur: ['#ffd9a8', '#ffab7a', '#f0728a', '#a83a5c', '#fff3e0', '#ffd0e0', '#e0889c'],
    grad: ['#ffe0b0', '#ffab7a', '#f0728a', '#c95b9a'],
  },
  fur_aurora: {
    fur: ['#c2ffe9', '#74ecc9', '#3fb0bc', '#1a5f70', '#effff9', '#ffb8de', '#d77fb0'],
    grad: ['#c2ffe9', '#74ecc9', '#4ac8d8', '#8a7ae8'],
  },
  fur_ember: {
    fur: ['#4c4c5c', '#343440', '#20202c', '#101018', '#ff9a3c', '#ff6a3c', '#c8381e'],
    grad: ['#3c3c4a', '#ff7a2e', '#c8381e', '#2a2a36'],
  },
  fur_pass_ocean: { fur: ['#d5fff1', '#68e0d2', '#167f9d', '#174563', '#ffffff', '#ff9bc8', '#b85a8a'] },
  fur_pass_fairy: { fur: ['#fff0fa', '#e6b5f1', '#a878ce', '#65408e', '#fff0a8', '#ff9bd5', '#c86b9e'] },
  fur_pass_dino: { fur: ['#b9dd62', '#65a953', '#397a48', '#294b35', '#f1e3bc', '#e8a47c', '#b96c52'] },
  fur_pass_rainforest: { fur: ['#68c8f0', '#218bd0', '#1768b0', '#173f70', '#f3c847', '#e95a46', '#a83c35'] },
}
