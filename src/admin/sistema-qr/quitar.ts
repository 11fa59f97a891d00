import { type Gestion, preguntarYHacer } from '../../runtime/avisos/gestion';
import { porId } from '../../runtime/elementos';
import { recargar } from '../../runtime/listas/cargar-en';

/** Reloads a list, and the figures above that count its records. */
export function recargarConCifras(lista: string): void {
  void recargar(porId(lista));
  void recargar(porId('cifras'));
}

type Baja = Pick<Gestion<unknown>, 'titulo' | 'texto' | 'confirmar' | 'hacer' | 'hecho'>;

/** Asks, then takes a record from its list. */
export const quitarDe = (lista: string, baja: Baja) =>
  preguntarYHacer({ ...baja, tono: 'peligro', alTerminar: () => recargarConCifras(lista) });
