import { sesionLista } from '../sesion/hidratacion';
import { documentoAnalizado, siguienteCuadro } from './documento';

/** Starts a screen when the document has been parsed and the session is there. */
export async function iniciarPantalla(iniciar: () => unknown): Promise<void> {
  await documentoAnalizado();
  await sesionLista();
  await siguienteCuadro();
  await iniciar();
}
