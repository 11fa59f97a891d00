import { pluralizar } from '../../runtime/formato/texto';

/** Tells whoever signs out what waits on this device: it is sent only while its author is signed in. */
export const loSinEnviar = (cuantos: number, uno: string, varios: string) => ({
  titulo: `Tienes ${pluralizar(cuantos, uno, varios)} sin enviar`,
  texto: 'Lo que falta por enviar se queda en este dispositivo hasta que vuelvas a iniciar sesión aquí.',
});
