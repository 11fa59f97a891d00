import { agrupar } from '../../src/runtime/agrupar';
import type { Llave } from '../acceso/llavero';
import { type LeccionDada, paraFamilias } from '../modelo/asistencia';
import type { HorarioClase } from '../modelo/horarios';
import type { Alumno } from '../modelo/tipos';
import { diaSemana } from '../reloj';
import { leccionDada, marcaDe, retrasoEnClase } from '../tienda/asistencia/asistencia';
import {
  asignacionesDelAlumno,
  porcentajeDe,
  type Resumen,
  resumenDe,
  sumarResumenes,
} from '../tienda/asistencia/por-materia';
import { mismaClase, type Tienda } from '../tienda/tienda';
import { nombresDeClase } from './clase';
import { bajo } from './nombres';
import { margenEnVarias } from './recuentos';

const avanceDe = (dada: LeccionDada | null) => (!dada ? 'PENDIENTE' : dada.clase_cerrada ? 'CERRADA' : 'ACTIVA');

/** Tells whether the student has been marked in today's lesson, and how far its teacher is. */
export function vistaEstadoClase(tienda: Tienda, horario: HorarioClase, alumno: Alumno) {
  const fecha = tienda.reloj.hoy();
  const dada = leccionDada(tienda, horario, fecha);
  const marca = marcaDe(tienda, horario, fecha, alumno);
  const ultimo = tienda.movimientos.findLast(
    (uno) =>
      uno.Id_Horario_Clase === horario.Id_Horario_Clase &&
      uno.fecha === fecha &&
      uno.Id_Alumnado === alumno.Id_Alumnado,
  );
  const estado = avanceDe(dada);
  return {
    success: true,
    registrado: marca !== null,
    estado: marca && paraFamilias(marca.Estado_Asistencia),
    hora: marca?.hora ?? null,
    metodo: marca?.metodo ?? null,
    observaciones: marca?.observaciones ?? null,
    retrasoMinutos: marca ? retrasoEnClase(tienda, horario, fecha, marca) : 0,
    ultimoMovimiento: ultimo?.tipo_movimiento ?? null,
    sesionDocente: {
      activa: estado === 'ACTIVA',
      estado,
      profesor: tienda.profesores.get(tienda.asignacionDe(horario).Id_Profesor)?.Nombre_Completo,
    },
  };
}

/** Lists the student's week. Only today's lessons have marks and a roll call. */
export function vistaHorario(tienda: Tienda, alumno: Alumno) {
  const hoy = tienda.reloj.hoy();
  return tienda.semanaDe(alumno).map((horario) => {
    const asignacion = tienda.asignacionDe(horario);
    const esHoy = horario.Dia_Semana === diaSemana(hoy);
    const dada = esHoy ? leccionDada(tienda, horario, hoy) : null;
    const marca = esHoy ? marcaDe(tienda, horario, hoy, alumno) : null;
    return {
      Id_Horario_Clase: horario.Id_Horario_Clase,
      Dia_Semana: horario.Dia_Semana,
      HoraInicio: horario.Hora_Inicio,
      HoraFin: horario.Hora_Fin,
      Materia: tienda.materiaDe(asignacion.Id_Materia),
      Profesor: tienda.profesores.get(asignacion.Id_Profesor)?.Nombre_Completo ?? null,
      Aula: horario.Aula,
      Estado_Hoy: marca && paraFamilias(marca.Estado_Asistencia),
      Estado_Sesion_Docente: esHoy ? avanceDe(dada) : null,
      Hora_Activacion_Docente: dada?.hora_activacion ?? null,
    };
  });
}

/** Counts how the student attends each subject, whoever gives it now or gave it before. */
export const resumenesDe = (tienda: Tienda, alumno: Alumno) =>
  agrupar(asignacionesDelAlumno(tienda, alumno), ({ Id_Materia }) => Id_Materia)
    .map(([Id_Materia, suyas]) => ({
      materia: tienda.materias.get(Id_Materia),
      activas: suyas.filter((una) => mismaClase(alumno, una) && tienda.seImparte(una)),
      resumen: resumenDe(tienda, alumno, suyas),
    }))
    .filter(({ activas, resumen }) => activas.length || resumen.clases);

/** Gives the percentage of attendance. Who has had no class yet has none. */
export const porcentajeSabido = (resumen: Resumen) => (resumen.clases ? porcentajeDe(resumen) : null);

export const vistaMaterias = (tienda: Tienda, alumno: Alumno) =>
  resumenesDe(tienda, alumno).map(({ materia, resumen }) => ({
    Materia: materia?.Nombre_Materia,
    PorcentajeMateria: porcentajeSabido(resumen),
    TotalClasesRegistradas: resumen.clases,
    TotalAsistencias: resumen.asistencias,
    TotalFaltas: resumen.faltas,
    TotalRetardos: resumen.retardos,
  }));

/** Sums up all subjects. */
export function vistaResumen(tienda: Tienda, alumno: Alumno) {
  const resumenes = resumenesDe(tienda, alumno).map(({ resumen }) => resumen);
  const total = sumarResumenes(resumenes);
  return {
    ...bajo(total.asistencias, 'Asistencias', 'Asistencias_Ciclo'),
    ...bajo(total.retardos, 'Retardos', 'Retardos_Ciclo'),
    ...bajo(total.faltas, 'Faltas', 'Faltas_Ciclo'),
    Justificadas: total.justificadas,
    PorcentajeAsistencia: porcentajeSabido(total),
    MargenFaltas: total.clases ? margenEnVarias(resumenes).restantes : null,
  };
}

/**
 * Lists when the student's class enters and leaves the school, by weekday. On a day off nothing keeps anybody there.
 */
export function vistaHorarioPlantel(tienda: Tienda, alumno: Alumno) {
  const hoy = tienda.reloj.hoy();
  const suspendido = tienda.suspension(hoy, alumno) && diaSemana(hoy);
  return [...tienda.horariosPlantel.values()]
    .filter((plantel) => mismaClase(alumno, plantel))
    .map((plantel) => ({
      Dia_Semana: plantel.Dia_Semana,
      HoraEntrada: plantel.Hra_Entrada,
      Tolerancia: plantel.Tolerancia,
      HoraSalida: plantel.Dia_Semana === suspendido ? null : plantel.Hra_Salida,
    }));
}

export function vistaCuentaAlumno(tienda: Tienda, alumno: Alumno, llaves: Llave[]) {
  const { NomGrado, Grupo, Turno } = nombresDeClase(tienda, alumno);
  return {
    idAlumnado: alumno.Id_Alumnado,
    nroControl: alumno.Nro_de_Control,
    nombreCompleto: alumno.Nombre_Completo,
    curp: alumno.CURP,
    email: alumno.Correo_Alu,
    telefono: alumno.Telefono_Alu,
    grado: NomGrado,
    grupo: Grupo,
    turno: Turno,
    foto: alumno.Foto,
    ...bajo(tienda.cicloActivo()?.Nombre_Ciclo ?? '', 'nombreCiclo', 'Nombre_Ciclo'),
    tieneBiometria: llaves.length > 0,
    credencialesBiometricas: llaves.map(({ nombre, registrada }) => ({
      Nombre_Dispositivo: nombre,
      Fecha_Registro: registrada,
    })),
  };
}
