import { traer } from '../../runtime/peticiones/pedir';

/** Time limit for each address: people wait for the menu. */
const PLAZO_MS = 8000;

export async function traerMenu(direccion: string): Promise<string> {
  const respuesta = await traer(direccion, { plazo: PLAZO_MS });
  if (!respuesta.ok) throw new Error(`${direccion} contestó ${respuesta.status}`);
  return respuesta.text();
}
