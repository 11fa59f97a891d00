// Moves the right to check in with the browser's own dialogs, on pages where the dialog library did not load.
import { leerCodigo } from '../../runtime/formato/codigo';
import type { EstadoDispositivo } from '../comun/datos/dispositivo';
import type { Transferencia } from './transferencia';

const sinRespuesta = (error: unknown): EstadoDispositivo => {
  console.warn('[DeviceGuard] La transferencia quedó sin respuesta:', error);
  return {};
};

export async function transferirSinKit({ guardia, dispositivo, correo }: Transferencia) {
  const acepta = window.confirm(
    `[TESMOR Seguridad]\n\nEste dispositivo no está autorizado para pases de asistencia.\nTu dispositivo autorizado actual es: ${dispositivo}.\n\n¿Deseas transferir la autorización a este dispositivo? Se enviará un código a: ${correo}.`,
  );
  if (!acepta) return undefined;
  const envio = await guardia.requestTransferOtp().catch(sinRespuesta);
  if (!envio.success) {
    window.alert(envio.message || 'No se pudo enviar el código.');
    return undefined;
  }
  const escrito = window.prompt(`Ingresa el código de 6 dígitos enviado a ${envio.correoMascara || correo}:`);
  const codigo = leerCodigo(escrito ?? '');
  if (codigo.length !== 6) return undefined;
  const respuesta = await guardia.confirmTransfer(codigo).catch(sinRespuesta);
  window.alert(respuesta.success ? '¡Dispositivo autorizado exitosamente!' : respuesta.message || 'Código incorrecto.');
  return respuesta.success ? respuesta : undefined;
}
