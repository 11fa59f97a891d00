// What the options of a student's own menu do. What is about the school's gate and the class's list needs the server: nothing of
// that waits on the device.
import { html } from 'lit-html';
import { confirmar } from '../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { porId } from '../../runtime/elementos';
import { ahoraEscrito } from '../../runtime/formato/en-la-escuela';
import type { Contestacion } from '../../runtime/peticiones/pedir';
import { texto } from '../../runtime/registro';
import { avisarInasistencia, registrarEntradaTardia, reportarHuerfano } from '../comun/datos/plantel';
import { cargarPresenciaPlantel } from './clase/lista';
import { dejarSesion } from './dejar-clase';
import { buscarAlumno, cambiar, estadoDe, sePuedeMarcar, state } from './estado';
import { filaDe, iluminarFila, reacomodarAlumnos } from './filas/lista';
import { programarAutoguardado } from './marcas/guardado';
import { ponerMarca, puedeMarcar } from './marcas/marcar';
import { detenerTemporizadorBanio } from './salida-temporal/salida-temporal';
import { esDeHoy, type Sesion, sesionAbierta, sigueAbierta } from './sesion';
import { sonarAviso } from './tonos';

/** Marks a student as absent who is at school but not in the room. */
export async function marcarNoEnAula(idAlumnado: string, nombre: string): Promise<void> {
  const sesion = sesionAbierta();
  if (!sesion || !puedeMarcar()) return;
  const noEsta = await confirmar({
    titulo: 'Indicar inasistencia en aula',
    contenido: html`
      <p>¿Confirmas que el alumno <b>${nombre}</b> ingresó a la escuela pero <b>no se encuentra en el salón de clases</b>?</p>
      <p class="tesmor-notice is-warn mt-4">Se marcará su asistencia como ausente y se registrará la incidencia de que está fuera del aula.</p>`,
    confirmar: 'Sí, no está en el aula',
  });
  if (!noEsta || !sigueAbierta(sesion) || !puedeMarcar()) return;
  ponerMarca(idAlumnado, 'AUSENTE');
  cambiar().noEnAula[idAlumnado] = true;
  mostrarNotificacion(`${nombre} marcado como ausente del aula`);
  programarAutoguardado();
}

/** Opens the behaviour log with a new entry for this student. */
export async function irABitacora(idAlumnado: string, nombre: string): Promise<void> {
  if (!(await dejarSesion())) return;
  const clase = state.claseSeleccionada;
  const grupo = clase?.grupo;
  location.href = `/profesor/bitacora.html?${new URLSearchParams({
    alumno: idAlumnado,
    nombre,
    matricula: buscarAlumno(idAlumnado)?.control ?? '',
    clase: `${clase?.materia ?? 'Clase activa'}${grupo ? ` (${grupo})` : ''}`,
    profesor: state.profesorNombre,
    autoOpen: '1',
  })}`;
}

/** Waits for the server's answer. If it is a refusal, or none comes, tells the teacher why, and gives undefined. */
async function conseguir<Datos>(
  peticion: Promise<Contestacion<Datos>>,
  siSeNiega: string,
  siNoResponde: string,
): Promise<Contestacion<Datos> | undefined> {
  const respuesta = await peticion.catch((error) => {
    console.warn('[Pase de lista]', siNoResponde, error);
  });
  if (respuesta?.aceptada) return respuesta;
  const seNiega = respuesta && respuesta.estado < 500;
  mostrarNotificacion(respuesta?.mensaje || (seNiega ? siSeNiega : siNoResponde), 'error');
  if (seNiega) void cargarPresenciaPlantel(); // the student may have come in since
  return undefined;
}

/** Gives the open class if it is one of today. For another day the gate and the families are told nothing. */
function sesionDeHoy(): Sesion | undefined {
  const sesion = sesionAbierta();
  if (!sesion || esDeHoy(sesion)) return sesion;
  mostrarNotificacion('La entrada al plantel solo se atiende el día de la clase', 'warning');
  return undefined;
}

/** Tells a student's guardians that he has not entered the school today. */
export async function avisarDeInasistencia(idAlumnado: string, nombre: string): Promise<void> {
  const sesion = sesionDeHoy();
  const seAvisa =
    sesion &&
    (await confirmar({
      icono: 'question',
      titulo: '¿Enviar aviso a padres?',
      contenido: html`Se enviará una notificación push amigable a los tutores de <b>${nombre}</b> informando que no tiene registro de entrada al plantel hoy, recordándoles las opciones de justificante o acudir a Servicios Escolares.`,
      confirmar: 'Sí, enviar aviso',
      tono: 'peligro',
    }));
  if (!seAvisa) return;
  const respuesta = await conseguir(
    avisarInasistencia(sesion, idAlumnado),
    'Error al enviar aviso a tutores',
    'Error de comunicación al enviar aviso',
  );
  if (!respuesta) return;
  cambiar().padresNotificados[idAlumnado] = true;
  mostrarNotificacion('Aviso enviado a tutores', 'success', { texto: `Se notificó a los padres de ${nombre}` });
}

function ponerEntradaTardia(idAlumnado: string, hora_ingreso: string) {
  cambiar().presenciaPlantel[idAlumnado] = { presencia_plantel: 'EN_PLANTEL', hora_ingreso, edo_asistencia: 'RETARDO' };
  const alumno = buscarAlumno(idAlumnado);
  // A class that isn't open takes no marks: this one could be neither saved nor left.
  if (alumno && sePuedeMarcar() && ['AUSENTE', null].includes(estadoDe(alumno))) ponerMarca(idAlumnado, 'RETARDO');
  reacomodarAlumnos();
  void iluminarFila(idAlumnado);
}

/** Records that a student is at school whom the gate did not see. */
export async function regularizarEntrada(idAlumnado: string, nombre: string): Promise<void> {
  const sesion = sesionDeHoy();
  const estaAqui =
    sesion &&
    (await confirmar({
      icono: 'info',
      titulo: '¿Regularizar entrada al plantel?',
      contenido: html`
        <p>¿El alumno <b>${nombre}</b> se encuentra físicamente en el salón?</p>
        <p class="mt-4">Se registrará su entrada al plantel como <b>RETARDO</b> directamente en la base de datos institucional.</p>`,
      confirmar: 'Sí, marcar retardo al plantel',
      tono: 'precaucion',
    }));
  if (!estaAqui) return;
  const respuesta = await conseguir(
    registrarEntradaTardia(sesion, idAlumnado),
    'Error al regularizar retardo',
    'Error de comunicación al regularizar retardo',
  );
  if (!respuesta) return;
  if (sigueAbierta(sesion)) ponerEntradaTardia(idAlumnado, texto(respuesta.datos, 'hora_ingreso') || ahoraEscrito());
  sonarAviso('success');
  mostrarNotificacion('Entrada al plantel regularizada', 'success', {
    texto: `${nombre} registrado con retardo en el plantel`,
  });
}

const MOTIVOS = [
  'No pertenece al grupo (posible cambio de grupo)',
  'Baja temporal o definitiva',
  'Error en asignación de lista',
  'Otro motivo',
];

const SALIDA_MS = 350;

function quitarDeLaLista(sesion: Sesion, idAlumnado: string) {
  const alumno = buscarAlumno(idAlumnado);
  if (!alumno) return;
  cambiar().alumnos = state.alumnos.filter((uno) => uno !== alumno);
  delete cambiar().asistenciaModificada[idAlumnado];
  detenerTemporizadorBanio(sesion, alumno);
  filaDe(idAlumnado)?.classList.add('deja-la-lista');
  setTimeout(reacomodarAlumnos, SALIDA_MS);
}

/** Reports a student who does not belong to the group, and takes him off the list. */
export async function retirarHuerfano(idAlumnado: string, nombre: string): Promise<void> {
  const sesion = sesionAbierta();
  if (!sesion) return;
  const { valor: motivo } = await abrirDialogo({
    icono: 'warning',
    titulo: 'Marcar como alumno huérfano',
    contenido: html`
      <p>Si el alumno <b>${nombre}</b> no pertenece a este grupo (por baja institucional o cambio de grupo), márcalo como huérfano para retirarlo de tu lista de asistencia.</p>
      <p class="tesmor-notice is-bad my-4 block! text-start"><b>Aviso:</b> El alumno desaparecerá de tus listas de clase y se enviará al panel administrativo para ser reasignado a su nuevo grupo.</p>
      <div class="tesmor-field text-start"><label for="motivo-huerfano">Motivo:</label><select id="motivo-huerfano" class="tesmor-input">${MOTIVOS.map((uno) => html`<option value=${uno}>${uno}</option>`)}</select></div>`,
    confirmar: 'Sí, marcar huérfano',
    cancelar: 'Cancelar',
    tono: 'peligro',
    alConfirmar: () => porId('motivo-huerfano', HTMLSelectElement).value,
  });
  if (!motivo) return;
  const respuesta = await conseguir(
    reportarHuerfano(sesion, idAlumnado, motivo),
    'Error al marcar alumno huérfano',
    'Error de red al marcar alumno huérfano',
  );
  if (!respuesta) return;
  mostrarNotificacion('Alumno marcado como huérfano', 'success', { texto: `${nombre} fue retirado de la lista` });
  if (sigueAbierta(sesion)) quitarDeLaLista(sesion, idAlumnado);
}
