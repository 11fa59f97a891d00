import { sesionCompartida } from '../sesion/compartida';
import { sesionLista } from '../sesion/hidratacion';
import { documentoAnalizado, siguienteCuadro } from './documento';
import { recogerLoEscrito } from './escrito-temprano';
import { atenderPulsacionTemprana } from './pulsacion-temprana';

/**
 * Starts a page that needs no session, once the document has been parsed. `iniciar` binds what answers to presses and
 * fields before it first waits for something.
 */
export async function iniciarSinSesion(iniciar: () => unknown): Promise<void> {
  await documentoAnalizado();
  const devolverLoEscrito = recogerLoEscrito();
  const iniciada = iniciar();
  devolverLoEscrito();
  atenderPulsacionTemprana();
  await iniciada;
}

/** Starts a screen once document, session and the school's hour are there. `antes` brings what else it needs. */
export async function iniciarPantalla(iniciar: () => unknown, antes?: () => Promise<unknown>): Promise<void> {
  await documentoAnalizado();
  await sesionLista();
  await sesionCompartida().enHora?.();
  await antes?.();
  await siguienteCuadro();
  await iniciarSinSesion(iniciar);
}
