import { html } from 'lit-html';
import type { Color } from '../../../runtime/grafica/grafica';
import type { PorNivel } from '../../comun/datos/riesgo';

interface Nivel {
  nombre: string;
  /** Colour of slices and bars. */
  color: Color;
  insignia: string;
  /** Class for the colour of text. */
  tinta: string;
}

/** Levels from no risk to a critical one. */
export const NIVELES: Record<keyof PorNivel, Nivel> = {
  SIN_RIESGO: { nombre: 'Sin Riesgo', color: '#10B981', insignia: 'is-ok', tinta: 'text-ok-ink' },
  BAJO: { nombre: 'Bajo', color: '#F59E0B', insignia: 'is-warn', tinta: 'text-warn-ink' },
  MEDIO: { nombre: 'Medio', color: '#F97316', insignia: 'is-warn', tinta: 'text-warn-ink' },
  ALTO: { nombre: 'Alto', color: '#EF4444', insignia: 'is-bad', tinta: 'text-bad-ink' },
  CRITICO: { nombre: 'Crítico', color: '#991B1B', insignia: 'is-bad is-strong', tinta: 'text-bad-ink' },
};

const DESCONOCIDO = { color: '#6B7280', insignia: '', tinta: 'text-ink-2' } as const;

const esConocido = (codigo: string): codigo is keyof PorNivel => Object.hasOwn(NIVELES, codigo);

/** Reads a level as the server writes it. One that nobody knows is shown by its code. */
export function leerNivel(escrito: string): Nivel {
  const codigo = escrito.toUpperCase() || 'SIN_RIESGO';
  return esConocido(codigo) ? NIVELES[codigo] : { nombre: codigo, ...DESCONOCIDO };
}

/** Gives the level that a score stands for by itself. */
export function nivelDelScore(score: number | undefined): Nivel {
  if (score === undefined) return { nombre: '—', ...DESCONOCIDO };
  if (score >= 0.7) return NIVELES.CRITICO;
  if (score >= 0.5) return NIVELES.ALTO;
  if (score >= 0.3) return NIVELES.MEDIO;
  return score >= 0.15 ? NIVELES.BAJO : NIVELES.SIN_RIESGO;
}

export function insigniaDeNivel(escrito: string) {
  const { nombre, insignia } = leerNivel(escrito);
  return html`<span class="tesmor-badge ${insignia}">${nombre}</span>`;
}
