import { Check, Copy, Image, MessageCircle } from 'lucide-react'
import { useState } from 'react'
import type { SpeedTestResult } from '#engine/runSpeedTest.ts'
import { useI18n } from '#shell/i18n.tsx'
import { SecondaryButton, secondaryPill } from '#shell/kit/PillButtons.tsx'
import { trilingual } from '#shell/languages.ts'
import { trackEvent } from '#shell/reporting/actions.ts'
import { renderShareImage } from './shareImage.ts'
import { copyResult, shareResultImage } from './shareResult.ts'
import { buildShareText, whatsAppShareLink } from './shareText.ts'

const texts = {
  chat: trilingual('Compartilhar no WhatsApp', 'Share on WhatsApp', 'Compartir en WhatsApp'),
  image: trilingual('Compartilhar imagem', 'Share image', 'Compartir imagen'),
  copy: trilingual('Copiar resultado', 'Copy result', 'Copiar resultado'),
  copied: trilingual('Copiado!', 'Copied!', '¡Copiado!'),
}

export function ShareRow({ result, verdictTitle }: { result: SpeedTestResult; verdictTitle: string }) {
  const { lang, tr } = useI18n()
  const [copied, setCopied] = useState(false)
  const shareText = buildShareText(result, verdictTitle, lang)
  const CopyIcon = copied ? Check : Copy
  return (
    <div className="grid gap-2 sm:flex sm:justify-center sm:*:px-3.5 sm:*:text-sm">
      <a
        href={whatsAppShareLink(shareText)}
        target="_blank"
        rel="noopener noreferrer"
        onClick={() => trackEvent('share_result', { method: 'whatsapp' })}
        className={secondaryPill}
      >
        <MessageCircle aria-hidden size={18} />
        {tr(texts.chat)}
      </a>
      <SecondaryButton
        data-quick-presses="one"
        onClick={() => void shareResultImage(shareText, () => renderShareImage(result, verdictTitle, lang))}
      >
        <Image aria-hidden size={18} />
        {tr(texts.image)}
      </SecondaryButton>
      <SecondaryButton onClick={async () => setCopied(await copyResult(shareText))}>
        <CopyIcon aria-hidden size={18} />
        <span aria-live="polite">{tr(copied ? texts.copied : texts.copy)}</span>
      </SecondaryButton>
    </div>
  )
}
