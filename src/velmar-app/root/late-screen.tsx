import type { ComponentChild, ComponentType } from 'preact';
import { useCallback, useEffect, useState } from 'preact/hooks';
import { OTRA_VERSION } from '../../runtime/kits/traer-kit';
import { CloseButton, Layer } from '../screens/comun/layer';
import type { Root } from './contract';

interface Part<Props> {
  fetch(): Promise<ComponentType<Props>>;
  Screen?: ComponentType<Props>;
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

interface LateScreenProps<Props> {
  part: Part<Props>;
  props: Props;
  /** Draws what surrounds the notice while the script isn't there. */
  around?(notice: ComponentChild): ComponentChild;
}

function LateScreen<Props extends object>({ part, props, around = (notice) => notice }: LateScreenProps<Props>) {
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
  if (Screen) return <Screen {...props} />;
  return around(
    failure ? <Missing failure={failure} onRetry={load} /> : <div class="tesmor-loading tesmor-skeleton h-40" />,
  );
}

/** Makes a component whose script comes when it is first drawn. `around` draws what surrounds the wait for it. */
export function lateComponent<Props extends object>(
  fetch: Part<Props>['fetch'],
  around?: (notice: ComponentChild, props: Props) => ComponentChild,
): ComponentType<Props> {
  const part: Part<Props> = { fetch };
  return (props) => <LateScreen part={part} props={props} around={around && ((notice) => around(notice, props))} />;
}

/** Lazy loading of a view, whose script comes when somebody first opens it: the app's first page stays light. */
export function late(fetch: Part<{ root: Root }>['fetch']): (root: Root) => ComponentChild {
  const View = lateComponent(fetch);
  return (root) => <View root={root} />;
}

/** Makes such a dialog. It covers the page, and can be closed, before its script is there. */
export const lateDialog = <Props extends { onClose(): void }>(label: string, fetch: Part<Props>['fetch']) =>
  lateComponent(fetch, (notice, { onClose }) => (
    <Layer label={label} keepsShortcuts onClose={onClose}>
      <div class="h-dvh w-full space-y-5 bg-paper p-[var(--gutter)]">
        <header class="flex justify-end">
          <CloseButton onClick={onClose} />
        </header>
        {notice}
      </div>
    </Layer>
  ));
