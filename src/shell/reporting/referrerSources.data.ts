/** Known referrers. The first match wins. Domains match whole labels only, so `notgoogle.com` isn't Google. */
export const referrerSources: readonly { label: string; pattern: RegExp }[] = [
  { label: 'Google', pattern: /(^|\.)google\.[a-z.]+$/ },
  { label: 'Bing', pattern: /(^|\.)bing\.com$/ },
  { label: 'DuckDuckGo', pattern: /(^|\.)duckduckgo\.com$/ },
  { label: 'Yahoo', pattern: /(^|\.)yahoo\.[a-z.]+$/ },
  { label: 'Instagram', pattern: /(^|\.)instagram\.com$/ },
  { label: 'Facebook', pattern: /(^|\.)(facebook\.com|fb\.com|fb\.me)$/ },
  { label: 'WhatsApp', pattern: /(^|\.)(whatsapp\.com|wa\.me)$/ },
  { label: 'TikTok', pattern: /(^|\.)tiktok\.com$/ },
  { label: 'YouTube', pattern: /(^|\.)(youtube\.com|youtu\.be)$/ },
  { label: 'X / Twitter', pattern: /(^|\.)(t\.co|twitter\.com|x\.com)$/ },
  { label: 'Reddit', pattern: /(^|\.)reddit\.com$/ },
  { label: 'LinkedIn', pattern: /(^|\.)linkedin\.com$/ },
  { label: 'Telegram', pattern: /(^|\.)(t\.me|telegram\.org)$/ },
  { label: 'ChatGPT', pattern: /(^|\.)(chatgpt\.com|openai\.com)(\.|$)/ },
]
