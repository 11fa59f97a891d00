import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import type { Opcion } from '../../../runtime/formulario/opciones';
import { ofrecerCatalogos } from '../../comun/catalogos';
import { pedirCiclos } from '../../comun/datos/ciclos';
import { pedirConceptos } from '../../comun/datos/cobranza/conceptos';

const conceptos = async (): Promise<Opcion[]> =>
  (await pedirConceptos()).map(({ id, codigo, nombre, activo }) => ({
    id,
    nombre: `${codigo} — ${nombre}${activo ? '' : ' (inactivo)'}`,
  }));

const ciclos = async (): Promise<Opcion[]> =>
  (await pedirCiclos()).map(({ id, nombre, activo }) => ({
    id,
    nombre: `${nombre || id}${activo ? ' (Activo)' : ''}`,
  }));

/** Fills the page's selects of `data-catalogo="conceptos"` and `"ciclos"`, once. What failed comes with the next call. */
export async function ofrecerConceptosYCiclos(): Promise<void> {
  if (!(await ofrecerCatalogos({ conceptos, ciclos }))) mostrarNotificacion('Error al cargar catálogos', 'error');
}
