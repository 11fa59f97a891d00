import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { minutosDelDia } from '../../../runtime/formato/hora';
import { seguirReloj } from '../../../runtime/reloj-pagina';
import { ponerActivacion, state } from '../estado';
import { sesionAbierta, sigueAbierta } from '../sesion';
import { actualizarBannerActivacion } from './banner';
import { cargarAlumnos } from './lista';

/** Asks whether a class that was too early may be activated by now. Without an answer it may from its time on, by this device's clock. */
async function revisar(): Promise<void> {
  const sesion = sesionAbierta();
  const esAntes = () => state.estadoActivacion?.motivo_bloqueo === 'ANTICIPADO';
  if (!sesion || !esAntes() || (await cargarAlumnos({ sigueComoEsta: true }))) return;
  const desde = state.estadoActivacion?.ventana_inicio || sesion.clase.inicio;
  if (!sigueAbierta(sesion) || !esAntes() || minutosDelDia(enLaEscuela()) < minutosDelDia(desde)) return;
  ponerActivacion({ puede_activar: true });
  actualizarBannerActivacion();
}

/** Has a class that the teacher opened before its time wait for it. */
export const esperarSuHora = () => seguirReloj(revisar);
