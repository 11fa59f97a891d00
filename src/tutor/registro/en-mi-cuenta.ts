export const AGREGAR_HIJO = '/tutor/agregar-hijo.html';

/** Whether a guardian who is signed in adds a child to that account, in place of opening one. */
export const enMiCuenta = (): boolean => location.pathname === AGREGAR_HIJO;
