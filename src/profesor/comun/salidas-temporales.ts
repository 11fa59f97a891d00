// Passes of students who are out of the room. The device stores them: their time goes on while the page is closed.

import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { esRegistro, type Registro } from '../../runtime/registro';
import { type ClaveDeSalidaTemporal, claveDeSalidaTemporal } from '../../runtime/sesion/claves';
import { borrarLocal, guardarLocal, leerLocal } from '../../runtime/sesion/local';
import type { EstadoAsistencia, SalidaTemporal } from '../../runtime/tipos/asistencia';
import { esMismoDia } from './horas';
import { SALIDA_HABITUAL } from './salida-habitual';

type Id = string | number;

function interpretar(clave: ClaveDeSalidaTemporal): Registro | undefined {
  const guardado = leerLocal(clave);
  try {
    const salida: unknown = guardado && JSON.parse(guardado);
    return esRegistro(salida) ? salida : undefined;
  } catch (error) {
    console.warn('[Profesor:Banio] Registro corrupto en storage:', clave, error);
    return undefined;
  }
}

/** Reads a stored pass that began today. Deletes one of another day. */
function leerDeHoy(
  clave: ClaveDeSalidaTemporal,
): (Registro & Record<'inicioEpoch' | 'duracionSegundos', number>) | undefined {
  const guardado = interpretar(clave);
  if (!guardado) return undefined;
  const inicioEpoch = Number(guardado.inicioEpoch) || Date.now();
  if (esMismoDia(enLaEscuela(inicioEpoch), enLaEscuela())) {
    const duracionSegundos = Number(guardado.duracionSegundos) || SALIDA_HABITUAL.duracionSegundos;
    return { ...guardado, inicioEpoch, duracionSegundos };
  }
  borrarLocal(clave);
  return undefined;
}

/**
 * A stored pass. One that the teacher's home gave lacks the student's mark from before, which the roll call looks up.
 */
type SalidaGuardada = Omit<SalidaTemporal, 'estadoPrevio'> & { estadoPrevio?: EstadoAsistencia };

/** Reads the pass on which a student is out of a class today. */
export function leerSalidaTemporal(idClase: Id, idAlumno: Id): SalidaGuardada | undefined {
  const guardado = leerDeHoy(claveDeSalidaTemporal(idClase, idAlumno));
  if (!guardado) return undefined;
  const { inicioEpoch, duracionSegundos, motivo, estadoPrevio, avisado, ultimaMarca, idAlu } = guardado;
  return {
    inicioEpoch,
    duracionSegundos,
    motivo: String(motivo || SALIDA_HABITUAL.motivo),
    estadoPrevio: idAlu || !estadoPrevio ? undefined : (estadoPrevio as EstadoAsistencia),
    avisado: Boolean(avisado),
    ultimaMarca: ultimaMarca as EstadoAsistencia | undefined,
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
    const comienzo = claveDeSalidaTemporal(idClase, '');
    return Object.keys(localStorage).flatMap((clave) => {
      const idAlumno = clave.startsWith(comienzo) && clave.slice(comienzo.length);
      const salida = idAlumno && leerDeHoy(claveDeSalidaTemporal(idClase, idAlumno));
      if (!salida) return [];
      const transcurridos = Math.floor((Date.now() - salida.inicioEpoch) / 1000);
      const segundosRestantes = Math.max(0, salida.duracionSegundos - transcurridos);
      return { idClase, idAlumno, nombre: String(salida.nombre ?? ''), segundosRestantes };
    });
  });

export const guardarSalidaTemporal = (idClase: Id, idAlumno: Id, salida: SalidaTemporal): void =>
  guardarLocal(claveDeSalidaTemporal(idClase, idAlumno), JSON.stringify(salida));

export const borrarSalidaTemporal = (idClase: Id, idAlumno: Id): void =>
  borrarLocal(claveDeSalidaTemporal(idClase, idAlumno));
