import { alEnviarse } from '../../runtime/pendientes/envios';
import { vigilarPendientes } from '../../runtime/pendientes/vigilar';
import { lecturas } from '../comun/datos/avisos';
import { colaDeCartas } from '../comun/datos/mensajes';
import { recontarSinLeer } from '../comun/sin-leer';

/** Flushes the guardian's outboxes, from whichever page they open next. */
export function enviarPendientes(): void {
  alEnviarse(lecturas.cola, recontarSinLeer);
  vigilarPendientes([colaDeCartas, lecturas.cola]);
}
