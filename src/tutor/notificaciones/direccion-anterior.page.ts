import { html } from '../../pages/html';
import type { Page } from '../../pages/page';

/** An older address of the inbox, which people's bookmarks and earlier notices still name. */
export default {
  path: '/tutor/notifications.html',
  title: 'Tesmor - Buzón de notificaciones',
  scripts: [],
  head: html`
<meta http-equiv="refresh" content="0; url=/tutor/notificaciones.html">`,
  body: html``,
} satisfies Page;
