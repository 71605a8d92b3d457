/*
 * Presents the game and links to it, in sections whose background colors run into each other. The
 * texts come from the landing page's data and are translated in each section. Most of it is
 * static; the only state is in `WaysToPlaySection`, which withdraws the Android card if the site
 * turns out not to have the package. The avatars' code may also fail to load without taking the
 * links along.
 */
import { Download, Globe, type LucideIcon, Smartphone } from 'lucide-react'
import { type ComponentProps, type ReactNode, useEffect, useState } from 'react'
import { apkPackage, isApkMissing } from '#game/account/updates/apkPackage.ts'
import { useI18n } from '#shell/i18n.tsx'
import { waitUntilSiteReachable } from '#shell/network.ts'
import { useInView } from '#shell/useInView.ts'
import { AvatarPreview } from './landing/AvatarPreview.tsx'
import { Clouds, Farm, Leap, PixelPlatform, Planet, Stars, VectorPlatform } from './landing/scenery.tsx'
import { features, landingTexts as texts, waysToPlay } from './landing/texts.data.ts'

/**
 * The game's landing page. Its background shows the climb from top to bottom: space, the high sky, the clouds and the
 * farm.
 */
export function ZorboClimbLandingPage() {
  // Clips scenery that reaches past the edge, such as the planet with its negative right offset,
  // which could otherwise make the page scroll sideways.
  return (
    <div className="overflow-hidden">
      <IntroSection />
      <FeaturesSection />
      <Clouds />
      <WaysToPlaySection />
    </div>
  )
}

/**
 * Needs a plain link instead of the router's, since the game starts with a full page load. Its URL has no language
 * prefix.
 */
const gamePath = '/jogo'

/**
 * Title, invitation and main link, beside the two looks of the hero. The planet is placed
 * absolutely and comes first, so the content's wrapper is `relative` to be painted above it.
 */
function IntroSection() {
  const { tr } = useI18n()
  // Sizes follow the window's height as well as its width, to leave room for the link on low
  // screens. In a window of 400 by 800 pixels, the title gets the smaller of 14.6svh (116.8px) and
  // 23vw (92px), so 92px, which lies between the limits of 40px and 128px at a 16px root size.
  return (
    <section className="relative bg-linear-to-b from-[#04060f] via-[#151b38] to-[#1c2556] text-white dark:from-[#020308] dark:via-[#0b0f22] dark:to-[#0b1030]">
      <Stars />
      {/* Keeps the planet beside the title or the heroes, so that it doesn't cover the text in any language. */}
      <Planet className="absolute top-air -right-14 w-[clamp(10rem,14vw,15rem)] sm:right-[3%] short:top-auto short:bottom-52 lg:short:bottom-2" />
      <div className="relative mx-auto grid max-w-6xl grid-cols-1 gap-x-10 gap-y-14 gutter-5 pt-[calc(var(--spacing-air)*1.5)] pb-14 sm:gutter-6 lg:grid-cols-[1.4fr_1fr] lg:pb-20">
        <div className="space-y-[calc(var(--spacing-breath)*2)]">
          <h1 className="w-min font-game text-[clamp(2.5rem,min(14.6svh,23vw),8rem)] leading-[0.86] font-normal tracking-normal text-[#ffe9b8] [text-shadow:0_0.055em_0_#e0701f,0_0.12em_0.3em_rgb(0_0_0/0.5)] short:w-auto">
            Zorbo Climb
          </h1>
          <p className="max-w-2xl text-lead leading-relaxed text-[#d8def5]">{tr(texts.invitation)}</p>
          <GameButton
            href={gamePath}
            className="px-9 py-[clamp(0.25rem,12svh-3.8rem,1rem)] sm:py-[clamp(0.25rem,12svh-1.9rem,1rem)] text-2xl focus-visible:outline-white"
          >
            {tr(texts.challenge)}
          </GameButton>
        </div>
        <div className="relative mx-auto flex gap-2 self-center narrowest:-mx-3 narrowest:gap-0 sm:gap-20 lg:mt-14">
          <Leap className="absolute -top-14 left-20 hidden sm:block" />
          <Preview
            style="vector"
            caption={tr(texts.vector)}
            className="mt-16"
            platform={<VectorPlatform />}
          />
          <Preview style="pixel" caption="Pixel Art" platform={<PixelPlatform />} />
        </div>
      </div>
    </section>
  )
}

/**
 * One look of the hero on its platform. The caption and the platform are outside `AvatarPreview`,
 * so they remain even if its picture can't be loaded.
 */
function Preview({
  style,
  caption,
  platform,
  className = '',
}: {
  style: 'vector' | 'pixel'
  /**
   * Already translated by the caller, since 'Pixel Art' is the same in every language.
   */
  caption: string
  platform: ReactNode
  className?: string
}) {
  return (
    <figure className={`flex flex-col items-center ${className}`}>
      <AvatarPreview style={style} size={150} />
      {/* Moves the platform up to the hero's feet, which are above the lower edge of his picture. */}
      <div className="-mt-9">{platform}</div>
      <figcaption className="mt-2 font-game text-xl">{caption}</figcaption>
    </figure>
  )
}

/**
 * Lists the game's features as cards. The Portuguese title is the key because it doesn't change
 * with the visitor's language; it must therefore be unique among the features.
 */
function FeaturesSection() {
  const { tr } = useI18n()
  // The gradient starts with the color that ends the introduction's: #1c2556, or #0b1030 in dark
  // mode. Change them together, or a seam appears between the sections.
  return (
    <section className="bg-linear-to-b from-[#1c2556] to-[#4a4f8c] text-white dark:from-[#0b1030] dark:to-[#1e2250]">
      <div className="mx-auto max-w-6xl gutter-5 pt-6 pb-8 sm:gutter-6">
        <div className="grid gap-4 sm:grid-cols-2 sm:gap-5">
          {features.map(({ title, text }) => (
            <div key={title.pt} className="rounded-3xl border border-white/15 bg-white/8 p-6 sm:p-8">
              <h2 className="font-game text-2xl font-normal tracking-wide text-[#ffd98a] sm:text-3xl">
                {tr(title)}
              </h2>
              <p className="mt-2 text-lg leading-relaxed text-[#e6eaf9]">{tr(text)}</p>
            </div>
          ))}
        </div>
        <p className="mx-auto mt-12 max-w-2xl text-center text-lg leading-relaxed sm:text-xl">
          {tr(texts.extras)}
        </p>
      </div>
    </section>
  )
}

/**
 * Offers the game in the browser, as an installed app and as an Android package. The first two
 * cards lead to the same path, and only the third depends on a file that the site may lack.
 */
function WaysToPlaySection() {
  const { tr } = useI18n()
  const [ways, isNear] = useInView<HTMLDivElement>('100%')
  // Starts as true, so the card is there from the beginning and stays while no answer has come.
  // Only a definite "missing" removes it.
  const [hasPackage, setHasPackage] = useState(true)
  useEffect(() => {
    // Visitors who never come near this section cause no request for the package.
    if (!isNear) return
    const visit = new AbortController()
    // The wait has to come first: a request that fails offline says nothing about whether the
    // package exists.
    void waitUntilSiteReachable(visit.signal)
      .then(isApkMissing)
      .then((isMissing) => setHasPackage(!isMissing))
    // Gives up the wait when the visitor leaves the page.
    return () => visit.abort()
  }, [isNear])
  // From `md` on, the grid makes one equal column per card instead of a fixed three, so that two
  // cards fill the row when the Android one is gone.
  return (
    <section className="bg-linear-to-b from-[#8fc8ee] to-[#e3f5e6] dark:from-[#0e2a4a] dark:to-[#1a3a55]">
      <div className="mx-auto max-w-6xl gutter-5 pt-4 sm:gutter-6">
        <h2 className="text-center font-game text-4xl font-normal tracking-normal sm:text-5xl">
          {tr(texts.choose)}
        </h2>
        <div ref={ways} className="mt-8 grid gap-5 md:auto-cols-fr md:grid-flow-col">
          <WayToPlay {...waysToPlay.web} Icon={Globe} link={{ href: gamePath }} />
          <WayToPlay {...waysToPlay.app} Icon={Smartphone} link={{ href: gamePath }} />
          {hasPackage && (
            <WayToPlay {...waysToPlay.android} Icon={Download} link={{ href: apkPackage, download: true }} />
          )}
        </div>
      </div>
      <Farm />
    </section>
  )
}

/**
 * One card. The texts come from `waysToPlay`, whose 'web' entry sets the shape for all three,
 * while the caller adds the icon and the link's attributes.
 */
function WayToPlay({
  Icon,
  title,
  text,
  action,
  link,
}: (typeof waysToPlay)['web'] & { Icon: LucideIcon; link: ComponentProps<'a'> }) {
  const { tr } = useI18n()
  // `mt-auto` pushes the link to the bottom of the card, which keeps the links of neighboring
  // cards level when their texts differ in length.
  return (
    <div className="flex flex-col items-start rounded-3xl bg-card p-6 shadow-soft md:p-5 lg:p-7">
      <span className="grid size-14 place-items-center rounded-2xl bg-soft text-primary">
        <Icon aria-hidden size={28} />
      </span>
      <h3 className="mt-4 font-game text-2xl font-normal tracking-wide">{tr(title)}</h3>
      <p className="mt-2 mb-6 leading-relaxed text-muted">{tr(text)}</p>
      <GameButton {...link} className="mt-auto w-full px-2 py-3 text-xl">
        {tr(action)}
      </GameButton>
    </div>
  )
}

/** A link that looks like the game's buttons, and moves down like them when pressed. */
function GameButton({ className = '', ...attributes }: ComponentProps<'a'>) {
  // The lower edge stays in place while the face moves, because shift and shadow add up to 6px
  // each time: 0 + 6 at rest, -2 + 8 on hover and 4 + 2 when pressed. Change them together.
  // `className` is taken out of the attributes so that the caller's classes are added to these
  // instead of being lost.
  return (
    <a
      {...attributes}
      className={`inline-block rounded-2xl bg-[#ffc247] text-center font-game tracking-wide text-[#4a2204] shadow-[0_6px_0_#c8701a] transition hover:-translate-y-0.5 hover:bg-[#ffd06b] hover:shadow-[0_8px_0_#c8701a] active:translate-y-1 active:shadow-[0_2px_0_#c8701a] ${className}`}
    />
  )
}
