import { escribirGrado } from '../../../../src/runtime/formato/grado';
import type { Tienda } from '../../../tienda/tienda';
import { codigoDe } from '../../leer';

/** A class as people write it, "3 A matutino", and its codes; a missing one does not exist in this school. */
interface ClaseNombrada {
  nombre: string;
  grado?: string;
  grupo?: string;
  turno?: string;
}

export const clasesNombradas = (tienda: Tienda, texto: string): ClaseNombrada[] =>
  [...texto.matchAll(/\b(\d)\s*°?\s*([a-z])\s+(matutino|vespertino)\b/g)].map(
    ([, grado = '', grupo = '', turno = '']) => ({
      nombre: `${escribirGrado(grado)} ${grupo.toUpperCase()} ${turno}`,
      grado: codigoDe(tienda.grados, ({ NomGrado }) => NomGrado, grado),
      grupo: codigoDe(tienda.grupos, ({ Grupo }) => Grupo, grupo),
      turno: codigoDe(tienda.turnos, ({ Turno }) => Turno, turno),
    }),
  );
