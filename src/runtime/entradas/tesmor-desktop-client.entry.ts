import { clienteDeEscritorio } from '../escritorio/cliente';
import { ponerPastilla } from '../escritorio/pastilla';
import { documentoAnalizado } from '../inicio/documento';

window.isTesmorDesktop = clienteDeEscritorio.isNative;
console.log(`[TESMOR] Entorno de ejecución: ${window.isTesmorDesktop ? 'escritorio' : 'navegador o teléfono'}`);
if (!window.kits?.sweetalert2)
  void import('../escritorio/sustituto-dialogos').then(({ sustituirDialogos }) => sustituirDialogos());
window.TesmorDesktop = clienteDeEscritorio;
documentoAnalizado().then(ponerPastilla);
