import type { ChannelDraft } from './drafts.ts'

/** Warns operators before the first save of a channel that still uses the web channel's configuration. */
export function FollowerWarning({ draft }: { draft: ChannelDraft }) {
  return (
    draft.isFollower && (
      <p className="text-sm font-semibold text-rating-2">
        Este canal ainda segue as configurações da Web. Ao salvar, ele ganha uma cópia própria: preços e
        textos que mudarem depois na Web não chegam mais aqui.
      </p>
    )
  )
}
