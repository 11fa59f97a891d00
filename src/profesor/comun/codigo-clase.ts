import { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { intentar } from '../../runtime/peticiones/pedir';
import { texto } from '../../runtime/registro';
import type { PuntoAcceso } from '../../runtime/tipos/asistencia';

/** The text of a fresh code for students to scan. Fails with the server's reason where it gives none. */
export async function pedirCodigo(puntoAcceso: PuntoAcceso, idClase: string): Promise<string> {
  const {
    estado,
    mensaje,
    datos: codigo,
  } = await intentar('/api/qr/generar', {
    cuerpo: { puntoAcceso, idClase },
    leer: (respuesta) => texto(respuesta, 'qrData', 'token'),
  });
  if (estado < 400 && codigo) return codigo;
  const sinMotivo = estado < 400 ? 'Respuesta inválida del servidor QR' : `HTTP ${estado}`;
  throw new PeticionRechazada(mensaje || sinMotivo, estado);
}
