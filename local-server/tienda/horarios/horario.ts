// The one writer of the week's lessons, for staff and for the teachers themselves.
import type { Asignacion, HorarioClase } from '../../modelo/horarios';
import type { Hora } from '../../modelo/tipos';
import { horaDe, masTarde, minutosDe, sumarDias } from '../../reloj';
import { Rechazo } from '../../respuestas';
import { anunciarHorario } from '../asistencia/anuncios';
import { archivarAviso } from '../avisos/avisos';
import { asignar } from '../personas/plantilla';
import { mismaClase, type Tienda } from '../tienda';
import { ajustar, restaurar, sinAjuste } from './ajustes';
import {
  type Carga,
  type Causa,
  causasDe,
  choquesDe,
  contarChoque,
  demasLecciones,
  type Leccion,
  type Lugar,
  leccionesDe,
  SIN_AULA,
  seCruzan,
} from './choques';
import {
  desdeCuando,
  desdeCuandoCabe,
  estaOcupadoHoy,
  guardarLoDeHoy,
  guardarPasado,
  retirar,
  semanaPropia,
} from './vigencia';

type Contar = (tienda: Tienda, causa: Causa, otra: Leccion) => string;

/** Gives the first reason why a lesson can't be given there, if there is one. */
function motivoContra(tienda: Tienda, leccion: Leccion, otras: Iterable<Leccion>, contar: Contar = contarChoque) {
  const [choque] = Object.entries(choquesDe(leccion, otras)) as [Causa, Leccion][];
  return choque && contar(tienda, ...choque);
}

/**
 * Makes room for a lesson where a cycle is over. Its own class keeps what it has had today; others end theirs where it takes
 * their teacher or their room. Gives those.
 */
function relevar(tienda: Tienda, leccion: Leccion): HorarioClase[] {
  const ceden: HorarioClase[] = [];
  for (const otra of leccionesDe(tienda)) {
    if (!tienda.haTerminado(otra.carga)) continue;
    if (mismaClase(otra.carga, leccion.carga)) guardarLoDeHoy(tienda, otra.carga);
    else if (causasDe(leccion, otra).length) ceden.push(otra.lugar);
  }
  for (const una of ceden) retirar(tienda, una);
  return ceden;
}

/** Keeps for which lesson these have made way. */
function cederA({ Id_Horario_Clase }: HorarioClase, ceden: HorarioClase[]): void {
  for (const una of ceden) una.CedioA = Id_Horario_Clase;
}

const plantelDe = (tienda: Tienda, carga: Carga, { Dia_Semana }: Lugar) =>
  [...tienda.horariosPlantel.values()].find(
    (plantel) => plantel.Dia_Semana === Dia_Semana && mismaClase(plantel, carga),
  )?.Id_Horario ?? 0;

const enSuLugar = (tienda: Tienda, asignacion: Asignacion, lugar: Lugar) => ({
  ...lugar,
  Aula: lugar.Aula || SIN_AULA,
  Id_Asignacion: asignacion.Id_Asignacion,
  Id_Horario: plantelDe(tienda, asignacion, lugar),
});

const MOMENTO = ['Dia_Semana', 'Hora_Inicio', 'Hora_Fin'] as const;

type Puesto = Pick<HorarioClase, 'Id_Asignacion' | (typeof MOMENTO)[number]>;

/** Tells whether two lessons are the same but for the room. */
const esLaMisma = (una: Puesto, otra: Puesto) =>
  una.Id_Asignacion === otra.Id_Asignacion && MOMENTO.every((campo) => una[campo] === otra[campo]);

/** Has an assignment's weekly hours cover its lessons. The office may have given it more of them. */
function sumarHoras(tienda: Tienda, asignacion: Asignacion): void {
  asignacion.Horas_Semana = Math.max(asignacion.Horas_Semana, semanaPropia(tienda, asignacion).length);
}

/** Takes the hour of a lesson that goes, unless there were hours without one. */
function restarHora(tienda: Tienda, asignacion: Asignacion): void {
  if (asignacion.Horas_Semana <= semanaPropia(tienda, asignacion).length) asignacion.Horas_Semana--;
}

/** Finds the lesson that is planned again: best the same one, or else another of the assignment that was taken off. */
function quitadaDe(tienda: Tienda, nuevo: Puesto): HorarioClase | undefined {
  const quitadas = [...tienda.horariosClase].flatMap(([clave, una]) =>
    clave === una.Id_Horario_Clase && una.Hasta && una.Id_Asignacion === nuevo.Id_Asignacion ? una : [],
  );
  return (
    quitadas.find((una) => esLaMisma(una, nuevo)) ??
    quitadas.find(({ Dia_Semana }) => Dia_Semana === nuevo.Dia_Semana) ??
    quitadas[0]
  );
}

/**
 * Plans a lesson again that was taken off: what was given of it is found under its id. On the same day it is as it was, unless
 * something else has been given there.
 */
function volverAPoner(tienda: Tienda, quitada: HorarioClase, nuevo: Puesto, leccion: Leccion): HorarioClase {
  const { Hasta = '' } = quitada;
  delete quitada.CedioA;
  delete quitada.DelAnioPasado;
  if (Hasta < tienda.reloj.hoy() || !esLaMisma(quitada, nuevo) || estaOcupadoHoy(tienda, leccion, quitada))
    guardarPasado(tienda, quitada, masTarde(desdeCuandoCabe(tienda, leccion, quitada), Hasta), Hasta);
  delete quitada.Hasta;
  return Object.assign(quitada, nuevo);
}

/** Brings back what had made way for a lesson that has left its hour: it may have been the wrong one. */
function devolver(tienda: Tienda, { Id_Horario_Clase }: HorarioClase): void {
  const cedieron = [...tienda.horariosClase.values()].filter(({ CedioA }) => CedioA === Id_Horario_Clase);
  for (const lugar of cedieron) {
    const leccion = { carga: tienda.asignacionDe(lugar), lugar };
    if (!motivoContra(tienda, leccion, demasLecciones(tienda, leccion.carga)))
      volverAPoner(tienda, lugar, lugar, leccion);
  }
}

/** Puts a lesson on the timetable: from today on, unless something else is given there today. */
function ponerNueva(tienda: Tienda, nuevo: Omit<HorarioClase, 'Id_Horario_Clase'>, leccion: Leccion): HorarioClase {
  const hoy = tienda.reloj.hoy();
  const nueva: HorarioClase = { ...nuevo, Id_Horario_Clase: tienda.nuevoId(), Desde: hoy };
  tienda.horariosClase.set(nueva.Id_Horario_Clase, nueva);
  tienda.alCambiarLecciones();
  if (estaOcupadoHoy(tienda, leccion, nueva)) nueva.Desde = sumarDias(hoy, 1);
  return nueva;
}

function poner(tienda: Tienda, asignacion: Asignacion, lugar: Lugar): HorarioClase {
  const leccion = { carga: asignacion, lugar };
  const ceden = relevar(tienda, leccion);
  const nuevo = enSuLugar(tienda, asignacion, lugar);
  const quitada = quitadaDe(tienda, nuevo);
  const puesta = quitada ? volverAPoner(tienda, quitada, nuevo, leccion) : ponerNueva(tienda, nuevo, leccion);
  cederA(puesta, ceden);
  sumarHoras(tienda, asignacion);
  return puesta;
}

/** Joins a lesson with what it was right before, where that is the same: who moved it has moved it back. */
function unirConSuPasado(tienda: Tienda, horario: HorarioClase): void {
  for (const [clave, pasado] of tienda.horariosClase) {
    const esSuyo = pasado !== horario && pasado.Id_Horario_Clase === horario.Id_Horario_Clase;
    if (!esSuyo || pasado.Hasta !== horario.Desde || !esLaMisma(pasado, horario)) continue;
    horario.Desde = pasado.Desde;
    tienda.horariosClase.delete(clave);
  }
}

/** Moves a lesson from now on. New hours end an adjustment; another room alone leaves it in force. */
function mover(tienda: Tienda, horario: HorarioClase, lugar: Lugar) {
  const asignacion = tienda.asignacionDe(horario);
  const nuevo = enSuLugar(tienda, asignacion, lugar);
  const leccion = { carga: asignacion, lugar };
  cederA(horario, relevar(tienda, leccion));
  if (!esLaMisma(horario, nuevo))
    guardarPasado(tienda, horario, masTarde(desdeCuando(tienda, horario), desdeCuandoCabe(tienda, leccion, horario)));
  if (horario.Hora_Inicio !== lugar.Hora_Inicio || horario.Hora_Fin !== lugar.Hora_Fin) delete horario.original;
  Object.assign(horario, nuevo);
  unirConSuPasado(tienda, horario);
  tienda.alCambiarLecciones();
  devolver(tienda, horario);
}

/**
 * Puts another lesson in the place of one: what was given of that stays its teacher's, in its subject. One that stood there
 * before comes back.
 */
function sustituir(tienda: Tienda, horario: HorarioClase, asignacion: Asignacion, lugar: Lugar) {
  const leccion = { carga: asignacion, lugar };
  const ceden = relevar(tienda, leccion);
  restarHora(tienda, tienda.asignacionDe(horario));
  retirar(tienda, horario);
  const nuevo = enSuLugar(tienda, asignacion, lugar);
  const quitada = quitadaDe(tienda, nuevo);
  const regresa = quitada && esLaMisma(quitada, nuevo);
  const puesta = regresa ? volverAPoner(tienda, quitada, nuevo, leccion) : ponerNueva(tienda, nuevo, leccion);
  cederA(puesta, ceden);
  devolver(tienda, horario);
  sumarHoras(tienda, asignacion);
}

/** Has the timetables of the teacher and the class load again. */
const anunciarCarga = (tienda: Tienda, carga: Carga) => anunciarHorario(tienda, carga, carga.Id_Profesor);

/** A lesson to come, with its name in refusals: its day, or its row. */
export interface LeccionNueva extends Leccion {
  nombre: string;
}

/** Finds the record by which a teacher gives a subject to a class in the weeks of a cycle. One that is over has none. */
export const asignacionDe = (tienda: Tienda, carga: Carga, Periodo_Escolar: string): Asignacion | undefined =>
  tienda
    .asignacionesDe(carga.Id_Profesor)
    .find(
      (una) =>
        una.Id_Materia === carga.Id_Materia &&
        mismaClase(una, carga) &&
        !tienda.haTerminado(una) &&
        seCruzan(tienda, una, { Periodo_Escolar }),
    );

function asignacionPara(tienda: Tienda, carga: Carga, Periodo_Escolar: string): Asignacion {
  const { Id_Profesor, Id_Materia, Id_Grado, Id_Turno, Id_Grupo } = carga;
  const anterior = asignacionDe(tienda, carga, Periodo_Escolar);
  if (anterior) return anterior;
  asignar(tienda, { Id_Profesor, Id_Materia, Id_Grado, Id_Turno, Periodo_Escolar, Horas_Semana: 0, Activo: true }, [
    Id_Grupo,
  ]);
  const suya = asignacionDe(tienda, carga, Periodo_Escolar) as Asignacion;
  // One that had ended brings its lessons back: who plans it anew names all that it has.
  for (const { lugar } of leccionesDe(tienda)) if (lugar.Id_Asignacion === suya.Id_Asignacion) retirar(tienda, lugar);
  return suya;
}

/** Gives the cycle of lessons that name none. Without one they would never make way for the next year's. */
export function cicloPorPlanear(tienda: Tienda): string {
  const ciclo = [tienda.cicloActivo(), tienda.cicloEnCurso()].find(
    (uno) => uno && !tienda.haTerminado({ Periodo_Escolar: uno.Id_Ciclo }),
  );
  if (!ciclo) throw new Rechazo('CONFLICTO', 'Aún no hay ciclo escolar para este horario. Créalo en Ciclos escolares.');
  return ciclo.Id_Ciclo;
}

/** Plans all these lessons or none, in the place of others. Whoever did not teach that yet to that class does from now on. */
export function programar(
  tienda: Tienda,
  lecciones: readonly LeccionNueva[],
  periodo = cicloPorPlanear(tienda),
  ceden: readonly HorarioClase[] = [],
): HorarioClase[] {
  const delCiclo = demasLecciones(tienda, { Periodo_Escolar: periodo });
  const otras: Leccion[] = delCiclo.filter(({ lugar }) => !ceden.includes(lugar));
  for (const leccion of lecciones) {
    const motivo = motivoContra(tienda, leccion, otras);
    if (motivo) throw new Rechazo('CONFLICTO', `${leccion.nombre}: ${motivo}`);
    otras.push(leccion);
  }
  for (const una of ceden) quitarClase(tienda, una);
  const nuevas = lecciones.map(({ carga, lugar }) => poner(tienda, asignacionPara(tienda, carga, periodo), lugar));
  for (const carga of new Set(nuevas.map((nueva) => tienda.asignacionDe(nueva)))) anunciarCarga(tienda, carga);
  return nuevas;
}

/** Changes a lesson's own hours and place. An adjustment stays in force where the hours don't change. */
export function reprogramar(tienda: Tienda, horario: HorarioClase, asignacion: Asignacion, lugar: Lugar) {
  const motivo = motivoContra(tienda, { carga: asignacion, lugar }, demasLecciones(tienda, asignacion, horario));
  if (motivo) throw new Rechazo('CONFLICTO', motivo);
  const anterior = tienda.asignacionDe(horario);
  const propio = sinAjuste(horario);
  const { Hora_Inicio, Hora_Fin } = MOMENTO.every((campo) => propio[campo] === lugar[campo]) ? horario : lugar;
  if (anterior === asignacion) mover(tienda, horario, { ...lugar, Hora_Inicio, Hora_Fin });
  else sustituir(tienda, horario, asignacion, lugar);
  for (const carga of new Set([anterior, asignacion])) anunciarCarga(tienda, carga);
}

export function quitarClase(tienda: Tienda, horario: HorarioClase) {
  const asignacion = tienda.asignacionDe(horario);
  restarHora(tienda, asignacion);
  retirar(tienda, horario);
  devolver(tienda, horario);
  anunciarCarga(tienda, asignacion);
}

/** Moves a lesson for a while, whatever else is given then. */
export function ajustarClase(tienda: Tienda, horario: HorarioClase, Hora_Inicio: Hora, Hora_Fin: Hora) {
  const { Hora_Inicio: inicio, Hora_Fin: fin } = sinAjuste(horario);
  if (inicio === Hora_Inicio && fin === Hora_Fin) restaurar(horario);
  else ajustar(horario, { Hora_Inicio: inicio, Hora_Fin: fin }, { Hora_Inicio, Hora_Fin });
  anunciarCarga(tienda, tienda.asignacionDe(horario));
}

export function restaurarClase(tienda: Tienda, horario: HorarioClase) {
  restaurar(horario);
  anunciarCarga(tienda, tienda.asignacionDe(horario));
}

export const enLaSemana = ({ Dia_Semana, Hora_Inicio, Hora_Fin }: Lugar) =>
  `el ${Dia_Semana.toLowerCase()} de ${Hora_Inicio} a ${Hora_Fin}`;

const contarAlDocente: Contar = (tienda, causa, otra) =>
  causa === 'docente' ? `Ya tienes otra clase ${enLaSemana(otra.lugar)}.` : contarChoque(tienda, causa, otra);

function revisarComoDocente(tienda: Tienda, carga: Asignacion, lugar: Lugar, movida?: HorarioClase) {
  const motivo = motivoContra(tienda, { carga, lugar }, demasLecciones(tienda, carga, movida), contarAlDocente);
  if (motivo) throw new Rechazo('CONFLICTO', motivo);
}

/** Has open timetables load again, and tells the head of teachers who changed what. */
function anunciar(tienda: Tienda, asignacion: Asignacion, Titulo: string, cambio: string) {
  const { Id_Profesor } = asignacion;
  anunciarCarga(tienda, asignacion);
  archivarAviso(
    tienda,
    { portal: 'personal', destinatario: '7' },
    {
      Tipo: 'DOCENTE_HORARIO',
      Titulo,
      Mensaje: `${tienda.profesores.get(Id_Profesor)?.Nombre_Completo} ${cambio}`,
      Prioridad: 'high',
      Origen_Rol: 'PROFESOR',
      Id_Profesor,
    },
  );
}

function describir(tienda: Tienda, { Id_Materia, Id_Grado, Id_Grupo }: Asignacion, lugar: Lugar) {
  const materia = tienda.materiaDe(Id_Materia);
  return `${materia} (${Id_Grado} ${Id_Grupo}): ${enLaSemana(lugar)}`;
}

export function moverClase(tienda: Tienda, horario: HorarioClase, lugar: Lugar, motivo: string) {
  const asignacion = tienda.asignacionDe(horario);
  revisarComoDocente(tienda, asignacion, lugar, horario);
  mover(tienda, horario, lugar);
  const porque = motivo ? `Motivo: ${motivo}` : 'No dio un motivo.';
  anunciar(
    tienda,
    asignacion,
    'Clase reubicada por su docente',
    `reubicó ${describir(tienda, asignacion, lugar)}. ${porque}`,
  );
}

export function agregarClase(tienda: Tienda, asignacion: Asignacion, lugar: Lugar) {
  revisarComoDocente(tienda, asignacion, lugar);
  poner(tienda, asignacion, lugar);
  anunciar(tienda, asignacion, 'Clase agregada por su docente', `agregó ${describir(tienda, asignacion, lugar)}.`);
}

const PRIMERA = minutosDe('07:00');
const ULTIMA = minutosDe('21:00');

/** Finds the first hour of the day at which the class could be given. */
export function horaLibre(tienda: Tienda, carga: Asignacion, Dia_Semana: Lugar['Dia_Semana']): Lugar {
  const otras = demasLecciones(tienda, carga);
  for (let inicio = PRIMERA; ; inicio += 10) {
    const lugar = { Dia_Semana, Hora_Inicio: horaDe(inicio), Hora_Fin: horaDe(inicio + 50), Aula: '' };
    if (inicio >= ULTIMA || !motivoContra(tienda, { carga, lugar }, otras)) return lugar;
  }
}
