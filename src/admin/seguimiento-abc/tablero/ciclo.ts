import { porId } from '../../../runtime/elementos';

/** Gives the school year that is looked at; an empty text for the active one. */
export const cicloElegido = (): string => porId('ews-ciclo-selector', HTMLSelectElement).value;
