import type { ReminderItem, ReminderKind } from '../../data/planning-records';

const KINDS: Partial<Record<ReminderKind, string>> = {
  PREVIO_FIJA: 'Fija',
  AUTO_INICIO_FIJA: 'Auto 2do Plano',
  PULSO_BUZON_PENDIENTES: 'Buzón Nube',
  CHECKIN_ANIMO_24X7: 'Ánimo 24/7',
};

export const kindOf = ({ tipoRecordatorio }: ReminderItem) => KINDS[tipoRecordatorio] ?? '1h Flex';

/** What somebody can do about what they are reminded of. */
export interface ReminderActions {
  startTask(idTarea: number): void;
  showInbox(): void;
  suggestByMood(): void;
}

interface ButtonsProps extends ReminderActions {
  of: ReminderItem;
  inboxLabel: string;
}

export const ReminderButtons = ({ of: { idTarea, tipoRecordatorio }, inboxLabel, ...actions }: ButtonsProps) => (
  <>
    {idTarea !== null && (
      <button type="button" class="tesmor-btn" onClick={() => actions.startTask(idTarea)}>
        Iniciar reloj
      </button>
    )}
    {tipoRecordatorio === 'PULSO_BUZON_PENDIENTES' && (
      <button type="button" class="tesmor-btn" onClick={actions.showInbox}>
        {inboxLabel}
      </button>
    )}
  </>
);
