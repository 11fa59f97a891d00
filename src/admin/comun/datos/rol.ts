import { pedirUsuario } from '../../../runtime/datos/usuario';

/** The staff role of whoever is signed in, `1` to `9`. Empty where the server names none. */
export const pedirRol = async (): Promise<string> => (await pedirUsuario()).idRol;
