import type { Acceso } from '../../modelo/asistencia';
import type { HorarioClase } from '../../modelo/horarios';
import type { Alumno, Dia, Hora } from '../../modelo/tipos';
import { horaDe, minutosDe } from '../../reloj';
import { mismaClase, type Tienda } from '../tienda';
import { ANTICIPACION } from './activacion';
import { accesoDe, leerLista } from './asistencia';

/** Minutes after its beginning up to which a student who comes to school still gets to a lesson. */
const MINUTOS_PARA_LLEGAR = 10;

/**
 * Gives the hour by which a student must be at school to be hiding from a lesson. Who comes later is late. A code may be projected long
 * after the bell: until the next lesson's can be read it was this one's.
 */
const limiteDe = ({ Hora_Inicio, Hora_Fin }: HorarioClase, { llegada }: Acceso): Hora =>
  horaDe(llegada === 'CLASE' ? minutosDe(Hora_Fin) - ANTICIPACION : minutosDe(Hora_Inicio) + MINUTOS_PARA_LLEGAR);

/**
 * Tells whether a student is at school today but not in the room: absent in this lesson, or, before it has a mark, in
 * the last one of the day that has.
 */
export function estaEvadido(tienda: Tienda, horario: HorarioClase, fecha: Dia, alumno: Alumno): boolean {
  const acceso = fecha === tienda.reloj.hoy() ? accesoDe(tienda, alumno, fecha) : null;
  if (!acceso?.Hora_ingreso || acceso.Hora_salida) return false;
  const jornada = [...tienda.horariosClase.values()]
    .filter(
      (otro) =>
        otro.Dia_Semana === horario.Dia_Semana &&
        otro.Hora_Inicio <= horario.Hora_Inicio &&
        mismaClase(alumno, tienda.asignacionDe(otro)),
    )
    .sort((uno, otro) => otro.Hora_Inicio.localeCompare(uno.Hora_Inicio));
  for (const leccion of jornada) {
    const estado = leerLista(tienda, leccion, fecha)(alumno);
    if (estado) return estado === 'AUSENTE' && acceso.Hora_ingreso <= limiteDe(leccion, acceso);
  }
  return false;
}

/** Lists who was at school ten minutes into a lesson and not in it, and since when. */
export function ausentesEnPlantel(tienda: Tienda, horario: HorarioClase, fecha: Dia) {
  const leer = leerLista(tienda, horario, fecha);
  return tienda.alumnosEnClase(horario, fecha).flatMap((alumno) => {
    const acceso = leer(alumno) === 'AUSENTE' ? accesoDe(tienda, alumno, fecha) : null;
    if (!acceso?.Hora_ingreso) return [];
    const { Hora_ingreso: entrada, Hora_salida: salida } = acceso;
    const limite = limiteDe(horario, acceso);
    return entrada > limite || (salida && salida <= limite) ? [] : { alumno, entrada };
  });
}
