import { abrirDialogo } from '../../runtime/avisos/dialogo';
import type { RespuestaAcceso } from './respuesta';

/** Greets somebody who came in with a CURP alone, where the server has words for them. */
export async function darBienvenida({ directCurpLogin, welcomeMessage }: RespuestaAcceso, titulo: string) {
  if (!directCurpLogin || !welcomeMessage) return;
  await abrirDialogo({
    icono: 'success',
    titulo,
    texto: welcomeMessage,
    confirmar: false,
    cierraEn: 2300,
    sigueEnOtroSitio: true,
  });
}
