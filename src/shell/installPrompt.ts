interface InstallChoice {
  outcome: 'accepted' | 'dismissed'
}

/** `prompt` resolves with the visitor's choice. In some browsers, only `userChoice` does. */
export interface InstallPromptEvent extends Event {
  prompt: () => Promise<InstallChoice | undefined>
  userChoice?: Promise<InstallChoice>
}

declare global {
  interface Window {
    /** The browser's install prompt, kept until somebody presses an install button. */
    __bip?: InstallPromptEvent | null
  }
}

/** Runs in the document's head: keeps the browser's install prompt for buttons that may mount much later. */
export const installPromptScript = `addEventListener('beforeinstallprompt',function(e){e.preventDefault();window.__bip=e;dispatchEvent(new Event('bip-ready'))})`

/** Shows the browser's install prompt. Resolves with whether the visitor accepted. */
export async function askToInstall(event: InstallPromptEvent): Promise<boolean> {
  const choice = (await event.prompt()) ?? (await event.userChoice)
  return choice?.outcome === 'accepted'
}

/**
 * Returns whether this is an iPhone or iPad, where people install apps by hand. iPads identify themselves as a
 * Macintosh, but no Macintosh has a touchscreen.
 */
export function isAppleMobile(): boolean {
  const { userAgent, maxTouchPoints } = navigator
  return /iphone|ipad|ipod/i.test(userAgent) || (/macintosh/i.test(userAgent) && maxTouchPoints > 1)
}
