// Who is in a class on one of its days, and where its roll call stands.
import { PeticionRechazada, type SinRespuesta } from '../../../runtime/peticiones/contestacion';
import { pedir } from '../../../runtime/peticiones/pedir';
import { esLista, esRegistro, numero, type Registro, registroDe } from '../../../runtime/registro';
import type { EstadoActivacion } from '../../../runtime/tipos/asistencia';
import { type Alumno, leerAlumnos } from './alumnos';
import { type ClasePrevia, leerClasePrevia } from './clases';

/** A class's id alone says too little: it comes back every week. */
export interface ClaseEnSuDia {
  idClase: string;
  /** `YYYY-MM-DD`. */
  fecha: string;
}

/** Asks something of a class on its day. */
export const pedirEnSuDia = <Dato>(
  que: string,
  { idClase, fecha }: ClaseEnSuDia,
  leer: (respuesta: Registro) => Dato,
): Promise<Dato> =>
  pedir(`/api/profesor-asistencia/${que}/${encodeURIComponent(idClase)}`, { filtros: { fecha }, leer });

/** The students of a roster, wherever the answer has them; nothing when it has none at all. */
export function leerAlumnosDeLista({ alumnos, data }: Registro): Alumno[] | undefined {
  const filas = [alumnos, registroDe(data).alumnos, data].find(esLista);
  return filas && leerAlumnos(filas);
}

/** Only who is in the class. */
export const pedirAlumnos = (clase: ClaseEnSuDia): Promise<Alumno[]> =>
  pedirEnSuDia('lista', clase, (respuesta) => leerAlumnosDeLista(respuesta) ?? []);

/** The same for a class of today, without marks. */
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

/** A class's list, or nothing where the server has none of it. The second address serves where the first one fails. */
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
