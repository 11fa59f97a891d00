// An assignment goes on in another school year or semester: offices change the last one's instead of writing all of them anew.
import type { Asignacion, HorarioClase } from '../../modelo/horarios';
import { idClase } from '../asistencia/id-de-clase';
import { esDeLaCarga } from '../calificaciones';
import {
  asignar,
  ceder,
  type DatosAsignacion,
  deLaMismaCarga,
  enSuGrado,
  relevoDe,
  seHaDado,
  terminar,
} from '../personas/plantilla';
import { mismaClase, type Tienda } from '../tienda';
import { sinAjuste } from './ajustes';
import { coinciden, demasLecciones, estorban, type Lugar, leccionesDe } from './choques';
import { programar, reprogramar } from './horario';
import { manana, relevarLecciones, retirarLoOcupado, semanaPropia } from './vigencia';

/** Tells whether an assignment gets a later cycle. */
function pasaDeAnio(tienda: Tienda, asignacion: Asignacion, datos: DatosAsignacion): boolean {
  const [suyo, nuevo] = [tienda.cicloDe(asignacion), tienda.cicloDe(datos)];
  return suyo !== undefined && suyo.Fecha_Inicio < (nuevo?.Fecha_Inicio ?? '');
}

/** Tells whether the class of an assignment has gone up: offices move it and change its assignments on the same day. */
const haSubido = (tienda: Tienda, asignacion: Asignacion): boolean => tienda.haSubido(asignacion, manana(tienda));

/** Lists last year's lessons by which a teacher goes on with what he has in a new one, too, until that gets its own. */
const semanaDeAntes = (tienda: Tienda, nueva: Asignacion): HorarioClase[] =>
  tienda
    .asignacionesDe(nueva.Id_Profesor)
    .filter((una) => esDeLaCarga(una, nueva) && pasaDeAnio(tienda, una, nueva))
    .flatMap((una) => semanaPropia(tienda, una))
    .filter((una) => !tienda.tieneRelevo(una));

/** Lists the lessons whose hour is free for whoever gives them now. */
function lasQueCaben(tienda: Tienda, semana: HorarioClase[], nueva: Asignacion): HorarioClase[] {
  const conserva = tienda
    .asignacionesDe(nueva.Id_Profesor)
    .filter((una) => una !== nueva && una.Periodo_Escolar === nueva.Periodo_Escolar && !haSubido(tienda, una))
    .flatMap((carga) => semanaDeAntes(tienda, carga).map((lugar) => ({ carga, lugar })));
  const otras = [...demasLecciones(tienda, nueva), ...conserva];
  return semana.filter((lugar) => !estorban(otras, { carga: nueva, lugar }));
}

/** Plans lessons again for whoever gives them now. Gives those whose hour is taken. */
function repetir(tienda: Tienda, semana: HorarioClase[], carga?: Asignacion): HorarioClase[] {
  if (!carga) return [];
  const caben = lasQueCaben(tienda, semana, carga);
  const lecciones = caben.map(({ Dia_Semana, Hora_Inicio, Hora_Fin, Aula }) => ({
    carga,
    lugar: { Dia_Semana, Hora_Inicio, Hora_Fin, Aula },
    nombre: Dia_Semana,
  }));
  programar(tienda, lecciones, carga.Periodo_Escolar);
  return semana.filter((una) => !caben.includes(una));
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

/**
 * Gives a subject to groups as new. Gives the lessons that find their hour taken, also of those by which its teacher goes
 * on from last year: there only by a week that has come along, for the office knows what it has planned anew.
 */
export function darDeNuevo(tienda: Tienda, datos: DatosAsignacion, grupos: readonly string[]): HorarioClase[] {
  const sinLugar = asignar(tienda, datos, grupos);
  const nuevas = deLaMismaCarga(tienda, datos).filter(({ Id_Grupo }) => grupos.includes(Id_Grupo));
  return [
    ...sinLugar,
    ...nuevas.flatMap((nueva) => {
      const deAntes = demasLecciones(tienda, nueva).filter(({ carga }) => carga.Continua);
      return semanaDeAntes(tienda, nueva).filter((lugar) => estorban(deAntes, { carga: nueva, lugar }));
    }),
  ];
}

/** Finds what was made from an assignment for the same grade and group in another cycle. */
const continuacionDe = (tienda: Tienda, anterior: Asignacion, { Periodo_Escolar, Id_Grado }: DatosAsignacion) =>
  [...tienda.asignaciones.values()].find(
    (una) =>
      una.Activo &&
      una.Continua === anterior.Id_Asignacion &&
      una.Id_Grupo === anterior.Id_Grupo &&
      una.Id_Grado === Id_Grado &&
      una.Periodo_Escolar === Periodo_Escolar,
  );

/** Makes an assignment again for a later cycle, with its week. It stays as it was in its own. */
function darEnOtroAnio(tienda: Tienda, asignacion: Asignacion, datos: DatosAsignacion, grupos: readonly string[]) {
  const deAntes = deLaMismaCarga(tienda, asignacion);
  return grupos.flatMap((grupo) => {
    const anterior = deAntes.find(({ Id_Grupo }) => Id_Grupo === grupo);
    const yaPasada = anterior && continuacionDe(tienda, anterior, datos);
    if (yaPasada) return cambiarAsignacion(tienda, yaPasada, datos, [grupo]);
    const laTiene = () => deLaMismaCarga(tienda, datos).find(({ Id_Grupo }) => Id_Grupo === grupo);
    const yaLaTenia = laTiene() !== undefined;
    const sinLugar = asignar(tienda, datos, [grupo]);
    const nueva = laTiene();
    if (!anterior || yaLaTenia || !nueva) return sinLugar;
    nueva.Continua = anterior.Id_Asignacion;
    return [...sinLugar, ...repetir(tienda, semanaPropia(tienda, anterior).map(sinAjuste), nueva)];
  });
}

/** Closes today's roll of a lesson again while it is empty: its teacher may have read there that the students are others. */
function soltarLista(tienda: Tienda, { Id_Horario_Clase }: HorarioClase): void {
  const id = idClase(Id_Horario_Clase, tienda.reloj.hoy());
  if (!tienda.marcas.get(id)?.size) tienda.leccionesDadas.delete(id);
}

/**
 * Has the week of an assignment go on with the class that its teacher has instead, but for hours at which that one has
 * something else. Where it has the subject already, only those come that were its own before: it was a mistake. A
 * colleague goes on with those that stay, or they rest. Gives the ones that nobody has.
 */
function mudarSemana(tienda: Tienda, anterior: Asignacion, nueva?: Asignacion): HorarioClase[] {
  if (!nueva) return [];
  const fueSuya = ({ Id_Horario_Clase }: HorarioClase) =>
    tienda.decisionesDe(Id_Horario_Clase).some((una) => esDeLaCarga(tienda.asignacionDe(una), nueva));
  const deSuClase = [...tienda.asignaciones.values()].filter(
    (una) => una.Activo && una.Periodo_Escolar === nueva.Periodo_Escolar && mismaClase(una, nueva),
  );
  const suyas = deSuClase.flatMap((una) => semanaPropia(tienda, una));
  const yaLaTiene = suyas.some((una) => esDeLaCarga(tienda.asignacionDe(una), nueva));
  const pasan = semanaPropia(tienda, anterior).filter(
    (una) => !suyas.some((suya) => coinciden(suya, una)) && (!yaLaTiene || fueSuya(una)),
  );
  if (haSubido(tienda, anterior)) {
    relevarLecciones(tienda, lasQueCaben(tienda, pasan, nueva), nueva);
    return yaLaTiene ? [] : semanaPropia(tienda, anterior);
  }
  for (const una of pasan) soltarLista(tienda, una);
  nueva.Continua ??= anterior.Continua;
  ceder(tienda, anterior, pasan, nueva);
  const quedan = semanaPropia(tienda, anterior);
  const relevo = relevoDe(tienda, anterior);
  if (!relevo) return quedan;
  ceder(tienda, anterior, quedan, relevo);
  return retirarLoOcupado(tienda, relevo);
}

/** Finds what a teacher has now in the place of what he gave to a group: best the same group. */
const enSuLugar = (tienda: Tienda, { Id_Grupo }: Asignacion, datos: DatosAsignacion, grupos: readonly string[]) => {
  const grupo = grupos.includes(Id_Grupo) ? Id_Grupo : grupos[0];
  return deLaMismaCarga(tienda, datos).find((una) => una.Activo && una.Id_Grupo === grupo);
};

/**
 * Changes an assignment, and with it what the teacher gives of the same to the other groups named. Another teacher,
 * other hours or notes change it where it is. Another subject, grade, shift or group ends it, for rolls and grades stay
 * with their class, and begins one that takes its week along. One that has been given goes on in its own year when it
 * gets a later one, and one whose class has gone up stays as it is. Gives the lessons that find their hour taken.
 */
export function cambiarAsignacion(
  tienda: Tienda,
  asignacion: Asignacion,
  cambios: DatosAsignacion,
  grupos: readonly string[],
): HorarioClase[] {
  const datos = enSuGrado(asignacion, cambios);
  if (datos.Activo && pasaDeAnio(tienda, asignacion, datos) && seHaDado(tienda, asignacion))
    return darEnOtroAnio(tienda, asignacion, datos, grupos);
  const suyas = deLaMismaCarga(tienda, asignacion).filter(
    (una) => una === asignacion || (una.Activo && grupos.includes(una.Id_Grupo)),
  );
  const sigue = (una: Asignacion) =>
    grupos.includes(una.Id_Grupo) &&
    (['Id_Materia', 'Id_Grado', 'Id_Turno'] as const).every((campo) => una[campo] === datos[campo]);
  const dejadas = suyas.filter((una) => !sigue(una));
  for (const una of dejadas) if (!haSubido(tienda, una)) terminar(tienda, una);
  const cedidas = suyas
    .filter((una) => sigue(una) && una.Id_Profesor !== datos.Id_Profesor)
    .filter((una) => tienda.haEmpezado(una) && !tienda.haTerminado(una, manana(tienda)))
    .map((una) => ({ una, semana: semanaDeAntes(tienda, una) }));
  const sinLugar = asignar(tienda, datos, grupos, suyas.filter(sigue));
  return [
    ...sinLugar,
    ...cedidas.flatMap(({ una, semana }) => repetir(tienda, semana, enSuLugar(tienda, una, datos, grupos))),
    ...dejadas.flatMap((una) => mudarSemana(tienda, una, enSuLugar(tienda, una, datos, grupos))),
  ];
}
