import { html } from 'lit-html';
import { escribirGrado, nombrarGrupoYTurno } from '../../../runtime/formato/grado';
import { redondear } from '../../../runtime/formato/redondear';
import { perfilDeRiesgo } from '../../comun/datos/alumnos-en-riesgo';
import type { AlumnoConRiesgo } from '../../comun/datos/riesgo';
import { persona } from '../../comun/persona';
import { leerNivel, nivelDelScore } from './niveles';

/** Writes a figure: "87.5%"; "—" where nothing is known. */
export const escribir = (valor: number | undefined, decimales = 1, unidad = ''): string =>
  valor === undefined ? '—' : redondear(valor, decimales).toFixed(decimales) + unidad;

/** Makes a text stand out where it is worse than it should be. */
export const senalar = (texto: string, esMalo: boolean) =>
  esMalo ? html`<strong class="text-bad-ink">${texto}</strong>` : texto;

/** "3° A Matutino" */
export const escribirGrupo = ({ grado, ...clase }: { grado: string; grupo: string; turno?: string }): string =>
  nombrarGrupoYTurno({ ...clase, grado: escribirGrado(grado) });

export const alumnoConControl = ({ nombre, control }: AlumnoConRiesgo) => persona(nombre || '—', control);

export const scoreDeAlumno = ({ score, nivel }: AlumnoConRiesgo) =>
  html`<strong class=${leerNivel(nivel).tinta}>${escribir(score, 2)}</strong>`;

export const scoreSuelto = (score: number | undefined) =>
  html`<strong class=${nivelDelScore(score).tinta}>${escribir(score, 2)}</strong>`;

export const enlaceAlPerfil = ({ id, nombre }: AlumnoConRiesgo, texto: string) => html`
  <a href=${perfilDeRiesgo(id)} class="tesmor-link inline-block min-w-11 text-end"
    title="Ver perfil" aria-label="${texto}: ${nombre}">${texto}</a>`;
