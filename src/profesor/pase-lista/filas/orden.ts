import { type Alumno, porNumeroDeLista } from '../../comun/datos/alumnos';
import { estadoDe, type PrioridadOrden, state } from '../estado';

/** Out of the room on a pass. */
export const estaFuera = (alumno: Alumno): boolean =>
  alumno.en_salida_temporal || estadoDe(alumno) === 'EN_PAUSA' || alumno.Id_Alumnado in state.temporizadoresBanio;

const VAN_PRIMERO: Record<PrioridadOrden, (alumno: Alumno) => boolean> = {
  PRESENTE: (alumno) => ['PRESENTE', 'JUSTIFICADO'].includes(estadoDe(alumno) ?? ''),
  AUSENTE: (alumno) => estadoDe(alumno) === 'AUSENTE',
  RETARDO: (alumno) => estadoDe(alumno) === 'RETARDO',
  SIN_MARCAR: (alumno) => !estadoDe(alumno),
};

/** Who is out of the room comes first, then whom the teacher asked to see, by default those without a mark. */
export function alumnosEnOrden(): Alumno[] {
  const vaPrimero = VAN_PRIMERO[state.prioridadOrdenEstado ?? 'SIN_MARCAR'];
  const grupos: [Alumno[], Alumno[], Alumno[]] = [[], [], []];
  for (const alumno of state.alumnos) grupos[estaFuera(alumno) ? 0 : vaPrimero(alumno) ? 1 : 2].push(alumno);
  return grupos.flat();
}

export const alumnosPorNumero = (): Alumno[] => porNumeroDeLista(state.alumnos);
