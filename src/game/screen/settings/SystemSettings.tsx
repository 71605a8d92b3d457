/*
 * Shows the language choice, the performance settings and the exit button. The language comes from
 * the i18n hook and is set there directly, while the other values come in as props and go out
 * through the matching callbacks.
 */
import { Gauge, Globe, LogOut } from 'lucide-react'
import { useI18n } from '#shell/i18n.tsx'
import { languageOptions, trilingual } from '#shell/languages.ts'
import type { SettingsPanelProps } from './SettingsPanel.tsx'
import { SettingsRadioGroup, SettingsSection, SettingsSwitch } from './SettingsRows.tsx'

const texts = {
  general: trilingual('Geral', 'General', 'General'),
  language: trilingual('Idioma', 'Language', 'Idioma'),
  performance: trilingual('Desempenho', 'Performance', 'Rendimiento'),
  tuning: trilingual('Ajuste', 'Tuning', 'Ajuste'),
  automatic: trilingual('Automático', 'Automatic', 'Automático'),
  performanceMode: trilingual('Modo desempenho', 'Performance mode', 'Modo rendimiento'),
  limitFps: trilingual('Limitar FPS', 'Limit FPS', 'Limitar FPS'),
  most: trilingual('Máximo', 'Maximum', 'Máximo'),
  showFps: trilingual('Mostrar FPS', 'Show FPS', 'Mostrar FPS'),
  exit: trilingual('Sair do jogo', 'Exit game', 'Salir del juego'),
}

/**
 * The defaults apply when the parent leaves a value out: automatic tuning, no performance mode, no
 * frame limit and no frame rate display.
 */
export function SystemSettings({
  auto = true,
  onAuto,
  perf = false,
  onPerf,
  fpsCap = '0',
  onFpsCap,
  showFps = false,
  onFps,
  onExit,
}: SettingsPanelProps) {
  const { lang, setLang, tr } = useI18n()
  // Both an empty string and "0" mean that there is no limit. With "120" the switch is on and the
  // choice of limits appears below it.
  const isCapped = fpsCap !== '' && fpsCap !== '0'
  // `onFps` decides about the whole performance section: without it, tuning, performance mode and
  // the limit are hidden too, even if their callbacks exist. The limit switch doesn't remember the
  // last choice. Turning it off at "120" reports "0", and turning it on again reports "60". A
  // limit other than the three options would leave the switch on with no option selected.
  return (
    <>
      <SettingsSection icon={<Globe aria-hidden size={15} />} title={tr(texts.general)}>
        <SettingsRadioGroup
          label={tr(texts.language)}
          value={lang}
          options={languageOptions.map(({ id, flag }) => [id, `${flag} ${id.toUpperCase()}`] as const)}
          onChange={setLang}
        />
      </SettingsSection>
      {onFps && (
        <SettingsSection icon={<Gauge aria-hidden size={15} />} title={tr(texts.performance)}>
          {onAuto && (
            <SettingsRadioGroup
              label={tr(texts.tuning)}
              value={auto ? 'auto' : 'manual'}
              options={[
                ['auto', tr(texts.automatic)],
                ['manual', 'Manual'],
              ]}
              onChange={(tuning) => onAuto(tuning === 'auto')}
            />
          )}
          {onPerf && <SettingsSwitch label={tr(texts.performanceMode)} checked={perf} onChange={onPerf} />}
          {onFpsCap && (
            <SettingsSwitch
              label={tr(texts.limitFps)}
              checked={isCapped}
              onChange={(on) => onFpsCap(on ? '60' : '0')}
            />
          )}
          {onFpsCap && isCapped && (
            <SettingsRadioGroup
              label={tr(texts.most)}
              value={fpsCap}
              options={['30', '60', '120'].map((cap) => [cap, cap] as const)}
              onChange={onFpsCap}
            />
          )}
          <SettingsSwitch label={tr(texts.showFps)} checked={showFps} onChange={onFps} />
        </SettingsSection>
      )}
      {onExit && (
        <button type="button" className="zorbo-settings-button" onClick={onExit}>
          <LogOut aria-hidden size={17} />
          {tr(texts.exit)}
        </button>
      )}
    </>
  )
}
