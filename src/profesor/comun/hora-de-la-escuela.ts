import { preguntarQuienEs } from '../../runtime/datos/usuario';
import type { Fecha } from '../../runtime/formato/fecha';
import { atrasoSegun } from '../../runtime/peticiones/hora-del-servidor';
import { yaSeCerro } from './horas';

/** How far this device's clock was behind the server's when that last answered. */
let atraso = 0;

async function ponerEnHora(): Promise<void> {
  const respuesta = await preguntarQuienEs('profesor');
  atraso = (respuesta && atrasoSegun(respuesta)) ?? atraso;
}

/**
 * Tells whether a class that ends at `fin` has closed by itself. Clocks are set by hand, and some run an hour ahead: so the
 * server's has to agree. It doesn't count alone: where the device's time zone is wrong as well, its clock may show the right time.
 */
export async function yaSeCerroSola(fin: Fecha): Promise<boolean> {
  if (!yaSeCerro(fin, new Date())) return false;
  await ponerEnHora();
  return yaSeCerro(fin, new Date(Date.now() + atraso));
}
