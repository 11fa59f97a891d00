import { porId } from '../../../runtime/elementos';
import { cargarEn, recargar } from '../../../runtime/listas/cargar-en';

const llenas = new Set<string>();

/** Fills a card's place, and the next time fills it anew: until then, and without an answer, it shows what it has. */
export async function llenar<Datos>(
  id: string,
  pedir: () => Promise<Datos>,
  dibujar: (datos: Datos) => unknown,
): Promise<void> {
  if (llenas.has(id)) return recargar(porId(id));
  llenas.add(id);
  return cargarEn(porId(id), pedir, dibujar);
}
