export interface InstallPromptEvent extends Event {
  prompt: () => Promise<{ outcome: 'accepted' | 'dismissed' }>
}

declare global {
  interface Window {
    /** The browser's install prompt, kept by the document head until a button asks for it. */
    __bip?: InstallPromptEvent | null
  }
}

/** For the document's head: keeps the browser's install prompt for the install buttons, which may mount much later. */
export const installPromptCapture = `addEventListener('beforeinstallprompt',function(e){e.preventDefault();window.__bip=e;dispatchEvent(new Event('bip-ready'))})`

/** There, apps are installed by hand. */
export function isAppleMobile(): boolean {
  return /iphone|ipad|ipod/i.test(navigator.userAgent)
}
