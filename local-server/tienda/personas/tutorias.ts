import { agrupar } from '../../../src/runtime/agrupar';
import { escribirGrado, nombrarGrupoYTurno } from '../../../src/runtime/formato/grado';
import type { Tutoria } from '../../modelo/seguimiento';
import { type Alumno, type Clase, claveDeClase, type Profesor } from '../../modelo/tipos';
import { Rechazo } from '../../respuestas';
import { archivarAviso } from '../avisos/avisos';
import type { Tienda } from '../tienda';

/**
 * Tells whether a teacher's page means this class. What has waited on a phone for long may name the group's letter
 * alone.
 */
export const esLaNombrada = (clase: Clase, idGrupo: string): boolean =>
  [claveDeClase(clase), clase.Id_Grupo.trim()].includes(idGrupo.trim());

/** Lists the classes that are taught in this cycle, in the order of their grades. */
export const clasesActivas = (tienda: Tienda): Clase[] =>
  agrupar(
    [...tienda.asignaciones.values()].filter(({ Activo }) => Activo),
    claveDeClase,
  )
    .sort(([una], [otra]) => una.localeCompare(otra))
    .flatMap(([, [clase]]) => clase ?? []);

export const tutoriaDe = (tienda: Tienda, clase: Pick<Alumno, keyof Clase>): Tutoria | undefined =>
  tienda.tutorias.get(claveDeClase(clase));

export const tutoriasDe = (tienda: Tienda, { Id_Profesor }: Pick<Profesor, 'Id_Profesor'>): Tutoria[] =>
  [...tienda.tutorias.values()].filter((tutoria) => tutoria.Id_Profesor === Id_Profesor);

/** Lists the classes whose students and families are a teacher's: those he teaches, and those whose tutor he is. */
export const clasesDelDocente = (tienda: Tienda, profesor: Pick<Profesor, 'Id_Profesor'>): Clase[] => [
  ...tienda.asignacionesDeAhora(profesor.Id_Profesor),
  ...tutoriasDe(tienda, profesor),
];

/** Tells the former tutor of a class and the office who has taken it. */
function avisarDelRelevo(tienda: Tienda, anterior: Profesor, nuevo: Profesor, { Id_Grado, Id_Grupo, Id_Turno }: Clase) {
  const turno = tienda.turnos.get(Id_Turno)?.Turno;
  const grupo = nombrarGrupoYTurno({ grado: escribirGrado(Id_Grado), grupo: Id_Grupo, turno });
  const contenido = {
    Tipo: 'GRUPO_TUTORADO',
    Titulo: `${grupo} tiene otro docente tutor`,
    Mensaje: `${nuevo.Nombre_Completo} tomó el grupo, que era de ${anterior.Nombre_Completo}.`,
  } as const;
  archivarAviso(tienda, { portal: 'personal', destinatario: null }, contenido);
  const Url = '/profesor/tutorados.html';
  archivarAviso(tienda, { portal: 'profesor', destinatario: anterior.Id_Profesor }, { ...contenido, Url });
}

/** Makes a teacher the one tutor of a class. Whoever takes it from a colleague has to say so. */
export function tomarGrupo(tienda: Tienda, profesor: Profesor, clase: Clase, forzar = false): void {
  const { Id_Profesor } = profesor;
  const anterior = tienda.profesores.get(tutoriaDe(tienda, clase)?.Id_Profesor ?? '');
  if (anterior && anterior.Id_Profesor !== Id_Profesor) {
    if (!forzar)
      throw new Rechazo(
        'CONFLICTO',
        `Este grupo ya tiene tutor: ${anterior.Nombre_Completo}. Actualiza el catálogo para reasignarlo.`,
      );
    avisarDelRelevo(tienda, anterior, profesor, clase);
  }
  const { Id_Grado, Id_Grupo, Id_Turno } = clase;
  const Id_Asignacion = `TUT-${claveDeClase(clase)}`;
  tienda.tutorias.set(claveDeClase(clase), { Id_Asignacion, Id_Profesor, Id_Grado, Id_Grupo, Id_Turno });
}

export function dejarGrupo(tienda: Tienda, profesor: Profesor, idAsignacion: string): void {
  const suya = tutoriasDe(tienda, profesor).find(({ Id_Asignacion }) => Id_Asignacion === idAsignacion);
  if (!suya) throw new Rechazo('CONFLICTO', 'Este grupo ya no está en tus tutorías.');
  tienda.tutorias.delete(claveDeClase(suya));
}
