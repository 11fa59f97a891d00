/*
 * Builds flat attendance rows, one for a student's day at the gate or one for a student's lesson,
 * and sums such rows up into the figures of a report. Both row builders start from the same
 * identity columns and turn the state into its label through one table. The summary then counts by
 * label and not by state, so states that share a label can no longer be told apart there.
 */
import { redondear } from '../../../src/runtime/formato/redondear';
import { promediar } from '../../agrupar';
import type { Acceso, EstadoMarca } from '../../modelo/asistencia';
import type { Alumno, Dia } from '../../modelo/tipos';
import { diaSemana, minutosDe } from '../../reloj';
import { marcaDe, retrasoEnClase } from '../../tienda/asistencia/asistencia';
import type { DiaEnPuerta } from '../../tienda/asistencia/jornada';
import type { MarcaEnClase } from '../../tienda/asistencia/marcas-en-clase';
import type { Tienda } from '../../tienda/tienda';
import { nombresDeClase } from '../clase';
import { minutosTarde, porcentajeAsistido } from '../recuentos';

/** Rows of attendance reports, and their figures. */

const ESTATUS: Record<Acceso['Edo_de_asistencia'] | EstadoMarca, string> = {
  ASISTENCIA: 'Asistió',
  PRESENTE: 'Asistió',
  EN_PAUSA: 'Asistió',
  RETARDO: 'Retardo',
  FALTA: 'Faltó',
  AUSENTE: 'Faltó',
  JUSTIFICADO: 'Justificado',
};

/**
 * Looks the class up by the row's own date, so a report over past days asks where the student was
 * then, not where he is now.
 */
function deQuienYCuando(tienda: Tienda, alumno: Alumno, fecha: Dia) {
  const { NomGrado, Grupo, Turno } = nombresDeClase(tienda, tienda.situacionEn(alumno, fecha));
  return {
    Fecha: fecha,
    Dia_Semana: diaSemana(fecha),
    Id_Alumnado: alumno.Id_Alumnado,
    No_Control: alumno.Nro_de_Control,
    Nombre_Alumno: alumno.Nombre_Completo,
    Grado: NomGrado,
    Grupo,
    Turno,
  };
}

/**
 * Dividing minutes by 6, rounding and dividing by 10 gives hours with one decimal: 07:00 to 13:20
 * is 380 minutes, 63.3 rounds to 63, and the result is 6.3. A missing end gives null, not 0, so
 * that averages can leave the row out.
 */
const horasEntre = (desde?: string | null, hasta?: string | null) =>
  desde && hasta ? Math.round((minutosDe(hasta) - minutosDe(desde)) / 6) / 10 : null;

export const registroDePlantel = (tienda: Tienda, { alumno, fecha, estado, acceso }: DiaEnPuerta) => ({
  ...deQuienYCuando(tienda, alumno, fecha),
  Hora_Entrada: acceso?.Hora_ingreso ?? null,
  Hora_Salida_Final: acceso?.Hora_salida ?? null,
  Retraso: minutosTarde({ estado, acceso }),
  Horas_Estudio: horasEntre(acceso?.Hora_ingreso, acceso?.Hora_salida),
  Estatus: ESTATUS[estado],
  Observaciones: null as string | null,
});

export type RegistroDeAsistencia = ReturnType<typeof registroDePlantel>;

/**
 * Has the columns of a gate row plus the subject, but the exit is the lesson's timetabled end, as
 * a mark holds only an arrival.
 */
export function registroDeClase(tienda: Tienda, { horario, alumno, fecha, estado }: MarcaEnClase) {
  const vino = estado !== 'AUSENTE' && estado !== 'JUSTIFICADO';
  // Without attendance the mark is not even looked up, which leaves the hours null and the delay
  // 0.
  const marca = vino ? marcaDe(tienda, horario, fecha, alumno) : null;
  const llegada = marca?.hora ?? null;
  return {
    ...deQuienYCuando(tienda, alumno, fecha),
    Hora_Entrada: llegada,
    Hora_Salida_Final: vino ? horario.Hora_Fin : null,
    Retraso: marca ? retrasoEnClase(tienda, horario, fecha, marca) : 0,
    Horas_Estudio: horasEntre(llegada, vino ? horario.Hora_Fin : null),
    Estatus: ESTATUS[estado],
    Observaciones: null,
    Materia: tienda.materiaDe(tienda.asignacionDe(horario).Id_Materia),
  };
}

/**
 * An empty list averages to 0, so a report without late rows still shows a number.
 */
const promedio = (valores: number[]) => redondear(promediar(valores) ?? 0);

/** Counts the figures of a report from its rows. */
export function resumirRegistros(registros: RegistroDeAsistencia[]) {
  const con = (estatus: string) => registros.filter(({ Estatus }) => Estatus === estatus);
  // Justified rows fall in none of these three lists yet stay in the total, and they do not count
  // as absences in the percentage. The mean delay divides by the late rows alone, not by all rows.
  const [puntuales, tarde, faltas] = [con(ESTATUS.ASISTENCIA), con(ESTATUS.RETARDO), con(ESTATUS.FALTA)];
  return {
    TotalRegistros: registros.length,
    AsistenciasPuntuales: puntuales.length,
    AsistenciasConRetraso: tarde.length,
    Faltas: faltas.length,
    PorcentajeAsistencia: porcentajeAsistido(faltas.length, registros.length),
    PromedioRetrasos: promedio(tarde.map(({ Retraso }) => Retraso)),
    PromedioHorasEstudio: promedio(registros.flatMap(({ Horas_Estudio }) => Horas_Estudio ?? [])),
  };
}
