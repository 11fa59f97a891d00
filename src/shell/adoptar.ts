import { conIconosDeLaPagina } from '../runtime/icono';

/** The nodes of markup that is part of the site itself. Parsed apart, so that nothing in it runs. */
export const adoptar = (marcado: string): ChildNode[] => [
  ...new DOMParser().parseFromString(conIconosDeLaPagina(marcado), 'text/html').body.childNodes,
];
