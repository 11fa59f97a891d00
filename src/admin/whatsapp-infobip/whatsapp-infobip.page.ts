import { paginaPersonal } from '../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/whatsapp-infobip.html',
  title: 'Tesmor - Configuración de WhatsApp Infobip',
  permiso: 'whatsapp_infobip',
  scripts: ['/js/admin/whatsapp-infobip.js'],
  contenido: pantalla,
});
