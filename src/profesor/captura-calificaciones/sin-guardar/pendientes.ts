// Saved grades that wait in the device's queue. They are newer than the server's rows, and are laid over them.
import { nombrarGrupo } from '../../../runtime/formato/grado';
import { idDe, listaDe, numero, type Registro, texto } from '../../../runtime/registro';
import { calificacionFinal } from '../../comun/calificacion';
import type { AlumnoCalificado } from '../../comun/datos/calificaciones/alumnos';
import type { Filtros } from '../../comun/datos/calificaciones/clases';
import { copias, sinConexion } from '../../comun/dispositivo';
import { enviarLoPendiente } from '../../comun/lo-pendiente';
import { seAcabaLaPaciencia } from '../../comun/marcas';
import type { ClaseCargada } from '../clases/clase-cargada';

/** A save in the device's queue. */
export interface EnCola {
  tipo: 'ACTIVIDAD' | 'PARCIAL' | 'CONSOLIDACION';
  payload: object;
  /** Why the school refused it the last time. */
  motivo?: string;
}

export const leerCola = async (): Promise<EnCola[]> => (await copias()?.obtenerColaCalificaciones()) ?? [];

/** Updates the counters of waiting records in the tab bar. */
export const contarLoQueEspera = () => void window.TesmorOffline?.actualizarBadgesTabbar();

/**
 * Gives what the queue needs beside the grades: where the server has the rest of each row, and the names by which a
 * teacher is told of a refusal.
 */
export const calificadosDe = ({ materia, grado, grupo, alumnos }: ClaseCargada, porQue: string, filas: string) => ({
  clase: `${materia}, ${nombrarGrupo({ grado, grupo })}, ${porQue}`,
  nombres: Object.fromEntries(alumnos.map(({ id, nombre }) => [id, nombre])),
  filas,
});

/** Has the device send its queue, and waits for that only as long as a teacher has patience. */
async function enviarLoQueEspera(): Promise<void> {
  if (!sinConexion()) await Promise.race([enviarLoPendiente(), seAcabaLaPaciencia()]);
}

/**
 * Runs a save while the device sends nothing else. Gives nothing, and does not run it, when that takes longer than a
 * teacher has patience: then the save belongs in the queue.
 */
export async function entreEnvios<Resultado>(hacer: () => Promise<Resultado>): Promise<Resultado | undefined> {
  const motor = window.TesmorOffline;
  if (!motor) return hacer();
  let turno: 'espera' | 'empezó' | 'pasó' = 'espera';
  const hecho = motor.entreEnvios(async () => {
    if (turno === 'pasó') return undefined;
    turno = 'empezó';
    return hacer();
  });
  await Promise.race([hecho, seAcabaLaPaciencia()]);
  if (turno === 'espera') turno = 'pasó';
  return turno === 'pasó' ? undefined : hecho;
}

/** Saves that the server has accepted from this page. */
const aceptadas: EnCola[] = [];

export const anotarAceptada = (guardado: EnCola): void => void aceptadas.push(guardado);

/**
 * Has the device send its queue, before the server is asked for grades. Gives a function to call after the answer: it tells
 * which saves the answer may lack, since they waited until then or were accepted meanwhile.
 */
export async function seguirEnvios(): Promise<() => Promise<EnCola[]>> {
  if ((await leerCola()).length) await enviarLoQueEspera();
  const esperaban = await leerCola();
  const yaAceptadas = aceptadas.length;
  return async () => {
    const esperan = await leerCola(); // meanwhile the server may accept one more
    return [...esperaban, ...aceptadas.slice(yaAceptadas), ...esperan];
  };
}

/** Tells whether what `esperan` looks for is still in the queue after the device was told to send it. */
async function siguenEsperando(esperan: () => Promise<boolean>): Promise<boolean> {
  if (!(await esperan())) return false;
  await enviarLoQueEspera();
  return esperan();
}

/**
 * Tells whether the queue holds older grades of the same students. Sent now, this request would be undone by them later: it
 * belongs behind them. `cuerpo` is the request's body; for an activity's marks it also names the `idActividad`.
 */
export const tocaEsperar = (cuerpo: object): Promise<boolean> =>
  siguenEsperando(async () => (await copias()?.hayAnterioresEnCola('calificaciones', { ...cuerpo })) ?? false);

type ConAlumnos = Filtros & Pick<ClaseCargada, 'alumnos'>;

/** Tells whether final grades of the group, of any period, stay in the queue: the year's grade would lack them. */
export const quedanFinales = (clase: ConAlumnos): Promise<boolean> =>
  siguenEsperando(async () => (await leerCola()).some((enCola) => sonFinalesDe(enCola, clase)));

const porAlumno = (payload: object) =>
  new Map(listaDe((payload as Registro).calificaciones, (una) => [texto(una, 'idAlumnado'), una]));

/** What has waited since the class had another name is known by its students. */
const sonFinalesDe = ({ tipo, payload }: EnCola, { idMateria, idGrupo, alumnos }: ConAlumnos): boolean => {
  const suya = payload as Registro;
  if (tipo === 'ACTIVIDAD' || idDe(suya.idMateria) !== idMateria) return false;
  const escritas = porAlumno(payload);
  return idDe(suya.idGrupo) === idGrupo || alumnos.some(({ id }) => escritas.has(id));
};

const esDeLaClase = (enCola: EnCola, clase: ConAlumnos): boolean =>
  sonFinalesDe(enCola, clase) && idDe((enCola.payload as Registro).idPeriodo) === clase.idPeriodo;

function conFinales(alumnos: AlumnoCalificado[], payload: object): AlumnoCalificado[] {
  const enviadas = porAlumno(payload);
  return alumnos.map((alumno) => {
    const enviada = enviadas.get(alumno.id) ?? {};
    const final = numero(enviada, 'calificacionFinal');
    return {
      ...alumno,
      ...(final !== undefined && { final: calificacionFinal(final) }),
      ...('observaciones' in enviada && { observaciones: texto(enviada, 'observaciones') }),
    };
  });
}

function conNotas(alumnos: AlumnoCalificado[], payload: object): AlumnoCalificado[] {
  const idActividad = idDe((payload as Registro).idActividad);
  const enviadas = porAlumno(payload);
  return alumnos.map((alumno) => {
    const enviada = enviadas.get(alumno.id);
    if (!enviada || !('valor' in enviada)) return alumno;
    const otras = alumno.calificaciones.filter((una) => una.idActividad !== idActividad);
    return { ...alumno, calificaciones: [...otras, { idActividad, valor: numero(enviada, 'valor') }] };
  });
}

/** Lays saves over the students' rows, one after the other. */
export const conLoEnviado = (alumnos: AlumnoCalificado[], clase: Filtros, cola: EnCola[]): AlumnoCalificado[] =>
  cola.reduce((filas, enCola) => {
    if (enCola.tipo === 'ACTIVIDAD') return conNotas(filas, enCola.payload);
    return enCola.tipo === 'PARCIAL' && esDeLaClase(enCola, { ...clase, alumnos })
      ? conFinales(filas, enCola.payload)
      : filas;
  }, alumnos);

/** Tells whether final grades of the class, or their publication, are still in the queue. */
export const faltaPublicar = (clase: ConAlumnos, cola: EnCola[]): boolean =>
  cola.some((enCola) => esDeLaClase(enCola, clase));

/** Gives the reason why the school refuses the class's final grades for now; empty if it refused none. */
export const motivoDeEspera = (clase: ConAlumnos, cola: EnCola[]): string =>
  cola.find(({ motivo, ...enCola }) => motivo && esDeLaClase(enCola, clase))?.motivo ?? '';

/** Gives what these saves hold of an activity, by student, with the newest value of each field. */
export function notasEnCola(idActividad: string, cola: EnCola[]): Map<string, Registro> {
  const notas = new Map<string, Registro>();
  for (const { tipo, payload } of cola)
    if (tipo === 'ACTIVIDAD' && idDe((payload as Registro).idActividad) === idActividad)
      for (const [alumno, nota] of porAlumno(payload)) notas.set(alumno, { ...notas.get(alumno), ...nota });
  return notas;
}
