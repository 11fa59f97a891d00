// What becomes of a batch of marks, and what the screen makes of it.
import { porId } from '../../../runtime/elementos';
import { copias, sinConexion } from '../../comun/dispositivo';
import { entregarMarcas, type Lote } from '../../comun/marcas';
import { idDe } from '../../offline/registro';
import { anotarEnTarjeta } from '../dia/tarjetas';
import { buscarAlumno, state } from '../estado';
import { type Sesion, sigueAbierta } from '../sesion';

/** How it ended, in the words that the teacher reads; the worst first. */
const RESULTADOS = ['Pendiente de conexión', 'Guardado local', 'Guardado'] as const;
export type Resultado = (typeof RESULTADOS)[number];

let corte = new AbortController();

/** The teacher wants to go on: the device takes the marks for which the server has no answer yet. */
export const dejarDeEsperar = (): void => corte.abort();

/** Brings marks to safety, if there is a way. */
export function entregar(sesion: Sesion, lote: Lote): Promise<Resultado> {
  corte = new AbortController();
  return entregarLote(sesion, lote);
}

async function entregarLote(sesion: Sesion, lote: Lote): Promise<Resultado> {
  const notificar_tutores = porId('toggle-notificar-faltas', HTMLInputElement).checked;
  const entrega = await entregarMarcas(lote, { corte, notificar_tutores });
  if (entrega.fin === 'rechazo') return apartarRechazos(sesion, lote, entrega.motivo);
  if (entrega.fin === 'ninguna parte') return 'Pendiente de conexión';
  asentar(sesion, lote);
  if (entrega.fin === 'dispositivo') return alQuedarEnDispositivo(sesion);
  darPorTomada(sesion);
  return 'Guardado';
}

function alQuedarEnDispositivo(sesion: Sesion): Resultado {
  window.TesmorOffline?.Sync.playAudioBeep('success');
  anotarEnTarjeta(sesion.idClase, 'Registrada');
  if (sinConexion()) {
    window.TesmorOffline?.Sync.hapticFeedback('medium');
    darPorTomada(sesion);
  }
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
    await entregarLote(sesion, { ...lote, asistencias: asistencias.slice(0, mitad) }),
    await entregarLote(sesion, { ...lote, asistencias: asistencias.slice(mitad) }),
  ];
  return RESULTADOS.find((resultado) => resultados.includes(resultado)) ?? 'Guardado';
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
