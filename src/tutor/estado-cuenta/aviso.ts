import { render } from 'lit-html';
import { fallo } from '../../runtime/avisos/fallo';
import { porId } from '../../runtime/elementos';
import { desplazarHasta } from '../../runtime/movimiento';

/** Says why nobody was charged, until the guardian pays again. An empty text takes it back. */
export function avisarDelPago(motivo: string): void {
  const lugar = porId('aviso-pago');
  render(motivo && fallo(motivo), lugar);
  if (motivo) desplazarHasta(lugar, 'center');
}
