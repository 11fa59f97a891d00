import { porId } from '../elementos';

/** Gives the text of a select's choice: "Todos los grupos". */
export const textoElegido = (id: string): string => porId(id, HTMLSelectElement).selectedOptions[0]?.text ?? '';
