import { pedirTipos } from '../../comun/datos/calificaciones/actividades';
import { eleccion } from '../clases/eleccion';
import { dibujar } from '../dibujo';

/** The newest request, while it lasts: what an older one brings is dropped. */
let lectura: object | undefined;

/** Asks for the types each time they are looked at, since colleagues change them too. Until then the known ones stay. */
export async function releerTipos(): Promise<void> {
  const esta = {};
  lectura = esta;
  dibujar();
  const tipos = await pedirTipos().catch((error) => console.warn('[Calificaciones] Tipos sin releer:', error));
  if (lectura !== esta) return;
  lectura = undefined;
  if (tipos) eleccion.catalogos = { ...eleccion.catalogos, tipos };
  dibujar();
}

export const seLeenTipos = (): boolean => lectura !== undefined;
