import { CLAVE, type Clave } from '../../../runtime/sesion/claves';
import { sesionLista } from '../../../runtime/sesion/hidratacion';
import { leerLocal } from '../../../runtime/sesion/local';
import { empiezaDeNuevo } from '../empieza-de-nuevo';
import { terminarSalida } from '../salida-previa';
import { type Familiar, haySesionAjena } from './sesion-ajena';

interface Portal {
  quien: Familiar;
  /** What a sign-out removes, the role aside. */
  claves: readonly Clave[];
  /** Where the session that is still open leads. While it asks, somebody else may begin to sign in: `sigue` tells. */
  buscarInicio: (sigue: () => boolean) => Promise<string | undefined>;
}

/** What a family portal's own sign-in page does about the session that was there before. */
export function prepararReanudacion({ quien, claves, buscarInicio }: Portal) {
  let enviando = false;
  const sigue = () => !enviando;

  return {
    /** Somebody signs in: whoever was here before no longer decides where the page goes. */
    dejarDeReanudar(): void {
      enviando = true;
    },

    /** Takes who is still signed in to the portal, and finishes the sign-out of one who has left it. */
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
