import type { Fragment } from '../../pages/page';
import { marcadoMenu } from '../menu/marcado';
import { MENU_PROFESOR } from '../menu/opciones';

export default { path: '/components/sidebar-profesor.html', fragment: marcadoMenu(MENU_PROFESOR) } satisfies Fragment;
