import type { Acceso, EstadoMarca, Marca, SesionClase } from '../../modelo/asistencia';
import type { Asignacion, HorarioClase } from '../../modelo/horarios';
import type { Alumno, Dia } from '../../modelo/tipos';
import { diaSemana, sumarDias } from '../../reloj';
import type { Tienda } from '../tienda';
import { accesoPasado, idClase, leerListaPasada, marcaPasada, sesionPasada } from './historia';
import { estaJustificado, justificarDia } from './justificaciones';

/** The lesson on that day, once it has been opened. */
export const sesionDe = (tienda: Tienda, horario: HorarioClase, fecha: Dia): SesionClase | null =>
  tienda.sesiones.get(idClase(horario.Id_Horario_Clase, fecha)) ?? sesionPasada(tienda, horario, fecha);

/** A student's mark in a lesson, or nothing while there is none. */
export function marcaDe(tienda: Tienda, horario: HorarioClase, fecha: Dia, alumno: Alumno): Marca | null {
  const hecha = tienda.marcas.get(idClase(horario.Id_Horario_Clase, fecha))?.get(alumno.Id_Alumnado);
  const simulada = !hecha && sesionDe(tienda, horario, fecha)?.simulada;
  const marca = hecha ?? (simulada ? marcaPasada(tienda, horario, fecha, alumno) : null);
  return marca?.Estado_Asistencia === 'AUSENTE' && estaJustificado(tienda, alumno, fecha)
    ? { ...marca, Estado_Asistencia: 'JUSTIFICADO' }
    : marca;
}

/** Reads the roll of a lesson on one day: which mark each student has. */
export function leerLista(tienda: Tienda, horario: HorarioClase, fecha: Dia): (alumno: Alumno) => EstadoMarca | null {
  const hechas = tienda.marcas.get(idClase(horario.Id_Horario_Clase, fecha));
  const pasada = sesionDe(tienda, horario, fecha)?.simulada ? leerListaPasada(tienda, horario, fecha) : () => null;
  return (alumno) => {
    const estado = hechas?.get(alumno.Id_Alumnado)?.Estado_Asistencia ?? pasada(alumno);
    return estado === 'AUSENTE' && estaJustificado(tienda, alumno, fecha) ? 'JUSTIFICADO' : estado;
  };
}

/** A student's entry and exit of that day. */
export function accesoDe(tienda: Tienda, alumno: Alumno, fecha: Dia): Acceso | null {
  const acceso = tienda.accesos.get(fecha)?.get(alumno.Id_Alumnado) ?? accesoPasado(tienda, alumno, fecha);
  return justificarDia(tienda, alumno, fecha, acceso);
}

export interface Resumen {
  clases: number;
  asistencias: number;
  retardos: number;
  faltas: number;
  justificadas: number;
  /** Absences in a row up to the last lesson. */
  seguidas: number;
}

/** How each student of the class has attended a subject in the active period. */
export function resumenMateria(tienda: Tienda, asignacion: Asignacion): Map<number, Resumen> {
  const listas = listasDe(tienda, asignacion);
  return new Map(
    tienda.alumnosDe(asignacion).map((alumno) => {
      const resumen: Resumen = { clases: 0, asistencias: 0, retardos: 0, faltas: 0, justificadas: 0, seguidas: 0 };
      for (const leer of listas) contar(resumen, leer(alumno));
      return [alumno.Id_Alumnado, resumen] as const;
    }),
  );
}

function contar(resumen: Resumen, estado: EstadoMarca | null) {
  if (!estado) return;
  resumen.clases++;
  if (estado === 'AUSENTE') resumen.faltas++;
  else if (estado === 'RETARDO') resumen.retardos++;
  else if (estado === 'JUSTIFICADO') resumen.justificadas++;
  else resumen.asistencias++;
  resumen.seguidas = estado === 'AUSENTE' ? resumen.seguidas + 1 : 0;
}

/** The rolls of the assignment's lessons in the active period up to now, the oldest first. */
function listasDe(tienda: Tienda, asignacion: Asignacion) {
  const suyos = [...tienda.horariosClase.values()].filter((uno) => uno.Id_Asignacion === asignacion.Id_Asignacion);
  const hoy = tienda.reloj.hoy();
  const listas: ReturnType<typeof leerLista>[] = [];
  for (let fecha = tienda.periodoActivo()?.Fecha_Inicio ?? hoy; fecha <= hoy; fecha = sumarDias(fecha, 1)) {
    const semana = diaSemana(fecha);
    for (const horario of suyos)
      if (horario.Dia_Semana === semana && sesionDe(tienda, horario, fecha))
        listas.push(leerLista(tienda, horario, fecha));
  }
  return listas;
}

/** In per cent; who has had no class yet has missed none. */
export const porcentajeDe = ({ clases, faltas }: Resumen) =>
  clases ? Math.round((100 * (clases - faltas)) / clases) : 100;

/** Absences in a subject after which it is failed. */
export const FALTAS_PERMITIDAS = 10;
export const faltasRestantes = ({ faltas }: Resumen) => Math.max(0, FALTAS_PERMITIDAS - faltas);
