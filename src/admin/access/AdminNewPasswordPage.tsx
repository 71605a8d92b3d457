import { ClientOnly, useNavigate } from '@tanstack/react-router'
import { useState } from 'react'
import { Button } from '#shell/kit/Button.tsx'
import { type ArrivedSession, arrivedSession, forgetSignIn } from '#shell/signInReturn.ts'
import { checkAdminRole } from './adminRole.ts'
import { FormField, footerLinkClasses, PasswordPage } from './PasswordPage.tsx'
import { minPasswordLength, savePassword } from './savePassword.ts'

/** The page behind the link in a password reset e-mail. */
export function AdminNewPasswordPage() {
  const navigate = useNavigate()
  const [password, setPassword] = useState('')
  const [message, setMessage] = useState('')
  const [isBusy, setIsBusy] = useState(false)
  const email = emailIn(linkSession()?.access_token)

  async function submit() {
    setIsBusy(true)
    setMessage('')
    const link = linkSession()
    const problem = await savePassword({ password }, 'Link inválido ou expirado. Peça um novo.', link)
    if (problem) setMessage(problem)
    else {
      forgetSignIn()
      // Check the role: the account may belong to a player instead of an operator.
      const role = await checkAdminRole()
      await navigate({ to: role === 'admin' ? '/adm' : '/jogo', replace: true })
    }
    setIsBusy(false)
  }
  return (
    <PasswordPage
      title="Nova senha"
      message={message}
      onSubmit={submit}
      footer={
        <a href="/adm/entrar" className={footerLinkClasses}>
          Voltar para entrar
        </a>
      }
    >
      {/* The page's HTML is the same for everybody, so React adds the address only after taking it over. */}
      <ClientOnly>{email && <p className="break-words text-muted">{email}</p>}</ClientOnly>
      <FormField
        label="Nova senha"
        type="password"
        autoComplete="new-password"
        minLength={minPasswordLength}
        value={password}
        onChange={(event) => setPassword(event.target.value)}
      />
      <Button type="submit" className="min-h-12" disabled={isBusy}>
        Salvar senha
      </Button>
    </PasswordPage>
  )
}

/** Returns the session that the link in the e-mail has opened. */
function linkSession(): ArrivedSession | undefined {
  const arrived = arrivedSession()
  return arrived?.origin === 'recovery' ? arrived : undefined
}

/** Returns the e-mail address of the account that an access token opens, so that people see whose password they set. */
function emailIn(token = ''): string | undefined {
  const [, claims = ''] = token.split('.')
  try {
    const { email } = JSON.parse(atob(claims.replaceAll('-', '+').replaceAll('_', '/')))
    return typeof email === 'string' ? email : undefined
  } catch {
    return undefined
  }
}
