/*
 * Shows the graphics settings: style, colours, screen effect, theme and, where the parent supports
 * them, format, resolution and edges. Pixel art and the CRT effect share the single value `fx`, so
 * a row that changes one of them reads the other from `fx` and passes both to `fxMode`. Colours,
 * the LCD effect and the intensities don't go through the parent. They are read with `useSetting`,
 * and a change goes both to its setter and to the graphics settings.
 */
import { Monitor, Palette, Smartphone, Tablet } from 'lucide-react'
import {
  type FxMode,
  getFxLevels,
  getScreenColor,
  getScreenFx,
  isPixelFx,
  isScanlineFx,
  type ScreenColor,
  setFxLevels,
  setScreenColor,
  setScreenFx,
} from '#game/model/settings/graphics.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { setDarkTheme, useDarkTheme } from '#shell/theme.ts'
import type { SettingsPanelProps } from './SettingsPanel.tsx'
import { SettingsRadioGroup, SettingsSection, SettingsSliderRow, SettingsSwitch } from './SettingsRows.tsx'
import { useSetting } from './useSetting.ts'

const texts = {
  graphics: trilingual('Gráficos', 'Graphics', 'Gráficos'),
  style: trilingual('Estilo visual', 'Visual style', 'Estilo visual'),
  smooth: trilingual('Padrão', 'Default', 'Normal'),
  colours: trilingual('Cores', 'Colors', 'Colores'),
  inColour: trilingual('Cores', 'Color', 'Color'),
  inGrey: trilingual('Cinza', 'Gray', 'Gris'),
  effect: trilingual('Efeito de tela', 'Screen effect', 'Efecto de pantalla'),
  noEffect: trilingual('Nenhum', 'None', 'Ninguno'),
  intensity: trilingual('Intensidade', 'Intensity', 'Intensidad'),
  theme: trilingual('Tema', 'Theme', 'Tema'),
  light: trilingual('Claro', 'Light', 'Claro'),
  dark: trilingual('Escuro', 'Dark', 'Oscuro'),
  format: trilingual('Formato da tela', 'Screen format', 'Formato de pantalla'),
  phone: trilingual('Celular', 'Phone', 'Móvil'),
  resolution: trilingual('Resolução', 'Resolution', 'Resolución'),
  edges: trilingual('Cenário nas bordas', 'Scenery on edges', 'Escenario en los bordes'),
}

export function VisualSettings({
  fx,
  onFx,
  bgMode = 'wide',
  onBgMode,
  res = 'auto',
  onRes,
  edges = true,
  onEdges,
}: SettingsPanelProps) {
  const { tr } = useI18n()
  const [colour, setColour] = useSetting(getScreenColor)
  const dark = useDarkTheme()

  // The first call updates the value that the row shows, the second the graphics setting itself.
  // With only one of them, the two could disagree.
  function chooseColour(next: ScreenColor) {
    setColour(next)
    setScreenColor(next)
  }
  // The style row keeps the scanlines as they are: choosing pixel art reports "crt" while they are
  // on, and "pixel" while they are off.
  return (
    <SettingsSection icon={<Palette aria-hidden size={15} />} title={tr(texts.graphics)}>
      <SettingsRadioGroup
        label={tr(texts.style)}
        value={isPixelFx(fx) ? 'pixel' : 'off'}
        options={[
          ['off', tr(texts.smooth)],
          ['pixel', 'Pixel Art'],
        ]}
        onChange={(style) => onFx(fxMode(style === 'pixel', isScanlineFx(fx)))}
      />
      <SettingsRadioGroup
        label={tr(texts.colours)}
        value={colour}
        options={[
          ['cores', tr(texts.inColour)],
          ['cinza', tr(texts.inGrey)],
        ]}
        onChange={chooseColour}
      />
      <ScreenEffect fx={fx} onFx={onFx} />
      <SettingsRadioGroup
        label={tr(texts.theme)}
        value={dark ? 'dark' : 'light'}
        options={[
          ['light', tr(texts.light)],
          ['dark', tr(texts.dark)],
        ]}
        onChange={(theme) => setDarkTheme(theme === 'dark')}
      />
      {onBgMode && (
        <SettingsRadioGroup
          label={tr(texts.format)}
          value={bgMode}
          options={[
            ['vertical', <FormatLabel key="phone" icon={Smartphone} name={tr(texts.phone)} />],
            ['arcade', <FormatLabel key="tablet" icon={Tablet} name="Tablet" />],
            ['wide', <FormatLabel key="pc" icon={Monitor} name="PC" />],
          ]}
          onChange={onBgMode}
        />
      )}
      {onRes && (
        <SettingsRadioGroup
          label={tr(texts.resolution)}
          value={res}
          options={[
            ['auto', 'Auto'],
            ['480', '480p'],
            ['1080', '1080p'],
          ]}
          onChange={onRes}
        />
      )}
      {onEdges && <SettingsSwitch label={tr(texts.edges)} checked={edges} onChange={onEdges} />}
    </SettingsSection>
  )
}

/**
 * The icon is renamed with a capital letter, because JSX would take a lowercase name for an HTML
 * element.
 */
function FormatLabel({ icon: Icon, name }: { icon: typeof Monitor; name: string }) {
  return (
    <>
      <Icon aria-hidden size={15} />
      {name}
    </>
  )
}

/** The CRT effect is stored as part of the graphic style, the LCD effect separately. */
function ScreenEffect({ fx, onFx }: Pick<SettingsPanelProps, 'fx' | 'onFx'>) {
  const { lang, tr } = useI18n()
  const [stored, setStored] = useSetting(getScreenFx)
  const [levels, setLevels] = useSetting(getFxLevels)
  // Scanlines in `fx` take precedence over the stored effect, so the row shows "crt" even if
  // "prisma" is still stored.
  const effect = isScanlineFx(fx) ? 'crt' : stored
  const kind = effect === 'crt' ? 'CRT' : 'LCD'
  // Without an effect this is "prisma" as well, but the slider that uses it is hidden then.
  const levelKey = effect === 'crt' ? 'crt' : 'prisma'

  // Keeps the two effects exclusive by updating both places on each choice. Going from CRT to LCD
  // with pixel art reports "pixel", which removes the scanlines, and stores "prisma". Going back
  // reports "crt" and stores "none". If the second part were skipped, LCD would reappear as soon
  // as the scanlines were turned off elsewhere.
  function choose(next: 'none' | 'crt' | 'prisma') {
    onFx(fxMode(isPixelFx(fx), next === 'crt'))
    const screenFx = next === 'prisma' ? 'prisma' : 'none'
    setStored(screenFx)
    setScreenFx(screenFx)
  }
  function changeLevel(level: number) {
    // Copies the levels and replaces one, so that the other effect keeps its intensity when the
    // player returns to it.
    const next = { ...levels, [levelKey]: level }
    setLevels(next)
    setFxLevels(next)
  }
  return (
    <>
      <SettingsRadioGroup
        label={tr(texts.effect)}
        value={effect}
        options={[
          ['none', tr(texts.noEffect)],
          ['crt', 'CRT'],
          ['prisma', 'LCD'],
        ]}
        onChange={choose}
      />
      {effect !== 'none' && (
        <SettingsSliderRow
          label={tr(texts.intensity)}
          aria={{ pt: `Intensidade do ${kind}`, en: `${kind} intensity`, es: `Intensidad del ${kind}` }[lang]}
          value={levels[levelKey]}
          onChange={changeLevel}
        />
      )}
    </>
  )
}

/**
 * Joins the two independent choices into one mode. Scanlines give "crt" with pixel art and "vcrt"
 * without it; no scanlines give "pixel" or "off".
 */
function fxMode(isPixel: boolean, hasScanlines: boolean): FxMode {
  if (hasScanlines) return isPixel ? 'crt' : 'vcrt'
  return isPixel ? 'pixel' : 'off'
}
