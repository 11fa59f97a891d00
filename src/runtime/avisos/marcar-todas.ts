import { contar } from '../formato/texto';
import { confirmar } from './confirmacion';

/**
 * Asks before unread notices are marked that a filter or their number keeps off the list. `sinLeer` counts all of them,
 * `listados` are on the screen.
 */
export async function quiereMarcarTodas(
  sinLeer: number,
  listados: { leida: boolean }[],
  [una, varias] = ['alerta', 'alertas'],
): Promise<boolean> {
  const ocultas = sinLeer - listados.filter(({ leida }) => !leida).length;
  if (ocultas <= 0) return true;
  return confirmar({
    titulo: `¿Marcar ${contar(sinLeer, una, varias)} sin leer?`,
    texto: ocultas === 1 ? 'Una no está a la vista.' : `${ocultas} no están a la vista.`,
    confirmar: 'Sí, marcar todas',
  });
}
