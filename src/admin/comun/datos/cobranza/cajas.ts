// The school's tills.
import type { Datos } from '../../../../runtime/formulario/campos';
import { pedir } from '../../../../runtime/peticiones/pedir';
import { idDe, listaDe, type Registro, siNo, texto } from '../../../../runtime/registro';
import { pedirConAvisos } from './peticion';

const RAIZ = '/api/cobranza/config/cajas';

const leerCaja = (cruda: Registro) => ({
  id: idDe(cruda.Id_Caja),
  nombre: texto(cruda, 'Nombre'),
  ubicacion: texto(cruda, 'Ubicacion'),
  activa: siNo(cruda, 'Activa'),
});

export type CajaReceptora = ReturnType<typeof leerCaja>;

export const pedirCajas = () => pedirConAvisos(RAIZ, { leer: ({ data }) => listaDe(data, leerCaja) });

const CAJA_PRINCIPAL = '1';

/**
 * Gives the till that the window opens: the main one, else another that is in use; nothing where the school has none.
 * Who can't read them opens the main one.
 */
export async function pedirCajaDeVentanilla(): Promise<string | undefined> {
  const pedidas = pedir(RAIZ, { leer: ({ data }) => listaDe(data, leerCaja) });
  const cajas = await pedidas.catch(() => [{ id: CAJA_PRINCIPAL, activa: true }]);
  const activas = cajas.filter(({ activa }) => activa);
  return (activas.find(({ id }) => id === CAJA_PRINCIPAL) ?? activas[0])?.id;
}

/** Saves a till. A new one has no id yet. */
export const guardarCaja = ({ nombre, ubicacion, activa }: Datos, id?: string) =>
  pedirConAvisos(RAIZ, {
    cuerpo: { id_caja: id ?? null, nombre, ubicacion: ubicacion || null, activa: Boolean(activa) },
  });

/** Deletes a till. One that was opened before stays, switched off; the answer says so. */
export const eliminarCaja = ({ id }: CajaReceptora) =>
  pedirConAvisos(`${RAIZ}/${encodeURIComponent(id)}`, { metodo: 'DELETE' });
