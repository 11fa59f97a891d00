import type { TemplateResult } from 'lit-html';
import { cargando } from '../../../runtime/avisos/carga';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { fallo, salidaDe } from '../../../runtime/avisos/fallo';
import { vacio } from '../../../runtime/avisos/vacio';
import { porId } from '../../../runtime/elementos';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { formatearFechaInput } from '../../../runtime/formato/fecha';
import { icono } from '../../../runtime/icono';
import { dejarAsentar } from '../../../runtime/listas/mano';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { idDe } from '../../../runtime/registro';
import { clasesGuardadas, guardarClases } from '../../comun/copias-de-clases';
import { type ClaseDelDia, pedirClases, textoHorario } from '../../comun/datos/clases';
import { sinConexion } from '../../comun/dispositivo';
import { esMismoDia } from '../../comun/horas';
import { seleccionarClase } from '../clase/seleccion';
import { dejarClase } from '../dejar-clase';
import { cambiar, state } from '../estado';
import { claseQueSeQuedoAbierta, sesionAbierta } from '../sesion';
import { guardarListasDelDia } from './precarga';
import { ponerClases } from './tarjetas';

const sinClases = (fecha: Date) =>
  vacio({
    icon: icono('event_note'),
    title: esMismoDia(fecha, enLaEscuela()) ? 'Sin clases programadas hoy' : 'Sin clases este día',
    description: 'Elige otro día para ver sus clases.',
  });

const sinRespuesta = (error: unknown) => {
  const motivo = error instanceof PeticionRechazada && error.message;
  return fallo(motivo || 'Sin conexión. No hay clases guardadas para este día.', cambiarClases, salidaDe(error));
};

/** Empties the day. `motivo` shows in place of the classes. */
function quedarSinClases(motivo: TemplateResult): void {
  cambiar().clases = [];
  cambiar().sinClases = motivo;
}

const PARAMETROS = ['horario', 'id_horario_clase', 'idHorarioClase', 'id'];

/** Opens the class that was open when the page ended, else the one in the page's address. Does nothing while one is open. */
function abrirClasePedida(): void {
  const direccion = new URLSearchParams(location.search);
  const pedida =
    claseQueSeQuedoAbierta(formatearFechaInput(state.fechaSeleccionada)) ??
    PARAMETROS.map((nombre) => direccion.get(nombre)?.trim()).find(Boolean);
  const esta = state.clases.some(({ id }) => idDe(id) === pedida);
  if (!pedida || !esta || state.claseSeleccionada) return;
  dejarAsentar(porId('clases-container')); // another class has come to where "Pasar lista" was, which many press twice
  void seleccionarClase(pedida);
}

/** Closes the open class if it is no longer among the teacher's: the school may have given it to somebody else. */
async function soltarLaQueYaNoEsSuya(clases: ClaseDelDia[]): Promise<void> {
  const sesion = sesionAbierta();
  if (!sesion || clases.some(({ id }) => idDe(id) === sesion.idClase)) return;
  if (!(await dejarClase())) return;
  void window.TesmorOffline?.sincronizar();
  void abrirDialogo({
    icono: 'warning',
    titulo: 'Esta clase ya no es tuya',
    texto: `${sesion.clase.materia}, ${textoHorario(sesion.clase)}: la escuela la pasó a otro docente o la quitó de tu día.`,
    confirmar: 'Entendido',
  });
}

const sigueElegido = (dia: string) => dia === formatearFechaInput(state.fechaSeleccionada);

function mostrarClases(clases: ClaseDelDia[], fecha: Date) {
  void soltarLaQueYaNoEsSuya(clases);
  if (!clases.length) return quedarSinClases(sinClases(fecha));
  ponerClases(clases);
  abrirClasePedida();
}

/** Shows the device's copy of a day's classes, and tells whether there is one. */
async function mostrarClasesGuardadas(dia: string): Promise<boolean> {
  const guardadas = await clasesGuardadas(dia);
  if (!guardadas?.length) return false;
  if (!sigueElegido(dia)) return true;
  ponerClases(guardadas);
  abrirClasePedida();
  return true;
}

/** Shows a day's classes, first the device's copy, then the server's. Tells whether the server answered. */
export async function cargarClases(fecha = state.fechaSeleccionada): Promise<boolean> {
  const dia = formatearFechaInput(fecha);
  const pregunta = sinConexion() ? undefined : pedirClases(dia);
  pregunta?.catch(() => undefined); // it is read later, once the copy shows
  const conCopia = (sinConexion() || !state.clases.length) && (await mostrarClasesGuardadas(dia));
  if (sinConexion() && conCopia) return false;
  try {
    const clases = await (pregunta ?? pedirClases(dia));
    if (clases.length) {
      void guardarClases(dia, clases);
      void guardarListasDelDia(clases, dia);
    }
    if (sigueElegido(dia)) mostrarClases(clases, fecha);
    return true;
  } catch (error) {
    console.warn('[Pase de lista] Clases sin respuesta del servidor:', error);
    if (sigueElegido(dia) && !state.clases.length) quedarSinClases(sinRespuesta(error));
    return false;
  }
}

/** Empties the day's classes, and loads those of the chosen day. Tells whether the server answered. */
export function cambiarClases(): Promise<boolean> {
  quedarSinClases(cargando(6));
  return cargarClases();
}
