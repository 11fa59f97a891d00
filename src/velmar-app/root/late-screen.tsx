import type { ComponentChild, ComponentType } from 'preact';
import { useCallback, useEffect, useState } from 'preact/hooks';
import { OTRA_VERSION } from '../../kits/traer-kit';
import type { Root } from './contract';

interface Part {
  fetch(): Promise<ComponentType<{ root: Root }>>;
  Screen?: ComponentType<{ root: Root }>;
}

const Missing = ({ failure, onRetry }: { failure: Error; onRetry(): void }) => {
  const isOutdated = failure.name === OTRA_VERSION;
  return (
    <div class="tesmor-notice is-warn" role="alert">
      <span class="grow">
        {isOutdated
          ? 'Hay una versión nueva de Velmar. Recarga la página para seguir.'
          : 'No se pudo abrir esta sección. Revisa tu conexión y vuelve a intentarlo.'}
      </span>
      <button type="button" class="tesmor-btn" onClick={isOutdated ? () => location.reload() : onRetry}>
        {isOutdated ? 'Recargar' : 'Reintentar'}
      </button>
    </div>
  );
};

function LateScreen({ part, root }: { part: Part; root: Root }) {
  const [{ Screen }, setPart] = useState({ ...part });
  const [failure, setFailure] = useState<Error | null>(null);
  const load = useCallback(async () => {
    setFailure(null);
    try {
      part.Screen ??= await part.fetch();
      setPart({ ...part });
    } catch (error) {
      setFailure(error as Error);
    }
  }, [part]);
  useEffect(() => void load(), [load]);
  if (Screen) return <Screen root={root} />;
  if (failure) return <Missing failure={failure} onRetry={load} />;
  return <div class="tesmor-loading tesmor-skeleton h-40" />;
}

/** Makes a view whose script comes when somebody first opens it: the app's first page stays light. */
export function late(fetch: Part['fetch']): (root: Root) => ComponentChild {
  const part: Part = { fetch };
  return (root) => <LateScreen key={part} part={part} root={root} />;
}
