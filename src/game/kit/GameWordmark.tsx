import wordmark from './zorbo-climb-wordmark.png'

const size = { width: 1152, height: 576 }

/** The game's name as a logo. */
export function GameWordmark({ className = '' }: { className?: string }) {
  return (
    <img
      src={wordmark}
      alt="Zorbo Climb"
      {...size}
      data-zorbo-logo=""
      className={`zorbo-logo ${className}`}
    />
  )
}

/** The logo with its trademark sign, as on the game's first screen. */
export function GameBrand() {
  return (
    <span role="img" aria-label="Zorbo Climb™" data-zorbo-brand="" className="zorbo-brand">
      <img src={wordmark} alt="" {...size} className="zorbo-logo" />
      <span aria-hidden="true">™</span>
    </span>
  )
}
