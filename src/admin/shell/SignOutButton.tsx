import { useNavigate } from '@tanstack/react-router'
import { LogOut } from 'lucide-react'
import type { ComponentProps } from 'react'
import { currentOperator, panelOwner } from '#admin/access/adminRole.ts'
import { Button } from '#shell/kit/Button.tsx'
import { confirmLosingWork } from '#shell/leaveQuestion.ts'
import { waitForOtherTabsWrites } from '#shell/storage.ts'
import { signOutAdmin } from './signOutAdmin.ts'

export function SignOutButton({ variant }: Pick<ComponentProps<typeof Button>, 'variant'>) {
  const navigate = useNavigate()
  async function leave() {
    if (!confirmLosingWork('Há mudanças não salvas. Sair mesmo assim e perder essas mudanças?')) return
    await waitForOtherTabsWrites()
    // Somebody else may have signed in while the question was open.
    if (currentOperator()) await signOutAdmin()
    await navigate({ to: '/' })
    // Close the panel last. Otherwise, a 404 page would appear until the home page has loaded.
    panelOwner.set(undefined)
  }
  return (
    <Button variant={variant} onClick={leave}>
      <LogOut aria-hidden size={17} />
      Sair
    </Button>
  )
}
