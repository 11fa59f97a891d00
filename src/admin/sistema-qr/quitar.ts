import { type Gestion, preguntarYHacer } from '../../runtime/avisos/gestion';
import { porId } from '../../runtime/elementos';
import { recargar } from '../../runtime/listas/cargar-en';

/** Reloads a list, and the figures above that count its records. */
export function recargarConCifras(lista: string): void {
  void recargar(porId(lista));
  void recargar(porId('cifras'));
}

interface Baja extends Pick<Gestion<unknown>, 'titulo' | 'texto' | 'confirmar' | 'hacer' | 'hecho'> {
  /** Name that the question begins with: the next row's buttons are near. Callers from elsewhere know an id alone. */
  cual: string;
}

/** Asks, then takes a record from its list. */
export const quitarDe = (lista: string, { cual, texto, ...baja }: Baja) =>
  preguntarYHacer({
    ...baja,
    texto: cual ? `${cual}. ${texto}` : texto,
    tono: 'peligro',
    alTerminar: () => recargarConCifras(lista),
  });
