// Gives a pass to students whose phone leaves the room, and ends it when the phone is back.
import { mostrarNotificacion } from '../../../../runtime/avisos/notificacion';
import { enLaEscuela } from '../../../../runtime/formato/en-la-escuela';
import { minutosDelDia } from '../../../../runtime/formato/hora';
import { primerNombre } from '../../../../runtime/formato/palabras';
import type { Alumno } from '../../../comun/datos/alumnos';
import type { BleAttendanceEngine } from '../../../radar/motor-radar';
import type { Avisos } from '../../../radar/oyentes';
import { buscarAlumno, sePuedeMarcar, state, tieneMarcaDePresente } from '../../estado';
import { estaFuera } from '../../filas/orden';
import { confirmarSalidaTemporal, marcarReingresoTemporal } from '../../salida-temporal/salida-temporal';
import { esDeHoy, sesionAbierta } from '../../sesion';
import type { Hilo } from './hilo';

type Salida = Avisos['onLeftClassroom'];

/** Phones that fall silent within this time count as silent at once. */
const A_LA_VEZ_MS = 12_000;

/** Smoothed signal in dBm: weaker than from a seat in the room. */
const DESDE_AFUERA = -80;

const hace = (momento: number) => Date.now() - momento;

/** Tells whether the class is still on. After it everybody leaves, and nobody needs a pass. */
function hayClase(): boolean {
  const sesion = sesionAbierta();
  if (!sesion || !sePuedeMarcar() || !esDeHoy(sesion)) return false;
  const fin = minutosDelDia(sesion.clase.fin);
  return !fin || minutosDelDia(enLaEscuela()) < fin;
}

/** Tells whether the teacher's phone has stopped hearing: all phones fell silent at once, and students don't all leave at once. */
function estaSordo({ trackedPresence }: BleAttendanceEngine, { id_alumnado, lastSeen, reason }: Salida): boolean {
  const otros = [...trackedPresence.values()].filter(
    ({ id_alumnado: id, firstHeardEpoch }) => id !== id_alumnado && firstHeardEpoch !== undefined,
  );
  return (
    reason === 'SIGNAL_LOST' &&
    otros.every(({ lastSeenEpoch }) => hace(lastSeenEpoch) > A_LA_VEZ_MS) &&
    otros.some(({ lastSeenEpoch }) => Math.abs(lastSeenEpoch - lastSeen) <= A_LA_VEZ_MS)
  );
}

/** Tells whether a phone has only been put away: who leaves the room with it is heard from outside before it falls silent. */
const seGuardo = ({ trackedPresence }: BleAttendanceEngine, { id_alumnado, reason }: Salida): boolean =>
  reason === 'SIGNAL_LOST' && (trackedPresence.get(id_alumnado)?.smoothedRssi ?? 0) > DESDE_AFUERA;

/** Tells whether a student is in the room. Without a mark he was never recognised there, and can't leave it. */
const estaEnElAula = (alumno: Alumno) => !estaFuera(alumno) && tieneMarcaDePresente(alumno);

function darSalida({ id, nombre }: Alumno, hilo: Hilo): void {
  void confirmarSalidaTemporal(id);
  mostrarNotificacion('Salida de aula detectada por radar', 'warning', {
    texto: `${primerNombre(nombre)} se alejó del salón. Temporizador de sanitario activado.`,
  });
  hilo.agregar({ nombre, texto: 'Fuera (baño)', tono: 'is-warn', luz: 'fija' });
}

/** Ends the pass of a student whom the radar hears again, whoever gave it. */
export async function recibirDeVuelta({ id, nombre }: Alumno, rssi: number, hilo: Hilo): Promise<void> {
  await marcarReingresoTemporal(id);
  mostrarNotificacion('Reingreso al aula confirmado por radar', 'success', {
    texto: `${primerNombre(nombre)} volvió al salón (señal: ${rssi} dBm).`,
  });
  hilo.agregar({ nombre, texto: '¡Reingresó!', tono: 'is-ok', luz: 'late' });
}

/** Follows who leaves the room and comes back. */
export function seguirSalidas(radar: BleAttendanceEngine, hilo: Hilo): void {
  radar.onStudentLeftClassroom((salida) => {
    const alumno = buscarAlumno(salida.id_alumnado);
    if (!alumno || !state.configBleBano || !hayClase()) return;
    if (estaEnElAula(alumno) && !seGuardo(radar, salida) && !estaSordo(radar, salida)) darSalida(alumno, hilo);
  });
  radar.onStudentReturnedClassroom(({ id_alumnado, rssi }) => {
    const alumno = buscarAlumno(id_alumnado);
    if (alumno && estaFuera(alumno)) void recibirDeVuelta(alumno, rssi, hilo);
  });
}
