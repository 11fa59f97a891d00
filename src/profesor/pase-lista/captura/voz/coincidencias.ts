// Finds the students whom a dictation names, and the mark that it gives them.
import { normalizarTextoBusqueda } from '../../../../runtime/formato/busqueda';
import type { EstadoAsistencia } from '../../../../runtime/tipos/asistencia';
import type { Alumno } from '../../../comun/datos/alumnos';

const ESTADOS: [estado: EstadoAsistencia, senal: RegExp][] = [
  ['AUSENTE', /falt[ao]|ausente|no vino/],
  ['RETARDO', /retardo|tarde/],
  ['JUSTIFICADO', /justificado|permiso/],
];

/** Gives the dictation's mark, the same for all whom it names. Of several the first in this table counts. */
export const estadoDictado = (dictado: string): EstadoAsistencia =>
  ESTADOS.find(([, senal]) => senal.test(normalizarTextoBusqueda(dictado)))?.[0] ?? 'PRESENTE';

const PARTICULAS = ['del', 'los', 'las'];

const palabras = (texto: string) =>
  normalizarTextoBusqueda(texto)
    .split(/[^\p{L}\p{N}]+/u)
    .filter((palabra) => palabra.length >= 3 && !PARTICULAS.includes(palabra));

type Nombres = Map<Alumno, string[]>;

/**
 * Finds the students whom a phrase names, for example two in "María López Ana García". It is read so that each word counts
 * once and the fewest students are meant. A name means everybody who has all of its words.
 */
function leerFrase(frase: string, nombres: Nombres): Iterable<Alumno> {
  const dichas = palabras(frase);
  /** The best reading of the phrase's first words, by their number. */
  const lecturas = [new Set<Alumno>()];
  for (const ultima of dichas.keys()) {
    let mejor: Set<Alumno> | undefined;
    let portadores = [...nombres.keys()];
    for (let primera = ultima; primera >= 0; primera--) {
      portadores = portadores.filter((alumno) => nombres.get(alumno)?.includes(dichas[primera] ?? ''));
      if (portadores.length === 0) break;
      const lectura = new Set([...portadores, ...(lecturas[primera] ?? [])]);
      if (!mejor || lectura.size <= mejor.size) mejor = lectura;
    }
    lecturas.push(mejor ?? new Set(lecturas[ultima]));
  }
  return lecturas.at(-1) ?? [];
}

/** Gives the students whom a text names by any of their names, in the order of the list. */
export function alumnosNombrados(alumnos: readonly Alumno[], dictado: string): Alumno[] {
  const nombres: Nombres = new Map(alumnos.map((alumno) => [alumno, palabras(alumno.nombre)]));
  const nombrados = new Set(dictado.split(/[,;.:\n]|\sy\s/i).flatMap((frase) => [...leerFrase(frase, nombres)]));
  return alumnos.filter((alumno) => nombrados.has(alumno));
}
