import { seguridadDePantalla } from '../../runtime/plataforma/telefono';

/** Pages that show a credential forbid screenshots; every other page of the phone app allows them again. */
export const permitirCapturas = () =>
  seguridadDePantalla()
    ?.disableSecure?.()
    .catch((error) => console.debug('[Layout Common] Capturas de pantalla sin cambio:', error));
