import { porId } from '../../runtime/elementos';
import { inicioDelPortal } from '../../shell/inicio-del-portal';

porId('al-inicio', HTMLAnchorElement).href = inicioDelPortal(location.pathname);
