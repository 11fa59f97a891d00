import { html } from '../../pages/html';
import type { Fragment } from '../../pages/page';
import { INSTALADOR_PREDETERMINADO } from '../../runtime/ajustes';

/** Downloads the phone app. Web servers show it at `/instalar-app`, where the sign-in leads. */
export default {
  path: '/instalar-app.html',
  fragment: html`<html lang="es-MX">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<meta http-equiv="refresh" content="0; url=${INSTALADOR_PREDETERMINADO}">
<title>Tesmor - Instalar app móvil</title>
<a href="${INSTALADOR_PREDETERMINADO}">Descargar la app móvil</a>
</html>`,
} satisfies Fragment;
