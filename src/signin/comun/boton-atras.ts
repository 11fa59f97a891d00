import { enTelefono } from '../../runtime/plataforma/telefono';

/** Has the phone's back button close what is open, as it does in the portals. Browsers don't fetch that. */
export function atenderBotonAtras(): void {
  if (!enTelefono()) return;
  import('../../shell/atras/atras')
    .then((atras) => atras.atenderBotonAtras())
    .catch((error) => console.warn('[AUTH] El botón de atrás queda como lo tiene el teléfono:', error));
}
