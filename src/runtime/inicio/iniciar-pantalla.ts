import { sesionLista } from '../sesion/hidratacion';
import { documentoAnalizado, siguienteCuadro } from './documento';
import { recogerLoEscrito } from './escrito-temprano';
import { atenderPulsacionTemprana } from './pulsacion-temprana';

/**
 * Starts a page that needs no session when the document has been parsed. What answers to a press or a field is bound
 * before `iniciar` first waits for something.
 */
export async function iniciarSinSesion(iniciar: () => unknown): Promise<void> {
  await documentoAnalizado();
  const devolverLoEscrito = recogerLoEscrito();
  const iniciada = iniciar();
  devolverLoEscrito();
  atenderPulsacionTemprana();
  await iniciada;
}

/** Starts a screen like that when the session is there, too, and so is what `iniciar` can't do without. */
export async function iniciarPantalla(iniciar: () => unknown, antes?: () => Promise<unknown>): Promise<void> {
  await documentoAnalizado();
  await sesionLista();
  await antes?.();
  await siguienteCuadro();
  await iniciarSinSesion(iniciar);
}
