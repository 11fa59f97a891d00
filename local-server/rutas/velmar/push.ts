import type { Escuela } from '../../area';
import { datos, exito } from '../../respuestas';
import { clavePush } from '../comunes/avisos';
import { exigir, textoDe } from '../leer';
import { rutasPropias } from './ruta';

export function pushVelmar(escuela: Escuela) {
  const propia = rutasPropias(escuela);

  propia('GET', '/push/vapid-public-key', () => datos({ vapidPublicKey: clavePush() }));

  propia('POST', '/push/subscribe', ({ persona, cuerpo }) => {
    const direccion = textoDe(cuerpo.endpoint);
    exigir(direccion, 'Falta la suscripción del dispositivo.');
    persona.dispositivos.set(direccion, textoDe(cuerpo.dispositivo));
    return exito('Dispositivo registrado.');
  });
}
