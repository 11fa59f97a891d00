import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { activarClase } from '../../comun/datos/clases';
import { state } from '../estado';
import { cambiarActivacion, type Sesion, sigueAbierta } from '../sesion';
import { actualizarBannerActivacion } from './banner';

/** Has the school open a class that was opened on this device alone, as of then. Otherwise its teacher would be late there. */
export async function abrirEnLaEscuela(sesion: Sesion): Promise<void> {
  if (!state.claseActiva || !state.estadoActivacion?.es_offline) return;
  const { aceptada, mensaje, estado } = await activarClase(sesion.idClase, state.estadoActivacion.abierta_aqui);
  if (!aceptada) throw new PeticionRechazada(mensaje, estado);
  if (!sigueAbierta(sesion)) return;
  cambiarActivacion(sesion, { ...state.estadoActivacion, es_offline: false });
  actualizarBannerActivacion();
}
