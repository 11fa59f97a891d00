// What the teacher presses to let a student out of the room, and back in.
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { porId } from '../../../runtime/elementos';
import { buscarAlumno, state } from '../estado';
import { resaltarFilaAlumno } from '../filas/lista';
import { estaFuera } from '../filas/orden';
import { herramienta } from '../herramientas/traer';
import { puedeMarcar } from '../marcas/marcar';
import { momentos } from '../momentos';
import { esDeHoy, sesionAbierta } from '../sesion';
import { seguirSalidasTemporales } from './reloj';
import { confirmarSalidaTemporal, marcarReingresoTemporal } from './salida-temporal';

const preguntarAdondeVa = herramienta('preguntarAdondeVa');

/** Ends a pass because the teacher has pressed for it, and so shows the student's row. */
const volver = (idAlumnado: string) => void marcarReingresoTemporal(idAlumnado, resaltarFilaAlumno);

/** Asks where a student goes. If he is out, ends his pass. */
export function alternarSalida(idAlumnado: string): void {
  const sesion = sesionAbierta();
  const alumno = buscarAlumno(idAlumnado);
  if (!sesion || !alumno) return;
  if (estaFuera(alumno)) volver(idAlumnado);
  else if (esDeHoy(sesion)) void preguntarAdondeVa(alumno);
  else mostrarNotificacion('Las salidas del aula se registran el día de la clase', 'warning');
}

function alPulsarReingreso({ target }: Event) {
  const id = target instanceof HTMLElement && target.dataset.reingreso;
  if (id) volver(id);
}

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

export function prepararSalidas(): void {
  porId('chips-fuera-aula').addEventListener('click', alPulsarReingreso);
  momentos.seDibujaLaLista.escuchar(seguirSalidasTemporales);
  momentos.llegaLaLista.escuchar(atenderEnlaceDeSalida);
}
