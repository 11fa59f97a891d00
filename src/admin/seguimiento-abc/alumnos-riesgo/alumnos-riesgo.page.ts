import { paginaPersonal } from '../../comun/pagina';
import { ALUMNOS_EN_RIESGO } from '../comun/direcciones';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: ALUMNOS_EN_RIESGO,
  title: 'Tesmor - Alumnos en riesgo',
  scripts: ['/js/admin/alumnos-riesgo.js'],
  contenido: pantalla,
});
