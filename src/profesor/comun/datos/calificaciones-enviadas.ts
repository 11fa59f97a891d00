// Grades on their way to the server. A teacher writes a part of what a student has, and the server takes it whole. What
// wasn't written goes out as the server has it at that moment: it may have been corrected on another device since.
import { numero, type Registro, siNo, texto } from '../../../runtime/registro';

/** `PARCIAL`: a period's final grade with its remark. `ACTIVIDAD`: the marks of one activity. */
export type TipoDeCalificacion = 'PARCIAL' | 'ACTIVIDAD';

/** What the server's row of a student says, as it is sent. */
const COMO_SE_ENVIA: Record<TipoDeCalificacion, (fila: Registro) => Registro> = {
  PARCIAL: (fila) => ({
    calificacionFinal: numero(fila, 'Calificacion_Final'),
    observaciones: texto(fila, 'Observaciones') || null,
  }),
  ACTIVIDAD: (fila) => ({
    valor: numero(fila, 'Calificacion'),
    entregado: texto(fila, 'Entregado') ? siNo(fila, 'Entregado') : numero(fila, 'Calificacion') !== undefined,
    retroalimentacion: texto(fila, 'Retroalimentacion') || null,
  }),
};

/** Puts beside what was written of each student what the server's rows say of the rest. */
export function completar(tipo: TipoDeCalificacion, escritas: object[], filas: Registro[]): Registro[] {
  const porAlumno = new Map(filas.map((fila) => [texto(fila, 'Id_Alumnado', 'id_alumnado'), fila]));
  return escritas.map((escrita) => {
    const fila = porAlumno.get(texto({ ...escrita }, 'idAlumnado')) ?? {};
    return { ...COMO_SE_ENVIA[tipo](fila), ...escrita };
  });
}

/** Where the server tells what the students of a class have in a period. */
export const filasDelPeriodo = (clase: Record<'idPeriodo' | 'idMateria' | 'idGrado' | 'idGrupo', string>): string => {
  const { idPeriodo, idMateria, idGrado, idGrupo } = clase;
  return `/api/calificaciones/grupo?${new URLSearchParams({ idGrado, idGrupo, idPeriodo, idMateria })}`;
};

/** The same for one activity. */
export const filasDeActividad = (idActividad: string): string =>
  `/api/calificaciones/actividades/${idActividad}/alumnos`;
