import { conIconosDeLaPagina } from '../runtime/icono';

/** Gives the nodes of markup that is part of the site itself. Parsed apart, so that nothing in it runs. */
export const adoptar = (marcado: string): ChildNode[] => [
  ...new DOMParser().parseFromString(conIconosDeLaPagina(marcado), 'text/html').body.childNodes,
];
