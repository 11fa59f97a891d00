// Whom a dictation names, and what it says of them.
import { normalizarTextoBusqueda } from '../../../../runtime/formato/busqueda';
import type { EstadoAsistencia } from '../../../../runtime/tipos/asistencia';
import type { Alumno } from '../../../comun/datos/alumnos';

const ESTADOS: [estado: EstadoAsistencia, senal: RegExp][] = [
  ['AUSENTE', /falt[ao]|ausente|no vino/],
  ['RETARDO', /retardo|tarde/],
  ['JUSTIFICADO', /justificado|permiso/],
];

/** One mark for all: the first that is found anywhere in the dictation. */
export const estadoDictado = (dictado: string): EstadoAsistencia =>
  ESTADOS.find(([, senal]) => senal.test(normalizarTextoBusqueda(dictado)))?.[0] ?? 'PRESENTE';

const PARTICULAS = ['del', 'los', 'las'];

const palabras = (texto: string) =>
  normalizarTextoBusqueda(texto)
    .split(/[^\p{L}\p{N}]+/u)
    .filter((palabra) => palabra.length >= 3 && !PARTICULAS.includes(palabra));

type Nombres = Map<Alumno, string[]>;

/**
 * Words that belong to one name can still mean two students: "María López Ana García". Each word counts once, in the
 * reading that names the fewest; whoever bears all the words of a name is meant by it.
 */
function leerFrase(frase: string, nombres: Nombres): Iterable<Alumno> {
  const dichas = palabras(frase);
  /** By number of words: the best reading of so many from the beginning. */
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

/** The students whom a text names by any of their names, in the order of the list. */
export function alumnosNombrados(alumnos: Alumno[], dictado: string): Alumno[] {
  const nombres: Nombres = new Map(alumnos.map((alumno) => [alumno, palabras(alumno.Nombre_Completo)]));
  const nombrados = new Set(dictado.split(/[,;.:\n]|\sy\s/i).flatMap((frase) => [...leerFrase(frase, nombres)]));
  return alumnos.filter((alumno) => nombrados.has(alumno));
}
