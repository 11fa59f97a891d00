// Passes of students who are out of the room. The device stores them: their time goes on while the page is closed.

import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { esRegistro, type Registro } from '../../runtime/registro';
import { type ClaveDePase, claveDePase } from '../../runtime/sesion/claves';
import { borrarLocal, guardarLocal, leerLocal } from '../../runtime/sesion/local';
import type { EstadoAsistencia, PaseDeSalida } from '../../runtime/tipos/asistencia';
import { esMismoDia } from './horas';

/** Reason and time of a pass, unless the teacher chooses others. */
export const PASE_HABITUAL = { motivo: 'Sanitario', duracionSegundos: 480 };

type Id = string | number;

function interpretar(clave: ClaveDePase): Registro | undefined {
  const guardado = leerLocal(clave);
  try {
    const pase: unknown = guardado && JSON.parse(guardado);
    return esRegistro(pase) ? pase : undefined;
  } catch (error) {
    console.warn('[Profesor:Banio] Registro corrupto en storage:', clave, error);
    return undefined;
  }
}

/** Reads a stored pass that began today. Deletes one of another day. */
function leerDeHoy(clave: ClaveDePase): (Registro & Record<'inicioEpoch' | 'duracionSegundos', number>) | undefined {
  const guardado = interpretar(clave);
  if (!guardado) return undefined;
  const inicioEpoch = Number(guardado.inicioEpoch) || Date.now();
  if (esMismoDia(enLaEscuela(inicioEpoch), enLaEscuela())) {
    const duracionSegundos = Number(guardado.duracionSegundos) || PASE_HABITUAL.duracionSegundos;
    return { ...guardado, inicioEpoch, duracionSegundos };
  }
  borrarLocal(clave);
  return undefined;
}

/** A stored pass. One that the teacher's home gave lacks the student's mark from before, which the roll call looks up. */
type PaseGuardado = Omit<PaseDeSalida, 'estadoPrevio'> & { estadoPrevio?: EstadoAsistencia };

/** Reads the pass on which a student is out of a class today. */
export function leerPase(idClase: Id, idAlumno: Id): PaseGuardado | undefined {
  const guardado = leerDeHoy(claveDePase(idClase, idAlumno));
  if (!guardado) return undefined;
  const { inicioEpoch, duracionSegundos, motivo, estadoPrevio, avisado, idAlu } = guardado;
  return {
    inicioEpoch,
    duracionSegundos,
    motivo: String(motivo || PASE_HABITUAL.motivo),
    estadoPrevio: idAlu || !estadoPrevio ? undefined : (estadoPrevio as EstadoAsistencia),
    avisado: Boolean(avisado),
  };
}

/** A student who is out of a class. */
export interface Fuera {
  idClase: string;
  idAlumno: string;
  /** Empty where the roll call wrote the pass: the class's list has the name. */
  nombre: string;
  segundosRestantes: number;
}

/** Gives who is out of these classes today, by the passes on this device. */
export const alumnosFuera = (idsDeClases: string[]): Fuera[] =>
  idsDeClases.flatMap((idClase) => {
    const comienzo = claveDePase(idClase, '');
    return Object.keys(localStorage).flatMap((clave) => {
      const idAlumno = clave.startsWith(comienzo) && clave.slice(comienzo.length);
      const pase = idAlumno && leerDeHoy(claveDePase(idClase, idAlumno));
      if (!pase) return [];
      const transcurridos = Math.floor((Date.now() - pase.inicioEpoch) / 1000);
      const segundosRestantes = Math.max(0, pase.duracionSegundos - transcurridos);
      return { idClase, idAlumno, nombre: String(pase.nombre ?? ''), segundosRestantes };
    });
  });

export const guardarPase = (idClase: Id, idAlumno: Id, pase: PaseDeSalida): void =>
  guardarLocal(claveDePase(idClase, idAlumno), JSON.stringify(pase));

export const borrarPase = (idClase: Id, idAlumno: Id): void => borrarLocal(claveDePase(idClase, idAlumno));
