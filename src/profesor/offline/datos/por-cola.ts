// The queues of a teacher's device: where each one lies, and which of the server's records its captures write. How they
// are sent stands in `peticiones.ts`, which is only fetched when something waits.
import { idDe, primero, type Registro } from '../../../runtime/registro';
import type { Capturas, Cola } from '../almacen/capturas';

interface DeCola<C extends Cola> {
  /** The queue lies in the database where there is one; the others are always in localStorage. */
  enBase?: true;
  /** The server's records that a capture writes. Two captures that write the same record must arrive in their order. */
  registros(captura: Capturas[C]): string[];
  /** Not idempotent: sent twice, it is at the school twice. Before a retry `llegadas.ts` looks whether it arrived. */
  seDuplica: boolean;
}

/** Queues whose requests screens also send by themselves. */
export type ColaCompartida = 'asistencia' | 'calificaciones' | 'agenda';

/** A record's name, made of what the server knows it by. */
const nombrar = (...partes: unknown[]) => partes.map(idDe).join('/');

export const alumnosDe = (lista: unknown): string[] =>
  (Array.isArray(lista) ? lista : []).map((fila: Registro) => idDe(primero(fila, 'id_alumnado', 'idAlumnado')));

/** The server's records that a request writes, by its body. A roll without marks opens the class. */
export const REGISTROS_DEL_CUERPO: Record<ColaCompartida, (cuerpo: Registro) => string[]> = {
  asistencia: ({ id_horario_clase, fecha, asistencias }) => {
    const alumnos = alumnosDe(asistencias);
    if (!alumnos.length) return [nombrar(id_horario_clase, fecha)];
    return alumnos.map((alumno) => nombrar(id_horario_clase, fecha, alumno));
  },
  calificaciones: ({ idActividad, calificaciones, idPeriodo, idMateria, idGrupo }) =>
    idActividad
      ? alumnosDe(calificaciones).map((alumno) => nombrar('actividad', idActividad, alumno))
      : [nombrar('periodo', idPeriodo, idMateria, idGrupo)],
  agenda: ({ id_evento }) => (id_evento ? [idDe(id_evento)] : []),
};

/** The queues in the order in which they are sent. */
const DE_COLAS = {
  asistencia: {
    enBase: true,
    seDuplica: false,
    registros: (captura) => REGISTROS_DEL_CUERPO.asistencia({ ...captura }),
  },
  // Only callers outside of this repository fill it.
  movimientos: {
    enBase: true,
    seDuplica: false,
    registros: ({ id_horario_clase, id_alumnado }) => [nombrar(id_horario_clase, id_alumnado)],
  },
  agenda: { seDuplica: true, registros: ({ payload }) => REGISTROS_DEL_CUERPO.agenda(payload) },
  justificaciones: { seDuplica: true, registros: () => [] },
  calificaciones: {
    seDuplica: false,
    registros: ({ tipo, payload }) => (tipo === 'CONSOLIDACION' ? [] : REGISTROS_DEL_CUERPO.calificaciones(payload)),
  },
  bitacora: { seDuplica: true, registros: () => [] },
} satisfies { [C in Cola]: DeCola<C> };

export const POR_COLA: { [C in Cola]: DeCola<C> } = DE_COLAS;

export const COLAS = Object.keys(POR_COLA) as Cola[];

type ColaCon<Rasgo> = { [C in Cola]: (typeof DE_COLAS)[C] extends Rasgo ? C : never }[Cola];

export type ColaEnBase = ColaCon<{ enBase: true }>;
export type ColaQueSeDuplica = ColaCon<{ seDuplica: true }>;

export const estaEnBase = (cola: Cola): cola is ColaEnBase => Boolean(POR_COLA[cola].enBase);

export const registrosDe = <C extends Cola>(cola: C, captura: Capturas[C]): string[] =>
  POR_COLA[cola].registros(captura);
