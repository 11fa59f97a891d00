// The teaching staff: who teaches at the school, and what to whom.
import type { Asignacion, HorarioClase } from '../../modelo/horarios';
import type { Profesor } from '../../modelo/tipos';
import { masTarde } from '../../reloj';
import { Rechazo } from '../../respuestas';
import { anunciarHorario } from '../asistencia/anuncios';
import { esDeLaCarga } from '../calificaciones';
import { coinciden, leccionesDe } from '../horarios/choques';
import { ahora, manana, pasarLecciones, retirarLoOcupado, semanaPropia } from '../horarios/vigencia';
import type { Tienda } from '../tienda';
import { abrirCuenta, corregirPersona } from './cuentas';
import { enPartes } from './nombre-de-lista';
import { dejarGrupo, tutoriasDe } from './tutorias';

export type DatosProfesor = Pick<Profesor, 'Nombre_Completo' | 'Nro_Empleado' | 'Telefono' | 'Correo' | 'CURP' | 'RFC'>;

const PARA_ENTRAR = {
  Nro_Empleado: 'El número de empleado',
  CURP: 'La CURP',
  Correo: 'El correo',
} as const;

/** Refuses sign-in data that somebody else has. A telephone may be the school's, or a couple's. */
function exigirUnico(tienda: Tienda, datos: DatosProfesor, propio?: Profesor) {
  for (const [campo, que] of Object.entries(PARA_ENTRAR) as [keyof typeof PARA_ENTRAR, string][]) {
    const { persona: otro } = tienda.cuentaDe(datos[campo], 'profesor') ?? {};
    if (otro && otro !== propio)
      throw new Rechazo('CONFLICTO', `${que} ${datos[campo]} es de ${(otro as Profesor).Nombre_Completo}.`);
  }
}

export function nombrar(Nombre_Completo: string): Pick<Profesor, 'Nombre_Completo' | 'Nombre' | 'Apellido_Paterno'> {
  const { Nombre, ApPaterno } = enPartes(Nombre_Completo);
  return { Nombre_Completo, Nombre, Apellido_Paterno: ApPaterno };
}

export function registrarProfesor(tienda: Tienda, datos: DatosProfesor): Profesor {
  exigirUnico(tienda, datos);
  const profesor: Profesor = {
    ...datos,
    ...nombrar(datos.Nombre_Completo),
    Id_Profesor: `P${tienda.nuevoId()}`,
    Estado_Prof: 'Activo',
    sexo: '',
    fecha_nacimiento: '',
    domicilio: '',
  };
  tienda.profesores.set(profesor.Id_Profesor, profesor);
  tienda.enVivo.add(profesor.Id_Profesor);
  abrirCuenta(tienda, { portal: 'profesor', persona: profesor }, profesor.Id_Profesor, { usuario: datos.Nro_Empleado });
  return profesor;
}

export function corregirProfesor(tienda: Tienda, profesor: Profesor, datos: DatosProfesor, sigue: boolean): void {
  // The record of who has left may name what the successor has now.
  if (sigue || profesor.Estado_Prof === 'Activo') exigirUnico(tienda, datos, profesor);
  if (sigue) profesor.Estado_Prof = 'Activo';
  else darDeBaja(tienda, profesor);
  corregirPersona(tienda, profesor, { ...datos, ...nombrar(datos.Nombre_Completo) });
}

/** Lets a teacher work here again, unless a successor has meanwhile got what he signs in with. */
export function reactivar(tienda: Tienda, profesor: Profesor): void {
  exigirUnico(tienda, profesor, profesor);
  profesor.Estado_Prof = 'Activo';
}

/**
 * Ends a teacher's work here: the account no longer opens, and his groups need another tutor. No class is left without
 * a teacher.
 */
export function darDeBaja(tienda: Tienda, profesor: Profesor): void {
  const suyas = tienda.asignacionesDe(profesor.Id_Profesor);
  const activas = suyas.filter((una) => !tienda.haTerminado(una, manana(tienda))).length;
  if (activas)
    throw new Rechazo(
      'CONFLICTO',
      `${profesor.Nombre_Completo} tiene ${activas} asignaciones activas. Desactívalas o dáselas a otro docente.`,
      { code: 'HAS_CLASSES' },
    );
  for (const una of suyas) terminar(tienda, una);
  for (const { Id_Asignacion } of tutoriasDe(tienda, profesor)) dejarGrupo(tienda, profesor, Id_Asignacion);
  profesor.Estado_Prof = 'Inactivo';
}

const DE_LA_CLASE = ['Id_Materia', 'Id_Grado', 'Id_Turno', 'Periodo_Escolar'] as const;
const CARGA = ['Id_Profesor', ...DE_LA_CLASE] as const;

type Carga = Pick<Asignacion, (typeof CARGA)[number]>;
export type DatosAsignacion = Carga & Pick<Asignacion, 'Horas_Semana' | 'Activo' | 'Observaciones'>;

/** Lists what the teacher gives of this subject in the shift and the cycle, one record for each group. */
export const deLaMismaCarga = (tienda: Tienda, carga: Carga) =>
  [...tienda.asignaciones.values()].filter((una) => CARGA.every((campo) => una[campo] === carga[campo]));

/** Lists by whom a group has, or has had, this subject in the cycle. */
const delGrupo = (tienda: Tienda, datos: Carga, grupo: string): Asignacion[] =>
  [...tienda.asignaciones.values()].filter(
    (una) => una.Id_Grupo === grupo && DE_LA_CLASE.every((campo) => una[campo] === datos[campo]),
  );

/**
 * Finds what a group has had of this subject in the cycle, where nobody gives it now: the last that has a timetable.
 */
function sinDocente(tienda: Tienda, datos: DatosAsignacion, grupo: string): Asignacion | undefined {
  const suyas = delGrupo(tienda, datos, grupo);
  if (!datos.Activo || suyas.some(({ Activo }) => Activo)) return undefined;
  suyas.sort((una, otra) => (una.Termino ?? '').localeCompare(otra.Termino ?? ''));
  return suyas.findLast((una) => semanaPropia(tienda, una).length) ?? suyas.at(-1);
}

/** Ends an assignment: its lessons rest from now on, and whoever had them hears of it. */
export function terminar(tienda: Tienda, asignacion: Asignacion): void {
  if (!asignacion.Activo) return;
  Object.assign(asignacion, { Activo: false, Termino: ahora(tienda) });
  tienda.alCambiarLecciones();
  anunciarHorario(tienda, asignacion, asignacion.Id_Profesor);
}

/**
 * Tells whether an assignment has had lessons, or graded work in its year: schools grade some subjects that have no
 * hour.
 */
export const seHaDado = (tienda: Tienda, asignacion: Asignacion): boolean =>
  [...tienda.horariosClase.values()].some(
    ({ Id_Asignacion, Desde }) =>
      Id_Asignacion === asignacion.Id_Asignacion &&
      masTarde(tienda.cicloDe(asignacion)?.Fecha_Inicio ?? '', Desde) < tienda.reloj.hoy(),
  ) ||
  [...tienda.leccionesDadas.values()].some(({ horario }) => horario.Id_Asignacion === asignacion.Id_Asignacion) ||
  [...tienda.actividades.values()].some(
    (una) =>
      esDeLaCarga(una, asignacion) &&
      tienda.periodos.find(({ Id_Periodo }) => Id_Periodo === una.Id_Periodo)?.Id_Ciclo === asignacion.Periodo_Escolar,
  );

/**
 * Ends an assignment whose lessons go on with another one. Where nothing was ever given of it, it was a mistake, and is
 * gone.
 */
export function ceder(tienda: Tienda, anterior: Asignacion, lecciones: HorarioClase[], nueva: Asignacion): void {
  pasarLecciones(tienda, lecciones, nueva);
  terminar(tienda, anterior);
  if (semanaPropia(tienda, anterior).length || seHaDado(tienda, anterior)) return;
  for (const [clave, una] of tienda.horariosClase)
    if (una.Id_Asignacion === anterior.Id_Asignacion)
      tienda.horariosClase.set(clave, { ...una, Id_Asignacion: nueva.Id_Asignacion });
  tienda.asignaciones.delete(anterior.Id_Asignacion);
}

/** Lists who gave a class away. Who did so before its year began never had it. */
function quienesLaDieron(tienda: Tienda, { Id_Profesor }: Carga, anterior?: Asignacion): Asignacion['Anteriores'] {
  if (!anterior || anterior.Id_Profesor === Id_Profesor) return anterior?.Anteriores;
  const { Anteriores = [], Id_Profesor: suyo, Termino = ahora(tienda) } = anterior;
  const [hasta = '', aLas = ''] = Termino.split('T');
  const { Fecha_Inicio = '' } = tienda.cicloDe(anterior) ?? {};
  const nadieMas = hasta < tienda.reloj.hoy(); // that day's lessons were all his
  return hasta < Fecha_Inicio
    ? Anteriores
    : [...Anteriores, { Id_Profesor: suyo, hasta, aLas: nadieMas ? '24:00' : aLas }];
}

/** Gives the lessons that don't come back with an assignment that is made again. */
function guardar(
  tienda: Tienda,
  datos: DatosAsignacion,
  Id_Grupo: string,
  anterior?: Asignacion,
): readonly HorarioClase[] {
  const { Termino, Pausas = [] } = anterior ?? {};
  const sigueTerminada = Termino !== undefined && !datos.Activo;
  const regresa = Termino !== undefined && datos.Activo;
  const profesores = [datos.Id_Profesor, anterior?.Id_Profesor ?? ''];
  const Id_Asignacion = anterior?.Id_Asignacion ?? `A${tienda.nuevoId()}`;
  const asignacion: Asignacion = Object.assign(anterior ?? {}, datos, {
    Id_Asignacion,
    Anteriores: quienesLaDieron(tienda, datos, anterior),
    Id_Grupo,
    Activo: !sigueTerminada,
    Termino: sigueTerminada ? Termino : undefined,
    Pausas: regresa && Termino < tienda.reloj.hoy() ? [...Pausas, { desde: Termino, hasta: ahora(tienda) }] : Pausas,
  });
  tienda.asignaciones.set(Id_Asignacion, asignacion);
  tienda.alCambiarLecciones();
  const sinLugar = regresa ? retirarLoOcupado(tienda, asignacion) : [];
  if (!datos.Activo) desactivar(tienda, asignacion);
  anunciarHorario(tienda, asignacion, ...profesores);
  return sinLugar;
}

/**
 * Gives a subject to groups. One that has it already keeps its record, with the new data in it, and so does one whose
 * teacher has left: its lessons go on. Of two records the one with more lessons stays, and gets the
 * other's. Gives the lessons that find their hour taken, where it is given again.
 */
export function asignar(
  tienda: Tienda,
  datos: DatosAsignacion,
  grupos: readonly string[],
  anteriores: readonly Asignacion[] = [],
): HorarioClase[] {
  const lecciones = leccionesDe(tienda);
  const cuantas = (una: Asignacion) => lecciones.filter(({ carga }) => carga === una).length;
  const suyas = deLaMismaCarga(tienda, datos).filter(({ Id_Grupo }) => grupos.includes(Id_Grupo));
  const conocidas = [...suyas, ...anteriores].sort((una, otra) => cuantas(otra) - cuantas(una));
  const siguen = grupos.map((grupo) => {
    const conocida = conocidas.find(({ Id_Grupo }) => Id_Grupo === grupo);
    return conocida?.Activo ? conocida : (sinDocente(tienda, datos, grupo) ?? conocida);
  });
  for (const una of conocidas) {
    if (siguen.includes(una)) continue;
    const sigue = siguen[grupos.indexOf(una.Id_Grupo)];
    if (sigue) ceder(tienda, una, semanaPropia(tienda, una), sigue);
  }
  return grupos.flatMap((grupo, lugar) => guardar(tienda, datos, grupo, siguen[lugar]));
}

/** The same subject stays in its grade. */
export const enSuGrado = ({ Id_Materia, Id_Grado }: Asignacion, datos: DatosAsignacion): DatosAsignacion =>
  datos.Id_Materia === Id_Materia ? { ...datos, Id_Grado } : datos;

/**
 * Finds who goes on with the lessons of an assignment that ends: a colleague who has none of that class yet, or else
 * one who is free at their hours.
 */
export function relevoDe(tienda: Tienda, asignacion: Asignacion): Asignacion | undefined {
  const suyas = semanaPropia(tienda, asignacion);
  if (!suyas.length) return undefined;
  const colegas = delGrupo(tienda, asignacion, asignacion.Id_Grupo).filter((una) => una.Activo && una !== asignacion);
  const lecciones = leccionesDe(tienda);
  const estaLibre = ({ Id_Profesor }: Asignacion) =>
    !lecciones.some(
      ({ carga, lugar }) => carga.Id_Profesor === Id_Profesor && suyas.some((suya) => coinciden(suya, lugar)),
    );
  return colegas.find((una) => !lecciones.some(({ carga }) => carga === una)) ?? colegas.find(estaLibre);
}

/**
 * Ends an assignment as the office wishes. Who gives the class the subject, too, goes on with its lessons. That of a class
 * which has gone up is over for the office already, and its teacher still looks for its grades.
 */
export function desactivar(tienda: Tienda, asignacion: Asignacion): void {
  if (!asignacion.Activo || tienda.haSubido(asignacion, manana(tienda))) return;
  const relevo = relevoDe(tienda, asignacion);
  if (!relevo) {
    terminar(tienda, asignacion);
    return;
  }
  const { Id_Profesor, Observaciones } = relevo;
  const lecciones = [asignacion, relevo].flatMap((una) => semanaPropia(tienda, una));
  const Horas_Semana = Math.max(asignacion.Horas_Semana, lecciones.length);
  const datos = { ...asignacion, Id_Profesor, Observaciones, Horas_Semana };
  asignar(tienda, datos, [asignacion.Id_Grupo], [asignacion]);
}
