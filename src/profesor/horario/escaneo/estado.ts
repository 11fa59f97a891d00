// What a teacher has handed in to be read, and what came of it.
import { normalizarTextoBusqueda } from '../../../runtime/formato/busqueda';
import type { Asignacion, ClaseLeida, ClaseNueva, HorarioLeido } from '../../comun/datos/cambios-de-horario';
import type { ClaseSemanal } from '../../comun/datos/horario';
import { DIAS_COMPLETOS } from '../dias-de-clase';

interface Imagen {
  /** The whole file, as a data URL. */
  imagenBase64: string;
  /** Where the page shows it from: phones are slow with addresses of many megabytes. */
  vista: string;
  nombre: string;
  tamano: string;
}

/** A class that was read. Day and assignment are empty until the teacher chooses them. */
export interface Sugerida extends ClaseNueva {
  deseada: boolean;
  detectado: string;
}

export interface Lectura {
  sugeridas: Sugerida[];
  observaciones: string;
  asignaciones: Asignacion[];
}

/** First the picture, then its reading. */
export const iaHorarioState: { imagen?: Imagen; leyendo?: AbortController; lectura?: Lectura } = {};

const mismoTexto = (uno: string) => (otro: string) => normalizarTextoBusqueda(uno) === normalizarTextoBusqueda(otro);

function sugerir(leida: ClaseLeida, asignaciones: Asignacion[]): Sugerida {
  const { dia, horaInicio, horaFin, aula, idAsignacion, materia, grupo } = leida;
  return {
    dia: DIAS_COMPLETOS.find(mismoTexto(dia)) ?? '',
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

/** Nobody's class, and one of no day, can't be created. */
export const estaCompleta = ({ dia, idAsignacion }: Sugerida): boolean => Boolean(dia && idAsignacion);

export const estaMarcada = (una: Sugerida): boolean => una.deseada && estaCompleta(una);

/** What stands in the week by now must not be created once more. */
export const sinLasQueYaEstan = (sugeridas: Sugerida[], semana: ClaseSemanal[]): Sugerida[] =>
  sugeridas.map((una) => {
    const yaEsta = semana.some(({ dia, inicio }) => dia === una.dia && inicio === una.horaInicio);
    return yaEsta ? { ...una, deseada: false } : una;
  });
