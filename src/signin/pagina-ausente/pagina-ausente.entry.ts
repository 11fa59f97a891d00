import { porId } from '../../runtime/elementos';
import { INICIOS } from '../../shell/inicio-del-portal';

// It stands in the place of some portal's page, under that page's address.
const portal = location.pathname.split('/', 2).join('/');
const inicio = Object.values(INICIOS).find((direccion) => direccion.startsWith(`${portal}/`));
porId('al-inicio', HTMLAnchorElement).href = inicio ?? '/index.html';
