// Downloads gradebooks, calendar and agenda, which the week's package lacks. Only for teachers who prepare their device
// for a time without a network.
import { pedirEventos } from '../../../runtime/datos/calendario';
import { fueNegada } from '../../../runtime/peticiones/contestacion';
import { idDelProfesor } from '../../../runtime/sesion/profesor-actual';
import { CATALOGOS_DE_CALIFICACIONES, claveDeCalificaciones } from '../../comun/claves-de-copias';
import { pedirAgenda } from '../../comun/datos/agenda';
import { pedirActividades, pedirTipos } from '../../comun/datos/calificaciones/actividades';
import { pedirAlumnos } from '../../comun/datos/calificaciones/alumnos';
import {
  type Asignacion,
  type Filtros,
  type Periodo,
  pedirAsignaciones,
  pedirPeriodos,
} from '../../comun/datos/calificaciones/clases';
import { copiarCatalogos, copiarLibreta } from '../../comun/datos/calificaciones/copia';
import { pedirCriterios } from '../../comun/datos/calificaciones/criterios';
import type { OfflineDB } from '../almacen/offline-db';

const EN_CURSO = ['ACTIVO', 'EN_CAPTURA'];

/** Gives the classes that are graded now, each as the gradebook asks for it. */
const clasesDe = (periodos: Periodo[], asignaciones: Asignacion[]): Filtros[] =>
  periodos
    .filter(({ estado }) => EN_CURSO.includes(estado))
    .flatMap(({ id: idPeriodo }) =>
      asignaciones.map(({ idMateria, idGrado, idGrupo }) => ({ idPeriodo, idMateria, idGrado, idGrupo })),
    );

async function descargarClase(almacen: OfflineDB, clase: Filtros): Promise<void> {
  const [alumnos, actividades, criterios] = await Promise.all([
    pedirAlumnos(clase),
    pedirActividades(clase, idDelProfesor()),
    pedirCriterios(clase.idMateria),
  ]);
  if (alumnos.length)
    await almacen.guardarGradebookGrupo(
      claveDeCalificaciones(clase),
      copiarLibreta({ alumnos, actividades, criterios }),
    );
}

/**
 * Downloads the gradebooks. The catalogues come first: no class opens without them. Then the classes come one by one,
 * since on a weak line many requests at once all fail. After a refusal the next class still comes.
 */
async function descargarCalificaciones(almacen: OfflineDB): Promise<void> {
  const [periodos, tipos, { materias, asignaciones }] = await Promise.all([
    pedirPeriodos(),
    pedirTipos(),
    pedirAsignaciones(),
  ]);
  await almacen.guardarGradebookGrupo(
    CATALOGOS_DE_CALIFICACIONES,
    copiarCatalogos({ periodos, tipos, materias, asignaciones }),
  );
  let negada: unknown;
  for (const clase of clasesDe(periodos, asignaciones))
    await descargarClase(almacen, clase).catch((error) => {
      if (!fueNegada(error)) throw error;
      negada = error;
    });
  if (negada) throw negada;
}

const PARTES: Record<string, (almacen: OfflineDB) => Promise<unknown>> = {
  calificaciones: descargarCalificaciones,
  calendario: async (almacen) => almacen.guardarCalendario(await pedirEventos()),
  agenda: async (almacen) => almacen.guardarEventosAgenda(await pedirAgenda()),
};

/** Downloads all parts, and gives the names of those that did not arrive. */
export async function descargarFueraDelPaquete(almacen: OfflineDB): Promise<string[]> {
  const faltan: string[] = [];
  for (const [parte, descargar] of Object.entries(PARTES))
    await descargar(almacen).catch((error) => {
      console.warn(`[TesmorOffline] Sin ${parte}:`, error);
      faltan.push(parte);
    });
  return faltan;
}
