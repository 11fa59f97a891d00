// The two ways of a batch of marks: to the server, or onto the device, which sends it later.

import { porId } from '../../../runtime/elementos';
import { idDe } from '../../offline/registro';
import { enviarMarcas, type Lote } from '../datos';
import { anotarEnTarjeta } from '../dia/tarjetas';
import { copias, sinConexion } from '../dispositivo';
import { buscarAlumno, state } from '../estado';
import { type Sesion, sigueAbierta } from '../sesion';
import { mostrarEstadoGuardadoSilencioso } from './indicador';

/** Refusals that stay the same however often the marks are sent. */
const DEFINITIVOS = [400, 422];

/** How it ended, in the words that the teacher reads; the worst first. */
const RESULTADOS = ['Pendiente de conexión', 'Guardado local', 'Guardado'] as const;
export type Resultado = (typeof RESULTADOS)[number];

let corte = new AbortController();
/** Marks wait on the device although there is a network: the next good answer of the server sends them. */
let quedanEnCola = false;

/** The teacher wants to go on: the device takes the marks for which the server has no answer yet. */
export const dejarDeEsperar = (): void => corte.abort();

/** Brings marks to safety, if there is a way. */
export async function entregar(sesion: Sesion, lote: Lote): Promise<Resultado> {
  corte = new AbortController();
  if (sinConexion()) {
    if (await dejarEnDispositivo(sesion, lote)) {
      window.TesmorOffline?.Sync.hapticFeedback('medium');
      darPorTomada(sesion);
      return 'Guardado local';
    }
    mostrarEstadoGuardadoSilencioso('error', 'Error local');
  } else if (await copias()?.hayAnterioresEnCola('asistencia', lote)) {
    // Sent now, these marks would be overwritten by the older ones that still wait.
    const guardado = await dejarEnDispositivo(sesion, lote);
    void window.TesmorOffline?.sincronizar();
    if (guardado) return 'Guardado local';
  }
  return mandarAlServidor(sesion, lote);
}

async function mandarAlServidor(sesion: Sesion, lote: Lote): Promise<Resultado> {
  const avisarATutores = porId<HTMLInputElement>('toggle-notificar-faltas').checked;
  const respuesta = await enviarMarcas(lote, avisarATutores, corte).catch((error) => {
    console.warn('[Pase de lista] Marcas sin respuesta del servidor:', error);
  });
  if (respuesta?.success) {
    asentar(sesion, lote);
    darPorTomada(sesion);
    if (quedanEnCola) void window.TesmorOffline?.sincronizar();
    quedanEnCola = false;
    return 'Guardado';
  }
  if (respuesta && DEFINITIVOS.includes(respuesta.estado)) return apartarRechazos(sesion, lote, respuesta.message);
  if (!(await dejarEnDispositivo(sesion, lote))) return 'Pendiente de conexión';
  quedanEnCola = true;
  return 'Guardado local';
}

/** One student who is refused must not cost the others their marks: the batch goes again in ever smaller parts. */
async function apartarRechazos(
  sesion: Sesion,
  lote: Lote,
  motivo = 'El servidor no aceptó la marca',
): Promise<Resultado> {
  const { asistencias } = lote;
  const [marca] = asistencias;
  if (marca && asistencias.length === 1) {
    sesion.rechazos[marca.id_alumnado] = { estado: marca.estado, motivo };
    return 'Guardado';
  }
  const mitad = Math.ceil(asistencias.length / 2);
  const resultados = [
    await mandarAlServidor(sesion, { ...lote, asistencias: asistencias.slice(0, mitad) }),
    await mandarAlServidor(sesion, { ...lote, asistencias: asistencias.slice(mitad) }),
  ];
  return RESULTADOS.find((resultado) => resultados.includes(resultado)) ?? 'Guardado';
}

async function dejarEnDispositivo(sesion: Sesion, lote: Lote): Promise<boolean> {
  try {
    if (!(await copias()?.encolarAsistencia(lote))) return false;
  } catch (error) {
    console.error('[Pase de lista] El dispositivo no guardó las marcas:', error);
    return false;
  }
  window.TesmorOffline?.Sync.playAudioBeep('success');
  void window.TesmorOffline?.actualizarBadgesTabbar();
  asentar(sesion, lote);
  anotarEnTarjeta(sesion.idClase, 'Registrada');
  return true;
}

/** Marks that are safe need no saving; the device's copy of the class learns them. */
function asentar(sesion: Sesion, { asistencias }: Lote): void {
  if (!sigueAbierta(sesion)) return;
  for (const { id_alumnado: id, estado } of asistencias) {
    sesion.guardadas.set(id, { estado, momento: Date.now() });
    const alumno = buscarAlumno(id);
    if (alumno) alumno.Estado_Asistencia = estado;
    if (state.asistenciaModificada[id] === estado) delete state.asistenciaModificada[id];
  }
  state.hayCambiosPendientes &&= Object.keys(state.asistenciaModificada).length > 0;
  copias()?.guardarAlumnosClase(sesion.idClase, state.alumnos, sesion.fecha).catch(console.warn);
}

function darPorTomada(sesion: Sesion): void {
  const clase = state.clases.find(({ Id_Horario_Clase }) => idDe(Id_Horario_Clase) === sesion.idClase);
  if (!clase || !sigueAbierta(sesion)) return;
  clase.Asistencia_Tomada = true;
  copias()?.guardarClases(sesion.fecha, state.clases).catch(console.warn);
  anotarEnTarjeta(sesion.idClase, 'Registrada');
}
