// Periods, and the classes that a teacher grades.
import { pedir } from '../../../../runtime/peticiones/pedir';
import { idDe, listaDe, type Registro, registroDe, texto } from '../../../../runtime/registro';
import { CALIFICACIONES, lista } from './raiz';

/** The ids of a class in a period. An id is empty where nothing is chosen. */
export interface Filtros {
  idPeriodo: string;
  idMateria: string;
  idGrado: string;
  idGrupo: string;
}

export const leerPeriodo = (crudo: Registro) => ({
  id: idDe(crudo.Id_Periodo),
  idCiclo: idDe(crudo.Id_Ciclo),
  nombre: texto(crudo, 'Nombre'),
  inicio: texto(crudo, 'Fecha_Inicio'),
  fin: texto(crudo, 'Fecha_Fin'),
  estado: texto(crudo, 'Estado'),
});

export type Periodo = ReturnType<typeof leerPeriodo>;

export const leerMateria = (cruda: Registro) => ({
  id: idDe(cruda.Id_Materia),
  nombre: texto(cruda, 'NomMat', 'Id_Materia'),
});

export type Materia = ReturnType<typeof leerMateria>;

export const leerAsignacion = (cruda: Registro) => ({
  idMateria: idDe(cruda.Id_Materia),
  materia: texto(cruda, 'NomMat', 'Clave') || `Materia ${idDe(cruda.Id_Materia)}`,
  clave: texto(cruda, 'Clave'),
  idGrado: idDe(cruda.Id_Grado),
  grado: texto(cruda, 'NomGrado') || `Grado ${idDe(cruda.Id_Grado)}`,
  idGrupo: idDe(cruda.Id_Grupo),
  grupo: texto(cruda, 'Grupo', 'Id_Grupo'),
  /** The cycle in whose periods the class is graded. */
  idCiclo: idDe(cruda.Id_Ciclo),
});

/** A subject that the teacher gives to a group. */
export type Asignacion = ReturnType<typeof leerAsignacion>;

export const pedirPeriodos = () => pedir(`${CALIFICACIONES}/periodos`, { leer: lista(leerPeriodo) });

export const pedirAsignaciones = () =>
  pedir('/api/profesor-dashboard/mis-asignaciones', {
    leer({ data }) {
      const { materias, asignaciones } = registroDe(data);
      return { materias: listaDe(materias, leerMateria), asignaciones: listaDe(asignaciones, leerAsignacion) };
    },
  });
