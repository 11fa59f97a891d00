/*
 * Deletes the user's account in two steps: a first button opens a confirmation, and a second one
 * sends the request. Success is reported through `onDeleted`, while a failure is shown above the
 * buttons and leaves the confirmation open.
 */
import { useState } from 'preact/hooks';
import { eliminarCuenta } from '../../data/api/account';
import { Outcome } from '../comun/outcome';
import { reasonOf } from '../comun/reason';

interface AccountDeletionProps {
  /**
   * Shown in the confirmation so the user can see which account is meant; the request itself is
   * sent without it.
   */
  email: string;
  onDeleted(): void;
}

export function AccountDeletion({ email, onDeleted }: AccountDeletionProps) {
  const [isAsking, setAsking] = useState(false);
  const [isDeleting, setDeleting] = useState(false);
  const [error, setError] = useState('');

  // `isDeleting` is reset just on failure, so that the user can retry or cancel. After success
  // both buttons stay disabled, which prevents a second request while the parent reacts to
  // `onDeleted`.
  const deleteAccountAndData = async () => {
    setDeleting(true);
    setError('');
    try {
      await eliminarCuenta();
      onDeleted();
    } catch (failure) {
      setError(reasonOf(failure, 'No se pudo completar la eliminación de la cuenta. Intenta de nuevo.'));
      setDeleting(false);
    }
  };

  return (
    <section class="tesmor-card space-y-4 p-5">
      <span class="tesmor-badge">Control total de tus datos personales</span>
      <h2 class="text-lg">Borrar cuenta y todos mis datos</h2>
      <p class="text-sm text-ink-2">
        Al borrar tu cuenta se eliminarán de forma permanente tu perfil, tareas fijas y flexibles, buzón de
        pensamientos, sesiones de enfoque Flowtime y Pomodoro, bitácora emocional, metas IA y el almacenamiento local de
        este dispositivo.
      </p>
      <Outcome text={error} />
      {isAsking ? (
        <div class="tesmor-notice is-bad flex-wrap">
          <div class="basis-full">
            <strong>¿Confirmas que deseas borrar definitivamente tu cuenta ({email}) y todos tus datos?</strong>
            <p>Esta acción es irreversible y eliminará todos tus registros en Tesmor Velmar.</p>
          </div>
          <button type="button" class="tesmor-btn is-danger" disabled={isDeleting} onClick={deleteAccountAndData}>
            {isDeleting ? 'Borrando cuenta y datos...' : 'Sí, borrar mi cuenta y todos mis datos'}
          </button>
          <button type="button" class="tesmor-btn" disabled={isDeleting} onClick={() => setAsking(false)}>
            Cancelar
          </button>
        </div>
      ) : (
        <button
          type="button"
          class="tesmor-btn"
          onClick={() => {
            // Cancelling leaves an earlier error on screen, so it is cleared here, before the
            // question is asked anew.
            setError('');
            setAsking(true);
          }}
        >
          Borrar cuenta y datos
        </button>
      )}
    </section>
  );
}
