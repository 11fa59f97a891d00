import { ofrecerBaja } from '../../runtime/avisos/solicitud-de-baja';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { solicitarBaja } from '../comun/datos/perfil';
import { prepararPush } from './activar-push';
import { prepararAjustes } from './ajustes';

iniciarPantalla(async () => {
  prepararPush();
  ofrecerBaja({
    boton: 'btn-baja-tutor',
    titulo: '¿Solicitar baja de cuenta de tutor?',
    texto:
      'Esta acción cancelará el vínculo de notificaciones escolares y registrará tu solicitud de baja ante la administración escolar.',
    solicitar: solicitarBaja,
    registrada: {
      titulo: 'Solicitud registrada',
      texto: 'Tu solicitud de baja de cuenta ha sido canalizada formalmente al plantel.',
    },
  });
  await prepararAjustes();
});
