import type { Aviso } from '../datos/avisos';
import { contar } from '../formato/texto';
import { confirmar } from './confirmacion';

type Listado = Pick<Aviso, 'leida'> & Partial<Pick<Aviso, 'tipo' | 'titulo' | 'sobre' | 'mensaje'>>;

const cuantasNoSeVen = (ocultas: number): string =>
  ocultas === 1 ? 'Una no está a la vista.' : `${ocultas} no están a la vista.`;

/**
 * Asks before unread notices are marked that a filter or their number keeps off the list. `sinLeer` counts all of them,
 * `listados` are on the list. It also asks, in their words, for teachers' letters there: they may stand further down, and
 * their authors are told that they have been read.
 */
export async function quiereMarcarTodas(
  sinLeer: number,
  listados: Listado[],
  [una, varias] = ['alerta', 'alertas'],
): Promise<boolean> {
  const porLeer = listados.filter(({ leida }) => !leida);
  const ocultas = sinLeer - porLeer.length;
  const motivos = porLeer
    .filter(({ tipo }) => tipo === 'PROFESOR_MENSAJE')
    .map(({ titulo, sobre, mensaje }) => `${[titulo, sobre].filter(Boolean).join(' · ')}: “${mensaje}”`);
  if (ocultas > 0) motivos.push(cuantasNoSeVen(ocultas));
  if (!motivos.length) return true;
  return confirmar({
    titulo: `¿Marcar ${contar(sinLeer, una, varias)} sin leer?`,
    texto: motivos.join(' '),
    confirmar: 'Sí, marcar todas',
  });
}
