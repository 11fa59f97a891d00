// Grades that wait on the device. The server's rows are older than they are.
import { idDe, listaDe, numero, type Registro, texto } from '../../../runtime/registro';
import { calificacionFinal } from '../../comun/calificacion';
import type { AlumnoCalificado } from '../../comun/datos/calificaciones/alumnos';
import type { Filtros } from '../../comun/datos/calificaciones/clases';
import { copias, sinConexion } from '../../comun/dispositivo';
import { seAcabaLaPaciencia } from '../../comun/marcas';
import type { ClaseCargada } from '../clases/clase-cargada';

/** A save as it lies in the device's queue. */
export interface EnCola {
  tipo: 'ACTIVIDAD' | 'PARCIAL' | 'CONSOLIDACION';
  payload: object;
  /** Why the school did not take it when it was sent last. */
  motivo?: string;
}

export const leerCola = async (): Promise<EnCola[]> => (await copias()?.obtenerColaCalificaciones()) ?? [];

/** Puts something into the device's queue. Nothing where it is not safe there. */
export async function encolar<Captura>(poner: () => Promise<Captura> | undefined): Promise<Captura | undefined> {
  try {
    return await poner();
  } catch (error) {
    console.error('[Calificaciones] El dispositivo no guardó las calificaciones:', error);
    return undefined;
  }
}

/** The page's counters of what waits follow the queue. */
export const contarLoQueEspera = () => void window.TesmorOffline?.actualizarBadgesTabbar();

/**
 * What the device must know of a save beside what was written: where the rest is, and what it tells the teacher if the
 * school refuses it: for what the class was graded, and who is who.
 */
export const calificadosDe = ({ materia, grado, grupo, alumnos }: ClaseCargada, porQue: string, filas: string) => ({
  clase: `${materia}, ${grado} ${grupo}, ${porQue}`,
  nombres: Object.fromEntries(alumnos.map(({ Id_Alumnado, Nombre_Completo }) => [Id_Alumnado, Nombre_Completo])),
  filas,
});

/** Has the device send what it holds, and waits for that only as long as a teacher does. */
async function enviarLoQueEspera(): Promise<void> {
  if (!sinConexion()) await Promise.race([window.TesmorOffline?.sincronizar(), seAcabaLaPaciencia()]);
}

/**
 * Does something while the device sends nothing. Nothing where the teacher would have to wait too long for that: then it
 * belongs in the queue.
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

/** Saves that the server took from this page. */
const aceptadas: EnCola[] = [];

export const anotarAceptada = (guardado: EnCola): void => void aceptadas.push(guardado);

/**
 * Has the device send what waits, before the server is asked for grades. Gives what its answer may not know all the same:
 * what waited until then, and what was saved while it was on its way.
 */
export async function seguirEnvios(): Promise<() => Promise<EnCola[]>> {
  if ((await leerCola()).length) await enviarLoQueEspera();
  const esperaban = await leerCola();
  const yaAceptadas = aceptadas.length;
  return async () => [...esperaban, ...aceptadas.slice(yaAceptadas), ...(await leerCola())];
}

/** Whether what `esperan` looks for is in the queue, and stays there although the device was told to send it. */
async function siguenEsperando(esperan: () => Promise<boolean>): Promise<boolean> {
  if (!(await esperan())) return false;
  await enviarLoQueEspera();
  return esperan();
}

/**
 * Whether something waits that this request would overtake, to be undone by it later: then it belongs in the queue too.
 * The body is the one that would be sent; that of an activity's marks names its `idActividad`.
 */
export const tocaEsperar = (cuerpo: object): Promise<boolean> =>
  siguenEsperando(async () => (await copias()?.hayAnterioresEnCola('calificaciones', { ...cuerpo })) ?? false);

/** Whether final grades of the group still wait after that, whatever their period: the year's grade would lack them. */
export const quedanFinales = (clase: Filtros): Promise<boolean> =>
  siguenEsperando(async () => (await leerCola()).some((enCola) => sonFinalesDe(enCola, clase)));

const sonFinalesDe = ({ tipo, payload }: EnCola, { idMateria, idGrupo }: Filtros): boolean => {
  const suya = payload as Registro;
  return tipo !== 'ACTIVIDAD' && idDe(suya.idMateria) === idMateria && idDe(suya.idGrupo) === idGrupo;
};

const esDeLaClase = (enCola: EnCola, clase: Filtros): boolean =>
  sonFinalesDe(enCola, clase) && idDe((enCola.payload as Registro).idPeriodo) === clase.idPeriodo;

const porAlumno = (payload: object) =>
  new Map(listaDe((payload as Registro).calificaciones, (una) => [texto(una, 'idAlumnado'), una]));

function conFinales(alumnos: AlumnoCalificado[], payload: object): AlumnoCalificado[] {
  const enviadas = porAlumno(payload);
  return alumnos.map((alumno) => {
    const enviada = enviadas.get(alumno.Id_Alumnado) ?? {};
    const final = numero(enviada, 'calificacionFinal');
    return {
      ...alumno,
      ...(final !== undefined && { Calificacion_Final: calificacionFinal(final) }),
      ...('observaciones' in enviada && { Observaciones: texto(enviada, 'observaciones') }),
    };
  });
}

function conNotas(alumnos: AlumnoCalificado[], payload: object): AlumnoCalificado[] {
  const Id_Actividad = idDe((payload as Registro).idActividad);
  const enviadas = porAlumno(payload);
  return alumnos.map((alumno) => {
    const enviada = enviadas.get(alumno.Id_Alumnado);
    if (!enviada || !('valor' in enviada)) return alumno;
    const otras = alumno.calificaciones.filter((una) => una.Id_Actividad !== Id_Actividad);
    return { ...alumno, calificaciones: [...otras, { Id_Actividad, Valor: numero(enviada, 'valor') }] };
  });
}

/** The students' rows with these saves laid over them, in their order. */
export const conLoEnviado = (alumnos: AlumnoCalificado[], clase: Filtros, cola: EnCola[]): AlumnoCalificado[] =>
  cola.reduce((filas, enCola) => {
    if (enCola.tipo === 'ACTIVIDAD') return conNotas(filas, enCola.payload);
    return enCola.tipo === 'PARCIAL' && esDeLaClase(enCola, clase) ? conFinales(filas, enCola.payload) : filas;
  }, alumnos);

/** Whether final grades of the class, or their publication, are still to be sent. */
export const faltaPublicar = (clase: Filtros, cola: EnCola[]): boolean =>
  cola.some((enCola) => esDeLaClase(enCola, clase));

/** Why the school doesn't take the class's final grades for now; empty where nothing was refused. */
export const motivoDeEspera = (clase: Filtros, cola: EnCola[]): string =>
  cola.find(({ motivo, ...enCola }) => motivo && esDeLaClase(enCola, clase))?.motivo ?? '';

/** What was saved of an activity, by student: the newest of all that was written of each. */
export function notasEnCola(idActividad: string, cola: EnCola[]): Map<string, Registro> {
  const notas = new Map<string, Registro>();
  for (const { tipo, payload } of cola)
    if (tipo === 'ACTIVIDAD' && idDe((payload as Registro).idActividad) === idActividad)
      for (const [alumno, nota] of porAlumno(payload)) notas.set(alumno, { ...notas.get(alumno), ...nota });
  return notas;
}
