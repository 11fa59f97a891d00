import { render } from 'lit-html';
import { agrupar } from '../../runtime/agrupar';
import { fallo, salidaDe } from '../../runtime/avisos/fallo';
import { mensajeDe } from '../../runtime/controles';
import { porId } from '../../runtime/elementos';
import { ofrecer, olvidarRegistro } from '../../runtime/formulario/opciones';
import { textoGradoYGrupo } from '../comun/datos/clases';
import { type ClaseSemanal, traerClasesDadas } from '../comun/datos/horario';

export interface Clase {
  id: string;
  /** The ids of its hours in the week: the server reports each by itself. */
  horas: string[];
  /** "Matemáticas III — 3 A". A single hour of several says which. */
  nombre: string;
  /** The shift, said where both have a group of that name. */
  distintivo: string;
  materia: string;
  grupo: string;
  /** "Lunes 09:30", or "todas sus horas (Matutino)". */
  hora: string;
}

let clases: Clase[] = [];

const horaDe = ({ dia, inicio }: ClaseSemanal): string => `${dia} ${inicio}`;

const claseCon = (horas: readonly [ClaseSemanal, ...ClaseSemanal[]]): Clase => {
  const [una] = horas;
  return {
    id: horas.map(({ id }) => id).join('-'),
    horas: horas.map(({ id }) => id),
    nombre: `${una.materia} — ${textoGradoYGrupo(una)}`,
    distintivo: una.turno,
    materia: una.materia,
    grupo: textoGradoYGrupo(una),
    hora: horas.some((otra) => horaDe(otra) !== horaDe(una))
      ? `todas sus horas${una.turno && ` (${una.turno})`}`
      : horaDe(una),
  };
};

/**
 * Lists the teacher's classes, each with all its hours in the week. Below them stands each hour of those that have
 * several. One has two ids where last year's timetable went on for a while.
 */
export function clasesDe(horario: ClaseSemanal[]): Clase[] {
  const unicas = horario.filter((clase, lugar) => horario.findIndex(({ id }) => id === clase.id) === lugar);
  const claveDe = (una: ClaseSemanal) => JSON.stringify([una.materia, textoGradoYGrupo(una), una.turno]);
  const enteras = agrupar(unicas, claveDe).map(([, horas]) => claseCon(horas));
  const porHora = agrupar(unicas, (una) => `${claveDe(una)} ${horaDe(una)}`)
    .map(([, horas]) => claseCon(horas))
    .filter(({ id }) => !enteras.some((entera) => entera.id === id))
    .map((clase) => ({ ...clase, nombre: `${clase.nombre}, ${clase.hora}` }));
  return [...enteras, ...porHora];
}

/** Fills the list of classes, and keeps the choice if it is still there. */
export async function cargarClases(): Promise<void> {
  const lista = porId('select-clase', HTMLSelectElement);
  const aviso = porId('clases-sin-cargar');
  try {
    clases = clasesDe(await traerClasesDadas());
    ofrecer(lista, clases);
    olvidarRegistro(lista);
    render('', aviso);
  } catch (error) {
    console.warn('[Reporte] Sin lista de clases:', error);
    if (!clases.length) render(fallo(mensajeDe(error), cargarClases, salidaDe(error)), aviso);
  }
}

export const claseElegida = (): Clase | undefined => {
  const { value } = porId('select-clase', HTMLSelectElement);
  return clases.find(({ id }) => id === value);
};
