import { minutosDelDia } from '../../runtime/formato/hora';
import { idDe, type Registro, texto } from '../../runtime/registro';
import { conSusNombres, textoGrado } from '../comun/datos/clases';

/** One of the classes that can be chosen here. */
export interface Clase {
  id: string;
  materia: string;
  grupo: string;
  /** `HH:MM` or longer; empty where the server gives none. */
  horaFin: string;
  /** From when to when, for who reads it. */
  horas: string;
  /** Known of open classes only. */
  profesor: string;
  activa: boolean;
  /** Its roll has been taken, and it takes nobody more. */
  concluida: boolean;
  /** How the lists name it. */
  label: string;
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

/** A class of the day, as the server or the device's copy lists it. */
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
    label: `${clase.materia} — Grupo ${clase.grupo}${grado && ` (${grado}°)`}${horaInicio && ` [${horas}]`}`,
  };
}

/** One of the classes that are open now. */
export function claseActiva(cruda: Registro): Clase {
  const { horaInicio: _, ...clase } = leer(cruda);
  return {
    ...clase,
    horas: '',
    profesor: texto(cruda, 'profesor', 'Nombre_Profesor'),
    activa: true,
    concluida: false,
    label: texto(cruda, 'label') || nombreDe(clase),
  };
}

export const nombreDe = ({ materia, grupo }: Pick<Clase, 'materia' | 'grupo'>) => `${materia} - Grupo ${grupo}`;

/** The class going on, else the next one; when the day is over, its last. */
export function claseDeAhora(clases: Clase[], ahora = new Date()): Clase | undefined {
  const enOrden = clases.toSorted((una, otra) => minutosDelDia(una.horaFin) - minutosDelDia(otra.horaFin));
  const siguen = enOrden.filter(({ horaFin }) => minutosDelDia(horaFin) > minutosDelDia(ahora));
  return siguen.find(({ activa }) => activa) ?? siguen.find(({ concluida }) => !concluida) ?? enOrden.at(-1);
}
