// Grades of the period before the loaded one. They are typed on its last days, and on the next morning the page has the new
// period in their place.
import { periodoAnterior, periodoDeHoy } from '../../../runtime/datos/periodo-de-hoy';
import { formatearFechaInput, hoy, parseFechaSegura } from '../../../runtime/formato/fecha';
import { contar } from '../../../runtime/formato/texto';
import { type AlumnoCalificado, pedirAlumnos } from '../../comun/datos/calificaciones/alumnos';
import type { Filtros } from '../../comun/datos/calificaciones/clases';
import { sinConexion } from '../../comun/dispositivo';
import { sumarDias } from '../../comun/horas';
import { quedaSinGuardar } from '../sin-guardar/en-dispositivo';
import { conLoEnviado, leerCola } from '../sin-guardar/pendientes';
import type { PeriodoSinTerminar } from './clase-cargada';
import { leerCopia } from './copia';
import { eleccion } from './eleccion';

const DIAS_DE_ENTREGA = 14;

function esDeHacePoco(inicio: string): boolean {
  const empezo = parseFechaSegura(inicio);
  return empezo !== null && hoy() < formatearFechaInput(sumarDias(empezo, DIAS_DE_ENTREGA));
}

const deLaCopia = async (clase: Filtros) => (await leerCopia(clase))?.alumnos ?? [];

async function alumnosDe(clase: Filtros): Promise<AlumnoCalificado[]> {
  const alumnos = await (sinConexion() ? deLaCopia(clase) : pedirAlumnos(clase).catch(() => deLaCopia(clase)));
  return conLoEnviado(alumnos, clase, await leerCola());
}

/**
 * Tells what the class lacks of the period before today's. Who chooses another one means that. One that is closed is told while
 * it has only ended, and where nobody is graded: its teacher is late, and would give its grades to the new one.
 */
export async function buscarSinTerminar(filtros: Filtros): Promise<PeriodoSinTerminar | undefined> {
  const { periodos } = eleccion.catalogos;
  const deHoy = periodoDeHoy(periodos, hoy());
  const anterior = deHoy?.id === filtros.idPeriodo ? periodoAnterior(periodos, deHoy) : undefined;
  if (!deHoy || !anterior) return undefined;
  const { id, nombre } = anterior;
  const acabaDeTerminar = esDeHacePoco(deHoy.inicio);
  const cerrado = anterior.estado === 'CERRADO';
  if (cerrado && !(acabaDeTerminar && anterior.idCiclo === deHoy.idCiclo)) return undefined;
  const clase = { ...filtros, idPeriodo: id };
  const alumnos = await alumnosDe(clase);
  const faltan = alumnos.filter(({ final }) => final === undefined).length;
  const sinGuardar = quedaSinGuardar(clase, alumnos);
  const quedaAlgo = cerrado ? faltan > 0 && faltan === alumnos.length : faltan > 0 || sinGuardar;
  return quedaAlgo ? { id, nombre, cerrado, faltan, sinGuardar, acabaDeTerminar } : undefined;
}

export function loQueFalta({ nombre, cerrado, faltan, sinGuardar }: PeriodoSinTerminar): string {
  if (cerrado) return `${nombre} ya está cerrado y este grupo quedó sin calificar. Pide a control escolar que lo abra.`;
  return sinGuardar
    ? `Tienes calificaciones sin guardar en ${nombre}.`
    : `${nombre} todavía recibe calificaciones. Sin calificar: ${contar(faltan, 'alumno', 'alumnos')}.`;
}
