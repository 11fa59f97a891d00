// Whose phone leaves the room goes on a pass, and whose comes back is off it.
import { mostrarNotificacion } from '../../../../runtime/avisos/notificacion';
import { minutosDelDia } from '../../../../runtime/formato/hora';
import { primerNombre } from '../../../../runtime/formato/palabras';
import type { Alumno } from '../../../comun/datos/alumnos';
import type { BleAttendanceEngine } from '../../../radar/motor-radar';
import type { Avisos } from '../../../radar/oyentes';
import { buscarAlumno, estadoDe, sePuedeMarcar, state } from '../../estado';
import { estaFuera } from '../../filas/orden';
import { confirmarSalidaTemporal, marcarReingresoTemporal } from '../../pases/pase';
import { esDeHoy, sesionAbierta } from '../../sesion';
import type { Hilo } from './hilo';

type Salida = Avisos['onLeftClassroom'];

/** Phones that fall silent within this time of each other fell silent together. */
const A_LA_VEZ_MS = 12_000;

const hace = (momento: number) => Date.now() - momento;

/** When the class is over everybody leaves, and nobody needs a pass. */
function hayClase(): boolean {
  const sesion = sesionAbierta();
  if (!sesion || !sePuedeMarcar() || !esDeHoy(sesion)) return false;
  const fin = minutosDelDia(sesion.clase.Hora_Fin);
  return !fin || minutosDelDia(new Date()) < fin;
}

/** Students don't all leave at once: it is the teacher's phone that has stopped hearing. */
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

/** Who has no mark was turned away or never recognised: he does not leave a room in which he was not. */
const estaEnElAula = (alumno: Alumno) => !estaFuera(alumno) && ['PRESENTE', 'RETARDO'].includes(estadoDe(alumno) ?? '');

function darSalida({ Id_Alumnado, Nombre_Completo: nombre }: Alumno, hilo: Hilo): void {
  void confirmarSalidaTemporal(Id_Alumnado);
  mostrarNotificacion('Salida de aula detectada por radar', 'warning', {
    texto: `${primerNombre(nombre)} se alejó del salón. Temporizador de sanitario activado.`,
  });
  hilo.agregar({ nombre, texto: 'Fuera (baño)', tono: 'is-warn', luz: 'fija' });
}

/** Ends a student's pass, whoever gave it. */
export async function recibirDeVuelta(
  { Id_Alumnado, Nombre_Completo: nombre }: Alumno,
  rssi: number,
  hilo: Hilo,
): Promise<void> {
  await marcarReingresoTemporal(Id_Alumnado);
  mostrarNotificacion('Reingreso al aula confirmado por radar', 'success', {
    texto: `${primerNombre(nombre)} volvió al salón (señal: ${rssi} dBm).`,
  });
  hilo.agregar({ nombre, texto: '¡Reingresó!', tono: 'is-ok', luz: 'late' });
}

export function seguirSalidas(radar: BleAttendanceEngine, hilo: Hilo): void {
  radar.onStudentLeftClassroom((salida) => {
    const alumno = buscarAlumno(salida.id_alumnado);
    if (!alumno || !state.configBleBano || !hayClase() || estaSordo(radar, salida)) return;
    if (estaEnElAula(alumno)) darSalida(alumno, hilo);
  });
  radar.onStudentReturnedClassroom(({ id_alumnado, rssi }) => {
    const alumno = buscarAlumno(id_alumnado);
    if (alumno && estaFuera(alumno)) void recibirDeVuelta(alumno, rssi, hilo);
  });
}
