import { useContext, useEffect, useState } from 'react'
import { audioEngine } from '#game/audio/audioEngine.ts'
import type { TrackInfo } from '#game/audio/soundtrack.ts'
import { formatClock } from '#game/kit/formatClock.ts'
import { GameDialog } from '#game/kit/GameDialog.tsx'
import { UiIcon } from '#game/kit/icons/UiIcon.tsx'
import { soundtrackGroups, soundtrackNames } from '#game/kit/soundtrackNames.ts'
import { GameContext } from '#game/screen/control/useGame.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'

const texts = {
  title: trilingual('Trilha sonora', 'Soundtrack', 'Banda sonora'),
  hint: trilingual('Toque em uma faixa para ouvir', 'Tap a track to listen', 'Toca una pista para escuchar'),
}

/** Lists the game's songs, and plays them. */
export function SoundtrackDialog({ onClose }: { onClose: () => void }) {
  const { tr } = useI18n()
  const { song, isPaused, info, press } = usePreview()
  return (
    <GameDialog
      title={tr(texts.title)}
      icon={<UiIcon kind="music" size={20} />}
      onClose={onClose}
      footer={
        <footer className="flex min-h-18 items-center gap-3 border-t px-4 py-3">
          {song === null ? (
            <p className="w-full text-center text-sm text-muted">{tr(texts.hint)}</p>
          ) : (
            <>
              <button
                type="button"
                aria-label={isPaused ? 'Play' : 'Pause'}
                className="grid size-11 shrink-0 place-items-center rounded-full bg-primary text-on-primary"
                onClick={() => press(song)}
              >
                <UiIcon kind={isPaused ? 'play' : 'pause'} size={18} />
              </button>
              <div className="min-w-0 flex-1">
                <p className="flex items-baseline justify-between gap-2 text-sm">
                  <b className="truncate">{tr(soundtrackNames[song]!)}</b>
                  <span className="shrink-0 font-display text-xs text-muted tabular-nums">
                    {formatClock(info.pos * info.dur)} / {formatClock(info.dur)}
                  </span>
                </p>
                <span className="mt-2 block h-1.5 overflow-hidden rounded-full bg-line">
                  <span className="block h-full bg-primary" style={{ width: `${info.pos * 100}%` }} />
                </span>
              </div>
            </>
          )}
        </footer>
      }
    >
      <div className="space-y-4">
        {soundtrackGroups.map(({ title, songs }) => (
          <section key={title.en}>
            <h3 className="zorbo-settings-title">{tr(title)}</h3>
            <div className="mt-1.5 space-y-1">
              {songs.map((track, index) => {
                const isChosen = track === song
                return (
                  <button
                    key={track}
                    type="button"
                    aria-pressed={isChosen}
                    className="zorbo-track"
                    onClick={() => press(track)}
                  >
                    <UiIcon kind={isChosen && !isPaused ? 'pause' : 'play'} size={16} />
                    {index + 1}. {tr(soundtrackNames[track]!)}
                  </button>
                )
              })}
            </div>
          </section>
        ))}
      </div>
    </GameDialog>
  )
}

/** Plays songs for the dialog. The previous music returns when it closes. */
function usePreview() {
  const [song, setSong] = useState<number | null>(null)
  const [isPaused, setIsPaused] = useState(false)
  const [info, setInfo] = useState<TrackInfo>({ pos: 0, dur: 0 })
  const game = useContext(GameContext)?.game
  useEffect(() => {
    return () => {
      audioEngine.previewTrack(null)
      // The screen behind the dialog may have changed, and may now need different music.
      game?.restoreMusic()
    }
  }, [game])
  useEffect(() => {
    if (song === null) return
    const updateInfo = () => setInfo(audioEngine.trackInfo(song))
    updateInfo()
    const timer = setInterval(updateInfo, 250)
    return () => clearInterval(timer)
  }, [song])

  function press(track: number) {
    if (track === song) {
      audioEngine.previewPause(!isPaused)
      setIsPaused(!isPaused)
    } else {
      audioEngine.previewTrack(track)
      setSong(track)
      setIsPaused(false)
    }
  }
  return { song, isPaused, info, press }
}
