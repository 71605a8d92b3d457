/*
 * Shows the institutional page with the id 'contato'.
 */
import { InstitutionalPage } from './institutional/InstitutionalPage.tsx'

export function ContactPage() {
  return <InstitutionalPage id="contato" />
}
