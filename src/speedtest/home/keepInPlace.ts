/** Keeps a panel at the same place on the screen when the content above it changes its height. Used as a ref. */
export function keepInPlace(panel: HTMLDivElement) {
  const topNow = () => panel.getBoundingClientRect().top
  let top = topNow()
  const remember = () => {
    top = topNow()
  }
  const observer = new ResizeObserver(() => {
    const shift = topNow() - top
    if (Math.abs(shift) > 1) window.scrollBy({ top: shift, behavior: 'instant' })
    remember()
  })
  observer.observe(panel.parentElement!)
  window.addEventListener('scroll', remember, { passive: true })
  return () => {
    observer.disconnect()
    window.removeEventListener('scroll', remember)
  }
}
