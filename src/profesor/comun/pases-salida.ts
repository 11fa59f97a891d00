// Passes of students who left the room, as the device keeps them: they go on while the page is closed.

import { esRegistro, type Registro } from '../../runtime/registro';
import { claveDePase } from '../../runtime/sesion/claves';
import { borrarLocal, guardarLocal, leerLocal } from '../../runtime/sesion/local';
import type { EstadoAsistencia, PaseDeSalida } from '../../runtime/tipos/asistencia';
import { esMismoDia } from './horas';

/** What a pass is where nobody has said otherwise. */
export const PASE_HABITUAL = { motivo: 'Sanitario', duracionSegundos: 480 };

type Id = string | number;

function interpretar(guardado: string): Registro {
  try {
    const pase: unknown = JSON.parse(guardado);
    return esRegistro(pase) ? pase : {};
  } catch (error) {
    console.warn('[Pases de salida] Registro ilegible:', error);
    return {};
  }
}

/** A pass whose student's mark the roll call has yet to look up: the teacher's home does not know it. */
type PaseGuardado = Omit<PaseDeSalida, 'estadoPrevio'> & { estadoPrevio?: EstadoAsistencia };

/** The pass on which a student is out of a class today. One that is left from another day goes. */
export function leerPase(idClase: Id, idAlumno: Id): PaseGuardado | undefined {
  const clave = claveDePase(idClase, idAlumno);
  const guardado = leerLocal(clave);
  if (!guardado) return undefined;
  const { inicioEpoch, duracionSegundos, motivo, estadoPrevio, avisado, idAlu } = interpretar(guardado);
  const inicio = Number(inicioEpoch) || Date.now();
  if (!esMismoDia(new Date(inicio), new Date())) {
    borrarLocal(clave);
    return undefined;
  }
  return {
    inicioEpoch: inicio,
    duracionSegundos: Number(duracionSegundos) || PASE_HABITUAL.duracionSegundos,
    motivo: String(motivo || PASE_HABITUAL.motivo),
    estadoPrevio: idAlu || !estadoPrevio ? undefined : (estadoPrevio as EstadoAsistencia),
    avisado: Boolean(avisado),
  };
}

export const guardarPase = (idClase: Id, idAlumno: Id, pase: PaseDeSalida): void =>
  guardarLocal(claveDePase(idClase, idAlumno), JSON.stringify(pase));

export const borrarPase = (idClase: Id, idAlumno: Id): void => borrarLocal(claveDePase(idClase, idAlumno));
