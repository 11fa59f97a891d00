import { type Alumno, porNumeroDeLista } from '../../comun/datos/alumnos';
import { estadoDe, type PrioridadOrden, state } from '../estado';

/** Tells whether a student is out of the room on a pass. */
export const estaFuera = (alumno: Alumno): boolean =>
  alumno.enSalidaTemporal || estadoDe(alumno) === 'EN_PAUSA' || alumno.id in state.temporizadoresBanio;

/** Tells whether the teacher has yet to mark a student who is in the room. */
export const faltaMarcar = (alumno: Alumno): boolean => !estadoDe(alumno) && !estaFuera(alumno);

const VAN_PRIMERO: Record<PrioridadOrden, (alumno: Alumno) => boolean> = {
  PRESENTE: (alumno) => ['PRESENTE', 'JUSTIFICADO'].includes(estadoDe(alumno) ?? ''),
  AUSENTE: (alumno) => estadoDe(alumno) === 'AUSENTE',
  RETARDO: (alumno) => estadoDe(alumno) === 'RETARDO',
  SIN_MARCAR: faltaMarcar,
};

/** Tells whether a student is one of the figure that the teacher has pressed, else whether he has no mark. */
const vaPrimero = (alumno: Alumno) => VAN_PRIMERO[state.prioridadOrdenEstado ?? 'SIN_MARCAR'](alumno);

const enTresGrupos = (alumnos: readonly Alumno[], grupoDe: (alumno: Alumno) => 0 | 1 | 2): Alumno[] => {
  const grupos: [Alumno[], Alumno[], Alumno[]] = [[], [], []];
  for (const alumno of alumnos) grupos[grupoDe(alumno)].push(alumno);
  return grupos.flat();
};

/** Sorts the students: first who is out of the room, then the figure that the teacher has pressed, else who has no mark. */
export const alumnosEnOrden = (): Alumno[] =>
  enTresGrupos(state.alumnos, (alumno) => (estaFuera(alumno) ? 0 : vaPrimero(alumno) ? 1 : 2));

/**
 * Sorts the students from one place down: first who has no mark, last who has just got his. Who stands above stays. Where the
 * next one is of the figure that the teacher has pressed, she goes through those: they stay first.
 */
export function alumnosDesde(lugar: number, seVan: ReadonlySet<string>): Alumno[] {
  const alumnos = enLugares(state.alumnos, state.lugares);
  const abajo = alumnos.slice(lugar);
  const siguiente = abajo.find(({ id }) => !seVan.has(id));
  const sigue = siguiente && vaPrimero(siguiente) ? vaPrimero : faltaMarcar;
  return [
    ...alumnos.slice(0, lugar),
    ...enTresGrupos(abajo, (alumno) => (seVan.has(alumno.id) ? 2 : sigue(alumno) ? 0 : 1)),
  ];
}

/** Brings to one place who has no mark. As many others move up. */
export function conLosQueFaltanEn(lugar: number, alumnos: readonly Alumno[]): Alumno[] {
  const otros = alumnos.filter((alumno) => !faltaMarcar(alumno));
  return [...otros.slice(0, lugar), ...alumnos.filter(faltaMarcar), ...otros.slice(lugar)];
}

/** Tells whether everybody has a mark. From then on rows stay: there is no next student to make room for. */
export const todosTienenMarca = (): boolean => state.alumnos.every(estadoDe);

/** Sorts students as these ids are. Who is not among them comes last. */
export function enLugares(alumnos: readonly Alumno[], ids: readonly string[]): Alumno[] {
  const lugares = new Map(ids.map((id, lugar) => [id, lugar]));
  const lugarDe = ({ id }: Alumno) => lugares.get(id) ?? ids.length;
  return [...alumnos].sort((uno, otro) => lugarDe(uno) - lugarDe(otro));
}

export const alumnosPorNumero = (): Alumno[] => porNumeroDeLista(state.alumnos);
