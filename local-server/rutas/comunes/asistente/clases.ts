import { normalizarTextoBusqueda } from '../../../../src/runtime/formato/busqueda';
import type { Tienda } from '../../../tienda/tienda';

/** A class as people write it, "3 A matutino", and its codes; a missing one does not exist in this school. */
export interface ClaseNombrada {
  nombre: string;
  grado?: string;
  grupo?: string;
  turno?: string;
}

const codigoDe = <Uno>(tabla: ReadonlyMap<string, Uno>, nombreDe: (uno: Uno) => string, escrito = '') =>
  [...tabla].find(
    ([codigo, uno]) => codigo.trim().toLowerCase() === escrito || normalizarTextoBusqueda(nombreDe(uno)) === escrito,
  )?.[0];

export const clasesNombradas = (tienda: Tienda, texto: string): ClaseNombrada[] =>
  [...texto.matchAll(/\b(\d)\s*°?\s*([a-z])\s+(matutino|vespertino)\b/g)].map(
    ([, grado = '', grupo = '', turno = '']) => ({
      nombre: `${grado}° ${grupo.toUpperCase()} ${turno}`,
      grado: codigoDe(tienda.grados, ({ NomGrado }) => NomGrado, grado),
      grupo: codigoDe(tienda.grupos, ({ Grupo }) => Grupo, grupo),
      turno: codigoDe(tienda.turnos, ({ Turno }) => Turno, turno),
    }),
  );
