// A student's week: the classes with today's marks, and when the school opens and closes.
import { leerSinClases } from '../../../runtime/datos/dia-sin-clases';
import { normalizarTextoBusqueda } from '../../../runtime/formato/busqueda';
import { formatoDeFecha } from '../../../runtime/formato/es-mx';
import { formatearHoraCorta } from '../../../runtime/formato/hora';
import { fueNegada } from '../../../runtime/peticiones/contestacion';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, type Registro, texto } from '../../../runtime/registro';

type PaseDeLista = 'PENDIENTE' | 'ACTIVA' | 'CERRADA';

export interface Semana {
  clases: ClaseDelAlumno[];
  plantel: DiaDelPlantel[];
  /** Why there are no classes on the day of the answer, if there are none. */
  sinClases?: string;
}

const nombreDelDia = formatoDeFecha('EEEE');

/** Gives a weekday in the one form that can be compared: `miercoles`. */
export const diaDeSemana = (dia: Date | string): string =>
  normalizarTextoBusqueda(dia instanceof Date ? nombreDelDia(dia) : dia);

export function leerPase(estado: string): PaseDeLista {
  const escrito = estado.toUpperCase();
  return escrito === 'ACTIVA' || escrito === 'CERRADA' ? escrito : 'PENDIENTE';
}

const leerClase = (cruda: Registro) => ({
  id: idDe(cruda.Id_Horario_Clase),
  /** `miercoles` */
  dia: diaDeSemana(texto(cruda, 'Dia_Semana')),
  /** `HH:MM` */
  inicio: formatearHoraCorta(texto(cruda, 'HoraInicio')),
  fin: formatearHoraCorta(texto(cruda, 'HoraFin')),
  materia: texto(cruda, 'Materia'),
  profesor: texto(cruda, 'Profesor'),
  aula: texto(cruda, 'Aula'),
  /** The student's mark in today's lesson, in capitals. Empty while there is none. */
  marca: texto(cruda, 'Estado_Hoy').toUpperCase(),
  /** How far today's roll call is. */
  pase: leerPase(texto(cruda, 'Estado_Sesion_Docente')),
  /** Time at which the teacher began it. */
  activada: texto(cruda, 'Hora_Activacion_Docente'),
});

export type ClaseDelAlumno = ReturnType<typeof leerClase>;

const leerDia = (crudo: Registro) => ({
  dia: diaDeSemana(texto(crudo, 'Dia_Semana')),
  entrada: texto(crudo, 'HoraEntrada'),
  tolerancia: texto(crudo, 'Tolerancia'),
  /** `HH:MM` */
  salida: texto(crudo, 'HoraSalida'),
});

/** Hours at which the student's group enters and leaves the school on a weekday. */
export type DiaDelPlantel = ReturnType<typeof leerDia>;

const leerSemana = (respuesta: Registro): Semana => ({
  clases: listaDe(respuesta.clases, leerClase),
  plantel: listaDe(respuesta.horarioPlantel, leerDia),
  sinClases: leerSinClases(respuesta),
});

export const pedirSemana = (plazo?: number): Promise<Semana> =>
  pedir('/api/asistencia-movil/mi-horario', { plazo, leer: leerSemana });

/** Asks for the week at the dashboard's own address, and where that refuses at the other one. */
export const pedirHorario = (): Promise<Semana> =>
  pedir('/api/alumno/dashboard/horario', { leer: leerSemana }).catch((error) => {
    if (fueNegada(error)) return pedirSemana();
    throw error;
  });
