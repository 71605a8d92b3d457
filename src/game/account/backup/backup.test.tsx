/*
 * Tests backup codes, the merge of a backup into the device's progress, and the message for a full
 * device. The first two call the functions directly on real local storage, while the last one goes
 * through the rendered box with a simulated server response.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { BACKUP_CODE_PATTERN, normalizeBackupCode } from '#game/model/requests/backupCode.ts'
import { fillStorage } from '#shell/fullStorage.fixture.ts'
import { BackupCodeBox } from './BackupCodeBox.tsx'
import { getBackupIdentity } from './backupIdentity.ts'
import { collectBackupPayload, mergeBackupPayload } from './backupPayload.ts'

beforeEach(() => localStorage.clear())
/**
 * Parses JSON, so it suits only keys that hold JSON. A missing key gives null.
 */
const stored = (key: string) => JSON.parse(localStorage.getItem(`zorboclimb.${key}`) ?? 'null')
const store = (key: string, value: unknown) =>
  localStorage.setItem(`zorboclimb.${key}`, JSON.stringify(value))

test('accepts a code as people type it', () => {
  const typed = ['abcd efgh jkmn', 'ABCD-EFGH-JKI1', 'ABCD-EFGH-JK0O', 'ABCDEFGHJKM']
  const codes = typed.map(normalizeBackupCode)
  expect(codes).toEqual(['ABCD-EFGH-JKMN', 'ABCD-EFGH-JKLL', 'ABCD-EFGH-JK0O', 'ABCDEFGHJKM'])
  expect(codes.map((code) => BACKUP_CODE_PATTERN.test(code))).toEqual([true, true, false, false])
  const identity = getBackupIdentity()
  expect(identity.code).toMatch(BACKUP_CODE_PATTERN)
  // The second call must find the stored identity, not create another.
  expect(getBackupIdentity()).toEqual(identity)
})

test('merges a backup with what is on the device, without losing anything from either', () => {
  store('wardrobe.v1', { coins: 50, owned: ['bow_blue', 'cap'], equipped: 'cap' })
  store('stars.v1', 9)
  localStorage.setItem('zorboclimb.nick.v1', 'Ana')
  // Simulates a reset of this device after the backup was made. The backup must still be merged.
  store('reset-epoch', 1_767_225_600_000)
  // The last three entries must be left out: one key that backups skip, one text that is too long,
  // and one key without the game's prefix.
  mergeBackupPayload({
    'zorboclimb.reset-epoch': '5',
    'zorboclimb.wardrobe.v1': JSON.stringify({ coins: 70, owned: ['crown'], equipped: 'crown' }),
    'zorboclimb.stars.v1': '4',
    'zorboclimb.besth.v2': '1200',
    'zorboclimb.nick.v1': 'Beto',
    'zorboclimb.vibe': 'off',
    'zorboclimb.owner': '"somebody"',
    'zorboclimb.support-notified': 'x'.repeat(60_000),
    other: '1',
  })
  // The larger number of coins wins, the lists are joined with this device's items first, and the
  // device keeps what it has equipped.
  expect(stored('wardrobe.v1')).toMatchObject({
    coins: 70,
    owned: ['bow_blue', 'cap', 'crown'],
    equipped: 'cap',
  })
  // The device's 9 stars beat the backup's 4, and 1200 is taken over because the device had no
  // such value.
  expect([stored('stars.v1'), stored('besth.v2'), stored('reset-epoch')]).toEqual([
    9, 1200, 1_767_225_600_000,
  ])
  const keys = ['nick.v1', 'vibe', 'owner', 'support-notified'].map((key) => `zorboclimb.${key}`)
  expect(keys.map((key) => localStorage.getItem(key))).toEqual(['Ana', 'off', null, null])
  expect(localStorage.getItem('other')).toBeNull()
  // This key has the game's prefix, so the prefix check alone would let it into a backup.
  localStorage.setItem('zorboclimb.auth.keep.v1', 'secret')
  expect(Object.keys(collectBackupPayload()).sort()).not.toContain('zorboclimb.auth.keep.v1')
})

test('blames the device, not the server, if there is no room for a backup', async () => {
  const payload = { 'zorboclimb.stars.v1': '400' }
  // Creates a new response for each call, because a body can be read only once.
  vi.spyOn(globalThis, 'fetch').mockImplementation(async () => Response.json({ payload }))
  await render(<BackupCodeBox />)
  await page.getByRole('button', { name: 'Código de backup' }).click()
  await page.getByRole('textbox').fill('ABCD-EFGH-JKLM')
  // Fill the storage just before the press, so that the request succeeds and storing the merged
  // progress is what fails.
  fillStorage(0)
  await page.getByRole('button', { name: 'Restaurar' }).click()
  await expect.element(page.getByText('Não há espaço suficiente no aparelho', { exact: false })).toBeVisible()
  vi.restoreAllMocks()
  localStorage.clear()
})
