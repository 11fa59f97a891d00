// The form of a new entry.
import { mostrarNotificacion, type TipoNotificacion } from '../../runtime/avisos/notificacion';
import { type Panel, prepararPanel } from '../../runtime/dialogos/panel';
import { campo, escribir, mostrar, porId } from '../../runtime/elementos';
import { type Datos, llenarFormulario } from '../../runtime/formulario/campos';
import { prepararFormulario } from '../../runtime/formulario/formulario';
import { anotar, type NuevaAnotacion } from '../comun/datos/bitacora';
import { sinConexion } from '../comun/dispositivo';
import { vieneDe, volverCon } from '../comun/vuelta';
import { nombreDelAlumno, ofrecerAlumnos } from './alumnos';
import { cargarBitacora } from './lista';
import { dejarPendiente } from './pendientes';

const PANEL = 'modal-registro';
const FORMULARIO = 'modal-registro-datos';

/** The panel has slid in by then. */
const AL_ESTAR_ABIERTO_MS = 300;

/** What an address may say of the student, and how the description begins with it. */
const LINEAS = { nombre: 'Alumno', clase: 'Clase', profesor: 'Profesor' };

let panel: Panel;
/** The roll call waits for the teacher to come back. */
let esperaElPase = false;

export function abrirModalRegistro(): void {
  panel.abrir();
  void ofrecerAlumnos();
}
export const cerrarModalRegistro = () => panel.cerrar();

const leer = (datos: Datos): NuevaAnotacion => ({
  id_alumnado: datos.id_alumnado ?? '',
  tipo: datos.tipo ?? '',
  categoria: datos.categoria ?? '',
  descripcion: datos.descripcion ?? '',
  severidad: datos.severidad || 'LEVE',
  notificar_tutor: Boolean(datos.notificar_tutor),
  canalizar_orientacion: Boolean(datos.canalizar_orientacion),
});

/** Gives the server's answer, or nothing where there is none. */
const mandar = async (anotacion: NuevaAnotacion) =>
  sinConexion() ? undefined : anotar(anotacion).catch(() => undefined);

/** Tells where the entry is now. Fails where the server refuses it. */
async function anotarOEsperar(anotacion: NuevaAnotacion): Promise<[mensaje: string, tipo: TipoNotificacion]> {
  const respuesta = await mandar(anotacion);
  if (!respuesta) {
    await dejarPendiente(anotacion);
    return ['Registro guardado localmente (se sincronizará al conectar)', 'info'];
  }
  if (!respuesta.aceptada) throw new Error(respuesta.mensaje || 'Error al guardar el registro');
  const { datos: puntos } = respuesta;
  return [`Registro guardado${puntos ? ` (+${puntos} pts EWS)` : ''}`, 'success'];
}

async function guardar(datos: Datos) {
  const resultado = await anotarOEsperar(leer(datos));
  panel.cerrar();
  llenarFormulario(FORMULARIO);
  if (esperaElPase) return volverCon(...resultado);
  mostrarNotificacion(...resultado);
  void cargarBitacora();
}

/** Says whose control number is in the form, where that is known. */
function nombrar(alumno = '') {
  escribir('registro-nombre', alumno);
  mostrar(alumno !== '', 'registro-nombre');
}

/** Opens the form as the roll call asks for it, with what it knows of the student. */
export function abrirDesdeEnlace(parametros: URLSearchParams): void {
  const leerParametro = (nombre: string) => parametros.get(nombre) ?? '';
  const alumno = leerParametro('alumno');
  if (!alumno && !leerParametro('autoOpen')) return;
  const lineas = Object.entries(LINEAS).map(
    ([nombre, dato]) => leerParametro(nombre) && `${dato}: ${leerParametro(nombre)}\n`,
  );
  llenarFormulario(FORMULARIO, {
    id_alumnado: leerParametro('matricula') || alumno,
    tipo: 'Observacion',
    descripcion: `${lineas.join('')}Reporte de incidencia:\n`,
  });
  nombrar(leerParametro('nombre'));
  esperaElPase = vieneDe('/profesor/pase-lista.html');
  panel.abrir();
  setTimeout(() => porId('registro-descripcion').focus(), AL_ESTAR_ABIERTO_MS);
}

export function prepararRegistro(): void {
  panel = prepararPanel(PANEL);
  prepararFormulario(FORMULARIO, { mientras: 'Guardando registro...', guardar, conserva: true });
  mostrar(false, 'registro-alumno-ayuda');
  const alumno = campo('registro-alumno');
  alumno.addEventListener('input', () => nombrar(nombreDelAlumno(alumno.value)));
  porId(FORMULARIO).addEventListener('reset', () => nombrar());
  porId('btn-nuevo-registro').addEventListener('click', abrirModalRegistro);
}
