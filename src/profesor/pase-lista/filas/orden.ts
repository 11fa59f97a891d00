import { type Alumno, porNumeroDeLista } from '../../comun/datos/alumnos';
import { estadoDe, type PrioridadOrden, state } from '../estado';

/** Tells whether a student is out of the room on a pass. */
export const estaFuera = (alumno: Alumno): boolean =>
  alumno.enSalidaTemporal || estadoDe(alumno) === 'EN_PAUSA' || alumno.id in state.temporizadoresBanio;

const VAN_PRIMERO: Record<PrioridadOrden, (alumno: Alumno) => boolean> = {
  PRESENTE: (alumno) => ['PRESENTE', 'JUSTIFICADO'].includes(estadoDe(alumno) ?? ''),
  AUSENTE: (alumno) => estadoDe(alumno) === 'AUSENTE',
  RETARDO: (alumno) => estadoDe(alumno) === 'RETARDO',
  SIN_MARCAR: (alumno) => !estadoDe(alumno),
};

/** Sorts the students: first who is out of the room, then the figure that the teacher has pressed, else who has no mark. */
export function alumnosEnOrden(): Alumno[] {
  const vaPrimero = VAN_PRIMERO[state.prioridadOrdenEstado ?? 'SIN_MARCAR'];
  const grupos: [Alumno[], Alumno[], Alumno[]] = [[], [], []];
  for (const alumno of state.alumnos) grupos[estaFuera(alumno) ? 0 : vaPrimero(alumno) ? 1 : 2].push(alumno);
  return grupos.flat();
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
