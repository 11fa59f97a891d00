import Swal from 'sweetalert2';
import { hayDialogoDelKit } from '../dialogos/abierto';

const GLIFOS = { success: '✓', error: '✕', warning: '⚠', info: 'ℹ' };

export type TipoNotificacion = keyof typeof GLIFOS;

function mostrarLetrero(mensaje: string, tipo: TipoNotificacion) {
  const letrero = document.createElement('div');
  letrero.className = `tesmor-toast is-floating is-${tipo}`;
  letrero.setAttribute('role', 'status');
  letrero.textContent = `${GLIFOS[tipo]} ${mensaje}`;
  document.body.append(letrero);
  setTimeout(() => letrero.classList.add('is-leaving'), 3000);
  setTimeout(() => letrero.remove(), 3300);
}

/** Says a result that passes: "Registro guardado". What needs an answer belongs in a dialog or in its place on the page. */
export function mostrarNotificacion(mensaje: string, tipo: TipoNotificacion = 'info'): void {
  console.log(`[${tipo.toUpperCase()}] ${mensaje}`);
  const conocido = Object.hasOwn(GLIFOS, tipo) ? tipo : 'info';
  // The kit shows one thing at a time: its toast would close the question or the form that is open.
  if (!Swal || hayDialogoDelKit()) {
    mostrarLetrero(mensaje || '', conocido);
    return;
  }
  void Swal.fire({
    toast: true,
    position: 'top-end',
    icon: conocido,
    titleText: mensaje,
    showConfirmButton: false,
    timer: 3000,
    timerProgressBar: true,
  });
}
