import { html } from 'lit-html';
import { escribirPorcentaje } from '../../runtime/formato/cifra';
import { insignia } from '../../runtime/insignia';
import { type Columna, tabla } from '../../runtime/listas/tabla';
import type { Inasistente } from '../comun/datos/reportes';
import type { Modo } from './modo';

interface Ranking {
  faltas: string;
  porcentaje: string;
  /** Highest percentage that is not red. */
  limite: number;
  vacio: string;
  columnas?: Columna<Inasistente>[];
}

const RANKINGS: Record<Modo, Ranking> = {
  plantel: {
    faltas: 'Faltas',
    porcentaje: '% Inasistencia',
    limite: 15,
    vacio: 'Sin faltas registradas en el periodo',
  },
  clases: {
    faltas: 'Inasistencias',
    porcentaje: '% Ausencia',
    limite: 20,
    vacio: 'Sin inasistencias a clases registradas',
    columnas: [{ titulo: 'Total clases', celda: ({ clases }) => clases }],
  },
};

const columnasDe = ({ faltas, porcentaje, limite, columnas = [] }: Ranking): Columna<Inasistente>[] => [
  { papel: 'orden', titulo: '#', celda: (_, lugar) => lugar },
  { papel: 'nombre', titulo: 'Alumno', celda: ({ nombre }) => nombre },
  { titulo: 'No. control', celda: ({ control }) => control },
  { titulo: 'Grado', celda: ({ grado }) => grado },
  { titulo: 'Grupo', celda: ({ grupo }) => grupo },
  ...columnas,
  {
    papel: 'estado',
    titulo: faltas,
    celda: (uno) =>
      html`<span class="tesmor-badge is-bad">${uno.faltas}<span class="de-que">${faltas.toLowerCase()}</span></span>`,
  },
  { titulo: 'Retardos', celda: ({ retardos }) => insignia(String(retardos), 'warn') },
  {
    titulo: porcentaje,
    celda: (uno) =>
      html`<strong class=${uno.porcentaje > limite ? 'text-bad-ink' : ''}>${escribirPorcentaje(uno.porcentaje)}</strong>`,
  },
];

/** Draws the students who miss most, in the server's order. */
export function ranking(modo: Modo, alumnos: Inasistente[]) {
  const este = RANKINGS[modo];
  return alumnos.length
    ? tabla({ columnas: columnasDe(este), filas: alumnos, clave: ({ control }) => control })
    : html`<p class="p-4 text-center text-ink-2">${este.vacio}</p>`;
}
