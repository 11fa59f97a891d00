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

/** Periods, activity types and the teacher's classes: each as the server has it, else as in the device's copy. Fails where that is nothing. */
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
  void copias()?.guardarGradebookGrupo(CATALOGOS_DE_CALIFICACIONES, catalogos);
  return catalogos;
}
