import { ofrecerBaja } from '../../runtime/avisos/solicitud-de-baja';
import { solicitarBaja } from '../comun/datos/cuenta';

export const prepararBaja = (): void =>
  ofrecerBaja({
    boton: 'btn-solicitar-baja-profesor',
    titulo: '¿Solicitar baja de cuenta docente?',
    texto:
      'Esta solicitud notificará a la Dirección y Administración Escolar para desasignar grupos y revocar accesos institucionales.',
    solicitar: solicitarBaja,
    registrada: {
      titulo: 'Solicitud enviada',
      texto: 'Tu solicitud de revocación y baja de credenciales fue turnada al área administrativa escolar.',
    },
  });
