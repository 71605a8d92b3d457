import { useNavigate } from '@tanstack/react-router'
import { LogOut } from 'lucide-react'
import type { ComponentProps } from 'react'
import { Button } from '#shell/kit/Button.tsx'
import { confirmLosingWork } from '#shell/leaveQuestion.ts'
import { announceSignOut, signOutAdmin } from './signOutAdmin.ts'

export function SignOutButton({ variant }: Pick<ComponentProps<typeof Button>, 'variant'>) {
  const navigate = useNavigate()
  async function leave() {
    if (!confirmLosingWork('Há mudanças não salvas. Sair mesmo assim e perder essas mudanças?')) return
    await signOutAdmin()
    await navigate({ to: '/' })
    // If the panel has its own host name, navigating to `/` doesn't leave it.
    announceSignOut()
  }
  return (
    <Button variant={variant} onClick={leave}>
      <LogOut aria-hidden size={17} />
      Sair
    </Button>
  )
}
