import { ChangePasswordForm } from '#admin/access/ChangePasswordForm.tsx'
import type { SectionProps } from '#admin/shell/sectionComponents.tsx'
import { AdminSettings } from './AdminSettings.tsx'

export function SettingsSection(props: SectionProps['account']) {
  return (
    <div className="grid gap-4">
      <AdminSettings {...props} />
      <ChangePasswordForm />
    </div>
  )
}
