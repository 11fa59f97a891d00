import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import type { EstadoAsistencia, SalidaTemporal } from '../../../runtime/tipos/asistencia';
import { guardarAlumnos } from '../../comun/copias-de-clases';
import type { Alumno } from '../../comun/datos/alumnos';
import { enviarMovimiento, type Movimiento } from '../../comun/datos/pase-lista';
import { copias } from '../../comun/dispositivo';
import { puedeLlegarOtra, seAcabaLaPaciencia } from '../../comun/marcas';
import { SALIDA_HABITUAL } from '../../comun/salida-habitual';
import { borrarSalidaTemporal, guardarSalidaTemporal, leerSalidaTemporal } from '../../comun/salidas-temporales';
import { anotarMarca, buscarAlumno, cambiar, estadoDe, sePuedeMarcar, state, tieneMarcaDePresente } from '../estado';
import { acomodarAlumnos, reacomodarAlumnos } from '../filas/lista';
import { estaFuera } from '../filas/orden';
import { herramientasTraidas } from '../herramientas/traer';
import { asentar, entregar, programarAutoguardado } from '../marcas/guardado';
import { esDeHoy, type Sesion, sesionAbierta, sigueAbierta } from '../sesion';
import { avanceDe, minutosTolerados } from './reloj';

/** Gives the mark that a student has before his pass. Who leaves without one was present. */
function estadoAnterior(alumno: Alumno): EstadoAsistencia {
  const estado = estadoDe(alumno);
  return estado && estado !== 'EN_PAUSA' ? estado : (alumno.estadoPrevio ?? 'PRESENTE');
}

/** Gives a student's mark for his return: the one that he got while he was out, unless it was an absence, else the one before. */
function estadoAlVolver(alumno: Alumno, salida?: SalidaTemporal): EstadoAsistencia {
  const estado = estadoDe(alumno);
  const sigue = estado && estado !== 'EN_PAUSA' && estado !== 'AUSENTE';
  return sigue ? estado : (salida?.estadoPrevio ?? estadoAnterior(alumno));
}

function iniciarTemporizadorBanio({ idClase }: Sesion, { id }: Alumno, salida: SalidaTemporal) {
  const { alertado80 = false, alertado100 = false } = state.temporizadoresBanio[id] ?? {};
  const aqui = { ...salida, alertado80, alertado100 };
  cambiar().temporizadoresBanio[id] = aqui;
  guardarSalidaTemporal(idClase, id, aqui);
}

/** Ends a student's pass, with or without his return. */
export function detenerTemporizadorBanio({ idClase }: Sesion, { id }: Alumno) {
  delete cambiar().temporizadoresBanio[id];
  borrarSalidaTemporal(idClase, id);
}

/**
 * Ends the pass of who, by his new mark, is back in the room: another device has brought him back. `antes`: the mark that this
 * one knew. Who got another mark here while he was out is still out.
 */
export function terminarSiVolvio(sesion: Sesion, alumno: Alumno, antes: EstadoAsistencia | null | undefined): void {
  if (antes !== 'EN_PAUSA' || !tieneMarcaDePresente(alumno)) return;
  detenerTemporizadorBanio(sesion, alumno);
  cambiar(alumno).enSalidaTemporal = false;
}

/** Gives a student his new mark, on the screen and in the device's copy of the class. */
function ponerEstado(sesion: Sesion, alumno: Alumno, estado: EstadoAsistencia) {
  cambiar(alumno).estado = estado;
  cambiar(alumno).enSalidaTemporal = estado === 'EN_PAUSA';
  anotarMarca(alumno.id, estado);
  void guardarAlumnos(sesion, state.alumnos);
}

/** The last movement on its way, by student: his return must not overtake his way out. */
const enCamino = new Map<string, Promise<boolean>>();

/** Sends a movement after the student's last one, and tells whether the server has taken it. */
function llega(sesion: Sesion, id: string, movimiento: Movimiento, marcadaEn?: number): Promise<boolean> {
  const suerte = Promise.resolve(enCamino.get(id))
    .then(() => enviarMovimiento(sesion, id, movimiento, marcadaEn))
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

/** Stores a student's new mark on the device, where there is room. */
async function apuntar({ clase, fecha }: Sesion, { id }: Alumno, estado: EstadoAsistencia) {
  const asistencias = [{ id_alumnado: id, estado, observaciones: null, timestamp_captura: state.marcadaEn[id] }];
  const lote = { id_horario_clase: clase.id, fecha, asistencias };
  const hayAnteriores = puedeLlegarOtra(lote) || (await copias()?.hayAnterioresEnCola('asistencia', lote));
  const captura = await copias()?.encolarAsistencia(lote).catch(console.warn);
  return { lote, hayAnteriores, captura };
}

/** Shows a movement to the teacher. It is called once the device has it: the phone may die in the next second. */
type AlVerse = (idAlumnado: string) => unknown;

/**
 * Reports that a student goes out or comes back. If the server does not answer it gets a mark later instead. So it does where
 * older marks still wait or are on their way: they would undo the movement.
 */
async function registrarMovimiento(
  sesion: Sesion,
  alumno: Alumno,
  estado: EstadoAsistencia,
  movimiento: Movimiento,
  alVerse?: AlVerse,
) {
  const { id } = alumno;
  ponerEstado(sesion, alumno, estado);
  if (alVerse) cambiar().porApuntar[id] = true;
  const marcadaEn = state.marcadaEn[id];
  const { lote, hayAnteriores, captura } = await apuntar(sesion, alumno, estado).finally(() => {
    delete cambiar().porApuntar[id];
  });
  if (captura) void asentar(sesion, lote);
  alVerse?.(id);
  const guardada = sesion.guardadas.get(id);
  const loSabe =
    esDeHoy(sesion) && (await Promise.race([llega(sesion, id, movimiento, marcadaEn), seAcabaLaPaciencia()]));
  if (loSabe && !hayAnteriores) return captura ? copias()?.eliminarDeColaAsistencia(captura.id) : asentar(sesion, lote);
  if (captura) {
    void window.TesmorOffline?.actualizarBadgesTabbar();
    return window.TesmorOffline?.sincronizar();
  }
  if (sigueAbierta(sesion) && sePuedeMarcar()) {
    cambiar().hayCambiosPendientes = true;
    programarAutoguardado();
    return;
  }
  const seMarcoDespues = alumno.estado !== estado || sesion.guardadas.get(id) !== guardada;
  if (!seMarcoDespues) await entregar(sesion, lote);
}

/** Gives what tells the teacher of a movement: a notice, a sound, and the list drawn anew. */
const anunciar =
  (titulo: string, texto: string, tono: 'pause' | 'success', alVerse?: AlVerse): AlVerse =>
  (idAlumnado) => {
    mostrarNotificacion(titulo, tono === 'pause' ? 'warning' : tono, { texto });
    herramientasTraidas()?.sonarAviso(tono);
    window.TesmorOffline?.Sync.hapticFeedback(tono === 'pause' ? 'medium' : 'light');
    if (!alVerse) return reacomodarAlumnos();
    acomodarAlumnos();
    alVerse(idAlumnado);
  };

const registrarSalida = (sesion: Sesion, alumno: Alumno, salida: SalidaTemporal, alVerse?: AlVerse) =>
  registrarMovimiento(
    sesion,
    alumno,
    'EN_PAUSA',
    {
      tipo_movimiento: 'SALIDA_TEMPORAL',
      motivo: salida.motivo,
      tiempo_tolerado: minutosTolerados(salida),
      estado_restaurar: salida.estadoPrevio,
    },
    alVerse,
  );

/** Gives a student a pass for so many seconds. */
export async function confirmarSalidaTemporal(
  idAlumnado: string | number,
  motivo = SALIDA_HABITUAL.motivo,
  duracionSegundos = SALIDA_HABITUAL.duracionSegundos,
  alVerse?: AlVerse,
): Promise<void> {
  const sesion = sesionAbierta();
  const alumno = buscarAlumno(idAlumnado);
  if (!sesion || !alumno) return;
  const salida = { inicioEpoch: Date.now(), duracionSegundos, estadoPrevio: estadoAnterior(alumno), motivo };
  iniciarTemporizadorBanio(sesion, alumno, salida);
  const titulo = `Salida registrada (${motivo}): ${alumno.nombre}`;
  const texto = `Tiempo tolerado: ${minutosTolerados(salida)} min. Alerta activa.`;
  await registrarSalida(sesion, alumno, salida, anunciar(titulo, texto, 'pause', alVerse));
}

/** Ends a student's pass: he is back, with the mark that he had before. */
export async function marcarReingresoTemporal(idAlumnado: string | number, alVerse?: AlVerse): Promise<void> {
  const sesion = sesionAbierta();
  const alumno = buscarAlumno(idAlumnado);
  if (!sesion || !alumno) return;
  const salida = state.temporizadoresBanio[alumno.id];
  const { segundos, transcurrido } = salida ? avanceDe(salida) : { segundos: 0, transcurrido: '' };
  const motivo = salida?.motivo ?? 'Salida';
  const estado = estadoAlVolver(alumno, salida);
  detenerTemporizadorBanio(sesion, alumno);
  delete cambiar().noEnAula[alumno.id];
  const texto = salida
    ? `Permaneció fuera: ${transcurrido.replace(':', ' min ')} s (${motivo})`
    : `Asistencia restablecida: ${estado}`;
  await registrarMovimiento(
    sesion,
    alumno,
    estado,
    { tipo_movimiento: 'REINGRESO', duracion_segundos: segundos, motivo, estado_restaurar: estado },
    anunciar(`Reingreso al aula: ${alumno.nombre}`, texto, 'success', alVerse),
  );
}

/**
 * Gives a student's stored pass. One from the teacher's home knows no mark, and counts only where the class takes marks. One that
 * the school knew of counts until another device has brought him back: his mark of presence is then none that he got here.
 */
function salidaGuardada({ idClase }: Sesion, alumno: Alumno) {
  const salida = leerSalidaTemporal(idClase, alumno.id);
  const volvio = salida?.avisado && tieneMarcaDePresente(alumno) && estadoDe(alumno) !== salida.ultimaMarca;
  const sigue = salida?.estadoPrevio ? !volvio : sePuedeMarcar();
  if (sigue) return salida;
  borrarSalidaTemporal(idClase, alumno.id);
  return undefined;
}

/**
 * Restores the passes of who is still out when the list comes. Those that the school has not heard of are reported now: the
 * teacher's home reports none, and a phone may have died.
 */
export function restaurarSalidasTemporales(): void {
  const sesion = sesionAbierta();
  if (!sesion || !esDeHoy(sesion)) return;
  for (const alumno of state.alumnos) {
    const { id, minutosFuera } = alumno;
    const conocida = state.temporizadoresBanio[id] ?? salidaGuardada(sesion, alumno);
    if (!conocida && !estaFuera(alumno)) continue;
    const inicioEpoch = Date.now() - minutosFuera * 60_000;
    const estadoPrevio = conocida?.estadoPrevio ?? estadoAnterior(alumno);
    const salida = { ...(conocida ?? { ...SALIDA_HABITUAL, inicioEpoch, avisado: true }), estadoPrevio };
    iniciarTemporizadorBanio(sesion, alumno, salida);
    cambiar(alumno).enSalidaTemporal = true;
    // With any other mark he has been marked while he was out.
    const sigueFuera = [null, 'EN_PAUSA', estadoPrevio].includes(estadoDe(alumno));
    const seEstaAvisando = state.asistenciaModificada[id] === 'EN_PAUSA'; // since the list came before
    if (!salida.avisado && sigueFuera && !seEstaAvisando) void registrarSalida(sesion, alumno, salida);
  }
}
