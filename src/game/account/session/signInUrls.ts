import type { Channel } from '#shell/channel.ts'
import { createSignInState } from '#shell/signInReturn.ts'

/** Begins a sign-in, and returns the URL of the Google sign-in page, which redirects to `returnTo`. */
export function signInUrl(returnTo: string): string {
  const query = new URLSearchParams({
    provider: 'google',
    redirect_uri: returnTo,
    state: createSignInState(),
    prompt: 'select_account',
  })
  return `${location.origin}/~oauth/initiate?${query}`
}

/** Returns the URL to which a sign-in redirects: this page, or the game's page in builds that contain only the game. */
export function signInReturnUrl(pageUrl: string, channel: Channel): string {
  const url = new URL(pageUrl)
  url.hash = ''
  if (channel !== 'web') {
    const prefix = /^\/(en|es)(?=\/)/.exec(url.pathname)?.[0] ?? ''
    url.pathname = `${prefix}/jogo`
    url.searchParams.set('canal', channel)
  }
  return url.href
}
