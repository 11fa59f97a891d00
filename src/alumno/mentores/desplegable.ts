import { botonPorId, porId } from '../../runtime/elementos';
import { recorrerConFlechas } from '../../runtime/flechas';

export function cerrarDesplegable(): void {
  const conFoco = porId('mt-dropdown-menu').contains(document.activeElement);
  porId('mt-dropdown').classList.remove('open');
  botonPorId('mt-dropdown-trigger').ariaExpanded = 'false';
  if (conFoco) botonPorId('mt-dropdown-trigger').focus();
}

/** Prepares the list of categories that phones open below a button. */
export function prepararDesplegable(): void {
  const lugar = porId('mt-dropdown');
  const abridor = botonPorId('mt-dropdown-trigger');
  const abrir = () => {
    lugar.classList.add('open');
    abridor.ariaExpanded = 'true';
  };

  abridor.addEventListener('click', () => (lugar.classList.contains('open') ? cerrarDesplegable() : abrir()));
  document.addEventListener('click', ({ target }) => {
    if (!(target instanceof Node && lugar.contains(target))) cerrarDesplegable();
  });
  document.addEventListener('keydown', ({ key }) => key === 'Escape' && cerrarDesplegable());
  recorrerConFlechas(lugar, porId('mt-dropdown-menu'), abrir);
}
