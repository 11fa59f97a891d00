import { agrupar } from '../../../src/runtime/agrupar';
import { escribirGrado } from '../../../src/runtime/formato/grado';
import { sumar } from '../../agrupar';
import type { Asignacion } from '../../modelo/horarios';
import type { EntradaAgenda } from '../../modelo/seguimiento';
import { claveDeClase, type Dia, type Profesor } from '../../modelo/tipos';
import { diaSemana, hora, semanaDesde, sumarDias } from '../../reloj';
import { leccionDada } from '../../tienda/asistencia/asistencia';
import { esLaNombrada } from '../../tienda/personas/tutorias';
import type { Tienda } from '../../tienda/tienda';
import { contarMarcas, vistaClaseDelDia, vistaHorario } from '../lecciones';
import { bajo } from '../nombres';
import { porcentaje } from '../recuentos';
import { antecedentes, vistaLista } from './lista';

const DIAS_RECIENTES = 30;

/** Lists the assignments that have lessons: where there are none, nobody is missed or followed up. */
const asignacionesDe = (tienda: Tienda, { Id_Profesor }: Profesor) =>
  tienda.asignacionesDeAhora(Id_Profesor).filter(({ Horas_Semana }) => Horas_Semana > 0);

/** The teacher as the profile shows him. */
export function vistaFichaDocente(tienda: Tienda, profesor: Profesor) {
  const asignaciones = tienda.asignacionesDeAhora(profesor.Id_Profesor);
  const clases = asignaciones.map(claveDeClase);
  return {
    nombre_completo: profesor.Nombre_Completo,
    nro_empleado: profesor.Nro_Empleado,
    estado: profesor.Estado_Prof,
    total_materias: new Set(asignaciones.map(({ Id_Materia }) => Id_Materia)).size,
    total_grupos: new Set(clases).size,
    total_asignaciones: asignaciones.length,
    curp: profesor.CURP,
    fecha_nacimiento: profesor.fecha_nacimiento,
    // Here M is "masculino", where a CURP has H for "hombre" and M for "mujer".
    sexo: { H: 'M', M: 'F', '': '' }[profesor.sexo],
    correo: profesor.Correo,
    telefono: profesor.Telefono,
    domicilio: profesor.domicilio,
  };
}

/** Lists the students of these assignments, each once though he may be in two of them. */
const alumnosDe = (tienda: Tienda, asignaciones: Asignacion[]) =>
  agrupar(asignaciones, claveDeClase).flatMap(([, suyas]) => antecedentes(tienda, suyas));

const horariosDeHoy = (tienda: Tienda, { Id_Profesor }: Profesor) =>
  tienda.horariosDelDia(Id_Profesor, tienda.reloj.hoy());

/** Lists the teacher's lessons of today. */
export const clasesDeHoy = (tienda: Tienda, profesor: Profesor) =>
  horariosDeHoy(tienda, profesor).map((horario) => vistaClaseDelDia(tienda, horario, tienda.reloj.hoy()));

/** Counts the marks of the teacher's lessons on one day. */
function contarDia(tienda: Tienda, { Id_Profesor }: Profesor, fecha: Dia) {
  const cuentas = tienda.horariosDelDia(Id_Profesor, fecha).map((horario) => contarMarcas(tienda, horario, fecha));
  const marcados = sumar(cuentas, ({ total }) => total);
  return { fecha, marcados, asistieron: marcados - sumar(cuentas, ({ ausentes }) => ausentes) };
}

export function vistaMetas(tienda: Tienda, profesor: Profesor) {
  const hoy = tienda.reloj.hoy();
  const ahora = hora(tienda.reloj.ahora());
  const clases = clasesDeHoy(tienda, profesor);
  const dias = Array.from({ length: DIAS_RECIENTES }, (_, lugar) => sumarDias(hoy, lugar - DIAS_RECIENTES))
    .map((fecha) => contarDia(tienda, profesor, fecha))
    .filter(({ marcados }) => marcados > 0);
  const conocidos = alumnosDe(tienda, asignacionesDe(tienda, profesor));
  const enRiesgo = conocidos.filter(({ vista }) => vista.riesgo_sep80 || vista.nivel_riesgo_ews === 'CRITICO');
  return {
    resumen: {
      Total_Clases_Hoy: clases.length,
      Clases_Completadas_Hoy: clases.filter(({ estadoClase }) => estadoClase === 'FINALIZADA').length,
      Promedio_Asistencia: porcentaje(
        sumar(dias, ({ asistieron }) => asistieron),
        sumar(dias, ({ marcados }) => marcados),
      ),
      Total_Alumnos: conocidos.length,
      Alumnos_Fuera_Aula: alumnosFuera(tienda, profesor),
    },
    proximaClase: clases.find(({ Hora_Fin }) => Hora_Fin > ahora) ?? null,
    alumnosRiesgo: enRiesgo.map(({ vista }) => vista),
    tendencia7Dias: dias
      .slice(-7)
      .map(({ fecha, asistieron, marcados }) => ({ fecha, porcentaje: porcentaje(asistieron, marcados) })),
  };
}

/** Counts who is out of the room now. A pass ends with its lesson. */
function alumnosFuera(tienda: Tienda, profesor: Profesor): number {
  const hoy = tienda.reloj.hoy();
  return horariosDeHoy(tienda, profesor)
    .filter((horario) => leccionDada(tienda, horario, hoy)?.clase_cerrada === false)
    .reduce((suma, horario) => suma + contarMarcas(tienda, horario, hoy).enPausa, 0);
}

export function vistaEstadisticas(tienda: Tienda, profesor: Profesor) {
  const { resumen } = vistaMetas(tienda, profesor);
  return {
    clasesHoy: resumen.Total_Clases_Hoy,
    clasesCompletadas: resumen.Clases_Completadas_Hoy,
    promedioAsistencia: resumen.Promedio_Asistencia,
    totalAlumnos: resumen.Total_Alumnos,
  };
}

/** Lists the students whom the teacher has in one group, whatever he gives them there. */
export function vistaGrupo(tienda: Tienda, profesor: Profesor, idGrupo: string, idGrado = '') {
  const suyas = tienda
    .asignacionesDeAhora(profesor.Id_Profesor)
    .filter((una) => esLaNombrada(una, idGrupo) && (!idGrado || una.Id_Grado.trim() === idGrado));
  return alumnosDe(tienda, suyas).map(({ alumno, vista }) => ({
    ...vista,
    ...bajo(alumno.Nombre_Completo, 'Nombre_Completo', 'Nombre_Alu'),
    ...bajo(alumno.CURP, 'CURP_Alu', 'Curp'),
    ...bajo(alumno.Correo_Alu, 'Correo_Alu', 'correo'),
    ...bajo(alumno.Telefono_Alu, 'Telefono_Alu', 'telefono'),
    Nombre_Grupo: `${escribirGrado(alumno.Id_Grado)} ${alumno.Id_Grupo}`,
  }));
}

/** Packs everything that a teacher's phone needs for a week without a network. */
export function vistaPaquete(tienda: Tienda, profesor: Profesor) {
  const hoy = tienda.reloj.hoy();
  const semana = semanaDesde(hoy);
  const horarios = tienda.horariosDe(profesor.Id_Profesor);
  const conocidos = new Map(
    asignacionesDe(tienda, profesor).map((una) => [una.Id_Asignacion, antecedentes(tienda, [una])]),
  );
  const alumnosPorClase = horarios.map((horario) => {
    const fecha = semana.find((dia) => diaSemana(dia) === horario.Dia_Semana) ?? hoy;
    return [horario.Id_Horario_Clase, vistaLista(tienda, horario, fecha, conocidos.get(horario.Id_Asignacion))];
  });
  const grupos = new Set(asignacionesDe(tienda, profesor).map(claveDeClase));
  return {
    horario_semanal: horarios.map((horario) => vistaHorario(tienda, horario)),
    clases_hoy: clasesDeHoy(tienda, profesor),
    alumnos_por_clase: Object.fromEntries(alumnosPorClase),
    alumnos_por_grupo: Object.fromEntries([...grupos].map((grupo) => [grupo, vistaGrupo(tienda, profesor, grupo)])),
    total_clases_semana: horarios.length,
    total_alumnos: new Set([...conocidos.values()].flat().map(({ alumno }) => alumno)).size,
  };
}

export const vistaEntrada = ({ Id_Evento, Titulo, Descripcion, Fecha_Inicio, Fecha_Fin, Color }: EntradaAgenda) => ({
  ...bajo(Id_Evento, 'Id_Evento', 'id'),
  ...bajo(Titulo, 'Titulo', 'titulo'),
  ...bajo(Descripcion, 'Descripcion', 'descripcion'),
  ...bajo(Fecha_Inicio, 'Fecha_Inicio', 'fecha_inicio'),
  ...bajo(Color, 'Color', 'color'),
  Fecha_Fin,
});
