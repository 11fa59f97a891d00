// The school's tills.
import type { Datos } from '../../../../runtime/formulario/campos';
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

/** Saves a till. A new one has no id yet. */
export const guardarCaja = ({ nombre, ubicacion, activa }: Datos, id?: string) =>
  pedirConAvisos(RAIZ, {
    cuerpo: { id_caja: id ?? null, nombre, ubicacion: ubicacion || null, activa: Boolean(activa) },
  });

/** Deletes a till. One that was opened before stays, switched off; the answer says so. */
export const eliminarCaja = ({ id }: CajaReceptora) =>
  pedirConAvisos(`${RAIZ}/${encodeURIComponent(id)}`, { metodo: 'DELETE' });
