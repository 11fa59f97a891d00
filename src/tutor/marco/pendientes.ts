import { alEnviarse } from '../../runtime/pendientes/envios';
import { vigilarPendientes } from '../../runtime/pendientes/vigilar';
import { lecturas } from '../comun/datos/avisos';
import { colaDeCartas } from '../comun/datos/mensajes';

/** Sends what the guardian did without a network, from whichever page they open next. */
export function enviarPendientes(): void {
  alEnviarse(lecturas.cola, () => void window.TESMOR?.refreshTutorUnreadBadge?.());
  vigilarPendientes([colaDeCartas, lecturas.cola]);
}
