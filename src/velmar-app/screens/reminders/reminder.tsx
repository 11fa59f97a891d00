import type { ReminderItem, ReminderKind } from '../../engine/planning-records';
import { isOfToday } from '../../engine/reminders';

const KINDS: Partial<Record<ReminderKind, string>> = {
  PREVIO_FIJA: 'Fija',
  AUTO_INICIO_FIJA: 'Auto 2do Plano',
  PULSO_BUZON_PENDIENTES: 'Buzón Nube',
  CHECKIN_ANIMO_24X7: 'Ánimo 24/7',
};

export const kindOf = ({ tipoRecordatorio }: ReminderItem) => KINDS[tipoRecordatorio] ?? '1h Flex';

/** Things to do about a reminder. */
export interface ReminderActions {
  startTask(idTarea: number): void;
  showInbox(): void;
  suggestByMood(): void;
}

interface ButtonsProps extends ReminderActions {
  of: ReminderItem;
  inboxLabel: string;
}

export const ReminderButtons = ({ of, inboxLabel, ...actions }: ButtonsProps) => (
  <>
    {of.idTarea !== null && isOfToday(of) && (
      <button type="button" class="tesmor-btn" onClick={() => of.idTarea && actions.startTask(of.idTarea)}>
        Iniciar reloj
      </button>
    )}
    {of.tipoRecordatorio === 'PULSO_BUZON_PENDIENTES' && (
      <button type="button" class="tesmor-btn" onClick={actions.showInbox}>
        {inboxLabel}
      </button>
    )}
  </>
);
