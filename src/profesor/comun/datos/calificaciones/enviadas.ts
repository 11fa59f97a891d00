// Grades on their way to the server. A teacher writes a part of what a student has, and the server takes it whole. What
// wasn't written goes out as the server has it at that moment: it may have been corrected on another device since.
import { intentar, pedir } from '../../../../runtime/peticiones/pedir';
import { numero, type Registro, siNo, texto } from '../../../../runtime/registro';
import { conHora } from '../con-hora';
import { CALIFICACIONES, PLAZO_MS } from './raiz';

/** `PARCIAL`: a period's final grade with its remark. `ACTIVIDAD`: the marks of one activity. */
type TipoDeCalificacion = 'PARCIAL' | 'ACTIVIDAD';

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

/**
 * Says of each student what was written, and that it was now: a slow line may bring it after something newer, which then
 * stays. From the rest the server takes nothing.
 */
export const fechar = <Escrita extends object>(escritas: Escrita[]) =>
  escritas.map((escrita) => ({ ...escrita, escritos: Object.keys(escrita), timestamp_captura: Date.now() }));

/** What was written of a student's final grade. What is missing is as the server has it. */
export interface CalificacionEscrita {
  idAlumnado: string;
  /** As typed: above 10 it is on the scale of 0 to 100. */
  calificacionFinal?: number;
  criterios: never[];
  observaciones?: string | null;
}

/** A class in a period, as the server publishes it. */
export interface ClaseEnviada {
  idPeriodo: number;
  idMateria: string;
  idGrupo: string;
  idProfesor: string;
}

export const enviarCaptura = (captura: ClaseEnviada & { calificaciones: Registro[] }) =>
  intentar(`${CALIFICACIONES}/captura`, { cuerpo: conHora(captura), plazo: PLAZO_MS });

/** Puts the captured grades into the report cards. */
export const consolidarPeriodo = (clase: ClaseEnviada) =>
  pedir(`${CALIFICACIONES}/consolidar-periodo`, { cuerpo: clase, plazo: PLAZO_MS });

export const enviarNotas = (idActividad: string, calificaciones: Registro[]) =>
  intentar(`${CALIFICACIONES}/actividades/${idActividad}/calificar`, {
    cuerpo: conHora({ calificaciones }),
    plazo: PLAZO_MS,
  });
