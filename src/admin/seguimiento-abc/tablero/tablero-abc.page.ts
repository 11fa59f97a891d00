import { paginaPersonal } from '../../comun/pagina';
import { SEGUIMIENTO } from '../comun/direcciones';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: SEGUIMIENTO,
  title: 'Tesmor - Seguimiento ABC',
  styles: ['/css/admin/tablero-abc.css'],
  scripts: ['/js/admin/tablero-abc.js'],
  contenido: pantalla,
});
