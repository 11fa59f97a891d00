/*
 * Opens, changes, closes and adjusts the hours that the school sets for a class on a day. Changes
 * of class or day are checked against the stored records before anything is written, and the
 * classes concerned are told afterwards. An adjustment leaves the own hours recoverable beside
 * those in force.
 */
import type { HorarioPlantel } from '../modelo/horarios';
import type { Clase, DiaSemana, Hora } from '../modelo/tipos';
import { horaDe, minutosDe } from '../reloj';
import { Rechazo } from '../respuestas';
import { ajustar, restaurar, sinAjuste } from './ajustes';
import { anunciarHorario } from './anuncios';
import { mismaClase, type Tienda } from './tienda';

/** What the school decides on about a class's days. */
export type Jornada = Omit<HorarioPlantel, 'Id_Horario' | 'Dia_Semana' | 'original'>;

/** A class has its hours on a day once. */
function exigirLibre(tienda: Tienda, clase: Clase, dias: DiaSemana[], salvo?: HorarioPlantel) {
  for (const otro of tienda.horariosPlantel.values())
    if (otro !== salvo && dias.includes(otro.Dia_Semana) && mismaClase(otro, clase))
      throw new Rechazo(
        'CONFLICTO',
        `El grupo ${clase.Id_Grado} ${clase.Id_Grupo} ya tiene horario el ${otro.Dia_Semana.toLowerCase()}.`,
      );
}

/** All days or none. */
export function abrirJornadas(tienda: Tienda, jornada: Jornada, dias: DiaSemana[]): HorarioPlantel[] {
  exigirLibre(tienda, jornada, dias);
  const nuevos = dias.map((Dia_Semana) => ({ ...jornada, Id_Horario: tienda.nuevoId(), Dia_Semana }));
  for (const nuevo of nuevos) tienda.horariosPlantel.set(nuevo.Id_Horario, nuevo);
  anunciarHorario(tienda, jornada);
  return nuevos;
}

export function cambiarJornada(tienda: Tienda, horario: HorarioPlantel, jornada: Jornada, Dia_Semana: DiaSemana) {
  exigirLibre(tienda, jornada, [Dia_Semana], horario);
  // A copy, because the record is changed in place below, and the class that had these hours
  // before is told, too.
  const anterior = { ...horario };
  // Object.assign wouldn't remove it, and restaurar would then bring back hours from before this
  // change.
  delete horario.original;
  Object.assign(horario, jornada, { Dia_Semana });
  for (const clase of [anterior, horario]) anunciarHorario(tienda, clase);
}

export function cerrarJornada(tienda: Tienda, horario: HorarioPlantel) {
  tienda.horariosPlantel.delete(horario.Id_Horario);
  anunciarHorario(tienda, horario);
}

/** For a while. The limit keeps its distance from the entry. */
export function ajustarJornada(tienda: Tienda, horario: HorarioPlantel, Hra_Entrada: Hora, Hra_Salida: Hora) {
  // Starts from the own hours, so a second adjustment measures the limit from them and not from
  // the first one.
  const { Hra_Entrada: entrada, Hra_Limite: limite, Hra_Salida: salida } = sinAjuste(horario);
  // With an own entry at 07:00, its limit at 07:15 and a new entry at 08:00: 480 + 435 - 420 = 495
  // minutes, which is 08:15. The cap holds the limit within the day, at 23:59 at the latest.
  const Hra_Limite = horaDe(Math.min(24 * 60 - 1, minutosDe(Hra_Entrada) + minutosDe(limite) - minutosDe(entrada)));
  ajustar(
    horario,
    { Hra_Entrada: entrada, Hra_Limite: limite, Hra_Salida: salida },
    { Hra_Entrada, Hra_Limite, Hra_Salida },
  );
  anunciarHorario(tienda, horario);
}

export function restaurarJornada(tienda: Tienda, horario: HorarioPlantel) {
  restaurar(horario);
  anunciarHorario(tienda, horario);
}
