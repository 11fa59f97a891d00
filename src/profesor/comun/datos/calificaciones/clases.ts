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

export interface Periodo {
  id: string;
  idCiclo: string;
  nombre: string;
  inicio: string;
  fin: string;
  estado: 'PLANIFICADO' | 'ACTIVO' | 'EN_CAPTURA' | 'CERRADO' | (string & {});
}

export const leerPeriodo = (crudo: Registro): Periodo => ({
  id: idDe(crudo.Id_Periodo),
  idCiclo: idDe(crudo.Id_Ciclo),
  nombre: texto(crudo, 'Nombre'),
  inicio: texto(crudo, 'Fecha_Inicio'),
  fin: texto(crudo, 'Fecha_Fin'),
  estado: texto(crudo, 'Estado'),
});

export interface Materia {
  id: string;
  nombre: string;
}

export const leerMateria = (cruda: Registro): Materia => ({
  id: idDe(cruda.Id_Materia),
  nombre: texto(cruda, 'NomMat', 'Id_Materia'),
});

/** A subject that the teacher gives to a group. */
export interface Asignacion {
  idMateria: string;
  materia: string;
  clave: string;
  idGrado: string;
  grado: string;
  idGrupo: string;
  grupo: string;
}

export const leerAsignacion = (cruda: Registro): Asignacion => ({
  idMateria: idDe(cruda.Id_Materia),
  materia: texto(cruda, 'NomMat', 'Clave') || `Materia ${idDe(cruda.Id_Materia)}`,
  clave: texto(cruda, 'Clave'),
  idGrado: idDe(cruda.Id_Grado),
  grado: texto(cruda, 'NomGrado') || `Grado ${idDe(cruda.Id_Grado)}`,
  idGrupo: idDe(cruda.Id_Grupo),
  grupo: texto(cruda, 'Grupo', 'Id_Grupo'),
});

export const pedirPeriodos = () => pedir(`${CALIFICACIONES}/periodos`, { leer: lista(leerPeriodo) });

export const pedirAsignaciones = () =>
  pedir('/api/profesor-dashboard/mis-asignaciones', {
    leer({ data }) {
      const { materias, asignaciones } = registroDe(data);
      return { materias: listaDe(materias, leerMateria), asignaciones: listaDe(asignaciones, leerAsignacion) };
    },
  });
