import { pedirUsuario } from '../../runtime/datos/usuario';
import { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { hayVinculo } from '../../signin/comun/llaves/vinculo';
import { type Llave, leerLlave } from '../comun/datos/llaves';
import { leerPerfil, type Perfil, pedirFicha, perfilGuardado } from '../comun/datos/perfil';

export interface Cuenta extends Perfil {
  llave?: Llave;
}

/** The device knows that it is linked, not since when. */
const llaveGuardada = (): Llave | undefined =>
  hayVinculo() ? { nombre: 'Dispositivo Vinculado', registrada: '' } : undefined;

/** What the device remembers of the student, for the time until the server answers and for days without one. */
export function cuentaGuardada(): Cuenta | undefined {
  const perfil = perfilGuardado();
  return perfil && { ...perfil, llave: llaveGuardada() };
}

/** What the server says of whoever is signed in. */
async function pedirSesion(): Promise<Cuenta | undefined> {
  const { persona } = await pedirUsuario();
  return persona && { ...leerPerfil(persona), llave: llaveGuardada() };
}

export class SesionVencida extends Error {}

/** The student's record, or what else tells of the student where the server has none. */
export async function pedirCuenta(): Promise<Cuenta | undefined> {
  try {
    const ficha = await pedirFicha();
    return { ...leerPerfil(ficha), llave: leerLlave(ficha) };
  } catch (error) {
    if (error instanceof PeticionRechazada && error.sinSesion) throw new SesionVencida();
    console.warn('[Config] Sin perfil del servidor:', error);
  }
  return (await pedirSesion().catch(() => undefined)) ?? cuentaGuardada();
}
