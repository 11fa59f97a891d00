import { pedirUsuario } from '../../runtime/datos/usuario';
import { terminoLaSesion } from '../../runtime/peticiones/contestacion';
import { hayVinculo } from '../../signin/comun/llaves/vinculo';
import { type Llave, leerLlave } from '../comun/datos/llaves';
import { leerPerfil, type Perfil, pedirFicha, perfilGuardado } from '../comun/datos/perfil';

export interface Cuenta extends Perfil {
  llave?: Llave;
}

/** Gives the key that the device remembers. Since when it is linked only the school knows. */
const llaveGuardada = (): Llave | undefined =>
  hayVinculo() ? { nombre: 'Dispositivo Vinculado', registrada: '' } : undefined;

/** Gives the student as the device remembers them, for the time until the server answers. */
export function cuentaGuardada(): Cuenta | undefined {
  const perfil = perfilGuardado();
  return perfil && { ...perfil, llave: llaveGuardada() };
}

/** Asks the server who is signed in. */
async function pedirSesion(): Promise<Cuenta | undefined> {
  const { persona } = await pedirUsuario();
  return persona && { ...leerPerfil(persona), llave: llaveGuardada() };
}

/**
 * Asks for the student's record. Without one it gives what session or device know of the student, but fails where the
 * session is over.
 */
export async function pedirCuenta(): Promise<Cuenta | undefined> {
  try {
    const ficha = await pedirFicha();
    return { ...leerPerfil(ficha), llave: leerLlave(ficha) };
  } catch (error) {
    if (terminoLaSesion(error)) throw error;
    console.warn('[Config] Sin perfil del servidor:', error);
  }
  return (await pedirSesion().catch(() => undefined)) ?? cuentaGuardada();
}
