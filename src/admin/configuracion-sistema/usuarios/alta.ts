import { normalizarTextoBusqueda } from '../../../runtime/formato/busqueda';
import { unaVez } from '../../../runtime/peticiones/una-vez';
import { type Cuenta, guardarUsuario, pedirUsuarios, type Usuario } from '../../comun/datos/usuarios';

interface Alta {
  cuenta: Cuenta;
  /** The accounts that there were before it. */
  deAntes: string[];
}

/** What was sent without an answer, by the name that opens it. */
const enDuda = new Map<string, Alta>();

const clave = ({ nombreUsuario, nombreCompleto }: Pick<Usuario, 'nombreUsuario' | 'nombreCompleto'>) =>
  normalizarTextoBusqueda(`${nombreUsuario} ${nombreCompleto}`);

/** The account, if it was made all the same. */
const buscar = async ({ cuenta, deAntes }: Alta): Promise<Usuario | undefined> =>
  (await pedirUsuarios()).find((una) => clave(una) === clave(cuenta) && !deAntes.includes(una.id));

/** Opens an account, once. What was corrected since an answer got lost goes into the one that is there. */
export async function abrirCuenta(cuenta: Cuenta): Promise<void> {
  const { nombreUsuario } = cuenta;
  const anterior = enDuda.get(nombreUsuario);
  const hecha = anterior && (await buscar(anterior));
  if (hecha) await guardarUsuario(cuenta, hecha.id);
  else {
    const alta = { cuenta, deAntes: (await pedirUsuarios()).map(({ id }) => id) };
    await unaVez(guardarUsuario(cuenta), () => {
      enDuda.set(nombreUsuario, alta);
      return buscar(alta);
    });
  }
  enDuda.delete(nombreUsuario);
}
