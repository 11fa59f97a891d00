import { traerParaAbrir } from '../../../runtime/dialogos/apertura';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { escribir, porId } from '../../../runtime/elementos';
import { abrirPestana } from '../../../runtime/pestanas';
import { type Expediente, pedirExpediente } from '../../comun/datos/alumnos';
import { cargarAsistencia } from './asistencia';
import { cargarFinanzas } from './finanzas';
import { mostrarGenerales } from './generales';
import { cargarMovimientos } from './movimientos';

const AL_ABRIRSE = {
  'tab-financiero': cargarFinanzas,
  'tab-asistencia': cargarAsistencia,
  'tab-historial': cargarMovimientos,
};

/** Gives a tab a new place. A late answer for the student shown before is drawn in the old one, which nobody sees. */
function lugarNuevo(pestana: string): HTMLElement {
  const lugar = document.createElement('div');
  porId(pestana).replaceChildren(lugar);
  return lugar;
}

/** Prepares the panel with all that the school knows of a student, to be read only. Each tab is loaded lazily. */
export function prepararExpediente() {
  const panel = prepararPanel('student-details');
  porId('ver-info', HTMLButtonElement).autofocus = true; // the panel opens at its tabs: the next button stands below all that is read
  const pendientes = new Map<string, () => unknown>();
  for (const pestana of Object.keys(AL_ABRIRSE))
    document.querySelector(`[aria-controls="${pestana}"]`)?.addEventListener('click', () => {
      pendientes.get(pestana)?.();
      pendientes.delete(pestana);
    });

  return async (alumno: Expediente): Promise<void> => {
    const traido = await traerParaAbrir(() => pedirExpediente(alumno));
    if (!traido) return;
    mostrarGenerales(lugarNuevo('tab-info'), traido.registro);
    for (const [pestana, cargar] of Object.entries(AL_ABRIRSE)) {
      const lugar = lugarNuevo(pestana);
      pendientes.set(pestana, () => cargar(lugar, traido.registro));
    }
    escribir('historial-count', '');
    abrirPestana('tab-info');
    panel.abrir();
  };
}
