import { porId } from '../../../runtime/elementos';

/** The school year that is looked at; an empty text for the active one. */
export const cicloElegido = (): string => porId('ews-ciclo-selector', HTMLSelectElement).value;
