// At most one tour opens by itself in a visit, whichever page it is about: people came for something else.

const CLAVE = 'tesmor_recorrido_de_la_visita';

/** Tells whether somebody has been shown round since they opened this tab or signed in. */
export const huboRecorrido = (): boolean => sessionStorage.getItem(CLAVE) !== null;

export const anotarRecorrido = (): void => sessionStorage.setItem(CLAVE, 'true');
