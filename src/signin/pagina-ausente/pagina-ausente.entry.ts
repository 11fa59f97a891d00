import { porId } from '../../runtime/elementos';
import { INICIOS } from '../../shell/inicio-del-portal';

// The page's address tells the portal in which something is missing.
const portal = location.pathname.split('/', 2).join('/');
const inicio = Object.values(INICIOS).find((direccion) => direccion.startsWith(`${portal}/`));
porId('al-inicio', HTMLAnchorElement).href = inicio ?? '/index.html';
