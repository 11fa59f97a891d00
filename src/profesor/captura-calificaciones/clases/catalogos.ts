import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { listaDe, type Registro } from '../../../runtime/registro';
import { CATALOGOS_DE_CALIFICACIONES } from '../../comun/claves-de-copias';
import { leerTipo, pedirTipos } from '../../comun/datos/calificaciones/actividades';
import {
  leerAsignacion,
  leerMateria,
  leerPeriodo,
  pedirAsignaciones,
  pedirPeriodos,
} from '../../comun/datos/calificaciones/clases';
import { copias, sinConexion } from '../../comun/dispositivo';
import type { Catalogos } from './eleccion';

export const SIN_CATALOGOS = 'Error al cargar datos del profesor';

/** As the device last heard them. */
export async function catalogosGuardados(): Promise<Catalogos | undefined> {
  const copia = (await copias()?.obtenerGradebookGrupo(CATALOGOS_DE_CALIFICACIONES)) as Registro | null | undefined;
  return copia
    ? {
        periodos: listaDe(copia.periodos, leerPeriodo),
        tipos: listaDe(copia.tipos, leerTipo),
        materias: listaDe(copia.materias, leerMateria),
        asignaciones: listaDe(copia.asignaciones, leerAsignacion),
      }
    : undefined;
}

const avisar = (error: unknown) => console.warn('[Calificaciones] Catálogo sin respuesta:', error);

/** Periods, activity types and the teacher's classes: each as the server has it, else as in the device's copy. */
export async function pedirCatalogos(copia?: Catalogos): Promise<Catalogos | undefined> {
  if (copia && sinConexion()) return copia;
  const [periodos = copia?.periodos, tipos = copia?.tipos ?? [], asignaciones = copia] = await Promise.all([
    pedirPeriodos().catch(avisar),
    pedirTipos().catch(avisar),
    pedirAsignaciones().catch(avisar),
  ]);
  if (!periodos || !asignaciones) {
    mostrarNotificacion(SIN_CATALOGOS, 'error');
    return undefined;
  }
  const catalogos = { periodos, tipos, materias: asignaciones.materias, asignaciones: asignaciones.asignaciones };
  void copias()?.guardarGradebookGrupo(CATALOGOS_DE_CALIFICACIONES, catalogos);
  return catalogos;
}
