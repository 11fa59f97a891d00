import type { Clase, Institucion } from '../modelo/tipos';

/** The grade of the accounts `docente` and `alumno`: its classes are on whenever the server starts. */
export const GRADO_EN_CURSO = '3';

/** The plan of a demo school, in which it differs from the others. */
export interface Plan {
  escuela: Institucion;
  /** First of the ids that this school gives out. */
  primerId: number;
  /** The class going on now is the first of its grade. */
  clases: Clase[];
  alumnosPorGrupo: number;
  profesores: number;
  /** Weeks since the cycle and its running period began. */
  semanas: [ciclo: number, periodo: number];
}

const GRADOS_CON_CLASES = ['1', GRADO_EN_CURSO, '5'];
const MEDIO_ANIO: Plan['semanas'] = [19, 9];

/** Gives each grade groups of these letters. Those of the afternoon are called `C`. */
const conLetras = (grados: string[], letras: string[]): Clase[] =>
  grados.flatMap((Id_Grado) =>
    letras.map((Id_Grupo) => ({ Id_Grado, Id_Grupo, Id_Turno: Id_Grupo === 'C' ? 'VES' : 'MAT' })),
  );

/** Numbers the groups from `101` on in the first grade, and so on. Half of them come in the afternoon. */
const conNumeros = (grados: string[], cuantos: number): Clase[] =>
  grados.flatMap((Id_Grado) =>
    Array.from({ length: cuantos }, (_, lugar) => ({
      Id_Grado,
      Id_Grupo: `${Id_Grado}${String(lugar + 1).padStart(2, '0')}`,
      Id_Turno: lugar < cuantos / 2 ? 'MAT' : 'VES',
    })),
  );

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
    clases: [
      ...conLetras(['1', GRADO_EN_CURSO], ['A', 'B', 'C']),
      ...conLetras(['5'], ['A', 'B']),
      { Id_Grado: '5', Id_Grupo: 'A', Id_Turno: 'VES' }, // as in most schools, both shifts have an A
    ],
    alumnosPorGrupo: 28,
    profesores: 18,
    semanas: MEDIO_ANIO,
  },
  {
    escuela: escuela('tolmera', 'Tolmera', 'Colegio de Bachilleres Tolmera', 'Puebla', 'Puebla'),
    primerId: 500_000,
    clases: conLetras(GRADOS_CON_CLASES, ['A']),
    alumnosPorGrupo: 20,
    profesores: 6,
    semanas: MEDIO_ANIO,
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
    clases: conLetras([GRADO_EN_CURSO], ['A', 'B']),
    alumnosPorGrupo: 18,
    profesores: 6,
    semanas: MEDIO_ANIO,
  },
  {
    // Nobody is offered this one: who wants its long lists knows its address.
    escuela: {
      ...escuela('grande', 'Grande', 'Centro de Bachillerato Grande', 'Ecatepec', 'Estado de México'),
      active: false,
    },
    primerId: 2_000_000,
    clases: conNumeros(GRADOS_CON_CLASES, 40),
    alumnosPorGrupo: 17,
    profesores: 144,
    semanas: [40, 22],
  },
  {
    // Nobody is offered this one either. It has an administrator, who sets up the rest.
    escuela: {
      ...escuela('nueva', 'Nueva', 'Preparatoria Nueva Aurora', 'Metepec', 'Estado de México'),
      active: false,
    },
    primerId: 3_000_000,
    clases: [],
    alumnosPorGrupo: 0,
    profesores: 0,
    semanas: MEDIO_ANIO,
  },
];
