/*
 * Renders the icon and the wordmark as one link to the home page, labelled in the visitor's
 * language.
 */
import { Link } from '@tanstack/react-router'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'

/**
 * As `aria-label`, this replaces the link's content for screen readers, so the image can keep an
 * empty `alt`.
 */
const name = trilingual('ZorboTest, início', 'ZorboTest, home', 'ZorboTest, inicio')

export function SiteLogo() {
  const { tr } = useI18n()
  return (
    <Link
      to="/"
      aria-label={tr(name)}
      className="flex shrink-0 items-center gap-1.5 font-display font-bold narrowest:gap-1 narrowest:text-sm sm:gap-2 sm:text-lg"
    >
      <img
        src="/icon.png"
        srcSet="/icon-136.png 136w, /icon.png 1024w"
        sizes="34px"
        alt=""
        width={34}
        height={34}
        className="shrink-0 rounded-xl narrowest:size-7"
      />
      <span>
        Zorbo<span className="text-primary">Test</span>
      </span>
    </Link>
  )
}
