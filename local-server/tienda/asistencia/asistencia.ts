import type { Acceso, EstadoMarca, LeccionDada, Marca } from '../../modelo/asistencia';
import type { HorarioClase } from '../../modelo/horarios';
import type { Alumno, Dia, Situacion } from '../../modelo/tipos';
import { fechaDe, minutosDe } from '../../reloj';
import type { Tienda } from '../tienda';
import { segunLosHechos } from './hechos';
import { idClase } from './id-de-clase';
import { estaJustificado, justificarDia } from './justificaciones';
import { leccionPasada, leerListaPasada, marcaPasada, tienePasado } from './pasado-simulado';

/** Gives the lesson on that day, once it has been opened. */
export function leccionDada(tienda: Tienda, horario: HorarioClase, fecha: Dia): LeccionDada | null {
  const dada =
    tienda.leccionesDadas.get(idClase(horario.Id_Horario_Clase, fecha)) ?? leccionPasada(tienda, horario, fecha);
  return dada?.horario === horario ? dada : null;
}

/** Tells whether a lesson is over: by its hour, though its teacher has yet to close the roll, or because he has. */
export const haTerminado = (tienda: Tienda, horario: HorarioClase, fecha: Dia): boolean =>
  leccionDada(tienda, horario, fecha)?.clase_cerrada === true ||
  fechaDe(fecha, horario.Hora_Fin) <= tienda.reloj.ahora();

/** Tells whether a student had this lesson on that day: he may have come to the school since, or to the class. */
const asistia = (tienda: Tienda, horario: HorarioClase, fecha: Dia, alumno: Alumno): boolean =>
  tienePasado(tienda, alumno, fecha) && tienda.leTocaba(horario, fecha, alumno);

/** Tells whether a student had another shift than this one when that day began. Nobody comes to both. */
export function teniaOtroTurno(
  tienda: Tienda,
  alumno: Alumno,
  fecha: Dia,
  { Id_Turno }: Pick<Situacion, 'Id_Turno'>,
): boolean {
  const antes = tienda.situacionEn(alumno, fecha, '00:00').Id_Turno;
  return Boolean(antes) && antes !== Id_Turno;
}

/** Gives a mark as it counts: an absence may be excused, and on a day off there is none of who did not come to school. */
function estadoQueCuenta(
  tienda: Tienda,
  horario: HorarioClase,
  fecha: Dia,
  alumno: Alumno,
  estado: EstadoMarca | null,
): EstadoMarca | null {
  if (estado !== 'AUSENTE') return estado;
  if (estaJustificado(tienda, alumno, fecha) || teniaOtroTurno(tienda, alumno, fecha, tienda.asignacionDe(horario)))
    return 'JUSTIFICADO';
  const descansaba = tienda.suspension(fecha, tienda.situacionEn(alumno, fecha));
  return descansaba && !accesoDe(tienda, alumno, fecha)?.Hora_ingreso ? null : estado;
}

/** Gives the mark that a student got in a lesson, whatever excuses him. */
export function marcaEnLista(tienda: Tienda, horario: HorarioClase, fecha: Dia, alumno: Alumno): Marca | undefined {
  const hecha = tienda.marcas.get(idClase(horario.Id_Horario_Clase, fecha))?.get(alumno.Id_Alumnado);
  const simulada = !hecha && asistia(tienda, horario, fecha, alumno) && leccionDada(tienda, horario, fecha)?.simulada;
  return simulada ? marcaPasada(tienda, horario, fecha, alumno) : hecha;
}

/** Gives a student's mark in a lesson as it counts, or nothing while there is none. */
export function marcaDe(tienda: Tienda, horario: HorarioClase, fecha: Dia, alumno: Alumno): Marca | null {
  const marca = marcaEnLista(tienda, horario, fecha, alumno);
  const Estado_Asistencia = estadoQueCuenta(tienda, horario, fecha, alumno, marca?.Estado_Asistencia ?? null);
  return marca && Estado_Asistencia ? { ...marca, Estado_Asistencia } : null;
}

/** Gives the minutes by which a student came late to a lesson. */
export function retrasoEnClase(tienda: Tienda, horario: HorarioClase, fecha: Dia, { Estado_Asistencia, hora }: Marca) {
  const { inicio = horario.Hora_Inicio } = leccionDada(tienda, horario, fecha) ?? {};
  return Estado_Asistencia === 'RETARDO' ? Math.max(0, minutosDe(hora) - minutosDe(inicio)) : 0;
}

/** Reads the roll of a lesson on one day: which mark each student has. */
export function leerLista(tienda: Tienda, horario: HorarioClase, fecha: Dia): (alumno: Alumno) => EstadoMarca | null {
  const hechas = tienda.marcas.get(idClase(horario.Id_Horario_Clase, fecha));
  const pasada = leccionDada(tienda, horario, fecha)?.simulada ? leerListaPasada(tienda, horario, fecha) : () => null;
  return (alumno) => {
    const hecha = hechas?.get(alumno.Id_Alumnado)?.Estado_Asistencia;
    const estado = hecha ?? (asistia(tienda, horario, fecha, alumno) ? pasada(alumno) : null);
    return estadoQueCuenta(tienda, horario, fecha, alumno, estado);
  };
}

/** Gives a student's day as gate and office know it, or nothing while they know nothing. */
export const accesoDe = (tienda: Tienda, alumno: Alumno, fecha: Dia): Acceso | null =>
  justificarDia(tienda, alumno, fecha, segunLosHechos(tienda, alumno, fecha));
