// Grades of the period before the loaded one. They are typed on its last days, and on the next morning the page has the new
// period in their place.
import { periodoAnterior } from '../../../runtime/datos/periodo-de-hoy';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { formatearFechaInput } from '../../../runtime/formato/fecha';
import { pluralizar } from '../../../runtime/formato/texto';
import { type AlumnoCalificado, pedirAlumnos } from '../../comun/datos/calificaciones/alumnos';
import type { Filtros, Periodo } from '../../comun/datos/calificaciones/clases';
import { sinConexion } from '../../comun/dispositivo';
import { sumarDias } from '../../comun/horas';
import { borradorDe } from '../sin-guardar/borrador';
import { quedaSinGuardar } from '../sin-guardar/en-dispositivo';
import { conLoEnviado, leerCola } from '../sin-guardar/pendientes';
import type { ClaseCargada, PeriodoAnterior } from './clase-cargada';
import { leerCopia } from './copia';
import { eleccion, periodoPorCalificar } from './eleccion';

/** Days of a new period in which grades may still be the former one's, though that has them all. */
const DIAS_DE_ENTREGA = 14;

const esDeHacePoco = ({ inicio }: Periodo): boolean =>
  inicio.slice(0, 10) > formatearFechaInput(sumarDias(enLaEscuela(), -DIAS_DE_ENTREGA));

const sinCalificar = (alumnos: AlumnoCalificado[] = []) => alumnos.filter(({ final }) => final === undefined).length;

const deLaCopia = async (clase: Filtros) => (await leerCopia(clase))?.alumnos;

/** Tells whether the device knows of students who lacked a grade in a period, or has unsaved ones. */
async function quedoAlgoAqui(clase: Filtros): Promise<boolean> {
  const alumnos = await deLaCopia(clase);
  return sinCalificar(alumnos) > 0 || quedaSinGuardar(clase, alumnos ?? []);
}

/** Gives the class's students in a period; nothing where neither server nor device tell them. */
async function alumnosDe(clase: Filtros): Promise<AlumnoCalificado[] | undefined> {
  const alumnos = await (sinConexion() ? deLaCopia(clase) : pedirAlumnos(clase).catch(() => deLaCopia(clase)));
  return alumnos && conLoEnviado(alumnos, clase, await leerCola());
}

function loQueFalta({ nombre, estado }: Periodo, faltan: number, quedaAlgo: boolean): string {
  if (estado === 'CERRADO')
    return quedaAlgo
      ? `${nombre} ya está cerrado y este grupo quedó sin calificar. Pide a control escolar que lo abra.`
      : `${nombre} ya está cerrado. Para completarlo o corregirlo, pide a control escolar que lo abra.`;
  return faltan
    ? `${nombre} todavía recibe calificaciones. Sin calificar: ${pluralizar(faltan, 'alumno', 'alumnos')}.`
    : `${nombre} todavía recibe correcciones.`;
}

/**
 * Tells how the class stands in the period before the one that is graded now. Who chooses another period means that. Its
 * teacher reads of it where he still has to grade there, or may correct one that has only ended. In a closed one he has to
 * where nobody has a grade: he is late.
 */
export async function buscarAnterior(filtros: Filtros): Promise<PeriodoAnterior | undefined> {
  const { periodos } = eleccion.catalogos;
  const actual = periodoPorCalificar(periodos);
  const anterior = actual?.id === filtros.idPeriodo ? periodoAnterior(periodos, actual) : undefined;
  if (!actual || !anterior) return undefined;
  const { id, nombre } = anterior;
  const cerrado = anterior.estado === 'CERRADO';
  const acabaDeTerminar = anterior.idCiclo === actual.idCiclo && esDeHacePoco(actual);
  const clase = { ...filtros, idPeriodo: id };
  if (cerrado && !acabaDeTerminar && !(await quedoAlgoAqui(clase))) return undefined;
  const alumnos = await alumnosDe(clase);
  const faltan = sinCalificar(alumnos);
  const sinGuardar = quedaSinGuardar(clase, alumnos ?? []);
  const quedaAlgo = sinGuardar || (faltan > 0 && (!cerrado || (acabaDeTerminar && faltan === alumnos?.length)));
  const seDice = quedaAlgo || (acabaDeTerminar && alumnos?.length !== 0);
  const dicho = sinGuardar
    ? `Tienes calificaciones sin guardar en ${nombre}${cerrado ? ', que ya está cerrado. Pide a control escolar que lo abra.' : '.'}`
    : loQueFalta(anterior, faltan, quedaAlgo);
  return { id, nombre, cerrado, alumnos, texto: seDice ? dicho : '', quedaAlgo, acabaDeTerminar };
}

/**
 * Tells whether the first final grades that are typed in a class may be of the period before. Of one that ended weeks ago they are only where
 * it lacks at least half of them: whoever is late has published few there. Who was not in the class then can only have a grade of this one.
 */
export function puedenSerDelAnterior(clase: ClaseCargada, { alumnos, acabaDeTerminar }: PeriodoAnterior): boolean {
  const borrador = borradorDe(clase);
  const conNota = (unos: AlumnoCalificado[]) => unos.filter(({ id }) => borrador[id]?.calificacion);
  const escritos = conNota(clase.alumnos);
  if (acabaDeTerminar) return conNota(alumnos ?? escritos).length > 0;
  const lesFalta = sinCalificar(conNota(alumnos ?? []));
  return lesFalta > 0 && lesFalta >= escritos.length / 2;
}
