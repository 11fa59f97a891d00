import { formatoDeFecha } from '../../runtime/formato/es-mx';
import { parseFechaSegura } from '../../runtime/formato/fecha';

const dia = formatoDeFecha('d MMM yyyy');

/** "12 may 2025", or "--". */
export function formatDate(fecha: string): string {
  const leida = parseFechaSegura(fecha);
  return leida && !Number.isNaN(leida.getTime()) ? dia(leida) : '--';
}
