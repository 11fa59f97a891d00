// Sends grades. The server takes a student's row as a whole, and a teacher writes only a part of it. The rest is sent
// as the server has it at that moment: it may have been corrected on another device since.
import { conHora } from '../../../../runtime/peticiones/con-hora';
import { pedir } from '../../../../runtime/peticiones/pedir';
import { numero, type Registro, siNo, texto } from '../../../../runtime/registro';
import { CALIFICACIONES, PLAZO_MS } from './raiz';

/** `PARCIAL`: a period's final grade with its remark. `ACTIVIDAD`: the marks of one activity. */
type TipoDeCalificacion = 'PARCIAL' | 'ACTIVIDAD';

/** Turns the server's row of a student into the fields that are sent. */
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

/** Completes what was written of each student with the rest of the server's rows. */
export function completar(tipo: TipoDeCalificacion, escritas: object[], filas: Registro[]): Registro[] {
  const porAlumno = new Map(filas.map((fila) => [texto(fila, 'Id_Alumnado', 'id_alumnado'), fila]));
  return escritas.map((escrita) => {
    const fila = porAlumno.get(texto({ ...escrita }, 'idAlumnado')) ?? {};
    return { ...COMO_SE_ENVIA[tipo](fila), ...escrita };
  });
}

/**
 * Says of each student what was written, and that it was now: a slow line may bring it after something newer, which
 * then stays. From the rest the server takes nothing.
 */
export const fechar = <Escrita extends object>(escritas: Escrita[]) =>
  escritas.map((escrita) => ({ ...escrita, escritos: Object.keys(escrita), timestamp_captura: Date.now() }));

/** A student's final grade as a teacher has written it. Missing fields stay as the server has them. */
export interface CalificacionEscrita {
  idAlumnado: string;
  /** Above 10 it is on the scale of 0 to 100. */
  calificacionFinal?: number;
  criterios: never[];
  observaciones?: string | null;
}

export interface ClaseEnviada {
  idPeriodo: number;
  idMateria: string;
  idGrupo: string;
  idProfesor: string;
}

export const enviarCaptura = (captura: ClaseEnviada & { calificaciones: Registro[] }) =>
  pedir(`${CALIFICACIONES}/captura`, {
    cuerpo: conHora(captura),
    siSeNiega: 'Error al guardar notas',
    plazo: PLAZO_MS,
  });

/** Puts the captured grades into the report cards. */
export const consolidarPeriodo = (clase: ClaseEnviada) =>
  pedir(`${CALIFICACIONES}/consolidar-periodo`, { cuerpo: clase, plazo: PLAZO_MS });

export const enviarNotas = (idActividad: string, calificaciones: Registro[]) =>
  pedir(`${CALIFICACIONES}/actividades/${idActividad}/calificar`, {
    cuerpo: conHora({ calificaciones }),
    siSeNiega: 'Error al guardar calificaciones',
    plazo: PLAZO_MS,
  });
