import { porId } from '../elementos';

export const textoElegido = (id: string): string => porId(id, HTMLSelectElement).selectedOptions[0]?.text ?? '';
