import { esAppDelTelefono } from '../direcciones/anfitrion';
import { barraDeEstado, pantallaDeInicio } from '../plataforma/telefono';

const FONDO_DE_LA_BARRA = '#0f172a';

/** Takes the app's splash screen away, and puts its status bar above the page, not over it. */
export function initNativeAppChrome(): void {
  if (!esAppDelTelefono()) return;
  const barra = barraDeEstado();
  const cambios = [
    pantallaDeInicio()?.hide(),
    barra?.setOverlaysWebView({ overlay: false }),
    barra?.setBackgroundColor({ color: FONDO_DE_LA_BARRA }),
    barra?.setStyle({ style: 'DARK' }),
  ];
  for (const cambio of cambios) cambio?.catch((error) => console.debug('[tesmor-bridge] Marco de la app:', error));
}
