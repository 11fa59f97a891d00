import type { HorarioClase } from '../../modelo/horarios';
import type { Dia } from '../../modelo/tipos';
import { fechaDe } from '../../reloj';
import { type Ambito, esDelAmbito, fechasDe } from '../../tienda/ambito';
import { minutosDesdeInicio } from '../../tienda/asistencia/activacion';
import { leccionDada } from '../../tienda/asistencia/asistencia';
import type { Tienda } from '../../tienda/tienda';
import { claseCompleta } from '../clase';
import { vistaHorario } from '../lecciones';

/** States of a lesson, the most urgent first. */
const ESTADOS = ['PENDIENTE_AHORA', 'EN_CURSO', 'NO_IMPARTIDA', 'FINALIZADA'] as const;
type Estado = (typeof ESTADOS)[number];

interface Leccion {
  horario: HorarioClase;
  estado: Estado;
}

/** Tells how a lesson stands, or nothing while it has yet to begin. */
function estadoDe(tienda: Tienda, horario: HorarioClase, fecha: Dia): Estado | undefined {
  const dada = leccionDada(tienda, horario, fecha);
  if (dada) return dada.clase_cerrada ? 'FINALIZADA' : 'EN_CURSO';
  const ahora = tienda.reloj.ahora();
  if (ahora < fechaDe(fecha, horario.Hora_Inicio)) return undefined;
  return ahora < fechaDe(fecha, horario.Hora_Fin) ? 'PENDIENTE_AHORA' : 'NO_IMPARTIDA';
}

const leccionesDe = (tienda: Tienda, ambito: Ambito, fecha: Dia) =>
  [...tienda.horariosClase.values()].filter(
    (horario) => tienda.esLectivo(horario, fecha) && esDelAmbito(ambito, tienda.asignacionDe(horario)),
  );

const empezadas = (tienda: Tienda, ambito: Ambito, fecha: Dia): Leccion[] =>
  leccionesDe(tienda, ambito, fecha).flatMap((horario) => {
    const estado = estadoDe(tienda, horario, fecha);
    return estado ? [{ horario, estado }] : [];
  });

function vistaClase(tienda: Tienda, { horario, estado }: Leccion) {
  const { Materia, NomGrado, Grupo, Turno, Aula } = vistaHorario(tienda, horario);
  const Id_Profesor = tienda.quienLaDaba(tienda.asignacionDe(horario), tienda.reloj.hoy(), horario.Hora_Fin);
  return {
    Profesor: tienda.profesores.get(Id_Profesor)?.Nombre_Completo ?? '',
    Materia,
    NomGrado,
    Grupo,
    Turno,
    Aula,
    Hora_Inicio: horario.Hora_Inicio,
    Hora_Fin: horario.Hora_Fin,
    Estado_Clase: estado,
    Minutos_Retraso: estado === 'PENDIENTE_AHORA' ? minutosDesdeInicio(tienda, horario) : 0,
    Id_Profesor,
    Id_Horario_Clase: horario.Id_Horario_Clase,
  };
}

/** Lists today's classes that have begun: first those that wait for their teacher. */
const clasesDeHoy = (tienda: Tienda, ambito: Ambito) =>
  empezadas(tienda, ambito, tienda.reloj.hoy())
    .map((leccion) => vistaClase(tienda, leccion))
    .sort(
      (una, otra) =>
        ESTADOS.indexOf(una.Estado_Clase) - ESTADOS.indexOf(otra.Estado_Clase) ||
        otra.Hora_Inicio.localeCompare(una.Hora_Inicio) ||
        una.Profesor.localeCompare(otra.Profesor, 'es'),
    );

const contar = (lecciones: Leccion[], buscado: Estado) => lecciones.filter(({ estado }) => estado === buscado).length;

/** Tells how the teachers keep to their timetable. The list is always that of today. */
export function vistaDocentes(tienda: Tienda, ambito: Ambito) {
  const lecciones = fechasDe(tienda, ambito).flatMap((fecha) => empezadas(tienda, ambito, fecha));
  const sinDar = contar(lecciones, 'PENDIENTE_AHORA') + contar(lecciones, 'NO_IMPARTIDA');
  return {
    cumplimientoPct: lecciones.length ? Math.round(100 * (1 - sinDar / lecciones.length)) : null,
    clasesEnCurso: contar(lecciones, 'EN_CURSO'),
    clasesPendientesAhora: contar(lecciones, 'PENDIENTE_AHORA'),
    clasesNoImpartidas: contar(lecciones, 'NO_IMPARTIDA'),
    clases: clasesDeHoy(tienda, ambito),
  };
}

export function vistaJefeDocentes(tienda: Tienda, ambito: Ambito) {
  const { clasesEnCurso, clasesPendientesAhora, clasesNoImpartidas, clases } = vistaDocentes(tienda, ambito);
  const programadas = fechasDe(tienda, ambito).flatMap((fecha) => leccionesDe(tienda, ambito, fecha));
  return {
    resumen: {
      totalClases: programadas.length,
      enCurso: clasesEnCurso,
      retrasos: clasesPendientesAhora,
      noImpartidas: clasesNoImpartidas,
    },
    clases: clases.map((clase) => ({ ...clase, Grupo: claseCompleta(clase) })),
  };
}
