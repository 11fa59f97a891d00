import { minutosDelDia } from '../../runtime/formato/hora';
import { idDe, type Registro, texto } from '../../runtime/registro';
import { conSusNombres, textoGrado } from '../comun/datos/clases';

export interface Clase {
  id: string;
  materia: string;
  grupo: string;
  /** `HH:MM` or longer; may be empty. */
  horaFin: string;
  /** Start and end, as the page shows them. */
  horas: string;
  /** Known for open classes only. */
  profesor: string;
  activa: boolean;
  /** Its roll is taken and closed. */
  concluida: boolean;
  /** Its name in the lists. */
  etiqueta: string;
}

function leer(cruda: Registro) {
  const clase = conSusNombres(cruda);
  return {
    id: idDe(clase.Id_Horario_Clase),
    materia: texto(clase, 'Nombre_Materia') || 'Materia',
    grupo: texto(clase, 'Nombre_Grupo'),
    horaInicio: texto(clase, 'Hora_Inicio'),
    horaFin: texto(clase, 'Hora_Fin'),
  };
}

/** Reads a class of today's list, which comes from the server or the device's copy. */
export function claseDelDia(cruda: Registro): Clase {
  const { horaInicio, ...clase } = leer(cruda);
  const grado = textoGrado({ Grado: texto(cruda, 'grado', 'Grado') });
  const activa = Boolean(cruda.clase_activa) || cruda.estado_lista === 'EN_CURSO';
  const horas = [horaInicio, clase.horaFin].filter(Boolean).join(' - ');
  return {
    ...clase,
    horas,
    profesor: '',
    activa,
    concluida: !activa && cruda.estado_lista === 'COMPLETADA',
    etiqueta: `${clase.materia} — Grupo ${clase.grupo}${grado && ` (${grado}°)`}${horaInicio && ` [${horas}]`}`,
  };
}

/** Reads a class of the server's list of open classes. */
export function claseActiva(cruda: Registro): Clase {
  const { horaInicio: _, ...clase } = leer(cruda);
  return {
    ...clase,
    horas: '',
    profesor: texto(cruda, 'profesor', 'Nombre_Profesor'),
    activa: true,
    concluida: false,
    etiqueta: texto(cruda, 'label') || nombreDe(clase),
  };
}

export const nombreDe = ({ materia, grupo }: Pick<Clase, 'materia' | 'grupo'>) => `${materia} - Grupo ${grupo}`;

/** Gives the current class, else the next one; after the last class, that one. */
export function claseDeAhora(clases: Clase[], ahora = new Date()): Clase | undefined {
  const enOrden = clases.toSorted((una, otra) => minutosDelDia(una.horaFin) - minutosDelDia(otra.horaFin));
  const siguen = enOrden.filter(({ horaFin }) => minutosDelDia(horaFin) > minutosDelDia(ahora));
  return siguen.find(({ activa }) => activa) ?? siguen.find(({ concluida }) => !concluida) ?? enOrden.at(-1);
}
