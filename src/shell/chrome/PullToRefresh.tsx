export function PullToRefresh() {
  return null
}
