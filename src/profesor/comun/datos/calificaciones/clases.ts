// Periods, and the classes that a teacher grades. The records of this folder have the server's field names: the device stores
// them as they are.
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
  Id_Periodo: string;
  Id_Ciclo: string;
  Nombre: string;
  Fecha_Inicio: string;
  Estado: 'PLANIFICADO' | 'ACTIVO' | 'EN_CAPTURA' | 'CERRADO' | (string & {});
}

export const leerPeriodo = (crudo: Registro): Periodo => ({
  Id_Periodo: idDe(crudo.Id_Periodo),
  Id_Ciclo: idDe(crudo.Id_Ciclo),
  Nombre: texto(crudo, 'Nombre'),
  Fecha_Inicio: texto(crudo, 'Fecha_Inicio'),
  Estado: texto(crudo, 'Estado'),
});

export interface Materia {
  Id_Materia: string;
  NomMat: string;
}

export const leerMateria = (cruda: Registro): Materia => ({
  Id_Materia: idDe(cruda.Id_Materia),
  NomMat: texto(cruda, 'NomMat', 'Id_Materia'),
});

/** A subject that the teacher gives to a group. */
export interface Asignacion {
  Id_Materia: string;
  NomMat: string;
  Clave: string;
  Id_Grado: string;
  NomGrado: string;
  Id_Grupo: string;
  Grupo: string;
}

export const leerAsignacion = (cruda: Registro): Asignacion => ({
  Id_Materia: idDe(cruda.Id_Materia),
  NomMat: texto(cruda, 'NomMat', 'Clave') || `Materia ${idDe(cruda.Id_Materia)}`,
  Clave: texto(cruda, 'Clave'),
  Id_Grado: idDe(cruda.Id_Grado),
  NomGrado: texto(cruda, 'NomGrado') || `Grado ${idDe(cruda.Id_Grado)}`,
  Id_Grupo: idDe(cruda.Id_Grupo),
  Grupo: texto(cruda, 'Grupo', 'Id_Grupo'),
});

export const pedirPeriodos = () => pedir(`${CALIFICACIONES}/periodos`, { leer: lista(leerPeriodo) });

export const pedirAsignaciones = () =>
  pedir('/api/profesor-dashboard/mis-asignaciones', {
    leer({ data }) {
      const { materias, asignaciones } = registroDe(data);
      return { materias: listaDe(materias, leerMateria), asignaciones: listaDe(asignaciones, leerAsignacion) };
    },
  });
