// Grades of a class's students in a period.
import { leerAlumno } from '../../../../runtime/datos/alumno';
import { SinRespuesta } from '../../../../runtime/peticiones/contestacion';
import { pedir } from '../../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, texto } from '../../../../runtime/registro';
import { calificacionFinal } from '../../calificacion';
import type { Actividad } from './actividades';
import type { Filtros } from './clases';

import { CALIFICACIONES, lista, PLAZO_MS } from './raiz';

export interface AlumnoCalificado {
  id: string;
  nombre: string;
  control: string;
  /** From 0 to 10, with one decimal. */
  final?: number;
  observaciones: string;
  /** Points in each activity. */
  calificaciones: { idActividad: string; valor?: number }[];
  /** Points that the student brought along from another group, where he had the subject earlier in the period. */
  deOtroGrupo: { valor?: number; maximo: number }[];
}

export function leerCalificado(crudo: Registro): AlumnoCalificado {
  const { id, nombre, control } = leerAlumno(crudo);
  const final = numero(crudo, 'Calificacion_Final');
  return {
    id,
    nombre,
    control,
    final: final === undefined ? undefined : calificacionFinal(final),
    observaciones: texto(crudo, 'Observaciones'),
    calificaciones: listaDe(crudo.calificaciones, (nota) => ({
      idActividad: idDe(nota.Id_Actividad),
      valor: numero(nota, 'Valor'),
    })),
    deOtroGrupo: listaDe(crudo.Notas_En_Otro_Grupo, (nota) => ({
      valor: numero(nota, 'Valor'),
      maximo: numero(nota, 'Valor_Maximo') || 100,
    })),
  };
}

export const puntosEn = ({ calificaciones }: AlumnoCalificado, { id }: Actividad): number | undefined =>
  calificaciones.find((una) => una.idActividad === id)?.valor;

/** Gives the address of a class's students with their grades in a period. */
export const filasDelPeriodo = ({ idPeriodo, idMateria, idGrado, idGrupo }: Filtros): string =>
  `${CALIFICACIONES}/grupo?${new URLSearchParams({ idGrado, idGrupo, idPeriodo, idMateria })}`;

/** Gives the address of the students with their points in an activity. */
export const filasDeActividad = (idActividad: string): string => `${CALIFICACIONES}/actividades/${idActividad}/alumnos`;

export const pedirAlumnos = (filtros: Filtros) => pedir(filasDelPeriodo(filtros), { leer: lista(leerCalificado) });

/** Asks for the students' points in an activity, and gives the server's rows as they are. */
export const pedirNotas = (idActividad: string): Promise<Registro[]> =>
  pedir(filasDeActividad(idActividad), { leer: lista((fila) => fila) });

/** Asks for students' rows at an address. Fails without any: grades are about to be sent for them. */
export async function pedirFilas(direccion: string): Promise<Registro[]> {
  const filas = await pedir(direccion, { plazo: PLAZO_MS, leer: lista((fila) => fila) });
  if (!filas.length) throw new SinRespuesta();
  return filas;
}
