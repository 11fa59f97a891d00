import type { Acceso, EstadoMarca, Marca, SesionClase } from '../../modelo/asistencia';
import type { HorarioClase } from '../../modelo/horarios';
import type { Alumno, Dia } from '../../modelo/tipos';
import { fechaDe, minutosDe } from '../../reloj';
import type { Tienda } from '../tienda';
import { segunLosHechos } from './hechos';
import { idClase, leerListaPasada, marcaPasada, partesDeId, sesionPasada, tienePasado } from './historia';
import { estaJustificado, justificarDia } from './justificaciones';

/** Gives the lesson on that day, once it has been opened. */
export function sesionDe(tienda: Tienda, horario: HorarioClase, fecha: Dia): SesionClase | null {
  const sesion = tienda.sesiones.get(idClase(horario.Id_Horario_Clase, fecha)) ?? sesionPasada(tienda, horario, fecha);
  return sesion?.horario === horario ? sesion : null;
}

/** Tells whether a lesson is over: by its hour, though its teacher has yet to close the roll, or because he has. */
export const haTerminado = (tienda: Tienda, horario: HorarioClase, fecha: Dia): boolean =>
  sesionDe(tienda, horario, fecha)?.clase_cerrada === true || fechaDe(fecha, horario.Hora_Fin) <= tienda.reloj.ahora();

/** Tells whether a student had this lesson on that day: he may have come to the school since, or to the class. */
const asistia = (tienda: Tienda, horario: HorarioClase, fecha: Dia, alumno: Alumno): boolean =>
  tienePasado(tienda, alumno, fecha) && tienda.leTocaba(horario, fecha, alumno);

/** Gives a mark as it counts: an absence may be excused, and on a day off there is none of who did not come to school. */
function estadoQueCuenta(tienda: Tienda, alumno: Alumno, fecha: Dia, estado: EstadoMarca | null): EstadoMarca | null {
  if (estado !== 'AUSENTE') return estado;
  if (estaJustificado(tienda, alumno, fecha)) return 'JUSTIFICADO';
  const descansaba = tienda.suspension(fecha, tienda.situacionEn(alumno, fecha));
  return descansaba && !accesoDe(tienda, alumno, fecha)?.Hora_ingreso ? null : estado;
}

/** Finds the lesson whose marks this one goes on with, for whoever has none of his own. */
function origenDe(tienda: Tienda, { Id_Horario_Clase }: HorarioClase, fecha: Dia): HorarioClase | undefined {
  const copia = tienda.copias.get(idClase(Id_Horario_Clase, fecha));
  return copia && tienda.horarioEn(partesDeId(copia.de).de, fecha);
}

/** Gives a mark as another lesson copies it: who is out of the room on a pass was there. */
const copiar = (estado: EstadoMarca | null) => (estado === 'EN_PAUSA' ? 'PRESENTE' : estado);

/** Gives the mark that somebody has made of a student, here or in the lesson whose marks this one goes on with. */
export function marcaHecha(tienda: Tienda, horario: HorarioClase, fecha: Dia, alumno: Alumno): Marca | undefined {
  const id = idClase(horario.Id_Horario_Clase, fecha);
  const propia = tienda.marcas.get(id)?.get(alumno.Id_Alumnado);
  const origen = propia && !propia.cede ? undefined : origenDe(tienda, horario, fecha);
  const otra = origen && marcaDe(tienda, origen, fecha, alumno);
  const Estado_Asistencia = otra && copiar(otra.Estado_Asistencia);
  const { hora = horario.Hora_Inicio } = tienda.copias.get(id) ?? {};
  return Estado_Asistencia ? { ...otra, Estado_Asistencia, hora, metodo: 'MANUAL', cede: true } : propia;
}

/** Gives a student's mark in a lesson, or nothing while there is none. */
export function marcaDe(tienda: Tienda, horario: HorarioClase, fecha: Dia, alumno: Alumno): Marca | null {
  const hecha = marcaHecha(tienda, horario, fecha, alumno);
  const simulada = !hecha && asistia(tienda, horario, fecha, alumno) && sesionDe(tienda, horario, fecha)?.simulada;
  const marca = hecha ?? (simulada ? marcaPasada(tienda, horario, fecha, alumno) : null);
  const Estado_Asistencia = estadoQueCuenta(tienda, alumno, fecha, marca?.Estado_Asistencia ?? null);
  return marca && Estado_Asistencia && { ...marca, Estado_Asistencia };
}

/** Gives the minutes by which a student came late to a lesson. */
export function retrasoEnClase(tienda: Tienda, horario: HorarioClase, fecha: Dia, { Estado_Asistencia, hora }: Marca) {
  const { inicio = horario.Hora_Inicio } = sesionDe(tienda, horario, fecha) ?? {};
  return Estado_Asistencia === 'RETARDO' ? Math.max(0, minutosDe(hora) - minutosDe(inicio)) : 0;
}

/** Reads the roll of a lesson on one day: which mark each student has. */
export function leerLista(tienda: Tienda, horario: HorarioClase, fecha: Dia): (alumno: Alumno) => EstadoMarca | null {
  const hechas = tienda.marcas.get(idClase(horario.Id_Horario_Clase, fecha));
  const pasada = sesionDe(tienda, horario, fecha)?.simulada ? leerListaPasada(tienda, horario, fecha) : () => null;
  const origen = origenDe(tienda, horario, fecha);
  const enOrigen = origen ? leerLista(tienda, origen, fecha) : () => null;
  return (alumno) => {
    const propia = hechas?.get(alumno.Id_Alumnado);
    const estado =
      (propia && !propia.cede ? null : copiar(enOrigen(alumno))) ??
      propia?.Estado_Asistencia ??
      (asistia(tienda, horario, fecha, alumno) ? pasada(alumno) : null);
    return estadoQueCuenta(tienda, alumno, fecha, estado);
  };
}

/** Gives a student's day as gate and office know it, or nothing while they know nothing. */
export const accesoDe = (tienda: Tienda, alumno: Alumno, fecha: Dia): Acceso | null =>
  justificarDia(tienda, alumno, fecha, segunLosHechos(tienda, alumno, fecha));
