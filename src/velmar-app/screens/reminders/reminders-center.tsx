import { useState } from 'preact/hooks';
import { tienePermiso } from '../../../runtime/push/permiso';
import type { FixedTaskNow } from '../../engine/planning-records';
import { isNew } from '../../engine/reminders';
import type { Root } from '../../root/contract';
import { Corner } from '../comun/corner';
import { Logo } from '../comun/logo';
import { RemindersPanel } from './panel';
import type { ReminderActions } from './reminder';
import { ReminderToast } from './toast';
import { useReminders } from './use-reminders';

interface RemindersCenterProps {
  root: Root;
  onAutoActivarTareasFijas(tasks: readonly FixedTaskNow[]): void;
}

export function RemindersCenter({ root, onAutoActivarTareasFijas }: RemindersCenterProps) {
  const { toast, closeToast, ...reminders } = useReminders({
    todayTasks: root.todayTasks,
    tell: root.tell,
    startFixedTasks: onAutoActivarTareasFijas,
  });
  const [isOpen, setOpen] = useState(false);
  const unread = reminders.shown?.recordatorios.filter((reminder) => isNew(reminder)).length ?? 0;
  const next = reminders.shown?.resumenHoy?.proximaFija;

  const actionsAfter = (close: () => void): ReminderActions => ({
    startTask(idTarea) {
      close();
      void root.startTaskById(idTarea);
    },
    showInbox() {
      close();
      root.showView('buzon');
    },
    suggestByMood() {
      close();
      root.openMood('ANIMO');
    },
  });
  const close = () => setOpen(false);

  return (
    <>
      <Corner side="right">
        <button
          type="button"
          class="flex h-12 min-w-12 items-center justify-center gap-2 rounded-full border border-edge bg-surface pr-3 pl-1.5 text-sm font-semibold shadow-float narrow:size-11 narrow:min-w-0 narrow:px-0 narrow:shadow-none"
          title="Centro flotante de recordatorios Velmar"
          onClick={() => {
            void tienePermiso();
            reminders.evaluate();
            setOpen(true);
          }}
        >
          <Logo isSmall />
          <span class="num narrow:sr-only">{next ? `Próxima: ${next.horaInicio}` : 'Recordatorios'}</span>
          {unread > 0 && (
            <span class="tesmor-badge is-info num narrow:absolute narrow:-top-1 narrow:-right-1 narrow:px-1.5">
              {unread}
            </span>
          )}
        </button>
      </Corner>
      {toast && <ReminderToast reminder={toast} onClose={closeToast} {...actionsAfter(closeToast)} />}
      {isOpen && <RemindersPanel {...reminders} onClose={close} {...actionsAfter(close)} />}
    </>
  );
}
