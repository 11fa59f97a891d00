import { paginaPersonal } from '../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/whatsapp-infobip.html',
  title: 'Tesmor - Configuración de WhatsApp Infobip',
  scripts: ['/js/admin/whatsapp-infobip.js'],
  contenido: pantalla,
});
