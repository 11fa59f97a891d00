import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { decirGrupo, escribirGrado } from '../../runtime/formato/grado';
import { minutosDelDia, SIN_HORA } from '../../runtime/formato/hora';
import { idDe, type Registro, texto } from '../../runtime/registro';
import { type ClaseDelDia, conSusNombres, estaEnCurso, textoGrado } from '../comun/datos/clases';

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

const siSeSabe = (hora: string) => (hora === SIN_HORA ? '' : hora);

/** Gives a class of today's list as this page shows it. */
export function claseDelDia(clase: ClaseDelDia): Clase {
  const { materia, grupo } = clase;
  const grado = textoGrado(clase);
  const activa = estaEnCurso(clase);
  const [horaInicio, horaFin] = [siSeSabe(clase.inicio), siSeSabe(clase.fin)];
  const horas = [horaInicio, horaFin].filter(Boolean).join(' - ');
  return {
    id: idDe(clase.id),
    materia,
    grupo,
    horaFin,
    horas,
    profesor: '',
    activa,
    concluida: !activa && clase.estadoLista === 'COMPLETADA',
    etiqueta: `${materia} — ${decirGrupo(grupo)}${grado && ` (${escribirGrado(grado)})`}${horaInicio && ` [${horas}]`}`,
  };
}

/** Reads a class of the server's list of open classes. */
export function claseActiva(cruda: Registro): Clase {
  const clase = conSusNombres(cruda);
  const materia = texto(clase, 'Nombre_Materia') || 'Materia';
  const grupo = texto(clase, 'Nombre_Grupo');
  return {
    id: idDe(clase.Id_Horario_Clase),
    materia,
    grupo,
    horaFin: texto(clase, 'Hora_Fin'),
    horas: '',
    profesor: texto(cruda, 'profesor', 'Nombre_Profesor'),
    activa: true,
    concluida: false,
    etiqueta: texto(cruda, 'label') || nombreDe({ materia, grupo }),
  };
}

export const nombreDe = ({ materia, grupo }: Pick<Clase, 'materia' | 'grupo'>) => `${materia} - ${decirGrupo(grupo)}`;

/** Gives the current class, else the next one; after the last class, that one. */
export function claseDeAhora(clases: Clase[], ahora = enLaEscuela()): Clase | undefined {
  const enOrden = [...clases].sort((una, otra) => minutosDelDia(una.horaFin) - minutosDelDia(otra.horaFin));
  const siguen = enOrden.filter(({ horaFin }) => minutosDelDia(horaFin) > minutosDelDia(ahora));
  return siguen.find(({ activa }) => activa) ?? siguen.find(({ concluida }) => !concluida) ?? enOrden.at(-1);
}
