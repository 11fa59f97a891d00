import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import type { Opcion } from '../../../runtime/formulario/opciones';
import { ofrecerCatalogos } from '../../comun/catalogos';
import { nombreDeCiclo } from '../../comun/ciclos';
import { type Ciclo, pedirCiclos } from '../../comun/datos/ciclos';
import { pedirConceptos } from '../../comun/datos/cobranza/conceptos';

const conceptos = async (): Promise<Opcion[]> =>
  (await pedirConceptos()).map(({ id, codigo, nombre, activo }) => ({
    id,
    nombre: `${codigo} — ${nombre}${activo ? '' : ' (inactivo)'}`,
  }));

export const opcionDeCiclo = (uno: Ciclo): Opcion => ({ id: uno.id, nombre: nombreDeCiclo(uno, 'Activo') });

const ciclos = async () => (await pedirCiclos()).map(opcionDeCiclo);

/** Fills the page's selects of `data-catalogo="conceptos"` and `"ciclos"`. The next call fills those that failed. */
export async function ofrecerConceptosYCiclos(): Promise<void> {
  if (!(await ofrecerCatalogos({ conceptos, ciclos }))) mostrarNotificacion('Error al cargar catálogos', 'error');
}
