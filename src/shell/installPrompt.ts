interface InstallChoice {
  outcome: 'accepted' | 'dismissed'
}

/** The answer comes from `prompt` itself, or in some browsers by `userChoice` alone. */
export interface InstallPromptEvent extends Event {
  prompt: () => Promise<InstallChoice | undefined>
  userChoice?: Promise<InstallChoice>
}

declare global {
  interface Window {
    /** The browser's install prompt, kept by the document head until a button asks for it. */
    __bip?: InstallPromptEvent | null
  }
}

/** For the document's head: keeps the browser's install prompt for the install buttons, which may mount much later. */
export const installPromptCapture = `addEventListener('beforeinstallprompt',function(e){e.preventDefault();window.__bip=e;dispatchEvent(new Event('bip-ready'))})`

/** Shows the browser's install prompt, and answers whether the visitor has accepted. */
export async function askToInstall(event: InstallPromptEvent): Promise<boolean> {
  const choice = (await event.prompt()) ?? (await event.userChoice)
  return choice?.outcome === 'accepted'
}

/** There, apps are installed by hand. An iPad calls itself a Macintosh, but no Macintosh can be touched. */
export function isAppleMobile(): boolean {
  const { userAgent, maxTouchPoints } = navigator
  return /iphone|ipad|ipod/i.test(userAgent) || (/macintosh/i.test(userAgent) && maxTouchPoints > 1)
}
