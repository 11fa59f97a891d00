import { porId } from '../elementos';

/** What a select says: "Todos los grupos". */
export const textoElegido = (id: string): string => porId(id, HTMLSelectElement).selectedOptions[0]?.text ?? '';
