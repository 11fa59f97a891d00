import { CLAVE, type Clave } from '../../../runtime/sesion/claves';
import { sesionLista } from '../../../runtime/sesion/hidratacion';
import { leerLocal } from '../../../runtime/sesion/local';
import { empiezaDeNuevo } from '../empieza-de-nuevo';
import { terminarSalida } from '../salida-previa';
import { type Familiar, haySesionAjena } from './sesion-ajena';

interface Portal {
  quien: Familiar;
  /** Keys that a sign-out removes, besides the role's. */
  claves: readonly Clave[];
  /** Finds the first page of an open session. `sigue` tells whether it still counts: somebody may sign in meanwhile. */
  buscarInicio: (sigue: () => boolean) => Promise<string | undefined>;
}

/** Takes care of a session that was there before, on the sign-in page of students or of guardians. */
export function prepararReanudacion({ quien, claves, buscarInicio }: Portal) {
  let enviando = false;
  const sigue = () => !enviando;

  return {
    /** Stops resuming: somebody signs in, and the page goes where they belong. */
    dejarDeReanudar(): void {
      enviando = true;
    },

    /** Takes somebody who is still signed in to the portal, and finishes the sign-out of somebody who has left it. */
    async reanudarSesion(): Promise<void> {
      if (empiezaDeNuevo()) {
        const conRol = [...claves, CLAVE.rol];
        await terminarSalida(leerLocal(CLAVE.rol) === quien ? conRol : claves, conRol);
        return;
      }
      await sesionLista();
      if (enviando || haySesionAjena(quien)) return;
      const inicio = await buscarInicio(sigue);
      if (inicio && sigue()) location.replace(inicio);
    },
  };
}
