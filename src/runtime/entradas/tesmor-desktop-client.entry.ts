import { clienteDeEscritorio } from '../escritorio/cliente';
import { ponerPastilla } from '../escritorio/pastilla';
import { documentoAnalizado } from '../inicio/documento';

window.isTesmorDesktop = clienteDeEscritorio.isNative;
console.log(`[TESMOR] Entorno de ejecución: ${window.isTesmorDesktop ? 'escritorio' : 'navegador o teléfono'}`);
window.TesmorDesktop = clienteDeEscritorio;
documentoAnalizado().then(ponerPastilla);
if (!window.kits?.sweetalert2)
  import('../escritorio/sustituto-dialogos')
    .then(({ sustituirDialogos }) => sustituirDialogos())
    .catch((error) => console.warn('[TESMOR] La página no tiene diálogos:', error));
