import type { PuntoAcceso } from '../../runtime/tipos/asistencia';
import { enviar, PeticionRechazada } from './pedir';

/** The text of a fresh code for students to scan. Fails with the server's reason where it gives none. */
export async function pedirCodigo(puntoAcceso: PuntoAcceso, idClase: string): Promise<string> {
  const respuesta = await enviar<never, Record<'qrData' | 'token', string>>('/api/qr/generar', {
    puntoAcceso,
    idClase,
  });
  const { estado, qrData, token, mensaje, message, error } = respuesta;
  const codigo = qrData || token;
  if (estado < 400 && codigo) return codigo;
  const sinMotivo = estado < 400 ? 'Respuesta inválida del servidor QR' : `HTTP ${estado}`;
  throw new PeticionRechazada({ success: false, message: mensaje || message || error || sinMotivo });
}
