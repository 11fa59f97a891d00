import type { Registro } from '../../../runtime/registro';
import { CATALOGOS_DE_CALIFICACIONES } from '../../comun/claves-de-copias';
import { pedirTipos } from '../../comun/datos/calificaciones/actividades';
import { pedirAsignaciones, pedirPeriodos } from '../../comun/datos/calificaciones/clases';
import { type Catalogos, copiarCatalogos, leerCatalogos } from '../../comun/datos/calificaciones/copia';
import { copias, sinConexion } from '../../comun/dispositivo';

/** Gives the periods, activity types and classes that the device remembers from the last time. */
export async function catalogosGuardados(): Promise<Catalogos | undefined> {
  const copia = (await copias()?.obtenerGradebookGrupo(CATALOGOS_DE_CALIFICACIONES)) as Registro | null | undefined;
  return copia ? leerCatalogos(copia) : undefined;
}

/**
 * Asks for the periods, the activity types and the teacher's classes. A list that does not come is taken from the device's
 * copy; without periods or classes this fails.
 */
export async function pedirCatalogos(copia?: Catalogos): Promise<Catalogos> {
  if (copia && sinConexion()) return copia;
  const motivos: unknown[] = [];
  const anotar = (motivo: unknown) => {
    console.warn('[Calificaciones] Catálogo sin respuesta:', motivo);
    motivos.push(motivo);
  };
  const [periodos = copia?.periodos, tipos = copia?.tipos ?? [], asignaciones = copia] = await Promise.all([
    pedirPeriodos().catch(anotar),
    pedirTipos().catch(anotar),
    pedirAsignaciones().catch(anotar),
  ]);
  if (!periodos || !asignaciones) throw motivos[0];
  const catalogos = { periodos, tipos, materias: asignaciones.materias, asignaciones: asignaciones.asignaciones };
  void copias()?.guardarGradebookGrupo(CATALOGOS_DE_CALIFICACIONES, copiarCatalogos(catalogos));
  return catalogos;
}
