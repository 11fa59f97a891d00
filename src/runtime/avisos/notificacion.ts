import Swal from 'sweetalert2';
import { hayDialogoDelKit } from '../dialogos/abierto';

const GLIFOS = { success: '✓', error: '✕', warning: '⚠', info: 'ℹ' };

export type TipoNotificacion = keyof typeof GLIFOS;

interface OpcionesNotificacion {
  /** A second line, under the message. */
  texto?: string;
  /** Milliseconds until it goes. */
  dura?: number;
}

function mostrarLetrero(mensaje: string, tipo: TipoNotificacion, dura: number) {
  const letrero = document.createElement('div');
  letrero.className = `tesmor-toast is-floating is-${tipo}`;
  letrero.setAttribute('role', 'status');
  letrero.textContent = `${GLIFOS[tipo]} ${mensaje}`;
  document.body.append(letrero);
  setTimeout(() => letrero.classList.add('is-leaving'), dura);
  setTimeout(() => letrero.remove(), dura + 300);
}

/** Whoever points at a notice is still reading it. */
function esperarAlLector(ventana: HTMLElement) {
  ventana.addEventListener('mouseenter', Swal.stopTimer);
  ventana.addEventListener('mouseleave', Swal.resumeTimer);
}

/** The kit shows one thing at a time: its toast would close the question or the form that is open. */
const estorbaria = () => hayDialogoDelKit() && !Swal.getPopup()?.classList.contains('swal2-hide');

/** Says a result that passes: "Registro guardado". What needs an answer belongs in a dialog or in its place on the page. */
export function mostrarNotificacion(
  mensaje: string,
  tipo: TipoNotificacion = 'info',
  { texto, dura = 3000 }: OpcionesNotificacion = {},
): void {
  console.log(`[${tipo.toUpperCase()}] ${mensaje}`);
  const conocido = Object.hasOwn(GLIFOS, tipo) ? tipo : 'info';
  if (!Swal || estorbaria()) {
    mostrarLetrero([mensaje, texto].filter(Boolean).join('. '), conocido, dura);
    return;
  }
  for (const letrero of document.querySelectorAll('.tesmor-toast.is-floating')) letrero.remove();
  void Swal.fire({
    toast: true,
    position: 'top-end',
    icon: conocido,
    titleText: mensaje,
    text: texto,
    showConfirmButton: false,
    timer: dura,
    timerProgressBar: true,
    didOpen: esperarAlLector,
  });
}
