import type { ComponentType } from 'react'
import { Button } from '#shell/kit/Button.tsx'
import { LazyPart, lazyCode } from '#shell/LazyPart.tsx'

/** Creates a component whose code is fetched when it is first shown. */
export function lazyView<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
): ComponentType<Props> {
  const code = lazyCode(load)
  // biome-ignore lint/correctness/noComponentHookFactories: called once per component, at module level
  return function LazyView(props: Props) {
    return (
      <LazyPart
        code={code}
        props={props}
        placeholder={<div className="min-h-[50vh]" />}
        renderFailure={(retry) => <Failure onRetry={retry} />}
      />
    )
  }
}

function Failure({ onRetry }: { onRetry: () => void }) {
  return (
    <div className="grid justify-items-start gap-3 rounded-2xl border border-rating-2 bg-card p-4">
      <p role="alert" className="font-semibold text-rating-2">
        Esta parte do painel não carregou. Confira a internet.
      </p>
      <Button variant="outline" onClick={onRetry}>
        Tentar de novo
      </Button>
    </div>
  )
}
