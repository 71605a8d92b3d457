import { useState } from 'react'
import { useOutcome } from '#admin/shell/useOutcome.ts'
import { AdminAppInstallCard } from '#admin/updates/AdminAppInstallCard.tsx'
import { Button } from '#shell/kit/Button.tsx'
import { asSubmitHandler, FormField, FormMessage } from './PasswordPage.tsx'
import { minPasswordLength, savePassword } from './savePassword.ts'

export function ChangePasswordForm() {
  const [current, setCurrent] = useState('')
  const [next, setNext] = useState('')
  const [message, setMessage] = useOutcome('account.password', '')
  const [isBusy, setIsBusy] = useState(false)

  async function submit() {
    setIsBusy(true)
    setMessage('')
    const problem = await savePassword(
      { password: next, current_password: current },
      'Não foi possível alterar. Confira a senha atual.',
    )
    setIsBusy(false)
    setMessage(problem ?? 'Senha alterada!')
    if (problem) return
    setCurrent('')
    setNext('')
  }
  return (
    <section className="rounded-3xl border bg-card p-5 shadow-soft sm:p-6">
      <h2 className="text-lg">Alterar senha</h2>
      <form className="mt-4 grid max-w-md gap-3" onSubmit={asSubmitHandler(submit)}>
        <FormField
          label="Senha atual"
          type="password"
          autoComplete="current-password"
          value={current}
          onChange={(event) => setCurrent(event.target.value)}
        />
        <FormField
          label="Nova senha"
          type="password"
          autoComplete="new-password"
          minLength={minPasswordLength}
          value={next}
          onChange={(event) => setNext(event.target.value)}
        />
        <Button type="submit" className="justify-self-start" disabled={isBusy}>
          Salvar nova senha
        </Button>
      </form>
      <FormMessage text={message} />
      <AdminAppInstallCard />
    </section>
  )
}
