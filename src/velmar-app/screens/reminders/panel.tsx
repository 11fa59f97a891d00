import type { ComponentChildren } from 'preact';
import { formatearMomento } from '../../../runtime/formato/fecha';
import type { ReminderItem, RemindersSummary } from '../../engine/planning-records';
import { isNew } from '../../engine/reminders';
import { Icon } from '../comun/icon';
import { Panel } from '../comun/layer';
import { Retry } from '../comun/retry';
import { kindOf, type ReminderActions, ReminderButtons } from './reminder';
import type { useReminders } from './use-reminders';

const Line = ({ children }: { children: ComponentChildren }) => (
  <div class="flex items-center justify-between gap-3">{children}</div>
);

const Summary = ({ of, startTask, showInbox }: { of: RemindersSummary } & ReminderActions) => {
  const { fijasPendientes, flexPendientes, buzonPendientes = 0, proximaFija } = of;
  return (
    <section class="num space-y-2 rounded-control bg-sunken p-4 text-sm">
      <p>
        Fijas hoy: <strong>{fijasPendientes}</strong>
      </p>
      <p>
        Flex disponibles: <strong>{flexPendientes}</strong>
      </p>
      <Line>
        <p>
          Pendientes en Buzón Nube: <strong>{buzonPendientes}</strong>
        </p>
        {buzonPendientes > 0 && (
          <button type="button" class="tesmor-btn" onClick={showInbox}>
            Ver buzón
          </button>
        )}
      </Line>
      {proximaFija && (
        <Line>
          <p>
            Próxima: <strong>{proximaFija.titulo}</strong> ({proximaFija.horaInicio})
          </p>
          <button type="button" class="tesmor-btn" onClick={() => startTask(proximaFija.idTarea)}>
            Iniciar
          </button>
        </Line>
      )}
    </section>
  );
};

const Reminder = ({ of, ...actions }: { of: ReminderItem } & ReminderActions) => (
  <li class="space-y-1 py-4">
    <p class="flex items-center gap-2 text-sm text-ink-2">
      <span class="tesmor-badge is-info">{kindOf(of)}</span>
      <span class="num">{formatearMomento(of.fechaEnvio)}</span>
      {isNew(of) && <span class="ml-auto font-semibold text-action-ink">Nuevo</span>}
    </p>
    <h3 class={`text-base ${isNew(of) ? '' : 'font-normal'}`}>{of.titulo}</h3>
    <p class="num text-sm text-ink-2">{of.mensaje}</p>
    <div class="flex gap-2 pt-1 empty:hidden">
      <ReminderButtons of={of} inboxLabel="Abrir Buzón" {...actions} />
    </div>
  </li>
);

type Reminders = Pick<ReturnType<typeof useReminders>, 'shown' | 'failure' | 'evaluate' | 'markRead'>;

export const RemindersPanel = ({
  shown,
  failure,
  evaluate,
  markRead,
  onClose,
  ...actions
}: Reminders & ReminderActions & { onClose(): void }) => (
  <Panel
    title="Recordatorios inteligentes 24/7"
    hint="Fijas auto-activas, pulso Flex y Buzón Nube"
    closeLabel="Cerrar panel de recordatorios"
    onClose={onClose}
    footer={
      <button type="button" class="tesmor-btn is-primary grow" onClick={actions.suggestByMood}>
        <Icon name="mood" />
        Evaluar ánimo 24/7 (Flex + Buzón)
      </button>
    }
  >
    {!shown && <Retry reason={failure} onRetry={evaluate} />}
    {!shown && !failure && <div class="tesmor-loading tesmor-skeleton h-40" />}
    {shown?.resumenHoy && <Summary of={shown.resumenHoy} {...actions} />}
    {shown?.recordatorios.some((reminder) => isNew(reminder)) && (
      <button type="button" class="tesmor-btn is-quiet mt-3" onClick={markRead}>
        <Icon name="done_all" />
        Leer
      </button>
    )}
    {shown?.recordatorios.length === 0 && <p class="py-4 text-ink-2">Sin alertas pendientes en este momento.</p>}
    <ul class="divide-y divide-line">
      {shown?.recordatorios.map((reminder) => (
        <Reminder key={reminder.idRecordatorio} of={reminder} {...actions} />
      ))}
    </ul>
  </Panel>
);
