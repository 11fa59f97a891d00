// The choice of the home's cards, which each device remembers.
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { botonPorId, escribir, porId } from '../../runtime/elementos';
import { leerRegistro, type Registro } from '../../runtime/registro';

export const PANEL_DE_TARJETAS = 'modal-tarjetas';

const CLAVE_TARJETAS = 'tesmor_profesor_widgets_config';

/** The boxes to tick: each is named like its card's id. */
const casillas = () => [...porId(PANEL_DE_TARJETAS).querySelectorAll<HTMLInputElement>('[type="checkbox"]')];

/** Hides the cards that the choice excludes, and shows all others. */
function aplicar(eleccion: Registro): void {
  let activas = 0;
  for (const casilla of casillas()) {
    casilla.checked = eleccion[casilla.name] !== false;
    const tarjeta = document.getElementById(casilla.name);
    tarjeta?.classList.toggle('hidden', !casilla.checked);
    if (tarjeta && casilla.checked) activas += 1;
  }
  escribir('tarjetas-activas', `${activas} módulos activos`);
}

function guardar(): void {
  const eleccion = Object.fromEntries(casillas().map(({ name, checked }) => [name, checked]));
  aplicar(eleccion);
  try {
    localStorage.setItem(CLAVE_TARJETAS, JSON.stringify(eleccion));
    mostrarNotificacion('Preferencias de tarjetas guardadas', 'success');
  } catch (error) {
    console.warn('[Dashboard] Las tarjetas elegidas no se guardaron:', error);
    mostrarNotificacion('Tu elección vale hasta que salgas', 'warning', { texto: 'El navegador no tiene espacio.' });
  }
}

function restaurar(): void {
  localStorage.removeItem(CLAVE_TARJETAS);
  aplicar({});
  mostrarNotificacion('Tarjetas restauradas por defecto');
}

export function prepararTarjetas(): void {
  aplicar(leerRegistro(localStorage.getItem(CLAVE_TARJETAS) ?? '') ?? {});
  const panel = prepararPanel(PANEL_DE_TARJETAS);
  botonPorId('btn-tarjetas').addEventListener('click', panel.abrir);
  botonPorId('btn-tarjetas').disabled = false;
  const alPulsar = (id: string, hacer: () => void) =>
    porId(id).addEventListener('click', () => {
      hacer();
      panel.cerrar();
    });
  alPulsar('btn-guardar-tarjetas', guardar);
  alPulsar('btn-restaurar-tarjetas', restaurar);
}
