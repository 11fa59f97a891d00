import { sesionLista } from '../sesion/hidratacion';
import { documentoAnalizado, siguienteCuadro } from './documento';
import { atenderPulsacionTemprana } from './pulsacion-temprana';

/**
 * Starts a screen when the document has been parsed, the session is there, and so is what `iniciar` can't do without.
 * What answers to a press is bound before `iniciar` first waits for something.
 */
export async function iniciarPantalla(iniciar: () => unknown, antes?: () => Promise<unknown>): Promise<void> {
  await documentoAnalizado();
  await sesionLista();
  await antes?.();
  await siguienteCuadro();
  const iniciada = iniciar();
  atenderPulsacionTemprana();
  await iniciada;
}
