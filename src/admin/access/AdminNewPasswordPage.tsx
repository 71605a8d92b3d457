import { useNavigate } from '@tanstack/react-router'
import { useEffect, useState } from 'react'
import { backend } from '#shell/backend.ts'
import { Button } from '#shell/kit/Button.tsx'
import { FormField, PasswordPage } from './PasswordPage.tsx'

export const shortestPassword = 8

/** Where the link of a reset mail leads. */
export function AdminNewPasswordPage() {
  const navigate = useNavigate()
  const [password, setPassword] = useState('')
  const [message, setMessage] = useState('')
  // The client takes the link's session from the address, which only this moment still has.
  useEffect(() => void backend().catch(() => {}), [])

  async function submit() {
    const isSaved = await updateUser({ password })
    if (isSaved) await navigate({ to: '/adm' })
    else setMessage('Link inválido ou expirado. Peça um novo.')
  }
  return (
    <PasswordPage title="Nova senha" message={message} onSubmit={submit}>
      <FormField
        label="Nova senha"
        type="password"
        autoComplete="new-password"
        minLength={shortestPassword}
        value={password}
        onChange={(event) => setPassword(event.target.value)}
      />
      <Button type="submit" className="min-h-12">
        Salvar senha
      </Button>
    </PasswordPage>
  )
}

/** Answers whether the backend took it. */
export async function updateUser(changes: { password: string; current_password?: string }): Promise<boolean> {
  try {
    const { error } = await (await backend()).auth.updateUser(changes)
    return !error
  } catch {
    return false
  }
}
