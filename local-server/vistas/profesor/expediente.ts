import { escribirGrado } from '../../../src/runtime/formato/grado';
import { type Alumno, nombreDeTutor, type Profesor } from '../../modelo/tipos';
import { asignacionesDelAlumno, type Resumen, resumenDe, sumarResumenes } from '../../tienda/asistencia/por-materia';
import { boletaDe } from '../../tienda/calificaciones';
import { riesgoDe } from '../../tienda/riesgo/riesgo';
import { bitacoraPara } from '../../tienda/riesgo/seguimiento';
import { mismaClase, type Tienda } from '../../tienda/tienda';
import { identidadDe } from '../identidad';
import { margenEnVarias } from '../recuentos';

const nacimiento = (curp: string) => {
  const [, anio, mes, dia, siglo = '0'] = /^.{4}(\d\d)(\d\d)(\d\d).{6}(.)/.exec(curp) ?? [];
  return anio ? `${/\d/.test(siglo) ? 19 : 20}${anio}-${mes}-${dia}` : null;
};

function fichaGeneral(tienda: Tienda, alumno: Alumno) {
  const [tutor] = tienda.tutoresDe(alumno.Id_Alumnado);
  return {
    ...identidadDe(alumno),
    CURP: alumno.CURP,
    Foto: alumno.Foto,
    Grupo: alumno.Id_Grupo && `${escribirGrado(alumno.Id_Grado)} ${alumno.Id_Grupo}`,
    Turno: tienda.turnos.get(alumno.Id_Turno ?? '')?.Turno ?? null,
    Fecha_Nacimiento: nacimiento(alumno.CURP),
    Direccion: alumno.Domicilio,
    Correo: alumno.Correo_Alu,
    Telefono: alumno.Telefono_Alu,
    Tutor_Nombre: tutor && nombreDeTutor(tutor),
    Tutor_Telefono: tutor?.Telefono,
    Tutor_Correo: tutor?.Email,
  };
}

/** Counts how a student has attended a subject, whoever has given it. */
const resumenEn = (tienda: Tienda, alumno: Alumno, idMateria: string): Resumen =>
  resumenDe(
    tienda,
    alumno,
    asignacionesDelAlumno(tienda, alumno).filter(({ Id_Materia }) => Id_Materia === idMateria),
  );

/** Counts how a student has attended each subject that this teacher gives him, also with others before. */
export function resumenesCon(tienda: Tienda, alumno: Alumno, { Id_Profesor }: Profesor): Resumen[] {
  const suyas = tienda.asignacionesDeAhora(Id_Profesor).filter((una) => mismaClase(alumno, una));
  return [...new Set(suyas.map(({ Id_Materia }) => Id_Materia))].map((una) => resumenEn(tienda, alumno, una));
}

function vistaAsistencia(materias: Resumen[]) {
  const total = sumarResumenes(materias);
  const { restantes, enRiesgo, reprobado } = margenEnVarias(materias);
  return {
    Clases_Transcurridas: total.clases,
    Asistencias: total.asistencias + total.justificadas,
    Retardos: total.retardos,
    Faltas_Injustificadas: total.faltas,
    Faltas_Restantes_Sep80: restantes ?? 0,
    Estatus_Acreditacion_Faltas: reprobado ? 'NO_ACREDITA_POR_FALTAS' : enRiesgo ? 'RIESGO_CRITICO' : 'REGULAR',
  };
}

export function vistaExpediente(tienda: Tienda, alumno: Alumno, profesor: Profesor, idMateria?: string) {
  const { score, nivel } = riesgoDe(tienda, alumno);
  const materias = idMateria ? [resumenEn(tienda, alumno, idMateria.trim())] : resumenesCon(tienda, alumno, profesor);
  return {
    ficha_general: fichaGeneral(tienda, alumno),
    asistencia_sep: vistaAsistencia(materias),
    calificaciones: boletaDe(tienda, alumno).map(({ materia, periodo, calificacion }) => ({
      Id_Materia: materia.Id_Materia,
      Nombre_Materia: materia.Nombre_Materia,
      Id_Periodo: periodo.Numero_Periodo,
      Calificacion_Final: calificacion,
      Estado: calificacion >= 6 ? 'Aprobada' : 'Reprobada',
    })),
    ews_riesgo: { EWS_Score: Math.round(score * 100), Nivel_Riesgo: nivel },
    bitacora_conductual: bitacoraPara(tienda, alumno, profesor).map(({ Tipo, Severidad, Fecha, Descripcion }) => ({
      Tipo,
      Severidad,
      Fecha,
      Descripcion,
    })),
  };
}
