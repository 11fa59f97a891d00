import type { Institucion } from '../modelo/tipos';

/** The grade of the accounts `docente` and `alumno`: its classes are on whenever the server starts. */
export const GRADO_EN_CURSO = '3';

/** What makes one demo school differ from the others. */
export interface Plan {
  escuela: Institucion;
  /** First of the ids that this school gives out. */
  primerId: number;
  /** Grades that have classes. The one of the class going on is always among them. */
  grados: string[];
  grupos: string[];
  alumnosPorGrupo: number;
  profesores: number;
}

function escuela(id: string, name: string, fullName: string, ciudad: string, estado: string): Institucion {
  return {
    id,
    name,
    fullName,
    dominio: `${id}.localhost`,
    location: `${ciudad}, ${estado}`,
    ciudad,
    estado,
    logo: '',
    isDemo: true,
    active: true,
  };
}

export const PLANES: Plan[] = [
  {
    escuela: escuela('orvic318', 'Orvic 318', 'Preparatoria Oficial Orvic 318', 'Toluca', 'Estado de México'),
    primerId: 1000,
    grados: ['1', GRADO_EN_CURSO, '5'],
    grupos: ['A', 'B', 'C'],
    alumnosPorGrupo: 28,
    profesores: 18,
  },
  {
    escuela: escuela('tolmera', 'Tolmera', 'Colegio de Bachilleres Tolmera', 'Puebla', 'Puebla'),
    primerId: 500_000,
    grados: ['1', GRADO_EN_CURSO, '5'],
    grupos: ['A'],
    alumnosPorGrupo: 20,
    profesores: 6,
  },
  {
    escuela: escuela(
      'marcas',
      'Marcas "& <i>Comillas</i>"',
      "Escuela de <b>marcas</b> y 'comillas'",
      'León',
      'Guanajuato',
    ),
    primerId: 900_000,
    grados: [GRADO_EN_CURSO],
    grupos: ['A', 'B'],
    alumnosPorGrupo: 18,
    profesores: 6,
  },
];
