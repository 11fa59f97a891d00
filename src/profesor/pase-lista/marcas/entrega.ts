// Saves a batch of marks, and has the screen follow: which marks are safe, and whether the class's roll has been taken.

import { porId } from '../../../runtime/elementos';
import { idDe } from '../../../runtime/registro';
import { guardarAlumnos, guardarClases } from '../../comun/copias-de-clases';
import type { Lote, MarcaPuesta } from '../../comun/datos/pase-lista';
import { copias, sinConexion } from '../../comun/dispositivo';
import { type Entrega, entregarMarcas, seAcabaLaPaciencia } from '../../comun/marcas';
import { enviarPorMitades } from '../../comun/por-mitades';
import { guardarSalidaTemporal } from '../../comun/salidas-temporales';
import { anotarEnTarjeta, renderizarClases } from '../dia/tarjetas';
import { buscarAlumno, state } from '../estado';
import { actualizarAlumnos } from '../filas/lista';
import { momentos } from '../momentos';
import { type Sesion, sigueAbierta } from '../sesion';

/** How a save ended, in the words that the teacher reads. The worst comes first. */
const RESULTADOS = ['Pendiente de conexión', 'Guardado local', 'Guardado'] as const;
export type Resultado = (typeof RESULTADOS)[number];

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
  await Promise.race([copia, seAcabaLaPaciencia()]); // once the screen says "Guardado" the page may be closed
  return 'Guardado';
}

/**
 * Shows the newer marks that the school has kept in place of some of these. What the teacher has marked since stays.
 */
function asentarVigentes(sesion: Sesion, { asistencias }: Lote, vigentes: MarcaPuesta[]): void {
  if (!vigentes.length) return;
  const hechas = new Map(asistencias.map((una) => [una.id_alumnado, una.timestamp_captura]));
  const comoEntonces = vigentes.map((una) => ({ ...una, timestamp_captura: hechas.get(una.id_alumnado) }));
  void asentar(sesion, { asistencias: comoEntonces });
  actualizarAlumnos();
}

/** Stores marks on the device while the page ends. Where there is no room they stay unsaved. */
export function dejarAlSalir(sesion: Sesion, lote: Lote): void {
  try {
    copias()?.encolarAsistenciaAlSalir(lote);
    if (copias()) void asentar(sesion, lote);
  } catch (error) {
    console.error('[Pase de lista] El dispositivo no guardó las marcas:', error);
  }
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
    if (alumno) alumno.estado = estado;
    if (state.asistenciaModificada[id] !== estado || hayNueva) continue;
    delete state.asistenciaModificada[id];
    const salida = state.temporizadoresBanio[id];
    if (salida)
      guardarSalidaTemporal(sesion.idClase, id, Object.assign(salida, { avisado: true, ultimaMarca: estado }));
  }
  state.hayCambiosPendientes &&= Object.keys(state.asistenciaModificada).length > 0;
  return guardarAlumnos(sesion, state.alumnos);
}

function darPorTomada(sesion: Sesion): void {
  const clase = state.clases.find(({ id }) => idDe(id) === sesion.idClase);
  if (!clase || clase.asistenciaTomada || !sigueAbierta(sesion)) return;
  clase.asistenciaTomada = true;
  void guardarClases(sesion.fecha, state.clases);
  renderizarClases();
}
