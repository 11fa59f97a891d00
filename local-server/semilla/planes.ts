import type { Institucion } from '../modelo/tipos';

/** What makes one demo school differ from the others. */
export interface Plan {
  escuela: Institucion;
  /** First of the ids that this school gives out. */
  primerId: number;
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
    grupos: ['A', 'B', 'C'],
    alumnosPorGrupo: 28,
    profesores: 18,
  },
  {
    escuela: escuela('tolmera', 'Tolmera', 'Colegio de Bachilleres Tolmera', 'Puebla', 'Puebla'),
    primerId: 500_000,
    grupos: ['A'],
    alumnosPorGrupo: 20,
    profesores: 6,
  },
];
