// The roll call's autosave: a debounce, and a retry for marks that neither the school nor the device has taken. The screen
// follows: which marks are saved, and whether the class's roll has been taken.
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { porId } from '../../../runtime/elementos';
import { idDe } from '../../../runtime/registro';
import type { MetodoCaptura } from '../../../runtime/tipos/asistencia';
import { guardarAlumnos, guardarClases } from '../../comun/copias-de-clases';
import type { Lote, MarcaPuesta } from '../../comun/datos/pase-lista';
import { type Entrega, entregarMarcas } from '../../comun/datos/pase-lista';
import { copias, sinConexion } from '../../comun/dispositivo';
import { enviarPorMitades, seAcabaLaPaciencia } from '../../comun/marcas';
import { guardarSalidaTemporal } from '../../comun/salidas-temporales';
import { anotarEnTarjeta } from '../dia/tarjetas';
import { buscarAlumno, cambiar, hayMarcasSinGuardar, sePuedeMarcar, state } from '../estado';
import { herramientasTraidas } from '../herramientas/traer';
import { momentos } from '../momentos';
import { type Sesion, sesionAbierta, sigueAbierta } from '../sesion';
import { mostrarGuardado } from './indicador';

const PAUSA_MS = 2000;
const ESPERA_MAXIMA_MS = 5000;
const REINTENTO_MS = 15_000;

let espera: ReturnType<typeof setTimeout> | undefined;
/** When the oldest unsaved mark was made. */
let desde: number | undefined;
let enCurso: Promise<void> | undefined;
let otraVez = false;

/** The autosave's debounce: saves 2 seconds after the last mark, and at the latest 5 seconds after the first. */
export function programarAutoguardado(): void {
  clearTimeout(espera);
  desde ??= Date.now();
  const queda = desde + ESPERA_MAXIMA_MS - Date.now();
  espera = setTimeout(guardarAsistencia, Math.min(PAUSA_MS, queda));
  contarAPestanas();
}

/** Saves the marks, one batch at a time: called during a save, it adds another one after it. Never fails. */
export function guardarAsistencia(): Promise<void> {
  desde = undefined;
  if (enCurso) otraVez = true;
  enCurso ??= guardarHastaTerminar()
    .catch((error) => console.error('[Pase de lista] Guardado interrumpido:', error))
    .finally(() => {
      enCurso = undefined;
    });
  return enCurso;
}

async function guardarHastaTerminar(): Promise<void> {
  do {
    otraVez = false;
    const sesion = sesionAbierta();
    if (sesion && sePuedeMarcar()) await guardarUnaVez(sesion);
  } while (otraVez);
}

async function guardarUnaVez(sesion: Sesion): Promise<void> {
  const lote = loteDe(sesion, sesion.rechazos);
  const { asistencias } = lote;
  if (!asistencias.length) return;
  mostrarGuardado('guardando', 'Guardando...');
  const resultado = await entregar(sesion, lote);
  if (resultado === 'Pendiente de conexión') espera = setTimeout(guardarAsistencia, REINTENTO_MS);
  const rechazo = asistencias.map(({ id_alumnado }) => sesion.rechazos[id_alumnado]).find(Boolean);
  if (rechazo) mostrarGuardado('error', rechazo.motivo);
  else mostrarGuardado(resultado === 'Pendiente de conexión' ? 'error' : 'exito', resultado);
}

/** Gives the marks to save, without those that were refused. */
function loteDe({ clase, fecha }: Sesion, rechazos: Partial<Sesion['rechazos']> = {}): Lote {
  const asistencias = Object.entries(state.asistenciaModificada)
    .filter(([id, estado]) => rechazos[id]?.estado !== estado)
    .map(([id, estado]) => ({
      id_alumnado: id,
      estado,
      observaciones: observacionDe(id),
      timestamp_captura: state.marcadaEn[id],
      solo_sin_marca: state.soloSinMarca[id],
    }));
  return { id_horario_clase: clase.id, fecha, asistencias };
}

const OBSERVACIONES: Record<MetodoCaptura, string> = {
  BLE_PROXIMITY: 'Bluetooth Low Energy',
  NFC_CONTACT: 'Contacto NFC',
};

function observacionDe(id: string): string | null {
  const metodo = state.metodosHardware[id];
  if (state.noEnAula[id]) return 'No está en el aula';
  return metodo ? OBSERVACIONES[metodo] : null;
}

/** How a save ended, in the words that the teacher reads. The worst comes first. */
const RESULTADOS = ['Pendiente de conexión', 'Guardado local', 'Guardado'] as const;
type Resultado = (typeof RESULTADOS)[number];

/** Saves marks at the school or on the device, and notes in `sesion.rechazos` those that are refused for good. */
export async function entregar(sesion: Sesion, lote: Lote): Promise<Resultado> {
  const resultados: Resultado[] = [];
  const enviar = async (asistencias: Lote['asistencias']) => {
    const notificar_tutores = porId('toggle-notificar-faltas', HTMLInputElement).checked;
    const parte = { ...lote, asistencias };
    const entrega = await entregarMarcas(parte, { notificar_tutores });
    if (entrega.fin === 'rechazo') return entrega.motivo;
    resultados.push(await recibir(sesion, parte, entrega));
    return undefined;
  };
  await enviarPorMitades(lote.asistencias, enviar, ({ id_alumnado, estado }, motivo) => {
    sesion.rechazos[id_alumnado] = { estado, motivo };
  });
  return RESULTADOS.find((resultado) => resultados.includes(resultado)) ?? 'Guardado';
}

/** Updates the screen once marks are at the school, on the device, or nowhere. */
async function recibir(sesion: Sesion, lote: Lote, entrega: Exclude<Entrega, { fin: 'rechazo' }>): Promise<Resultado> {
  if (entrega.fin === 'ninguna parte') return 'Pendiente de conexión';
  const copia = asentar(sesion, lote);
  if (entrega.fin === 'dispositivo') {
    if (entrega.seNiega) momentos.seNiegaLaClase.ocurre();
    void entrega.alLlegar?.then((vigentes) => asentarVigentes(sesion, lote, vigentes));
    return alQuedarEnDispositivo(sesion);
  }
  asentarVigentes(sesion, lote, entrega.vigentes);
  darPorTomada(sesion);
  herramientasTraidas()?.contarEvasiones(sesion);
  await Promise.race([copia, seAcabaLaPaciencia()]); // once the screen says "Guardado" the page may be closed
  return 'Guardado';
}

function alQuedarEnDispositivo(sesion: Sesion): Resultado {
  window.TesmorOffline?.Sync.playAudioBeep('success');
  anotarEnTarjeta(sesion, 'Registrada');
  if (sinConexion()) {
    window.TesmorOffline?.Sync.hapticFeedback('medium');
    darPorTomada(sesion);
  }
  return 'Guardado local';
}

function darPorTomada(sesion: Sesion): void {
  const clase = state.clases.find(({ id }) => idDe(id) === sesion.idClase);
  if (!clase || clase.asistenciaTomada || !sigueAbierta(sesion)) return;
  cambiar(clase).asistenciaTomada = true;
  void guardarClases(sesion.fecha, state.clases);
}

/**
 * Ends the optimistic update of marks that the school or the device has: they no longer count as unsaved. Fulfilled
 * when the device's copy of the class has them, too.
 */
export function asentar(sesion: Sesion, { asistencias }: { asistencias: MarcaPuesta[] }): Promise<void> | undefined {
  if (!sigueAbierta(sesion)) return undefined;
  for (const { id_alumnado: id, estado, timestamp_captura = Infinity } of asistencias) {
    const hayNueva = (state.marcadaEn[id] ?? 0) > timestamp_captura;
    if (hayNueva && !(id in state.asistenciaModificada)) continue; // a newer mark has been saved already
    sesion.guardadas.set(id, { estado, momento: Date.now() });
    const alumno = buscarAlumno(id);
    if (alumno) cambiar(alumno).estado = estado;
    if (state.asistenciaModificada[id] !== estado || hayNueva) continue;
    delete cambiar().asistenciaModificada[id];
    const salida = state.temporizadoresBanio[id];
    if (salida)
      guardarSalidaTemporal(sesion.idClase, id, Object.assign(cambiar(salida), { avisado: true, ultimaMarca: estado }));
  }
  cambiar().hayCambiosPendientes &&= Object.keys(state.asistenciaModificada).length > 0;
  return guardarAlumnos(sesion, state.alumnos);
}

/**
 * Shows the newer marks that the school has kept in place of some of these. What the teacher has marked since stays.
 */
function asentarVigentes(sesion: Sesion, { asistencias }: Lote, vigentes: MarcaPuesta[]): void {
  if (!vigentes.length) return;
  const hechas = new Map(asistencias.map((una) => [una.id_alumnado, una.timestamp_captura]));
  const comoEntonces = vigentes.map((una) => ({ ...una, timestamp_captura: hechas.get(una.id_alumnado) }));
  void asentar(sesion, { asistencias: comoEntonces });
}

/** Tells whether marks are left. Those of students who go out count, too, if the school has not heard of them yet. */
const quedanMarcas = () =>
  hayMarcasSinGuardar() || (sePuedeMarcar() && Object.keys(state.asistenciaModificada).length > 0);

/** Saves until nothing is left, with marks that are made meanwhile. False where some can't be saved now. */
export async function guardarTodo(): Promise<boolean> {
  for (let antes = ''; quedanMarcas(); ) {
    const ahora = JSON.stringify([state.asistenciaModificada, state.marcadaEn]);
    if (ahora === antes) return false;
    antes = ahora;
    await guardarAsistencia();
  }
  return true;
}

/** Saves because the teacher asks for it: refused marks get another try. */
export async function volverAGuardar(): Promise<void> {
  const sesion = sesionAbierta();
  if (!sePuedeMarcar())
    return mostrarNotificacion(
      'Debes activar la clase o ingresar a modo edición antes de guardar asistencias',
      'warning',
    );
  if (sesion) sesion.rechazos = {};
  return guardarAsistencia();
}

/**
 * Stores unsaved marks on the device when the page ends or the class is left, also those that the school has refused.
 */
export function guardarAlSalir(): void {
  const sesion = sesionAbierta();
  if (!sesion || !sePuedeMarcar()) return;
  const lote = loteDe(sesion);
  if (!lote.asistencias.length) return;
  try {
    copias()?.encolarAsistenciaAlSalir(lote);
    if (copias()) void asentar(sesion, lote);
  } catch (error) {
    console.error('[Pase de lista] El dispositivo no guardó las marcas:', error); // they stay unsaved
  }
}

/** Shares marks between the browser's tabs that have the same class open. The tab in which a mark was made saves it. */
let canal: BroadcastChannel | undefined;

const marcasDeAqui = () => ({
  idClase: sesionAbierta()?.idClase,
  fecha: sesionAbierta()?.fecha,
  asistencias: Object.entries(state.asistenciaModificada).map(([id_alumnado, estado]) => ({
    id_alumnado,
    estado,
    timestamp_captura: state.marcadaEn[id_alumnado] ?? Date.now(),
  })),
});

const contarAPestanas = (): void => canal?.postMessage(marcasDeAqui());

export function seguirOtrasPestanas(): void {
  canal = new BroadcastChannel('tesmor-pase-lista');
  canal.onmessage = ({ data }: MessageEvent<ReturnType<typeof marcasDeAqui>>) => {
    const sesion = sesionAbierta();
    if (!sesion || sesion.idClase !== data.idClase || sesion.fecha !== data.fecha) return;
    for (const { id_alumnado, timestamp_captura } of data.asistencias) {
      delete cambiar().asistenciaModificada[id_alumnado];
      cambiar().marcadaEn[id_alumnado] = timestamp_captura;
    }
    void asentar(sesion, data);
  };
}
