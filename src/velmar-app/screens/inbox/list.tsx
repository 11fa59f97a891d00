import { useState } from 'preact/hooks';
import { type InboxItem, isOpenInboxItem } from '../../engine/planning-records';
import { Category } from '../comun/category';
import { Filter } from '../comun/filter';
import { Icon } from '../comun/icon';
import { IconButton } from '../comun/icon-button';
import { whilePressed } from '../comun/pressed';
import { complexityStyle } from './texts';

export interface InboxActions {
  focusNow(item: InboxItem): void;
  schedule(item: InboxItem): void;
  resolve(item: InboxItem): Promise<unknown>;
  remove(item: InboxItem): Promise<unknown>;
}

interface InboxCardProps {
  item: InboxItem;
  isBusy: boolean;
  actions: InboxActions;
}

function InboxCard({ item, isBusy, actions }: InboxCardProps) {
  const isOpen = isOpenInboxItem(item);
  const { label, tone } = complexityStyle(item.complejidadNivel);
  return (
    <li class={`space-y-2 p-4 ${isOpen ? '' : 'bg-sunken'}`}>
      <h3 class={`text-base ${isOpen ? '' : 'text-ink-2 line-through'}`}>{item.pensamiento}</h3>
      {item.contextoNotas && <p class="text-sm wrap-anywhere text-ink-2">{item.contextoNotas}</p>}
      <p class="num flex flex-wrap items-center gap-x-3 gap-y-1 text-xs">
        <span class={`tesmor-badge ${tone}`}>
          {label} ({item.complejidadScore}/100)
        </span>
        <Category of={item.categoriaSugerida} />
        <span>{item.minutosRecomendados} min sugeridos</span>
      </p>
      {isOpen && (
        <div class="space-y-1 text-sm text-ink-2">
          <p>{item.consejoDesbloqueo}</p>
          {item.pasoInicialSugerido && <p>{item.pasoInicialSugerido}</p>}
        </div>
      )}
      <div class="flex flex-wrap items-center gap-2">
        {isOpen ? (
          <>
            <button
              type="button"
              class="tesmor-btn"
              disabled={isBusy}
              aria-busy={isBusy}
              onClick={() => actions.focusNow(item)}
            >
              <Icon name="play_arrow" />
              Dedicar {item.minutosRecomendados}m ahora
            </button>
            <button type="button" class="tesmor-btn is-quiet" onClick={() => actions.schedule(item)}>
              <Icon name="edit_calendar" />
              Agendar fija o flex
            </button>
            <IconButton
              icon="check"
              label="Marcar como resuelto"
              of={item.pensamiento}
              class="ml-auto"
              onClick={whilePressed(() => actions.resolve(item))}
            />
          </>
        ) : (
          <p class="text-sm font-semibold">
            {item.estado === 'CONVERTIDO_TAREA' ? 'Convertido en tarea de tu agenda' : 'Resuelto'}
          </p>
        )}
        <IconButton
          icon="delete"
          label="Eliminar del buzón"
          of={item.pensamiento}
          class={isOpen ? '' : 'ml-auto'}
          onClick={whilePressed(() => actions.remove(item))}
        />
      </div>
    </li>
  );
}

const FILTERS = {
  ACTIVOS: { label: 'Pendientes activos', holds: isOpenInboxItem },
  RESUELTOS: { label: 'Resueltos / en agenda', holds: (item: InboxItem) => !isOpenInboxItem(item) },
  TODOS: { label: 'Todos', holds: () => true },
};

interface InboxListProps {
  items: readonly InboxItem[];
  busyItem: number | null;
  actions: InboxActions;
}

export function ThoughtList({ items, busyItem, actions }: InboxListProps) {
  const [filter, setFilter] = useState<keyof typeof FILTERS>('ACTIVOS');
  const shown = items.filter(FILTERS[filter].holds);
  return (
    <section class="tesmor-card is-list">
      <header class="flex flex-wrap items-center justify-between gap-3 p-4">
        <h2 class="num text-lg">Tus pensamientos y pendientes ({shown.length})</h2>
        <Filter of={FILTERS} chosen={filter} onChoose={setFilter} />
      </header>
      {shown.length ? (
        <ul class="divide-y divide-line border-t border-line">
          {shown.map((item) => (
            <InboxCard key={item.idPendiente} item={item} isBusy={busyItem === item.idPendiente} actions={actions} />
          ))}
        </ul>
      ) : (
        <div class="tesmor-empty border-t border-line">
          <Icon name="inbox" />
          <strong>Tu nube mental está despejada</strong>
          <p>
            Cada vez que recuerdes un pendiente a mitad del día o en la madrugada, díctalo o descárgalo aquí. Velmar
            detectará su área y complejidad automáticamente.
          </p>
        </div>
      )}
    </section>
  );
}
