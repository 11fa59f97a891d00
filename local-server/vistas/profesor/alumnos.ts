import { escribirGrado } from '../../../src/runtime/formato/grado';
import type { Anotacion } from '../../modelo/seguimiento';
import { type Alumno, claveDeClase, nombreDeTutor, type Profesor } from '../../modelo/tipos';
import { porcentajeDe, sumarResumenes } from '../../tienda/asistencia/por-materia';
import { destinatariosDe, tieneCuenta } from '../../tienda/avisos/mensajes';
import { bitacoraPara, esMerito } from '../../tienda/riesgo/seguimiento';
import type { Tienda } from '../../tienda/tienda';
import { nombresDeClase } from '../clase';
import { identidadDe } from '../identidad';
import { resumenesCon } from './expediente';

/** Lists the groups that a teacher teaches, once for each subject. */
export const vistaGrupos = (tienda: Tienda, profesor: Profesor) =>
  tienda.asignacionesDeAhora(profesor.Id_Profesor).map((asignacion) => {
    const { NomGrado, Grupo, Turno } = nombresDeClase(tienda, asignacion);
    return {
      Id_Grado: asignacion.Id_Grado,
      Id_Grupo: claveDeClase(asignacion),
      Nombre_Grupo: Grupo,
      Grado: NomGrado,
      Turno,
      Total_Alumnos: tienda.alumnosDe(asignacion).length,
      Nombre_Materia: tienda.materiaDe(asignacion.Id_Materia),
    };
  });

export function vistaDetalle(tienda: Tienda, alumno: Alumno, profesor: Profesor) {
  const resumen = sumarResumenes(resumenesCon(tienda, alumno, profesor));
  return {
    alumno: {
      ...identidadDe(alumno),
      Correo_Alu: alumno.Correo_Alu,
      Telefono_Alu: alumno.Telefono_Alu,
      CURP_Alu: alumno.CURP,
      Nombre_Grupo: alumno.Id_Grupo && `${escribirGrado(alumno.Id_Grado)} ${alumno.Id_Grupo}`,
    },
    estadisticas: {
      presentes: resumen.asistencias,
      faltas: resumen.faltas,
      retardos: resumen.retardos,
      justificados: resumen.justificadas,
      porcentaje: porcentajeDe(resumen),
    },
    justificaciones: tienda.justificaciones
      .filter(({ Id_Alumnado }) => Id_Alumnado === alumno.Id_Alumnado)
      .map(({ Tipo, Estado, Fecha_Inicio, Fecha_Fin, Motivo, esDelAlumno }) => ({
        Principal_Motivo: Tipo,
        Estado_justificacion: Estado,
        Fecha_justificada: Fecha_Inicio,
        Fecha_Fin,
        Detalle_Justificacion: esDelAlumno ? '' : Motivo,
      })),
  };
}

type Severidad = Anotacion['Severidad'];

/** The severities in the words in which teachers report. */
const SEVERIDADES: Record<Severidad, string> = { LEVE: 'Baja', MODERADA: 'Media', GRAVE: 'Alta', CRITICA: 'Crítica' };

export const leerSeveridad = (dicha: string): Severidad =>
  (Object.keys(SEVERIDADES) as Severidad[]).find((una) => SEVERIDADES[una] === dicha) ?? 'MODERADA';

/** Lists what teachers hold against a student, as this one may read it. */
export const vistaIncidencias = (tienda: Tienda, alumno: Alumno, profesor: Profesor) =>
  bitacoraPara(tienda, alumno, profesor)
    .filter((una) => !esMerito(una))
    .map(({ Tipo, Categoria, Severidad, Descripcion, Fecha, Id_Profesor }) => ({
      tipo: Categoria || Tipo,
      severidad: SEVERIDADES[Severidad],
      descripcion: Descripcion,
      fecha: Fecha,
      profesor: tienda.profesores.get(Id_Profesor)?.Nombre_Completo,
    }));

/** Lists to whom the teacher may write about a student. */
export const vistaTutores = (tienda: Tienda, alumno: Alumno) =>
  destinatariosDe(tienda, alumno).map((tutor) => {
    const lazo = tienda.vinculos.find((uno) => uno.Id_Tutor === tutor.Id && uno.Id_Alumnado === alumno.Id_Alumnado);
    return {
      id_tutor: tutor.Id,
      nombre: nombreDeTutor(tutor),
      parentesco: lazo?.Parentesco,
      es_principal: lazo?.EsPrincipal,
      sin_cuenta: !tieneCuenta(tienda, tutor),
    };
  });
