// What a teacher works with besides the week's classes: the server's package doesn't bring it. It is fetched when
// somebody prepares the device for a time without a network.
import { pedirEventos } from '../../../runtime/datos/calendario';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, type Registro, registroDe, texto } from '../../../runtime/registro';
import { idDelProfesor } from '../../../runtime/sesion/profesor-actual';
import { CATALOGOS_DE_CALIFICACIONES, claveDeCalificaciones } from '../../comun/claves-de-copias';
import { pedirAgenda } from '../../comun/datos/agenda';
import type { OfflineDB } from '../almacen/offline-db';

const EN_CURSO = ['ACTIVO', 'EN_CAPTURA'];

const pedirFilas = (que: string, filtros: Record<string, string> = {}): Promise<Registro[]> =>
  pedir(`/api/calificaciones/${que}`, { filtros, leer: ({ data }) => listaDe(data, (fila) => fila) });

/** The classes that are graded now, each as the gradebook asks for it. */
const clasesDe = (periodos: Registro[], asignaciones: Registro[]) =>
  periodos
    .filter((periodo) => EN_CURSO.includes(texto(periodo, 'Estado')))
    .flatMap(({ Id_Periodo }) =>
      asignaciones.map(({ Id_Materia, Id_Grado, Id_Grupo }) => ({
        idPeriodo: idDe(Id_Periodo),
        idMateria: idDe(Id_Materia),
        idGrado: idDe(Id_Grado),
        idGrupo: idDe(Id_Grupo),
      })),
    );

/** One class after the other: on a weak line many requests at once all fail. */
async function descargarCalificaciones(almacen: OfflineDB): Promise<void> {
  const [periodos, tipos, { materias, asignaciones }] = await Promise.all([
    pedirFilas('periodos'),
    pedirFilas('tipos-actividad'),
    pedir('/api/profesor-dashboard/mis-asignaciones', { leer: ({ data }) => registroDe(data) }),
  ]);
  const clases = clasesDe(
    periodos,
    listaDe(asignaciones, (asignacion) => asignacion),
  );
  for (const clase of clases) {
    const [gradebookData, actividades, criterios] = await Promise.all([
      pedirFilas('grupo', clase),
      pedirFilas('actividades', { ...clase, idProfesor: idDelProfesor() }),
      pedirFilas('criterios', { idMateria: clase.idMateria }),
    ]);
    if (gradebookData.length)
      await almacen.guardarGradebookGrupo(claveDeCalificaciones(clase), { gradebookData, actividades, criterios });
  }
  await almacen.guardarGradebookGrupo(CATALOGOS_DE_CALIFICACIONES, { periodos, tipos, materias, asignaciones });
}

const PARTES: Record<string, (almacen: OfflineDB) => Promise<unknown>> = {
  calificaciones: descargarCalificaciones,
  calendario: async (almacen) => almacen.guardarCalendario(await pedirEventos()),
  agenda: async (almacen) => almacen.guardarEventosAgenda(await pedirAgenda()),
};

/** Names the parts that did not arrive. */
export async function descargarFueraDelPaquete(almacen: OfflineDB): Promise<string[]> {
  const faltan: string[] = [];
  for (const [parte, descargar] of Object.entries(PARTES))
    await descargar(almacen).catch((error) => {
      console.warn(`[TesmorOffline] Sin ${parte}:`, error);
      faltan.push(parte);
    });
  return faltan;
}
