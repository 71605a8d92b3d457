import { useNavigate } from '@tanstack/react-router'
import { useState } from 'react'
import { backend } from '#shell/backend.ts'
import { Button } from '#shell/kit/Button.tsx'
import { FormField, footerLinkClasses, PasswordPage } from './PasswordPage.tsx'
import { useAdminManifest } from './useAdminManifest.ts'

const failed = 'Não foi possível concluir. Confira os dados e tente novamente.'

type AdminLoginMode = 'login' | 'forgot'

/** `note` explains why an operator has to sign in again. */
export function AdminLoginPage({ note }: { note?: string }) {
  useAdminManifest()
  const navigate = useNavigate()
  const [mode, setMode] = useState<AdminLoginMode>('login')
  const [email, setEmail] = useState('')
  const [password, setPassword] = useState('')
  const [message, setMessage] = useState('')
  const [isBusy, setIsBusy] = useState(false)
  const isLogin = mode === 'login'

  async function submit() {
    setIsBusy(true)
    setMessage('')
    try {
      const { auth } = await backend()
      const redirectTo = `${location.origin}/adm/nova-senha`
      const { error } = isLogin
        ? await auth.signInWithPassword({ email, password })
        : await auth.resetPasswordForEmail(email, { redirectTo })
      if (error) setMessage(failed)
      else if (isLogin) await navigate({ to: '/adm', replace: true })
      else {
        setMessage('Se o e-mail existir, você receberá um link para criar nova senha.')
        // The second half of a double press would send another e-mail, and the first link would stop working.
        await new Promise((resolve) => setTimeout(resolve, 1000))
      }
    } catch {
      setMessage(failed)
    }
    setIsBusy(false)
  }
  return (
    <PasswordPage
      title={isLogin ? 'Entrar' : 'Recuperar senha'}
      note={note}
      message={message}
      onSubmit={submit}
      footer={
        <button
          type="button"
          className={footerLinkClasses}
          onClick={() => setMode(isLogin ? 'forgot' : 'login')}
        >
          {isLogin ? 'Esqueci minha senha' : 'Voltar para entrar'}
        </button>
      }
    >
      <FormField
        label="E-mail"
        type="email"
        autoComplete="email"
        value={email}
        onChange={(event) => setEmail(event.target.value)}
      />
      {isLogin && (
        <FormField
          label="Senha"
          type="password"
          autoComplete="current-password"
          value={password}
          onChange={(event) => setPassword(event.target.value)}
        />
      )}
      <Button type="submit" className="min-h-12" disabled={isBusy}>
        {isLogin ? 'Entrar' : 'Enviar link'}
      </Button>
    </PasswordPage>
  )
}
