// The picture of a timetable, and the classes that the service has read in it.
import { mismoTexto } from '../../../runtime/formato/busqueda';
import type { Asignacion, ClaseLeida, ClaseNueva, HorarioLeido } from '../../comun/datos/cambios-de-horario';
import type { ClaseSemanal } from '../../comun/datos/horario';
import { DIAS_COMPLETOS } from '../dias-de-clase';

interface Imagen {
  /** The whole file, as a data URL. */
  imagenBase64: string;
  /** A short address of the same picture, to show it: phones are slow with data URLs of many megabytes. */
  vista: string;
  nombre: string;
  tamano: string;
}

/** A class that was read. Where day or assignment were not recognised they are empty, for the teacher to choose. */
export interface Sugerida extends ClaseNueva {
  deseada: boolean;
  detectado: string;
}

export interface Lectura {
  sugeridas: Sugerida[];
  observaciones: string;
  asignaciones: Asignacion[];
}

/** The state of the dialog: first the picture, then its reading. */
export const estadoDelEscaneo: { imagen?: Imagen; leyendo?: AbortController; lectura?: Lectura } = {};

function sugerir(leida: ClaseLeida, asignaciones: Asignacion[]): Sugerida {
  const { dia, horaInicio, horaFin, aula, idAsignacion, materia, grupo } = leida;
  return {
    dia: DIAS_COMPLETOS.find((uno) => mismoTexto(uno, dia)) ?? '',
    horaInicio: horaInicio || '08:00',
    horaFin: horaFin || '09:00',
    aula: aula || 'Por asignar',
    idAsignacion: (idAsignacion && asignaciones.find(({ id }) => id.trim() === idAsignacion.trim())?.id) || '',
    deseada: Boolean(horaInicio && horaFin),
    detectado: `${materia} (${grupo || 'S/G'})`,
  };
}

export const lecturaDe = ({ clases, observaciones, asignaciones }: HorarioLeido): Lectura => ({
  sugeridas: clases.map((leida) => sugerir(leida, asignaciones)),
  observaciones: observaciones || 'Revisa y autoriza las clases que deseas programar en tu horario.',
  asignaciones,
});

/** Tells whether a class has a day and an assignment: without them it can't be created. */
export const estaCompleta = ({ dia, idAsignacion }: Sugerida): boolean => Boolean(dia && idAsignacion);

export const estaMarcada = (una: Sugerida): boolean => una.deseada && estaCompleta(una);

/** Takes the tick from classes that are in the week by now, so that they are not created twice. */
export const sinLasQueYaEstan = (sugeridas: Sugerida[], semana: ClaseSemanal[]): Sugerida[] =>
  sugeridas.map((una) => {
    const yaEsta = semana.some(({ dia, inicio }) => dia === una.dia && inicio === una.horaInicio);
    return yaEsta ? { ...una, deseada: false } : una;
  });
