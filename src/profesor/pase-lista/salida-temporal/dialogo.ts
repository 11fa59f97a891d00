import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { escribir, mostrar, porId } from '../../../runtime/elementos';
import type { Alumno } from '../../comun/datos/alumnos';
import { buscarAlumno, state } from '../estado';
import { resaltarFilaAlumno } from '../filas/lista';
import { estaFuera } from '../filas/orden';
import { puedeMarcar } from '../marcas/marcar';
import { momentos } from '../momentos';
import { esDeHoy, sesionAbierta } from '../sesion';
import { seguirSalidasTemporales } from './reloj';
import { confirmarSalidaTemporal, marcarReingresoTemporal } from './salida-temporal';

const ID = 'modal-salida-temporal';

/** The student whose reason the dialog asks for. */
let pendiente: Alumno | undefined;

function abrirModalSalidaTemporal(alumno: Alumno) {
  pendiente = alumno;
  escribir('salida-temp-nombre', alumno.nombre);
  escribir('salida-temp-matricula', alumno.control || '—');
  mostrar(alumno.foto !== null, 'salida-temp-foto');
  if (alumno.foto) porId('salida-temp-foto', HTMLImageElement).src = alumno.foto;
  prepararPanel(ID).abrir();
}

/** Ends a pass because the teacher has pressed for it, and so shows the student's row. */
const volver = (idAlumnado: string) => void marcarReingresoTemporal(idAlumnado, resaltarFilaAlumno);

/** Asks where a student goes. If he is out, ends his pass. */
export function alternarSalida(idAlumnado: string): void {
  const sesion = sesionAbierta();
  const alumno = buscarAlumno(idAlumnado);
  if (!sesion || !alumno) return;
  if (estaFuera(alumno)) volver(idAlumnado);
  else if (esDeHoy(sesion)) abrirModalSalidaTemporal(alumno);
  else mostrarNotificacion('Las salidas del aula se registran el día de la clase', 'warning');
}

function alElegirMotivo({ target }: Event) {
  const motivo = target instanceof Element && target.closest<HTMLElement>('.btn-motivo-salida');
  if (!motivo || !pendiente) return;
  const { label, tolerancia } = motivo.dataset;
  const { id } = pendiente;
  prepararPanel(ID).cerrar();
  void confirmarSalidaTemporal(id, label, Number(tolerancia) * 60, resaltarFilaAlumno);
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
  prepararPanel(ID, () => {
    pendiente = undefined;
  });
  porId(ID).addEventListener('click', alElegirMotivo);
  porId('chips-fuera-aula').addEventListener('click', alPulsarReingreso);
  momentos.seDibujaLaLista.escuchar(seguirSalidasTemporales);
  momentos.llegaLaLista.escuchar(atenderEnlaceDeSalida);
}
