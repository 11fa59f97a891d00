// The one writer of the week's lessons, for staff and for the teachers themselves.
import type { Asignacion, HorarioClase } from '../../modelo/horarios';
import type { Hora } from '../../modelo/tipos';
import { diaSemana, horaDe, minutosDe } from '../../reloj';
import { Rechazo } from '../../respuestas';
import { anunciarHorario } from '../asistencia/anuncios';
import { archivarAviso } from '../avisos/avisos';
import { asignar } from '../personas/plantilla';
import { mismaClase, type Tienda } from '../tienda';
import { ajustar, restaurar, sinAjuste } from './ajustes';
import {
  type Carga,
  type Causa,
  choquesDe,
  contarChoque,
  contarCiclos,
  demasLecciones,
  esLaMisma,
  type Leccion,
  type Lugar,
  type Puesto,
  SIN_AULA,
  seCruzan,
} from './choques';
import { decidir, empezoHoy, retirar, semanaPropia } from './vigencia';

type Contar = (tienda: Tienda, causa: Causa, otra: Leccion) => string;

/** Gives the first reason why a lesson can't be given there, if there is one. */
function motivoContra(tienda: Tienda, leccion: Leccion, otras: Iterable<Leccion>, contar: Contar = contarChoque) {
  const [choque] = Object.entries(choquesDe(leccion, otras)) as [Causa, Leccion][];
  return choque && contar(tienda, ...choque) + contarCiclos(tienda, leccion.carga, choque[1].carga);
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

/** Has an assignment's weekly hours cover its lessons. The office may have given it more of them. */
function sumarHoras(tienda: Tienda, asignacion: Asignacion): void {
  asignacion.Horas_Semana = Math.max(asignacion.Horas_Semana, semanaPropia(tienda, asignacion).length);
}

/** Takes the hour of a lesson that goes, unless there were hours without one. */
function restarHora(tienda: Tienda, asignacion: Asignacion): void {
  if (asignacion.Horas_Semana <= semanaPropia(tienda, asignacion).length) asignacion.Horas_Semana--;
}

/**
 * Finds the lesson that is planned again: best the same one, or else another of the assignment that was taken off. One that has
 * begun today isn't given a second time today.
 */
function quitadaDe(tienda: Tienda, nueva: Puesto): HorarioClase | undefined {
  const quitadas = [...tienda.horariosClase].flatMap(([clave, una]) =>
    clave === una.Id_Horario_Clase && una.Quitada && una.Id_Asignacion === nueva.Id_Asignacion ? una : [],
  );
  const esParaHoy = nueva.Dia_Semana === diaSemana(tienda.reloj.hoy());
  const otras = quitadas.filter((una) => !(esParaHoy && empezoHoy(tienda, una)));
  return (
    quitadas.find((una) => esLaMisma(una, nueva)) ??
    otras.find(({ Dia_Semana }) => Dia_Semana === nueva.Dia_Semana) ??
    otras[0]
  );
}

/** Puts a lesson on the timetable. One that was taken off is the same again: what was given of it is found under its id. */
function poner(tienda: Tienda, asignacion: Asignacion, lugar: Lugar): HorarioClase {
  const nueva = enSuLugar(tienda, asignacion, lugar);
  const { Id_Horario_Clase } = quitadaDe(tienda, nueva) ?? { Id_Horario_Clase: tienda.nuevoId() };
  const puesta = decidir(tienda, { ...nueva, Id_Horario_Clase });
  sumarHoras(tienda, asignacion);
  return puesta;
}

/** Moves a lesson from now on. New hours end an adjustment; another room alone leaves it in force. */
function mover(tienda: Tienda, horario: HorarioClase, lugar: Lugar) {
  const { Id_Horario_Clase, Hora_Inicio, Hora_Fin, original } = horario;
  const sigueAjustada = Hora_Inicio === lugar.Hora_Inicio && Hora_Fin === lugar.Hora_Fin;
  const nueva = { ...enSuLugar(tienda, tienda.asignacionDe(horario), lugar), Id_Horario_Clase };
  decidir(tienda, sigueAjustada ? { ...nueva, original } : nueva);
}

function quitar(tienda: Tienda, horario: HorarioClase) {
  restarHora(tienda, tienda.asignacionDe(horario));
  retirar(tienda, horario);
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

/** Finds or makes that record. `relevada` is whose place it takes. */
export function asignacionPara(tienda: Tienda, carga: Carga, periodo: string, relevada?: Asignacion): Asignacion {
  const anterior = asignacionDe(tienda, carga, periodo);
  if (anterior && !relevada) return anterior;
  const { Id_Profesor, Id_Materia, Id_Grado, Id_Turno, Id_Grupo } = carga;
  const sinHoras = { Periodo_Escolar: periodo, Horas_Semana: 0, Activo: true };
  asignar(tienda, { Id_Profesor, Id_Materia, Id_Grado, Id_Turno, ...sinHoras }, [Id_Grupo], relevada && [relevada]);
  const suya = asignacionDe(tienda, carga, periodo) as Asignacion;
  // It brings lessons along: who plans it anew names all that it has.
  for (const una of semanaPropia(tienda, suya)) retirar(tienda, una);
  return suya;
}

/** Finds the lesson that stands already where another one is planned, whatever its room. */
export function laQueEsta(tienda: Tienda, { carga, lugar }: Leccion, periodo: string): HorarioClase | undefined {
  const Id_Asignacion = asignacionDe(tienda, carga, periodo)?.Id_Asignacion ?? '';
  return [...tienda.horariosClase.values()].find(
    (una) => tienda.esVigente(una) && esLaMisma(sinAjuste(una), { ...lugar, Id_Asignacion }),
  );
}

/** Gives the cycle of lessons that name none. Without one they would never make way for the next year's. */
export function cicloPorPlanear(tienda: Tienda): string {
  const ciclo = [tienda.cicloActivo(), tienda.cicloEnCurso()].find(
    (uno) => uno && !tienda.haTerminado({ Periodo_Escolar: uno.Id_Ciclo }),
  );
  if (!ciclo) throw new Rechazo('CONFLICTO', 'Aún no hay ciclo escolar para este horario. Créalo en Ciclos escolares.');
  return ciclo.Id_Ciclo;
}

/** Refuses lessons that find their teacher, their class or their room taken, but for what makes way, and a class that has gone up. */
export function exigirLugar(tienda: Tienda, nuevas: readonly LeccionNueva[], periodo: string, ceden: Lugar[] = []) {
  const otras: Leccion[] = demasLecciones(tienda, { Periodo_Escolar: periodo }).filter(
    ({ lugar }) => !ceden.includes(lugar),
  );
  for (const leccion of nuevas) {
    const carga = { ...leccion.carga, Periodo_Escolar: periodo };
    const motivo = tienda.haTerminado(carga)
      ? `El grupo ${carga.Id_Grado} ${carga.Id_Grupo} ya no tiene alumnos. Inscribe primero a los nuevos.`
      : motivoContra(tienda, { ...leccion, carga }, otras);
    if (motivo) throw new Rechazo('CONFLICTO', `${leccion.nombre}: ${motivo}`);
    otras.push(leccion);
  }
}

/** Plans all these lessons or none. Whoever did not teach that yet to that class does from now on. */
export function programar(tienda: Tienda, lecciones: readonly LeccionNueva[], periodo: string): HorarioClase[] {
  exigirLugar(tienda, lecciones, periodo);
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
  const { Hora_Inicio, Hora_Fin } = esLaMisma(propio, { ...propio, ...lugar }) ? horario : lugar;
  if (anterior === asignacion) mover(tienda, horario, { ...lugar, Hora_Inicio, Hora_Fin });
  else {
    quitar(tienda, horario);
    poner(tienda, asignacion, lugar);
  }
  for (const carga of new Set([anterior, asignacion])) anunciarCarga(tienda, carga);
}

export function quitarClase(tienda: Tienda, horario: HorarioClase) {
  quitar(tienda, horario);
  anunciarCarga(tienda, tienda.asignacionDe(horario));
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
