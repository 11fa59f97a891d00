// A loaded class, for module tests.

import { leerActividad } from '../../comun/datos/calificaciones/actividades';
import { leerCalificado } from '../../comun/datos/calificaciones/alumnos';
import type { ClaseCargada } from './clase-cargada';

export const clase = (alumnos: object[], ademas: Partial<ClaseCargada> = {}): ClaseCargada => ({
  idPeriodo: '2',
  idMateria: 'MAT',
  idGrado: '3',
  idGrupo: 'A',
  materia: 'Matemáticas',
  periodo: 'Segundo parcial',
  grado: 'Tercer Semestre',
  grupo: 'A',
  idCiclo: 'C1',
  actividades: [],
  criterios: [],
  alumnos: alumnos.map((alumno) => leerCalificado({ ...alumno })),
  deDispositivo: false,
  enEspera: false,
  ...ademas,
});

export const actividad = (Id_Actividad: number, Valor_Maximo: number, Estado = 'ACTIVA') =>
  leerActividad({ Id_Actividad, Valor_Maximo, Estado });
