/*
 * Lists the services that the radar measures, and the titles of the groups they belong to.
 * `target` builds each entry and picks its URL from the build settings or the default. `runRadar`
 * takes the entries in list order and reports results by `id`, so moving an entry also changes
 * when it is measured.
 */
import { env } from '#shell/env.ts'
import { trilingual } from '#shell/languages.ts'

type RadarGroup = 'games' | 'streaming' | 'work'

export interface RadarTarget {
  /**
   * Must be unique, because results are matched to services by it. It also names the setting for
   * the URL: `riot` is looked up as `ZORBO_RADAR_RIOT`, so renaming it detaches an existing
   * setting.
   */
  id: string
  name: string
  emoji: string
  group: RadarGroup
  /**
   * Any kind of response will do, since only the time until it arrives counts. Each request adds a
   * random `r` parameter, after `&` if the URL already has a query.
   */
  url: string
}

export const radarGroups: { id: RadarGroup; title: ReturnType<typeof trilingual<string>> }[] = [
  { id: 'games', title: trilingual('Jogos', 'Games', 'Juegos') },
  { id: 'streaming', title: trilingual('Streaming', 'Streaming', 'Streaming') },
  { id: 'work', title: trilingual('Trabalho e redes', 'Work & networking', 'Trabajo y redes') },
]

/** A build setting such as `ZORBO_RADAR_STEAM` replaces a service's URL. */
function target(group: RadarGroup, id: string, emoji: string, name: string, defaultUrl: string): RadarTarget {
  // With `||`, a setting that is present but empty also falls back to the default URL.
  return { id, name, emoji, group, url: env[`ZORBO_RADAR_${id.toUpperCase()}`] || defaultUrl }
}

/** The services, in the order in which they are measured and shown. */
export const radarTargets: readonly RadarTarget[] = [
  target('games', 'steam', '🎮', 'Steam (CS2, Dota)', 'https://store.steampowered.com/favicon.ico'),
  target('games', 'riot', '🎮', 'Riot Games (LoL, Valorant)', 'https://www.riotgames.com/favicon.ico'),
  target('games', 'roblox', '🎮', 'Roblox', 'https://www.roblox.com/favicon.ico'),
  target('games', 'epic', '🎮', 'Epic Games (Fortnite)', 'https://store.epicgames.com/favicon.ico'),
  target('games', 'xbox', '🎮', 'Xbox', 'https://www.xbox.com/favicon.ico'),
  target('streaming', 'netflix', '🎬', 'Netflix', 'https://www.netflix.com/favicon.ico'),
  target('streaming', 'youtube', '🎬', 'YouTube / Google', 'https://www.google.com/generate_204'),
  target('streaming', 'prime', '🎬', 'Prime Video', 'https://www.primevideo.com/favicon.ico'),
  target('streaming', 'twitch', '🎬', 'Twitch', 'https://www.twitch.tv/favicon.ico'),
  target('streaming', 'spotify', '🎵', 'Spotify', 'https://open.spotify.com/favicon.ico'),
  target('work', 'discord', '💬', 'Discord', 'https://discord.com/favicon.ico'),
  target('work', 'whatsapp', '💬', 'WhatsApp', 'https://web.whatsapp.com/favicon.ico'),
  target('work', 'teams', '💼', 'Microsoft Teams', 'https://teams.microsoft.com/favicon.ico'),
  target('work', 'zoom', '💼', 'Zoom', 'https://zoom.us/favicon.ico'),
  target('work', 'cloudflare', '🌐', 'Cloudflare (1.1.1.1)', 'https://1.1.1.1/cdn-cgi/trace'),
]
