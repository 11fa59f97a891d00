import type { Actividad } from '../modelo/calificaciones';
import type { Asignacion } from '../modelo/horarios';
import { sumarDias } from '../reloj';
import { claveDeNota } from '../tienda/calificaciones';
import type { Tienda } from '../tienda/tienda';

const TIPOS = [
  ['Tarea', 'Trabajo para casa', '#3B82F6'],
  ['Examen', 'Evaluación escrita', '#DC2626'],
  ['Proyecto', 'Trabajo de varias semanas', '#7C3AED'],
  ['Práctica', 'Laboratorio o taller', '#059669'],
  ['Participación', null, '#D97706'],
] as const;

const CRITERIOS = [
  ['Exámenes', 40],
  ['Tareas', 30],
  ['Prácticas', 20],
  ['Asistencia y puntualidad', 10],
] as const;

/** Work that `docente` has graded in this period: name, type, criterion, maximum, days since it was due. */
const ACTIVIDADES = [
  ['Tarea: ecuaciones lineales', 0, 1, 10, 12],
  ['Examen de la unidad 1', 1, 0, 100, 5],
] as const;

/** Tells whether a student handed his work in. Each seventh one has not. */
const entrego = (lugar: number) => lugar % 7 !== 6;

/** Fills the gradebooks: subjects have their criteria, and one teacher his first activities. */
export function sembrarLibretas(tienda: Tienda): void {
  const tipos = TIPOS.map(([Nombre, Descripcion, Color]) => {
    const tipo = { Id_Tipo: tienda.nuevoId(), Nombre, Descripcion, Color };
    tienda.tiposActividad.set(tipo.Id_Tipo, tipo);
    return tipo.Id_Tipo;
  });
  for (const { Id_Materia } of tienda.materias.values())
    for (const [Nombre, Porcentaje] of CRITERIOS) {
      const Id_Criterio = tienda.nuevoId();
      const Es_Asistencia = Nombre.startsWith('Asistencia');
      tienda.criterios.set(Id_Criterio, {
        Id_Criterio,
        Id_Materia,
        Nombre,
        Porcentaje,
        Descripcion: null,
        Es_Asistencia,
      });
    }
  const docente = tienda.cuentaDe('docente', 'profesor');
  if (docente?.portal !== 'profesor') return;
  const asignaciones = tienda.asignacionesDe(docente.persona.Id_Profesor);
  for (const asignacion of asignaciones) calificarActividades(tienda, asignacion, tipos);
  darOtroGrado(tienda, asignaciones[0]);
}

export function calificarActividades(tienda: Tienda, asignacion: Asignacion, tipos: number[]) {
  const { Id_Materia, Id_Profesor, Id_Grado, Id_Grupo, Id_Turno } = asignacion;
  const criterios = [...tienda.criterios.values()].filter((uno) => uno.Id_Materia === Id_Materia);
  for (const [Nombre, tipo, criterio, Valor_Maximo, dias] of ACTIVIDADES) {
    const Fecha_Entrega = sumarDias(tienda.diaDeSiembra, -dias);
    const actividad: Actividad = {
      Id_Actividad: tienda.nuevoId(),
      Nombre,
      Descripcion: null,
      Instrucciones: null,
      Id_Tipo: tipos[tipo] ?? null,
      Id_Criterio: criterios[criterio]?.Id_Criterio ?? null,
      Valor_Maximo,
      Fecha_Asignacion: sumarDias(Fecha_Entrega, -4),
      Fecha_Entrega,
      Permite_Entrega_Tardia: false,
      Penalizacion_Tardia: 0,
      Es_Visible_Alumno: true,
      Estado: 'ACTIVA',
      Id_Periodo: tienda.periodoActivo()?.Id_Periodo ?? 0,
      Id_Materia,
      Id_Profesor,
      Id_Grado,
      Id_Grupo,
      Id_Turno,
    };
    tienda.actividades.set(actividad.Id_Actividad, actividad);
    tienda.alumnosDe(asignacion).forEach(({ Id_Alumnado }, lugar) => {
      if (!entrego(lugar)) return;
      const Valor = (Valor_Maximo / 20) * (11 + ((lugar * 7 + dias) % 10));
      const nota = { Id_Actividad: actividad.Id_Actividad, Id_Alumnado, Valor, entregado: true, retroalimentacion: '' };
      tienda.notas.set(claveDeNota(nota.Id_Actividad, Id_Alumnado), nota);
    });
  }
}

/** Gives the teacher a subject of another grade's group of that letter too, without a lesson. */
function darOtroGrado(tienda: Tienda, asignacion: Asignacion | undefined) {
  const otro = [...tienda.asignaciones.values()].find(
    (una) => una.Id_Grado !== asignacion?.Id_Grado && una.Id_Grupo === asignacion?.Id_Grupo,
  );
  if (!asignacion || !otro) return;
  const { Id_Materia, Id_Grado, Id_Turno } = otro;
  const Id_Asignacion = `${asignacion.Id_Asignacion}-${Id_Grado}`;
  tienda.asignaciones.set(Id_Asignacion, {
    ...asignacion,
    Id_Asignacion,
    Id_Materia,
    Id_Grado,
    Id_Turno,
    Horas_Semana: 0,
  });
}
