import type { EstadoMarca } from '../modelo/asistencia';
import type { HorarioClase } from '../modelo/horarios';
import { claveDeClase, type Dia } from '../modelo/tipos';
import { leccionDada, leerLista } from '../tienda/asistencia/asistencia';
import { mismaClase, type Tienda } from '../tienda/tienda';
import { nombresDeClase } from './clase';
import { bajo } from './nombres';

export function vistaHorario(tienda: Tienda, horario: HorarioClase) {
  const asignacion = tienda.asignacionDe(horario);
  const materia = tienda.materiaDe(asignacion.Id_Materia);
  const profesor = tienda.profesores.get(asignacion.Id_Profesor)?.Nombre_Completo ?? '';
  const { NomGrado, Grupo, Turno } = nombresDeClase(tienda, asignacion);
  const ciclo = tienda.cicloEnCurso();
  const sigue = ciclo && tienda.reloj.hoy() <= ciclo.Fecha_Fin;
  return {
    ...(sigue && { Inicio_Ciclo: ciclo.Fecha_Inicio, Fin_Ciclo: ciclo.Fecha_Fin }),
    ...bajo(horario.Id_Horario_Clase, 'Id_Horario_Clase', 'id_horario_clase', 'idHorarioClase'),
    ...bajo(horario.Id_Asignacion, 'Id_Asignacion', 'id_asignacion'),
    ...bajo(horario.Dia_Semana, 'Dia_Semana', 'dia_semana'),
    ...bajo(horario.Hora_Inicio, 'Hora_Inicio', 'hora_inicio', 'horaInicio'),
    ...bajo(horario.Hora_Fin, 'Hora_Fin', 'hora_fin', 'horaFin'),
    ...bajo(horario.Aula, 'Aula', 'aula'),
    ...bajo(asignacion.Id_Materia, 'Id_Materia', 'id_materia'),
    ...bajo(materia, 'Nombre_Materia', 'nombre_materia', 'NomMat', 'Materia', 'materia'),
    ...bajo(profesor, 'Nombre_Profesor', 'profesor'),
    Id_Grado: asignacion.Id_Grado,
    ...bajo(asignacion.Id_Grado, 'Grado', 'grado'),
    NomGrado,
    ...bajo(claveDeClase(asignacion), 'Id_Grupo', 'id_grupo'),
    ...bajo(Grupo, 'Nombre_Grupo', 'nombre_grupo', 'Grupo', 'grupo'),
    Id_Turno: asignacion.Id_Turno,
    ...bajo(Turno, 'Turno', 'turno'),
  };
}

const CUENTAS: Record<EstadoMarca, string> = {
  PRESENTE: 'presentes',
  AUSENTE: 'ausentes',
  RETARDO: 'retardos',
  JUSTIFICADO: 'justificados',
  EN_PAUSA: 'enPausa',
};

/** Counts a lesson's students by mark. Who counts many lessons hands over each class's list. */
export function contarMarcas(
  tienda: Tienda,
  horario: HorarioClase,
  fecha: Dia,
  alumnos = tienda.alumnosEnClase(horario, fecha),
) {
  const cuentas: Record<string, number> = { presentes: 0, ausentes: 0, retardos: 0, justificados: 0, enPausa: 0 };
  let total = 0;
  const leer = leerLista(tienda, horario, fecha);
  for (const alumno of alumnos) {
    const estado = leer(alumno);
    if (!estado) continue;
    cuentas[CUENTAS[estado]] = (cuentas[CUENTAS[estado]] ?? 0) + 1;
    total++;
  }
  return { ...cuentas, total, alumnos: alumnos.length } as Record<
    'presentes' | 'ausentes' | 'retardos' | 'justificados' | 'enPausa' | 'total' | 'alumnos',
    number
  >;
}

/** Finds the lesson that the same teacher gives the same class right before or after. */
function contigua(tienda: Tienda, horario: HorarioClase, fecha: Dia, lado: 'antes' | 'despues') {
  const { Id_Profesor, ...clase } = tienda.asignacionDe(horario);
  return tienda.horariosDelDia(Id_Profesor, fecha).find((otro) => {
    const suya = tienda.asignacionDe(otro);
    return (
      otro.Dia_Semana === horario.Dia_Semana &&
      mismaClase(suya, clase) &&
      (lado === 'antes' ? otro.Hora_Fin === horario.Hora_Inicio : otro.Hora_Inicio === horario.Hora_Fin)
    );
  });
}

export function vistaClasePrevia(tienda: Tienda, horario: HorarioClase, fecha: Dia) {
  const previa = contigua(tienda, horario, fecha, 'antes');
  if (!previa) return null;
  const { total, presentes, ausentes, retardos, justificados } = contarMarcas(tienda, previa, fecha);
  return {
    id_horario_clase: previa.Id_Horario_Clase,
    nombre_materia: tienda.materiaDe(tienda.asignacionDe(previa).Id_Materia),
    ...bajo(previa.Hora_Inicio, 'hora_inicio', 'Hora_Inicio'),
    ...bajo(previa.Hora_Fin, 'hora_fin', 'Hora_Fin'),
    asistencias_registradas: total,
    desglose: { presentes, ausentes, retardos, justificados },
  };
}

/** A lesson on one day, with how far its roll call is. */
export function vistaClaseDelDia(tienda: Tienda, horario: HorarioClase, fecha: Dia) {
  const dada = leccionDada(tienda, horario, fecha);
  const { total, ausentes, justificados, alumnos } = contarMarcas(tienda, horario, fecha);
  const activa = Boolean(dada && !dada.clase_cerrada);
  return {
    ...vistaHorario(tienda, horario),
    ...bajo(tienda.quienLaDio(horario, fecha) ?? '', 'Nombre_Profesor', 'profesor'),
    fecha,
    ...bajo(alumnos, 'Total_Alumnos', 'total_alumnos'),
    Alumnos_Asistieron: total - ausentes,
    Alumnos_Justificados: justificados,
    clase_activa: activa,
    activa,
    estado_lista: activa ? 'EN_CURSO' : dada && total ? 'COMPLETADA' : null,
    Asistencia_Tomada: total > 0,
    ...bajo(activa ? 'ACTIVA' : dada ? 'FINALIZADA' : 'PENDIENTE', 'Estado_Clase', 'estadoClase'),
    clase_previa_consecutiva: vistaClasePrevia(tienda, horario, fecha),
    tiene_clase_siguiente: Boolean(contigua(tienda, horario, fecha, 'despues')),
  };
}
