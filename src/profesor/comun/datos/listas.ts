// The students of a class on one of its days, and how far its roll call is.
import { PeticionRechazada, type SinRespuesta } from '../../../runtime/peticiones/contestacion';
import { pedir } from '../../../runtime/peticiones/pedir';
import { esLista, esRegistro, numero, type Registro, registroDe } from '../../../runtime/registro';
import type { EstadoActivacion } from '../../../runtime/tipos/asistencia';
import { type Alumno, leerAlumnos } from './alumnos';
import { type ClasePrevia, leerClasePrevia } from './clases';

/** Names a class on one day. Its id alone is the same every week. */
export interface ClaseEnSuDia {
  idClase: string;
  /** `YYYY-MM-DD`. */
  fecha: string;
}

export const pedirEnSuDia = <Dato>(
  que: string,
  { idClase, fecha }: ClaseEnSuDia,
  leer: (respuesta: Registro) => Dato,
): Promise<Dato> =>
  pedir(`/api/profesor-asistencia/${que}/${encodeURIComponent(idClase)}`, { filtros: { fecha }, leer });

/** Reads the students, wherever the answer has them; undefined when it has no list. */
export function leerAlumnosDeLista({ alumnos, data }: Registro): Alumno[] | undefined {
  const filas = [alumnos, registroDe(data).alumnos, data].find(esLista);
  return filas && leerAlumnos(filas);
}

export const pedirAlumnos = (clase: ClaseEnSuDia): Promise<Alumno[]> =>
  pedirEnSuDia('lista', clase, (respuesta) => leerAlumnosDeLista(respuesta) ?? []);

/** Asks for the students of a class of today, without marks. */
export const pedirAlumnosDeHoy = (idClase: string): Promise<Alumno[]> =>
  pedir(`/api/profesor-asistencia/alumnos/${encodeURIComponent(idClase)}`, {
    leer: (respuesta) => leerAlumnosDeLista(respuesta) ?? [],
  });

export interface Lista {
  alumnos: Alumno[];
  activacion: Partial<EstadoActivacion> | null;
  evasiones: number;
  clasePrevia: ClasePrevia | null;
}

function leerLista(respuesta: Registro): Lista | undefined {
  if (!respuesta.data) return undefined;
  const { estado_activacion, clase } = registroDe(respuesta.data);
  return {
    alumnos: leerAlumnosDeLista(respuesta) ?? [],
    activacion: esRegistro(estado_activacion) ? estado_activacion : null,
    evasiones: numero(registroDe(clase), 'evasiones_detectadas') ?? 0,
    clasePrevia: leerClasePrevia(registroDe(clase).clase_previa_consecutiva),
  };
}

/** Asks for a class's list, at a second address where the first one fails; undefined where the server has none. */
export const pedirLista = (clase: ClaseEnSuDia): Promise<Lista | undefined> =>
  pedirEnSuDia('smart-delta', clase, leerLista)
    .catch((error: PeticionRechazada | SinRespuesta) => {
      if (!error.estado || error.estado < 400) throw error;
      return pedirEnSuDia('lista', clase, leerLista);
    })
    .catch((error) => {
      if (error instanceof PeticionRechazada && error.estado < 400) return undefined;
      throw error;
    });
