import { digitoDeCurp } from '../../src/runtime/formato/curp';
import type { Azar } from '../azar';
import type { Dia } from '../modelo/tipos';

interface Datos {
  nombre: string;
  paterno: string;
  materno: string;
  nacimiento: Dia;
  sexo: 'H' | 'M';
}

/** Makes a well-formed CURP with its check digit. */
export function curp({ nombre, paterno, materno, nacimiento, sexo }: Datos, azar: Azar): string {
  const [a, b, c] = [paterno, materno, nombrePropio(nombre)].map(letras) as [string, string, string];
  const siglo = nacimiento < '2000' ? String(azar.entero(0, 9)) : 'A';
  const base =
    primera(a) +
    (/[AEIOU]/.exec(a.slice(1))?.[0] ?? 'X') +
    primera(b) +
    primera(c) +
    nacimiento.slice(2).replaceAll('-', '') +
    sexo +
    azar.uno(['DF', 'MC', 'PL', 'GR', 'HG', 'VZ', 'JC']) +
    [a, b, c].map((palabra) => /[^AEIOU]/.exec(palabra.slice(1))?.[0] ?? 'X').join('') +
    siglo;
  return base + digitoDeCurp(base);
}

export const sinAcentos = (texto: string) => texto.normalize('NFD').replace(/[\u0300-\u036f]/g, '');

const letras = (texto: string) =>
  sinAcentos(texto)
    .toUpperCase()
    .replace(/[^A-Z]/g, '');
const primera = (palabra: string) => palabra[0] ?? 'X';
/** Gives the name that a CURP goes by: María and José are skipped when a second one follows. */
const nombrePropio = (nombre: string) => nombre.replace(/^(María|José) (?=.)/, '');
