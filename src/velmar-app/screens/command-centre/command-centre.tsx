// Lets people write to the assistant, and see what it has done and what it remembers.
import type { Root } from '../../root/contract';
import { Icon } from '../comun/icon';
import { Outcome } from '../comun/outcome';
import { Retry } from '../comun/retry';
import { ActionLog } from './action-log';
import { Console } from './console';
import { Memories } from './memories';
import { Radar } from './radar';
import { useCommandCentre } from './use-command-centre';

/**
 * Calls the hook once and hands the same `centre` to the console, the log, the memories and the
 * radar. They must share it: `busy` is what keeps one section from starting work while another's
 * is running, and a hook call in each section would give each its own.
 */
export function CommandCentreScreen({ root }: { root: Root }) {
  const centre = useCommandCentre(root);
  // Two kinds of trouble are shown apart: `failure` comes with a retry through `reload`, while
  // `error` stays until it is dismissed.
  const { failure, error, dismissError, reload, isPushActive, activatePush, busy } = centre;
  // An active push channel changes only the button's words; it can still be pressed to activate
  // the channel again.
  return (
    <div class="space-y-4">
      <header class="flex flex-wrap items-center justify-between gap-3">
        <div class="min-w-0 flex-1 basis-80">
          <p class="text-sm text-ink-2">Centro de Mando Autónomo · Velmar Quellin</p>
          <h1 class="text-xl sm:text-2xl">Cerebro ReAct, Memoria Vectorial y Radar Tesmor</h1>
          <p class="text-sm text-ink-2 narrow:hidden">
            Orquestador cognitivo con 18 herramientas clasificadas por nivel de autonomía (L1 lectura, L2 ejecución
            reversible con Deshacer en 1 clic y L3 confirmación explícita).
          </p>
        </div>
        <button type="button" class="tesmor-btn" disabled={busy !== null} onClick={activatePush}>
          <Icon name="notifications" />
          {isPushActive ? 'Push 24/7 Activo' : 'Activar alertas 24/7'}
        </button>
      </header>
      <Outcome text={error}>
        <button type="button" class="tesmor-btn" onClick={dismissError}>
          Cerrar
        </button>
      </Outcome>
      <Retry reason={failure} onRetry={reload} />
      <Console root={root} centre={centre} />
      <div class="grid items-start gap-4 lg:grid-cols-2">
        <ActionLog centre={centre} />
        <Memories centre={centre} />
      </div>
      <Radar centre={centre} />
    </div>
  );
}
