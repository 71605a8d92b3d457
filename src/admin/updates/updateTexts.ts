import { currentBuildTag, type UpdateState } from '#shell/updates/updateEngine.ts'
import { PANEL_VERSION } from './panelVersion.ts'

export function panelVersionLabel(): string {
  const tag = currentBuildTag()
  return `Versão ${PANEL_VERSION}${tag ? ` · ${tag}` : ''}`
}

export function updateButtonLabel({ phase, pct, next }: UpdateState): string {
  switch (phase) {
    case 'checking':
      return 'Buscando atualização…'
    case 'available':
      return next?.panel && next.panel !== PANEL_VERSION ? `Atualizar para ${next.panel}` : 'Atualizar agora'
    case 'downloading':
      return `Baixando atualização… ${pct ?? 0}%`
    case 'ready':
      return 'Aplicar agora'
    case 'error':
      return 'Tentar de novo'
    default:
      return 'Buscar atualização'
  }
}

/** Returns the status of the update, or an empty string if there is nothing to say. */
export function updateStatusText({ phase, saved }: UpdateState): string {
  if (phase === 'current') {
    if (saved === true) return 'Versão mais recente · disponível sem internet'
    return typeof saved === 'number'
      ? `Versão mais recente · salvando para uso sem internet ${saved}%`
      : 'Versão mais recente'
  }
  return statusTexts[phase]
}

const statusTexts = {
  idle: '',
  checking: '',
  available: 'Nova versão disponível',
  downloading: 'O painel continua funcionando enquanto baixa',
  ready: 'Atualização pronta. Salve o que estiver editando antes de aplicar.',
  offline: 'Sem internet · a busca volta ao conectar',
  error: 'Não foi possível atualizar agora',
}
