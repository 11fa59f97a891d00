// Finds the class of the school that a list means, however both write it: "1ro. A TM" may be "Primer Semestre", "Grupo
// A", "Matutino". What the list says is compared with whole classes, as a part of it means little by itself.
import { enLaEscuela } from '../../../../runtime/formato/en-la-escuela';
import type { OpcionDeCatalogo } from '../../../comun/datos/estructura';
import type { Clase } from '../../../comun/datos/importacion';
import { normalizarEncabezado } from '../lectura/encabezados';

export const PARTES = ['Id_Grado', 'Id_Grupo', 'idTurno'] as const satisfies readonly (keyof Clase)[];

type Parte = (typeof PARTES)[number];

/** What the school has of each, to choose from. */
export type Plantel = Record<Parte, readonly OpcionDeCatalogo[]>;

const ORDINALES = ['primer', 'segundo', 'tercer', 'cuarto', 'quinto', 'sexto'];
const ROMANOS = ['i', 'ii', 'iii', 'iv', 'v', 'vi'];
const SINONIMOS: Record<string, string> = {
  ...{ tm: 'matutino', manana: 'matutino' },
  ...{ tv: 'vespertino', tarde: 'vespertino' },
  ...{ tn: 'nocturno', noche: 'nocturno' },
  ...{ sec: 'secundaria', sem: 'semestre', unico: 'unica' },
  ...{ bach: 'bachillerato', prepa: 'bachillerato', preparatoria: 'bachillerato' },
};
export const esTurno = (palabra: string): boolean => /^(matutin|vespertin|nocturn|mixt)/.test(palabra);

/** Words that only say what the one beside them is. */
const ROTULO = /^(grado|gdo|ano|grupo|gpo|seccion|turno|lista|relacion|asistencia|alumnos|no|num|de|del|la|el|y)$/;

/** Words that tell grades apart where a school has several of one number, and little where it hasn't. */
export const esNivel = (palabra: string): boolean => /^(secundaria|bachillerato|semestre|cuatrimestre)$/.test(palabra);

const esNumero = (palabra = ''): boolean => /^\d+$/.test(palabra);

/** Gives the words that tell a class: of "1ro. A, T.M." these are "1", "a" and "matutino". */
export const palabrasDe = (escrito: string): string[] =>
  normalizarEncabezado(escrito)
    .replace(/(?<=\d)(ero|er|ro|do|to|o)\b/g, '')
    .replace(/\bt ([mvn])\b/g, 't$1')
    .replace(/\d(?=[a-z])|[a-z](?=\d)/g, '$& ')
    .replace(/((?<=\d )[a-h]|^[a-h](?=.$)|\b\d{3}) ?([mv])\b/g, '$1 t$2') // "1AM" is 1 A in the morning
    .split(' ')
    .filter((palabra) => palabra && !ROTULO.test(palabra))
    .map((palabra) => {
      const ordinal = ORDINALES.findIndex((uno) => palabra.startsWith(uno)) + 1;
      return ordinal ? String(ordinal) : (SINONIMOS[palabra] ?? palabra.replace(/^0+(?=\d)/, ''));
    });

/** Takes a letter alone for a shift. Among other words it is a group, or an initial. */
const conTurno = (escrito: string): string => escrito.replace(/^[mvn]\W*$/i, 't$&');

const arabigo = (palabra: string): string => String(ROMANOS.indexOf(palabra) + 1 || palabra);

/** Tells whether a word means another one, by which the school knows this part of a class. */
const SIGNIFICA: Record<Parte, (palabra: string, propia: string) => boolean> = {
  Id_Grado: (palabra, propia) => palabra === propia || arabigo(palabra) === propia,
  Id_Grupo: (palabra, propia) =>
    palabra === propia || Number(palabra) === Number(propia.length > 2 ? propia.slice(1) : propia), // "201" is "1"
  idTurno: (palabra, propia) => palabra.length > 2 && propia.startsWith(palabra.replace(/(?<=.{4})a$/, '')), // "Vesp.", "vespertina"
};

/** Grade, group or shift with the words by which the school knows it. */
interface Conocida extends OpcionDeCatalogo {
  palabras: readonly string[];
}

const dice = (parte: Parte, palabra: string, { palabras }: Conocida): boolean =>
  palabras.some((propia) => SIGNIFICA[parte](palabra, propia));

/** Gives the number of the grade in a group's name: of "2A", "A-2" and "201", but not of "2". */
function gradoEn({ palabras }: Conocida): string | undefined {
  const numero = palabras.find(esNumero);
  if (numero && numero.length > 2) return numero[0];
  return palabras.length > 1 ? numero : undefined;
}

type Partes = Record<Parte, readonly Conocida[]>;

/** Class that the school can have. */
type Candidata = Record<Parte, Conocida>;

/** Number of years that a school has: what is above counts semesters. */
const ANIOS = 3;

/**
 * Gives what finds the grades of which "201" may be a group. From February to July semesters may go on with the numbers
 * of those before, and where none is above 3 they may be the years'.
 */
function aprenderNumeros({ Id_Grado, Id_Grupo }: Partes, hoy: Date): (numero: number) => string[] {
  const numeros = Id_Grupo.map((grupo) => Number(gradoEn(grupo))).filter(Boolean);
  const haySemestres = Id_Grado.some(({ palabras }) => palabras.some((palabra) => Number(palabra) > ANIOS));
  const esElSegundo = hoy.getMonth() > 0 && hoy.getMonth() < 7;
  return (numero) => {
    const siguiente = esElSegundo && !numeros.includes(numero + 1) ? [numero + 1] : [];
    const delAnio = numeros.some((uno) => uno > ANIOS) ? [] : [numero * 2 - 1, numero * 2];
    return [numero, ...(haySemestres ? [...siguiente, ...delAnio] : [])].map(String);
  };
}

/** Lists each grade with each group and shift, without those that can't be: "2A" is of the second grade alone. */
function combinar(partes: Partes, hoy: Date): Candidata[] {
  const { Id_Grado: grados, Id_Grupo: grupos, idTurno: turnos } = partes;
  const gradosDe = aprenderNumeros(partes, hoy);
  const turnoDe = (palabra: string) => turnos.find((turno) => dice('idTurno', palabra, turno));
  return grupos.flatMap((grupo) => {
    const numero = gradoEn(grupo);
    const posibles = gradosDe(Number(numero));
    const suyos = grados.filter(({ palabras }) => posibles.some((uno) => palabras.includes(uno)));
    const idTurno = grupo.idTurno || grupo.palabras.map(turnoDe).find(Boolean)?.id;
    const propias = grupo.palabras.filter((palabra) => !(suyos.length && palabra === numero) && !turnoDe(palabra));
    const Id_Grupo = { ...grupo, palabras: propias };
    return (suyos.length ? suyos : grados).flatMap((Id_Grado) =>
      turnos.filter(({ id }) => !idTurno || id === idTurno).map((turno) => ({ Id_Grado, Id_Grupo, idTurno: turno })),
    );
  });
}

/** Tells whether words name this part of a class: a grade by its number, a group by all its words and its number last. */
function nombran(palabras: readonly string[], parte: Parte, conocida: Conocida): boolean {
  const numeros = conocida.palabras.filter(esNumero);
  if (parte !== 'Id_Grupo') {
    const propias = numeros.length ? { ...conocida, palabras: numeros } : conocida;
    return palabras.some((palabra) => dice(parte, palabra, propias));
  }
  const dichas = numeros.length === conocida.palabras.length ? palabras.filter(esNumero).slice(-1) : palabras;
  return conocida.palabras.every((propia) => dichas.some((una) => SIGNIFICA[parte](una, propia)));
}

/** Tells whether a word is true of a class. Said several times, as in "1-1", it is true of as many parts. */
const esVerdad = (palabra: string, candidata: Candidata, veces = 1): boolean =>
  PARTES.filter((parte) => dice(parte, palabra, candidata[parte])).length >= veces;

const enCodigos = (codigoDe: (parte: Parte) => string): Clase => ({
  Id_Grado: codigoDe('Id_Grado'),
  Id_Grupo: codigoDe('Id_Grupo'),
  idTurno: codigoDe('idTurno'),
});

/** Learns how a school calls its classes. Gives what reads them in a list. */
export function aprenderClases(plantel: Plantel, hoy = enLaEscuela()) {
  const conocer = (una: OpcionDeCatalogo): Conocida => ({ ...una, palabras: palabrasDe(una.nombre) });
  const partes: Partes = {
    Id_Grado: plantel.Id_Grado.map(conocer).map((una) => ({ ...una, palabras: una.palabras.map(arabigo) })),
    Id_Grupo: plantel.Id_Grupo.map(conocer),
    idTurno: plantel.idTurno.map((uno) => conocer({ ...uno, nombre: conTurno(uno.nombre) })),
  };
  const candidatas = combinar(partes, hoy);
  const nombra = (parte: Parte, palabra: string) => partes[parte].some((una) => dice(parte, palabra, una));

  const leer = (dicho: string) =>
    palabrasDe(dicho)
      .filter((palabra) => !esNivel(palabra) || nombra('Id_Grado', palabra))
      .flatMap((palabra) =>
        /^[1-9]([12]|)\d\d$/.test(palabra) && !nombra('Id_Grupo', palabra)
          ? [palabra.slice(0, 1), palabra.slice(1)] // "201" is group 01 of the second grade
          : palabra,
      );

  /**
   * Gives what is known of a class that the school doesn't have: the parts that the list names, and the only shift there
   * is. Where it names all and says something else, as "1 A BIS", the group isn't known.
   */
  function loQueSeSabe(palabras: readonly string[]): Clase[] {
    const soloHayUno = partes.idTurno.length === 1 && !palabras.some(esTurno);
    const aciertos = candidatas.map((una) => [...new Set(palabras)].filter((palabra) => esVerdad(palabra, una)).length);
    const maximo = Math.max(...aciertos);
    const sabidas = candidatas
      .filter((_, lugar) => aciertos[lugar] === maximo)
      .map((una) =>
        enCodigos((parte) =>
          nombran(palabras, parte, una[parte]) || (parte === 'idTurno' && soloHayUno) ? una[parte].id : '',
        ),
      );
    return esCierta(sabidas) ? sabidas.map((una) => ({ ...una, Id_Grupo: '' })) : sabidas;
  }

  return {
    /** Gives the classes that a list may mean by what it says of grade, group and shift, and then elsewhere. */
    clasesQueDice(dichos: readonly string[]): Clase[] {
      const leidos = dichos.map((dicho, lugar) => leer(lugar < 2 ? dicho : conTurno(dicho)));
      const palabras = leidos.flat();
      const dichas = leidos.map((suyas) => suyas.filter((palabra) => !esNivel(palabra)));
      const caben = candidatas.filter(
        (una) =>
          leidos.every((suyas) =>
            suyas.every((palabra) => esVerdad(palabra, una, suyas.filter((otra) => otra === palabra).length)),
          ) && PARTES.every((parte, lugar) => !dichas[lugar]?.length || nombran(dichas[lugar], parte, una[parte])),
      );
      if (!caben.length) return loQueSeSabe(palabras);
      // A new school may have made the first grade alone so far.
      const esSupuesto = partes.Id_Grado.length === 1 && !palabras.some((palabra) => nombra('Id_Grado', palabra));
      return caben.map((una) => enCodigos((parte) => (parte === 'Id_Grado' && esSupuesto ? '' : una[parte].id)));
    },

    /** Tells whether a text may be a class, perhaps one that the school doesn't have yet: "2° D". */
    pareceClase(escrito: string): boolean {
      const palabras = palabrasDe(conTurno(escrito));
      const esConocida = (palabra: string) =>
        /^[1-6]$/.test(palabra) ||
        esNivel(palabra) ||
        esTurno(palabra) ||
        PARTES.some((parte) => nombra(parte, palabra));
      return palabras.some(esConocida) && palabras.every((una) => esConocida(una) || /^([a-z]{1,2}|\d{3})$/.test(una));
    },
  };
}

/** Tells whether these are one whole class. */
export const esCierta = (posibles: readonly Clase[]): boolean => Object.values(loSeguro(posibles, {})).every(Boolean);

/** Tells whether a class may be this one, as far as both are known. */
export const puedeSer = (una: Clase, otra: Partial<Clase>): boolean =>
  PARTES.every((parte) => !una[parte] || !otra[parte] || una[parte] === otra[parte]);

/** Gives what is certain of a class that may be one of several, once somebody has chosen some of its parts. */
export function loSeguro(posibles: readonly Clase[], elegida: Partial<Clase>): Clase {
  const quedan = posibles.filter((una) => puedeSer(una, elegida));
  const [primera, ...otras] = quedan.length ? quedan : posibles;
  return enCodigos(
    (parte) => elegida[parte] || (otras.every((otra) => otra[parte] === primera?.[parte]) && primera?.[parte]) || '',
  );
}
