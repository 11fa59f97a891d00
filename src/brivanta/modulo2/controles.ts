import type { Factor } from './puntaje';

interface Control {
  factor: Factor;
  nombre: string;
  deslizador: string;
  etiqueta: string;
  unidad: string;
  /** End of the slider: beyond the factor's cap, so that people see the score stop. */
  maximo: number;
  inicial: number;
}

export const CONTROLES: readonly Control[] = [
  {
    factor: 'inasistencia',
    nombre: 'Inasistencia general',
    deslizador: 'rangeInasistencia',
    etiqueta: 'lblValInasistencia',
    unidad: '%',
    maximo: 60,
    inicial: 15,
  },
  {
    factor: 'faltasSTEM',
    nombre: 'Horas de falta en materias STEM',
    deslizador: 'rangeFaltasSTEM',
    etiqueta: 'lblValFaltasSTEM',
    unidad: ' hrs',
    maximo: 15,
    inicial: 3,
  },
  {
    factor: 'reprobadas',
    nombre: 'Materias reprobadas en el primer parcial',
    deslizador: 'rangeReprobadas',
    etiqueta: 'lblValReprobadas',
    unidad: ' mat.',
    maximo: 6,
    inicial: 1,
  },
  {
    factor: 'diasConsecutivos',
    nombre: 'Días seguidos sin asistir',
    deslizador: 'rangeDiasConsec',
    etiqueta: 'lblValDiasConsec',
    unidad: ' días',
    maximo: 10,
    inicial: 2,
  },
  {
    factor: 'conducta',
    nombre: 'Reportes de conducta',
    deslizador: 'rangeConducta',
    etiqueta: 'lblValConducta',
    unidad: ' actas',
    maximo: 5,
    inicial: 1,
  },
];
