import { CLAVE } from '../../../runtime/sesion/claves';
import { state } from '../estado';
import { momentos } from '../momentos';
import { sesionAbierta } from '../sesion';
import { activarClaseAbierta } from './activacion';
import { olvidarClase } from './clase-abierta';

/** Activates the class for which the teacher has pressed so on another page, once the server has told how it stands. */
export function activarLaPedida(): void {
  let pedida = sessionStorage.getItem(CLAVE.porActivar);
  sessionStorage.removeItem(CLAVE.porActivar);
  if (pedida) olvidarClase(); // the browser keeps it where the address is the same as before
  momentos.llegaLaLista.escuchar(() => {
    if (!pedida || sesionAbierta()?.idClase !== pedida || state.estadoActivacion?.es_offline) return;
    pedida = null;
    if (!state.claseActiva) void activarClaseAbierta();
  });
}
