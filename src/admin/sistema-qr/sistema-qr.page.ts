import { paginaPersonal } from '../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/sistema-qr.html',
  title: 'Tesmor - Sistema QR de asistencia',
  scripts: ['/js/admin/sistema-qr.js'],
  contenido: pantalla,
});
