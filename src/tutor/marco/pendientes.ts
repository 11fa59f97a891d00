import { vigilarPendientes } from '../../runtime/pendientes/vigilar';
import { colaDeCartas } from '../comun/datos/mensajes';

/** Sends what the guardian did without a network, from whichever page they open next. */
export const enviarPendientes = (): void => vigilarPendientes([colaDeCartas]);
