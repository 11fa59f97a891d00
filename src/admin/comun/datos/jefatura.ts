// The day's classes, as the head of teachers follows them.
import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, unoDe } from '../../../runtime/registro';
import { type ClaseVigilada, pedirMonitoreo, SIN_FILTRAR } from './monitoreo';

const leerCifras = (crudas: Registro) => ({
  activos: numero(crudas, 'activos', 'total') ?? 0,
  clasesHoy: numero(crudas, 'clasesHoy') ?? 0,
  /** Classes that began late or were not given. */
  incidencias: numero(crudas, 'incidencias') ?? 0,
});

export type CifrasDocentes = ReturnType<typeof leerCifras>;

export const pedirCifrasDocentes = () =>
  pedir('/api/profesores/dashboard/stats', { leer: ({ data }) => unoDe(data, leerCifras) });

export const contarClasesEnCurso = () =>
  pedir('/api/profesores/clases-activas-ahora', { leer: ({ data }) => listaDe(data, (clase) => clase).length });

/** Asks for today's classes that have begun, the most urgent first. Directors get them among their own figures. */
export async function pedirClasesDeHoy(): Promise<ClaseVigilada[]> {
  const { vista, cifras } = await pedirMonitoreo({ ...SIN_FILTRAR, rolVista: '7' });
  if (vista === 'jefe-docentes') return cifras.filas;
  return vista === 'directivo' ? cifras.docentes.clases : [];
}

const SIN_PASE = ['PENDIENTE_AHORA', 'NO_IMPARTIDA'];

/** Tells whether the roll of a class has been called. */
export const tienePase = ({ estado }: ClaseVigilada): boolean => !SIN_PASE.includes(estado);
