/*
 * Shows the institutional page with the id 'sobre'.
 */
import { InstitutionalPage } from './institutional/InstitutionalPage.tsx'

export function AboutPage() {
  return <InstitutionalPage id="sobre" />
}
