import { sesionLista } from '../sesion/hidratacion';
import { documentoAnalizado, siguienteCuadro } from './documento';
import { atenderPulsacionTemprana } from './pulsacion-temprana';

/** Starts a screen when the document has been parsed and the session is there. */
export async function iniciarPantalla(iniciar: () => unknown): Promise<void> {
  await documentoAnalizado();
  await sesionLista();
  await siguienteCuadro();
  const iniciada = iniciar();
  atenderPulsacionTemprana();
  await iniciada;
}
