/*
 * Shows the institutional page with the id 'metodologia'.
 */
import { InstitutionalPage } from './institutional/InstitutionalPage.tsx'

export function MethodologyPage() {
  return <InstitutionalPage id="metodologia" />
}
