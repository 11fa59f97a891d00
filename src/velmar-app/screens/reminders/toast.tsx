import type { ReminderItem } from '../../engine/planning-records';
import { IconButton } from '../comun/icon-button';
import { kindOf, type ReminderActions, ReminderButtons } from './reminder';

interface ReminderToastProps extends ReminderActions {
  reminder: ReminderItem;
  onClose(): void;
}

/** Shows a new reminder until it is closed or the next one comes. It has a place of its own, and covers no button. */
export const ReminderToast = ({ reminder, onClose, ...actions }: ReminderToastProps) => (
  <section class="tesmor-notice sticky top-2 z-20 flex-wrap shadow-float" role="status">
    <p class="num min-w-0 flex-1 basis-3/5 sm:basis-60">
      <strong class="block">{reminder.titulo}</strong>
      {kindOf(reminder)} · {reminder.mensaje}
    </p>
    <IconButton icon="close" label="Cerrar aviso" class="self-start sm:order-1" onClick={onClose} />
    <ReminderButtons of={reminder} inboxLabel="Ver Buzón" {...actions} />
    <button type="button" class="tesmor-btn" onClick={actions.suggestByMood}>
      Sugerir por ánimo
    </button>
  </section>
);
