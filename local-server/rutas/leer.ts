import { normalizarTextoBusqueda } from '../../src/runtime/formato/busqueda';
import type { DeProfesor, DeTutor } from '../acceso/cuentas';
import { equipoDe, tokenDe } from '../acceso/identidad';
import type { Escuela, Peticion } from '../area';
import type { Calificacion } from '../modelo/calificaciones';
import type { HorarioClase, Periodo } from '../modelo/horarios';
import type { Alumno, Clase, Dia, Momento, Profesor, Situacion } from '../modelo/tipos';
import { dia, fechaDe, sumarDias } from '../reloj';
import { Rechazo } from '../respuestas';
import { type Captura, captura } from '../tienda/asistencia/capturas';
import { cargasCalificadas, claseCalificada } from '../tienda/calificaciones';
import type { Escrito } from '../tienda/escritos';
import { clasesDelDocente } from '../tienda/personas/tutorias';
import { mismaClase, type Tienda } from '../tienda/tienda';

/** Refuses what can never be right: the phones drop such a capture for good. */
export const imposible = (mensaje: string) => new Rechazo('DATOS_INVALIDOS', mensaje, {}, 422);

/** Reads an id. Requests bring it as a number or as text, at times with blanks around it. */
export const idDe = (valor: unknown) => Number(String(valor ?? '').trim() || Number.NaN);

export const textoDe = (valor: unknown, siFalta = '') => String(valor ?? '').trim() || siFalta;

/** Reads the records of a list. Whatever else stands in it has no fields. */
export const filasDe = (valor: unknown): Record<string, unknown>[] =>
  Array.isArray(valor) ? valor.map((uno) => (typeof uno === 'object' && uno) || {}) : [];

/** Finds a code as the table has it, with the blanks of old databases or without. */
export const codigoEn = (tabla: ReadonlyMap<string, unknown>, valor: unknown): string | undefined =>
  [...tabla.keys()].find((codigo) => codigo.trim() === textoDe(valor));

/** Finds the code of what people name by its code or, as their lists do, by its name. */
export const codigoDe = <Uno>(
  tabla: ReadonlyMap<string, Uno>,
  nombreDe: (uno: Uno) => string,
  escrito: unknown,
): string | undefined =>
  codigoEn(tabla, escrito) ??
  [...tabla].find(([, uno]) => normalizarTextoBusqueda(nombreDe(uno)) === normalizarTextoBusqueda(escrito))?.[0];

export const porCodigo = <Uno>(tabla: ReadonlyMap<string, Uno>, valor: unknown): Uno | undefined =>
  tabla.get(codigoEn(tabla, valor) ?? '');

export const esCorreo = (valor: string) => /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(valor);
export const esHora = (valor: string) => /^([01]\d|2[0-3]):[0-5]\d$/.test(valor);

/** Tells whether the calendar has this day. */
export const esDia = (valor: string): boolean => /^\d{4}-\d\d-\d\d$/.test(valor) && dia(fechaDe(valor)) === valor;

/** Refuses what somebody filled in, where it does not serve. */
export function exigir(condicion: unknown, mensaje: string): asserts condicion {
  if (!condicion) throw new Rechazo('DATOS_INVALIDOS', mensaje);
}

/** Refuses what breaks a rule of the school. People are told which, and may try again. */
export function exigirRegla(condicion: unknown, mensaje: string): asserts condicion {
  if (!condicion) throw new Rechazo('CONFLICTO', mensaje);
}

export function leerAlumno(tienda: Tienda, valor: unknown): Alumno {
  const alumno = tienda.alumnos.get(idDe(valor)) ?? tienda.alumnoConControl(textoDe(valor));
  if (!alumno) throw imposible('El alumno no existe en el plantel.');
  return alumno;
}

/** Finds a child of the guardian who asks; without an id the school chooses. */
export function leerHijo(tienda: Tienda, { persona }: DeTutor, valor?: unknown): Alumno {
  const hijos = tienda.hijosDe(persona.Id);
  const hijo = textoDe(valor) ? hijos.find(({ Id_Alumnado }) => Id_Alumnado === idDe(valor)) : hijos[0];
  if (hijo) return hijo;
  throw new Rechazo(
    'SIN_PERMISO',
    hijos.length
      ? 'El alumno no está vinculado a tu cuenta.'
      : 'Tu cuenta no tiene alumnos vinculados. Si es un error, avisa en la escuela.',
  );
}

const NO_ES_SUYO = 'El alumno no está en tus grupos.';

/** Finds a student whom the teacher who asks has in class or looks after as a tutor, or did so on the day named. */
export function leerAlumnoPropio(
  tienda: Tienda,
  { persona }: DeProfesor,
  valor: unknown,
  fecha = tienda.reloj.hoy(),
): Alumno {
  const alumno = leerAlumno(tienda, valor);
  const suyas = [alumno, tienda.situacionEn(alumno, fecha)];
  const deEseDia = tienda.horariosDelDia(persona.Id_Profesor, fecha).map((una) => tienda.asignacionDe(una));
  const deAntes = fecha < tienda.reloj.hoy() ? tienda.asignacionesDe(persona.Id_Profesor, fecha) : [];
  const grupos = [...clasesDelDocente(tienda, persona), ...deAntes, ...deEseDia];
  if (!grupos.some((grupo) => suyas.some((suya) => mismaClase(suya, grupo)))) throw imposible(NO_ES_SUYO);
  return alumno;
}

const clasesDeMateria = (
  tienda: Tienda,
  { persona }: DeProfesor,
  idMateria: string,
  periodo?: Periodo,
  escrita?: Dia,
) =>
  (periodo
    ? cargasCalificadas(tienda, persona.Id_Profesor, periodo, escrita)
    : tienda.asignacionesDe(persona.Id_Profesor)
  ).filter(({ Id_Materia }) => Id_Materia === idMateria);

export function exigirMateria(...cual: Parameters<typeof clasesDeMateria>): void {
  if (!clasesDeMateria(...cual).length) throw new Rechazo('SIN_PERMISO', 'No das esta materia.');
}

/**
 * Finds the student of a grade. Only who teaches him the subject in that period, or did so when he wrote it, may give
 * it.
 */
export function leerCalificado(
  tienda: Tienda,
  quien: DeProfesor,
  { Id_Materia, Id_Periodo }: Pick<Calificacion, 'Id_Materia' | 'Id_Periodo'>,
  fila: Record<string, unknown>,
  { capturada }: Captura,
): Alumno {
  const alumno = leerAlumno(tienda, fila.idAlumnado);
  const periodo = tienda.periodos.find((uno) => uno.Id_Periodo === Id_Periodo);
  const suya = periodo ? claseCalificada(tienda, alumno, periodo) : alumno;
  const clases = clasesDeMateria(tienda, quien, Id_Materia, periodo, dia(new Date(capturada)));
  if (!clases.some((clase) => mismaClase(suya, clase))) throw imposible(NO_ES_SUYO);
  return alumno;
}

/** Finds a teacher by the record's id or by the employee number. */
export function leerProfesor(tienda: Tienda, valor: unknown): Profesor {
  const clave = textoDe(valor).toUpperCase();
  const profesor = [...tienda.profesores.values()].find(({ Id_Profesor, Nro_Empleado }) =>
    [Id_Profesor, Nro_Empleado].some((suya) => suya.trim().toUpperCase() === clave),
  );
  exigir(profesor, `Ningún docente tiene la clave ${clave || 'indicada'}.`);
  return profesor;
}

/** Reads the grades that a request brings, one for each student. */
export function leerNotas({ calificaciones }: Record<string, unknown>): Record<string, unknown>[] {
  if (!Array.isArray(calificaciones)) throw imposible('No hay calificaciones por guardar.');
  return filasDe(calificaciones);
}

const CLASE = { grado: 'Id_Grado', grupo: 'Id_Grupo', turno: 'Id_Turno' } as const;

/** Tells who is of the grade, group and shift by which a staff list is filtered; what it leaves out counts as any. */
export function deLaClasePedida(
  filtros: Record<string, string | undefined>,
): (suya: Pick<Situacion, keyof Clase>) => boolean {
  const buscados = Object.entries(CLASE).flatMap(([filtro, campo]) => {
    const codigo = textoDe(filtros[filtro]);
    return codigo ? [{ campo, codigo }] : [];
  });
  return (suya) => buscados.every(({ campo, codigo }) => textoDe(suya[campo]) === codigo);
}

/**
 * Lists the students who pass a staff list's filters. Given the days of a report, those who did so on one of them, else
 * those who do now.
 */
export function leerAlumnos(
  tienda: Tienda,
  filtros: Record<string, string | undefined> = {},
  dias: Dia[] = [],
): Alumno[] {
  const esPedido = deLaClasePedida(filtros);
  const [desde = tienda.reloj.hoy(), hasta = desde] = [dias[0], dias.at(-1)];
  return [...tienda.alumnos.values()].filter((alumno) =>
    tienda.situacionesEntre(alumno, desde, hasta).some((una) => una.Estado_Alu === 'Activo' && esPedido(una)),
  );
}

/**
 * Finds a lesson of the teacher who asks, as it was on that day. What has waited on a phone since `espero` counts though
 * the lesson was moved or taken off the timetable meanwhile. With `quitada` it may be gone, or a colleague's by now.
 */
export function leerHorario(
  tienda: Tienda,
  { persona }: DeProfesor,
  valor: unknown,
  { fecha = tienda.reloj.hoy(), espero, quitada = false }: { fecha?: Dia; espero?: Momento; quitada?: boolean } = {},
): HorarioClase {
  const id = idDe(valor);
  const anterior = espero ? tienda.horarioAnterior(id, fecha, espero) : undefined;
  const horario = anterior ?? tienda.horarioEn(id, fecha);
  if (!horario || (horario.Quitada && !quitada)) throw imposible('La clase no existe en el horario.');
  const laTuvo = quitada && tienda.laTuvo(horario, persona.Id_Profesor);
  if (!laTuvo && !tienda.esSuya(horario, persona.Id_Profesor, fecha))
    throw new Rechazo('SIN_PERMISO', 'Esta clase pertenece a otro docente.');
  return horario;
}

/** Reads the day that was filled in, whatever time stands behind it. There may be none. */
export function diaDe(valor: unknown): Dia | null {
  const fecha = textoDe(valor).slice(0, 10);
  exigir(!fecha || esDia(fecha), 'Una de las fechas no es válida.');
  return fecha || null;
}

/** Reads the day asked for; without one, today. */
export function leerFecha(tienda: Tienda, valor: unknown): Dia {
  const fecha = textoDe(valor).slice(0, 10);
  if (!fecha) return tienda.reloj.hoy();
  if (!esDia(fecha)) throw imposible('La fecha no es válida.');
  return fecha;
}

type EnEscuela = Pick<Escuela, 'tienda' | 'sesiones'>;
type Recibida = Pick<Peticion, 'cuerpo' | 'peticion'>;

/** Reads when and on which device a mark was made. The time stands with the mark itself, or with its whole request. */
export const leerCaptura = (
  { tienda, sesiones }: EnEscuela,
  { cuerpo, peticion }: Recibida,
  marca: Record<string, unknown> = {},
): Captura => {
  const enviada = Number(cuerpo.timestamp_envio) || undefined;
  return {
    ...captura(tienda, Number(marca.timestamp_captura ?? cuerpo.timestamp_captura) || undefined, enviada),
    // Not every device has an id, but each has a session of its own. Older apps don't tell their clock.
    equipo: enviada ? (equipoDe(peticion) ?? sesiones.leer(tokenDe(peticion) ?? '')?.sesion) : undefined,
  };
};

/**
 * Tells which data of a student's row were written, and when. The others stand there as they were read. Older app
 * versions name none, and mean all. `nombres` says how the request spells each.
 */
export const leerEscrito = <Dato extends string>(
  escuela: EnEscuela,
  recibida: Recibida,
  fila: Record<string, unknown>,
  nombres: Record<Dato, string>,
): Escrito<Dato> => ({
  datos: (Object.keys(nombres) as Dato[]).filter(
    (dato) => !Array.isArray(fila.escritos) || fila.escritos.includes(nombres[dato]),
  ),
  ...leerCaptura(escuela, recibida, fila),
});

/** Lists the days of the range that the school knows: since its first cycle, up to today. */
export function leerDias(tienda: Tienda, { fechaInicio, fechaFin }: Record<string, string | undefined>): Dia[] {
  const [, desde = ''] = [leerFecha(tienda, fechaInicio), tienda.cicloDeSiembra.Fecha_Inicio].sort();
  const [hasta = ''] = [leerFecha(tienda, fechaFin), tienda.reloj.hoy()].sort();
  const dias: Dia[] = [];
  for (let dia = desde; dia <= hasta; dia = sumarDias(dia, 1)) dias.push(dia);
  return dias;
}
