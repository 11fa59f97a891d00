// Finds the students whom a dictation names, and the mark that it gives them.
import { normalizarTextoBusqueda } from '../../../../runtime/formato/busqueda';
import type { EstadoAsistencia } from '../../../../runtime/tipos/asistencia';
import type { Alumno } from '../../../comun/datos/alumnos';

const unir = (patrones: readonly RegExp[]): string => patrones.map(({ source }) => source).join('|');

/** Presence that is said of nobody by name doesn't count. */
const DE_NADIE = new RegExp(
  `\\b(?:${unir([
    // "los demás sí vinieron", "todos los alumnos están presentes"
    /(?:tod[oa]s|demas|otr[oa]s|resto)(?: (?:del grupo|alumn[oa]s|companer[oa]s|si|tambien|estan?|con))* (?:presentes?|vin(?:o|ieron)|asist\w+)/,
    /vino el resto/,
    /(?:de|tomar|pasar) asistencia/, // "lista de asistencia"
  ])})\\b`,
  'g',
);
/** Behind "vinieron" they are meant, but not in "Ana y Juan vinieron los demás también". */
const LOS_DEMAS = /(?:a )?(?:casi )?(?:tod[oa]s(?! l[oa]s demas)|(?:tod[oa]s )?l[oa]s demas(?! (?:no|tambien)\b))/;
const PRESENTE = new RegExp(
  `\\b(?:presente|vino|asistio|(?:presentes|vinieron|asistieron|asistencias?(?! del? ))(?! ${LOS_DEMAS.source}))\\b`,
);

/** "Los demás faltaron" and "faltaron todos menos Ana": those with a name came. */
const FALTAN_LOS_DEMAS =
  /\b(?:demas|otr[oa]s|resto)(?: del grupo)? (?:no (?:vin|asisti|est[ae]|lleg)|falt|ausent)|\bfalt\w+(?: tod[oa]s)? (?:menos|excepto|salvo)\b/;

/** "Ana no ha llegado" says what "Ana no vino" does. */
const NO_HA_VENIDO = /\b(no|tampoco) han? (?:asistid|llegad|venid)o\b/g;

/** What is said of students. Where a text says several of these, the first counts. */
const SENALES: [estado: EstadoAsistencia, senal: RegExp][] = [
  ['JUSTIFICADO', /\bfalt\w+ justificad\w+/],
  ['AUSENTE', /\bfalt[ao]\w*|\bausentes?|\b(?:no|tampoco) (?:vin|asisti|est[ae]|lleg)\w*|\bsin asistencia/],
  ['RETARDO', /\b(?:vin\w+ |presentes? con )?(?:retardo|tarde(?!s))\w*/],
  ['JUSTIFICADO', /\bjustificad\w+|\bpermiso/],
  ['PRESENTE', PRESENTE],
];

const SENAL = new RegExp(`((?:${unir(SENALES.map(([, senal]) => senal))})(?: con permiso)?)`);

/** "Vinieron todos menos Ana" and "Ana presente, Juan no" say who is missing without any of these. */
const NEGACION = /\b(?:no|menos|excepto|salvo)\b/;

const estadoDe = (dicho: string): EstadoAsistencia => SENALES.find(([, senal]) => senal.test(dicho))?.[0] ?? 'PRESENTE';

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

type Marca = [alumno: Alumno, estado: EstadoAsistencia];

/** Gives each student the word beside the name. Nothing where a name or a word is left over. */
function repartir(alumnos: readonly Alumno[], dicho: string): Marca[] | undefined {
  const partes = dicho
    .split(SENAL)
    .map((parte, lugar) => (lugar % 2 ? estadoDe(parte) : alumnosNombrados(alumnos, parte)))
    .filter(({ length }) => length > 0)
    .filter((parte, lugar, todas) => parte !== todas[lugar - 1]); // "justificada, tiene permiso" says one thing
  const marcas: Marca[] = [];
  while (partes.length) {
    const pareja = partes.splice(0, 2);
    const nombrados = pareja.find((parte) => typeof parte !== 'string');
    const estado = pareja.find((parte) => typeof parte === 'string');
    if (!nombrados || !estado) return undefined;
    marcas.push(...nombrados.map((alumno): Marca => [alumno, estado]));
  }
  return marcas;
}

/** Gives the marks of all whom a dictation names. Nothing where it isn't clear whose they are. */
export function marcasDictadas(alumnos: readonly Alumno[], dictado: string): Map<Alumno, EstadoAsistencia> | undefined {
  const texto = normalizarTextoBusqueda(dictado).replace(NO_HA_VENIDO, '$1 vino').replace(DE_NADIE, 'nadie');
  const nombrados = alumnosNombrados(alumnos, texto);
  const estados = new Set(texto.split(SENAL).flatMap((parte, lugar) => (lugar % 2 ? estadoDe(parte) : [])));
  if (FALTAN_LOS_DEMAS.test(texto)) return undefined;
  if (NEGACION.test(texto) && [...estados].every((estado) => estado === 'PRESENTE')) return undefined;
  if (estados.size < 2 || nombrados.length < 2) return new Map(nombrados.map((alumno) => [alumno, estadoDe(texto)]));
  const frases = texto.split(/[,;.:\n]/).map((frase) => repartir(alumnos, frase));
  const marcas = frases.every((frase) => frase !== undefined) ? frases.flat() : repartir(alumnos, texto);
  const repartidas = new Map(marcas?.sort(([uno], [otro]) => alumnos.indexOf(uno) - alumnos.indexOf(otro)));
  return marcas?.every(([alumno, estado]) => repartidas.get(alumno) === estado) ? repartidas : undefined;
}
