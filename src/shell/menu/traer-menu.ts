import { traer } from '../../runtime/peticiones/pedir';

/** People wait for the menu: no address may keep them longer. */
const PLAZO_MS = 8000;

/** The markup of a menu as it is served. */
export async function traerMenu(direccion: string): Promise<string> {
  const respuesta = await traer(direccion, { plazo: PLAZO_MS });
  if (!respuesta.ok) throw new Error(`${direccion} contestó ${respuesta.status}`);
  return respuesta.text();
}
