import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import type { EstadoAsistencia, PaseDeSalida } from '../../../runtime/tipos/asistencia';
import type { Alumno } from '../../comun/datos/alumnos';
import { enviarMovimiento, type Movimiento } from '../../comun/datos/pase-lista';
import { copias } from '../../comun/dispositivo';
import { puedeLlegarOtra } from '../../comun/en-camino';
import { seAcabaLaPaciencia } from '../../comun/marcas';
import { borrarPase, guardarPase, leerPase, PASE_HABITUAL } from '../../comun/pases-salida';
import { buscarAlumno, estadoDe, sePuedeMarcar, state } from '../estado';
import { renderizarAlumnos } from '../filas/lista';
import { estaFuera } from '../filas/orden';
import { asentar, entregar } from '../marcas/entrega';
import { programarAutoguardado } from '../marcas/guardado';
import { esDeHoy, type Sesion, sesionAbierta, sigueAbierta } from '../sesion';
import { playAudioCue } from '../tonos';
import { avanceDe, minutosTolerados } from './avance';

/** The mark that a student has again on his return. Who leaves without one was there. */
function estadoAnterior(alumno: Alumno): EstadoAsistencia {
  const estado = estadoDe(alumno);
  return estado && estado !== 'EN_PAUSA' ? estado : (alumno.estado_previo_banio ?? 'PRESENTE');
}

/** What he was marked as while he was out stays, unless he was missed: he is back. */
function estadoAlVolver(alumno: Alumno, pase?: PaseDeSalida): EstadoAsistencia {
  const estado = estadoDe(alumno);
  const sigue = estado && estado !== 'EN_PAUSA' && estado !== 'AUSENTE';
  return sigue ? estado : (pase?.estadoPrevio ?? estadoAnterior(alumno));
}

function iniciarTemporizadorBanio({ idClase }: Sesion, { Id_Alumnado: id }: Alumno, pase: PaseDeSalida) {
  const { alertado80 = false, alertado100 = false } = state.temporizadoresBanio[id] ?? {};
  state.temporizadoresBanio[id] = { ...pase, alertado80, alertado100 };
  guardarPase(idClase, id, state.temporizadoresBanio[id]);
}

/** Ends a student's pass, with or without his return. */
export function detenerTemporizadorBanio({ idClase }: Sesion, { Id_Alumnado: id }: Alumno) {
  delete state.temporizadoresBanio[id];
  borrarPase(idClase, id);
}

/** The device's copy of the class learns it too: a page that opens without a network asks nobody else. */
function ponerEstado({ idClase, fecha }: Sesion, alumno: Alumno, estado: EstadoAsistencia) {
  alumno.Estado_Asistencia = estado;
  alumno.en_salida_temporal = estado === 'EN_PAUSA';
  state.asistenciaModificada[alumno.Id_Alumnado] = estado;
  copias()?.guardarAlumnosClase(idClase, state.alumnos, fecha).catch(console.warn);
}

/** By student: his return must not overtake his way out. */
const enCamino = new Map<string, Promise<boolean>>();

function llega(sesion: Sesion, id: string, movimiento: Movimiento): Promise<boolean> {
  const suerte = Promise.resolve(enCamino.get(id))
    .then(() => enviarMovimiento(sesion, id, movimiento))
    .then(
      ({ aceptada }) => aceptada,
      (error) => {
        console.warn('[Pase de lista] Movimiento sin respuesta del servidor:', error);
        return false;
      },
    );
  enCamino.set(id, suerte);
  return suerte;
}

/**
 * Tells the server who goes out and comes back. What it does not hear of reaches it as a mark, and so does what older
 * marks would undo that still wait or are on their way.
 */
async function registrarMovimiento(sesion: Sesion, alumno: Alumno, movimiento: Movimiento) {
  const { Id_Alumnado: id, Estado_Asistencia: estado } = alumno;
  if (!estado) return;
  const { clase, fecha, guardadas } = sesion;
  const guardada = guardadas.get(id);
  const asistencias = [{ id_alumnado: id, estado, observaciones: null }];
  const lote = { id_horario_clase: clase.Id_Horario_Clase, fecha, asistencias };
  const [hayAnteriores, loSabe] = await Promise.all([
    puedeLlegarOtra(lote) || copias()?.hayAnterioresEnCola('asistencia', lote),
    esDeHoy(sesion) && Promise.race([llega(sesion, id, movimiento), seAcabaLaPaciencia()]),
  ]);
  if (loSabe && !hayAnteriores) return asentar(sesion, lote);
  if (sigueAbierta(sesion) && sePuedeMarcar()) {
    state.hayCambiosPendientes = true;
    programarAutoguardado();
    return;
  }
  const seMarcoDespues = alumno.Estado_Asistencia !== estado || guardadas.get(id) !== guardada;
  if (!seMarcoDespues) await entregar(sesion, lote);
}

/** Sends a student out of the room for so many seconds. */
export async function confirmarSalidaTemporal(
  idAlumnado: string | number,
  motivo = PASE_HABITUAL.motivo,
  duracionSegundos = PASE_HABITUAL.duracionSegundos,
): Promise<void> {
  const sesion = sesionAbierta();
  const alumno = buscarAlumno(idAlumnado);
  if (!sesion || !alumno) return;
  const pase = { inicioEpoch: Date.now(), duracionSegundos, estadoPrevio: estadoAnterior(alumno), motivo };
  ponerEstado(sesion, alumno, 'EN_PAUSA');
  iniciarTemporizadorBanio(sesion, alumno, pase);
  mostrarNotificacion(`Salida registrada (${motivo}): ${alumno.Nombre_Completo}`, 'warning', {
    texto: `Tiempo tolerado: ${minutosTolerados(pase)} min. Alerta activa.`,
  });
  playAudioCue('pause');
  window.TesmorOffline?.Sync.hapticFeedback('medium');
  renderizarAlumnos();
  await registrarSalida(sesion, alumno, pase);
}

const registrarSalida = (sesion: Sesion, alumno: Alumno, pase: PaseDeSalida) =>
  registrarMovimiento(sesion, alumno, {
    tipo_movimiento: 'SALIDA_TEMPORAL',
    motivo: pase.motivo,
    tiempo_tolerado: minutosTolerados(pase),
    estado_restaurar: pase.estadoPrevio,
  });

/** The school hears of a student whom the teacher has sent out from the home, which tells nobody. */
export async function avisarSalidaDesdeInicio(alumno: Alumno): Promise<void> {
  const sesion = sesionAbierta();
  const pase = state.temporizadoresBanio[alumno.Id_Alumnado];
  if (!sesion || !pase || pase.avisado) return;
  ponerEstado(sesion, alumno, 'EN_PAUSA');
  await registrarSalida(sesion, alumno, pase);
}

/** Has a student back in the room, with the mark that he had before. */
export async function marcarReingresoTemporal(idAlumnado: string | number): Promise<void> {
  const sesion = sesionAbierta();
  const alumno = buscarAlumno(idAlumnado);
  if (!sesion || !alumno) return;
  const pase = state.temporizadoresBanio[alumno.Id_Alumnado];
  const { segundos, transcurrido } = pase ? avanceDe(pase) : { segundos: 0, transcurrido: '' };
  const motivo = pase?.motivo ?? 'Salida';
  const estado = estadoAlVolver(alumno, pase);
  detenerTemporizadorBanio(sesion, alumno);
  delete state.noEnAula[alumno.Id_Alumnado];
  ponerEstado(sesion, alumno, estado);
  mostrarNotificacion(`Reingreso al aula: ${alumno.Nombre_Completo}`, 'success', {
    texto: pase
      ? `Permaneció fuera: ${transcurrido.replace(':', ' min ')} s (${motivo})`
      : `Asistencia restablecida: ${estado}`,
  });
  playAudioCue('success');
  window.TesmorOffline?.Sync.hapticFeedback('light');
  renderizarAlumnos();
  await registrarMovimiento(sesion, alumno, {
    tipo_movimiento: 'REINGRESO',
    duracion_segundos: segundos,
    motivo,
    estado_restaurar: estado,
  });
}

/** Who left before the list came, here or elsewhere, is still out, and his time goes on. */
export function restaurarPases(): void {
  const sesion = sesionAbierta();
  if (!sesion || !esDeHoy(sesion)) return;
  for (const alumno of state.alumnos) {
    const { Id_Alumnado: id, minutos_en_banio } = alumno;
    const conocido = state.temporizadoresBanio[id] ?? leerPase(sesion.idClase, id);
    if (!conocido && !estaFuera(alumno)) continue;
    const inicioEpoch = Date.now() - minutos_en_banio * 60_000;
    const pase = conocido ?? { ...PASE_HABITUAL, inicioEpoch, avisado: true };
    const estadoPrevio = conocido?.estadoPrevio ?? estadoAnterior(alumno);
    iniciarTemporizadorBanio(sesion, alumno, { ...pase, estadoPrevio });
    alumno.en_salida_temporal = true;
    // Any other mark was given to him while he was out.
    if (!pase.avisado && [null, estadoPrevio].includes(estadoDe(alumno))) state.asistenciaModificada[id] ??= 'EN_PAUSA';
  }
}
