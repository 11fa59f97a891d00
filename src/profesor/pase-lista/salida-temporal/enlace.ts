import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { buscarAlumno, state } from '../estado';
import { puedeMarcar } from '../marcas/marcar';
import { resaltarFilaAlumno } from '../resaltar';
import { confirmarSalidaTemporal } from './salida-temporal';

const A_LA_VISTA_MS = 300;

/** Gives a pass to the student in the page's address: the teacher's home leads here so. Only once, also if the page is loaded again. */
export function atenderEnlaceDeSalida(): void {
  const direccion = new URLSearchParams(location.search);
  const alumno = buscarAlumno(direccion.get('marcarBanio') || direccion.get('banio') || '');
  if (!alumno || history.state?.salidaAtendida) return;
  history.replaceState({ ...history.state, salidaAtendida: true }, '');
  const { id, nombre } = alumno;
  if (!state.temporizadoresBanio[id]) {
    if (!puedeMarcar()) return;
    void confirmarSalidaTemporal(id);
  }
  setTimeout(resaltarFilaAlumno, A_LA_VISTA_MS, id);
  mostrarNotificacion('Salida al baño registrada', 'info', {
    texto: `${nombre} aparece al inicio de la tabla con temporizador activo.`,
  });
}
