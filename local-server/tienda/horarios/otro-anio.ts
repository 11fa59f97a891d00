// An assignment goes on in another school year or semester: offices change the last one's instead of writing all of them anew.
import type { Asignacion, HorarioClase } from '../../modelo/horarios';
import { masTarde } from '../../reloj';
import { idClase } from '../asistencia/id-de-clase';
import { esDeLaCarga } from '../calificaciones';
import { asignar, type DatosAsignacion, deLaMismaCarga, enSuGrado, reasignar, terminar } from '../personas/plantilla';
import { mismaClase, type Tienda } from '../tienda';
import { sinAjuste } from './ajustes';
import { type Carga, coinciden, demasLecciones, estorban, type Lugar, leccionesDe } from './choques';
import { programar, reprogramar } from './horario';
import { pasarLecciones, semanaPropia } from './vigencia';

/**
 * Tells whether an assignment has had lessons, or graded work in its year: schools grade some subjects that have no
 * hour.
 */
const seHaDado = (tienda: Tienda, asignacion: Asignacion): boolean =>
  [...tienda.horariosClase.values()].some(
    ({ Id_Asignacion, Desde }) =>
      Id_Asignacion === asignacion.Id_Asignacion &&
      masTarde(tienda.cicloDe(asignacion)?.Fecha_Inicio ?? '', Desde) < tienda.reloj.hoy(),
  ) ||
  [...tienda.actividades.values()].some(
    (una) =>
      esDeLaCarga(una, asignacion) &&
      tienda.periodos.find(({ Id_Periodo }) => Id_Periodo === una.Id_Periodo)?.Id_Ciclo === asignacion.Periodo_Escolar,
  );

/** Tells whether an assignment gets a later cycle. */
function pasaDeAnio(tienda: Tienda, asignacion: Asignacion, datos: DatosAsignacion): boolean {
  const [suyo, nuevo] = [tienda.cicloDe(asignacion), tienda.cicloDe(datos)];
  return suyo !== undefined && suyo.Fecha_Inicio < (nuevo?.Fecha_Inicio ?? '');
}

/** Tells whether an assignment gets other students: those of the next semester, or of another shift. */
const pasaDeClase = (asignacion: Asignacion, datos: DatosAsignacion): boolean =>
  asignacion.Id_Grado !== datos.Id_Grado || asignacion.Id_Turno !== datos.Id_Turno;

/** Plans lessons again for whoever gives them now. Gives those whose hour is taken. */
function repetir(tienda: Tienda, semana: HorarioClase[], carga: DatosAsignacion & Carga): HorarioClase[] {
  const otras = demasLecciones(tienda, carga);
  const estaOcupada = (lugar: HorarioClase) => estorban(otras, { carga, lugar });
  const lecciones = semana
    .filter((una) => !estaOcupada(una))
    .map(({ Dia_Semana, Hora_Inicio, Hora_Fin, Aula }) => ({
      carga,
      lugar: { Dia_Semana, Hora_Inicio, Hora_Fin, Aula },
      nombre: Dia_Semana,
    }));
  programar(tienda, lecciones, carga.Periodo_Escolar);
  return semana.filter(estaOcupada);
}

/** Changes a lesson. One of last year's that gets its class's new assignment has the others of its week go along. */
export function cambiarLeccion(tienda: Tienda, horario: HorarioClase, asignacion: Asignacion, lugar: Lugar): void {
  const anterior = tienda.asignacionDe(horario);
  const pasa =
    tienda.haTerminado(anterior) &&
    !tienda.haTerminado(asignacion) &&
    anterior.Id_Materia === asignacion.Id_Materia &&
    mismaClase(anterior, asignacion);
  const demas = pasa ? leccionesDe(tienda).filter((una) => una.carga === anterior && una.lugar !== horario) : [];
  const semana = demas.map((una) => sinAjuste(una.lugar));
  reprogramar(tienda, horario, asignacion, lugar);
  if (pasa) repetir(tienda, semana, asignacion);
}

/** Finds what was made from an assignment for the same group in another cycle. */
const continuacionDe = (tienda: Tienda, anterior: Asignacion, { Periodo_Escolar }: DatosAsignacion) =>
  [...tienda.asignaciones.values()].find(
    (una) =>
      una.Activo &&
      una.Continua === anterior.Id_Asignacion &&
      una.Id_Grupo === anterior.Id_Grupo &&
      una.Periodo_Escolar === Periodo_Escolar,
  );

/** Makes an assignment again for a later cycle, with its week. It stays as it was in its own. */
function darEnOtroAnio(tienda: Tienda, asignacion: Asignacion, datos: DatosAsignacion, grupos: readonly string[]) {
  const deAntes = deLaMismaCarga(tienda, asignacion).filter(({ Id_Grupo }) => grupos.includes(Id_Grupo));
  const yaPasadas = deAntes.flatMap((una) => continuacionDe(tienda, una, datos) ?? []);
  const yaLasTienen = [...yaPasadas, ...deLaMismaCarga(tienda, datos)].map(({ Id_Grupo }) => Id_Grupo);
  const siguen = deAntes.filter(({ Id_Grupo }) => !yaLasTienen.includes(Id_Grupo));
  const sinLugar = asignar(tienda, datos, grupos, yaPasadas);
  for (const nueva of deLaMismaCarga(tienda, datos))
    nueva.Continua ??= siguen.find(({ Id_Grupo }) => Id_Grupo === nueva.Id_Grupo)?.Id_Asignacion;
  return [
    ...sinLugar,
    ...siguen.flatMap((una) =>
      repetir(tienda, semanaPropia(tienda, una).map(sinAjuste), { ...datos, Id_Grupo: una.Id_Grupo }),
    ),
  ];
}

/** Closes today's roll of a lesson again while it is empty: its teacher may have read there that the students are others. */
function soltarLista(tienda: Tienda, { Id_Horario_Clase }: HorarioClase): void {
  const id = idClase(Id_Horario_Clase, tienda.reloj.hoy());
  if (!tienda.marcas.get(id)?.size) tienda.sesiones.delete(id);
}

/**
 * Has the week of an assignment that has ended go on with other students. Gives the lessons at whose hour these have
 * something else: they rest where they are, for it may have been a mistake.
 */
function pasarSemana(tienda: Tienda, anterior: Asignacion, nueva: Asignacion): HorarioClase[] {
  const suyas = demasLecciones(tienda, nueva).filter(({ carga }) => mismaClase(carga, nueva));
  const semana = semanaPropia(tienda, anterior);
  const ocupadas = semana.filter((lugar) => suyas.some((otra) => coinciden(otra.lugar, lugar)));
  const libres = semana.filter((una) => !ocupadas.includes(una));
  for (const una of libres) soltarLista(tienda, una);
  pasarLecciones(tienda, libres, nueva);
  return ocupadas;
}

/** Ends an assignment, and gives its week to other students, unless the teacher has a timetable with them already. */
function darAOtraClase(tienda: Tienda, asignacion: Asignacion, datos: DatosAsignacion, grupos: readonly string[]) {
  const deAntes = deLaMismaCarga(tienda, asignacion).filter(
    (una) => una === asignacion || (una.Activo && grupos.includes(una.Id_Grupo)),
  );
  const activas = () => deLaMismaCarga(tienda, datos).filter(({ Activo }) => Activo);
  const conHorario = activas().filter((una) => semanaPropia(tienda, una).length);
  for (const una of deAntes) terminar(tienda, una);
  const sinLugar = asignar(tienda, datos, grupos);
  for (const nueva of activas()) {
    const anterior = deAntes.find(({ Id_Grupo }) => Id_Grupo === nueva.Id_Grupo);
    if (!anterior) continue;
    const semana = conHorario.includes(nueva) ? semanaPropia(tienda, anterior) : pasarSemana(tienda, anterior, nueva);
    sinLugar.push(...semana);
  }
  return sinLugar;
}

/**
 * Changes an assignment. One that has been given and gets a later cycle, or other students, stays with the class that it
 * had, whose rolls and grades are its teacher's, and is made again for the new one with its week. Changed once more, it
 * changes the one made from it: the teacher was another. Gives the lessons that find their hour taken.
 */
export function cambiarAsignacion(
  tienda: Tienda,
  asignacion: Asignacion,
  cambios: DatosAsignacion,
  grupos: readonly string[],
): HorarioClase[] {
  const datos = enSuGrado(asignacion, cambios);
  const seConserva = datos.Activo && seHaDado(tienda, asignacion);
  if (seConserva && pasaDeAnio(tienda, asignacion, datos)) return darEnOtroAnio(tienda, asignacion, datos, grupos);
  if (seConserva && pasaDeClase(asignacion, datos)) return darAOtraClase(tienda, asignacion, datos, grupos);
  return reasignar(tienda, asignacion, cambios, grupos);
}
