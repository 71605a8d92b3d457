import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { audioEngine } from '#game/audio/audioEngine.ts'
import '#game/screen/stage/game.css'
import { HudVolumePopover } from './HudVolumePopover.tsx'
import { SoundtrackDialog } from './SoundtrackDialog.tsx'

beforeEach(() => {
  for (const name of ['unlock', 'previewTrack', 'previewPause'] as const) {
    vi.spyOn(audioEngine, name).mockImplementation(() => {})
  }
})
afterEach(() => vi.restoreAllMocks())

test('changes the volumes, and unmutes the sound', async () => {
  audioEngine.setSettings({ music: 0.6, sfx: 0.9, muted: true })
  await render(<HudVolumePopover />)
  const loudspeaker = page.getByRole('button', { name: 'Volume', exact: true })
  await loudspeaker.click()
  const group = page.getByRole('group', { name: 'Volume' })
  expect(group.getByText('0%').elements()).toHaveLength(2)
  await page.getByRole('button', { name: 'Efeitos: ativar' }).click()
  expect(audioEngine.getSettings()).toEqual({ music: 0.6, sfx: 0.9, muted: false })
  await page.getByRole('button', { name: 'Efeitos: silenciar' }).click()
  await page.getByRole('slider', { name: 'Música' }).fill('0')
  expect(audioEngine.getSettings()).toEqual({ music: 0, sfx: 0.9, muted: false, sfxMuted: true })
  await page.getByRole('slider', { name: 'Efeitos' }).fill('41')
  expect(audioEngine.getSettings()).toEqual({ music: 0, sfx: 0.41, muted: false })

  await userEvent.keyboard('{Escape}')
  expect(loudspeaker.element()).toHaveAttribute('aria-expanded', 'false')
  expect(loudspeaker.element()).toHaveFocus()
  await expect.element(group).not.toBeInTheDocument()
})

test('shows whether sound is on, even if the choice cannot be stored', async () => {
  audioEngine.setSettings({ music: 0.6, sfx: 0.9, muted: false })
  await render(<HudVolumePopover />)
  await page.getByRole('button', { name: 'Volume', exact: true }).click()
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  await page.getByRole('button', { name: 'Efeitos: silenciar' }).click()
  await expect.element(page.getByRole('button', { name: 'Efeitos: ativar' })).toBeVisible()
})

test('plays any song, and restores the music at the end', async () => {
  vi.spyOn(audioEngine, 'trackInfo').mockReturnValue({ pos: 0.5, dur: 125 })
  const onClose = vi.fn()
  const screen = await render(<SoundtrackDialog onClose={onClose} />)
  const dialog = page.getByRole('dialog', { name: 'Trilha sonora' })
  expect(dialog.getByRole('button').elements()).toHaveLength(14)
  const song = page.getByRole('button', { name: '2. Acima das Nuvens' })
  await song.click()
  await expect.element(dialog.getByText('1:02 / 2:05')).toBeVisible()
  await page.getByRole('button', { name: 'Pause', exact: true }).click()
  await song.click()
  await page.getByRole('button', { name: '1. Tema do Zorbo' }).click()
  await userEvent.keyboard('{Escape}')
  expect(onClose).toHaveBeenCalledOnce()
  await screen.unmount()
  expect(vi.mocked(audioEngine.previewTrack).mock.calls).toEqual([[1], [11], [null]])
  expect(vi.mocked(audioEngine.previewPause).mock.calls).toEqual([[true], [false]])
})
