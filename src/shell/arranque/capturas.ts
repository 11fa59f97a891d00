import { seguridadDePantalla } from '../../runtime/plataforma/telefono';

/** Allows screenshots in the phone's app again, which pages that show a credential forbid. */
export const permitirCapturas = () =>
  seguridadDePantalla()
    ?.disableSecure?.()
    .catch((error) => console.debug('[Layout Common] Capturas de pantalla sin cambio:', error));
