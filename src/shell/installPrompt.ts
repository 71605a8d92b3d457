export interface InstallPromptEvent extends Event {
  prompt: () => Promise<{ outcome: 'accepted' | 'dismissed' }>
}

declare global {
  interface Window {
    /** The browser's install prompt, kept by the document head until a button asks for it. */
    __bip?: InstallPromptEvent | null
  }
}

/** There, apps are installed by hand. */
export function isAppleMobile(): boolean {
  return /iphone|ipad|ipod/i.test(navigator.userAgent)
}
