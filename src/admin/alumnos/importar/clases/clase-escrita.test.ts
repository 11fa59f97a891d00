/*
 * Checks what a written grade, group and shift mean in schools that name their classes in
 * different ways. Each case sends its texts through clasesQueDice, which gives the classes that
 * fit, and then through loSeguro, which keeps the parts that these agree on. The result is one
 * string of grade, group and shift, with "?" for a part that stays open. The date is fixed,
 * because the month decides which semesters a group's number may belong to.
 */
import { expect, test } from 'vitest';
import { aprenderClases, loSeguro, type Plantel } from './clase-escrita';

/** Makes a school out of the names of its grades, groups and shifts. */
const plantel = (...listas: string[]): Plantel => {
  // A list that isn't given becomes empty instead of undefined. The id repeats the name, so that
  // results can be compared as words.
  const [Id_Grado = [], Id_Grupo = [], idTurno = []] = listas.map((nombres) =>
    nombres.split(', ').map((nombre) => ({ id: nombre, nombre })),
  );
  return { Id_Grado, Id_Grupo, idTurno };
};

/**
 * With two shifts a class stays open unless something says one: "1" and "A" alone give "Primero A
 * ?". Schools with "Matutino" alone get it without a word.
 */
const DOS_TURNOS = 'Matutino, Vespertino';
/**
 * Some differ in one detail that matters. In conDoce "2" must not mean "12", though it would mean
 * "102", as a first digit is cut off only from three digits on. In porGrados "201" is of the
 * second grade, while the fourth semester in porAnios makes it the second, third or fourth. The
 * group M of secundaria has to stay apart from a shift written "M".
 */
const ESCUELAS = {
  secundaria: plantel('Primero, Segundo, Tercero', 'A, B, C, M', DOS_TURNOS),
  conNumeros: plantel('1°, 2°, 3°', '1, 2, 3', 'Matutino'),
  conDoce: plantel('Primero, Segundo', '2, 12', 'Matutino'),
  conGradoEnElGrupo: plantel('Primer Grado, Segundo Grado, Tercer Grado', '1A, 1B, 2A, 2B, 3A', 'Turno Matutino'),
  conTurnoEnElGrupo: plantel('Primero, Segundo', '1A Matutino, 1A Vespertino, 2A Matutino', DOS_TURNOS),
  conTurnoAlFinal: plantel('Primer Semestre, Tercer Semestre', '101M, 101V, 301M', DOS_TURNOS),
  conLetraAntes: plantel('Primero, Segundo', 'A-1, B-1, A-2', 'Matutino'),
  prepa: plantel(
    'Primer Semestre, Segundo Semestre, Tercer Semestre, Cuarto Semestre, Quinto Semestre',
    '101, 102, 301, 501',
    'Matutino',
  ),
  porAnios: plantel('1er Sem, 2do Sem, 3er Sem, 4to Sem', '101, 201', 'Matutino'),
  porGrados: plantel('Primero, Segundo, Tercero', '101, 102, 201, 301', 'Matutino'),
  colegio: plantel('1° Secundaria, 2° Secundaria, 1° Bachillerato, 2° Bachillerato', 'A, B', 'Matutino'),
  romana: plantel('I Sem, II Sem', 'A, B', 'Matutino'),
  conUnGrado: plantel('Primero', 'A, B', 'Matutino'),
  conLetras: plantel('Primero, Segundo', 'A, B', 'M, V'),
  chica: plantel('Propedéutico, Primero', 'Única', 'Matutino'),
};

/**
 * The order of the texts counts: grade, group and shift, and then what was said elsewhere. A lone
 * "M", "V" or "N" is taken for a shift from the third on, but not in the first two.
 */
function leer(escuela: keyof typeof ESCUELAS, dichos: string[], hoy = '2026-08-31T08:00'): string {
  const posibles = aprenderClases(ESCUELAS[escuela], new Date(hoy)).clasesQueDice(dichos);
  const { Id_Grado, Id_Grupo, idTurno } = loSeguro(posibles, {});
  return [Id_Grado, Id_Grupo, idTurno].map((codigo) => codigo || '?').join(' ');
}

// Where no class fits, those with the most true words are kept. Of "3", "1°A" and "TM" three words
// are true of 1 A and three of 3 A, so the grade stays open and the group doesn't. With "A BIS"
// all parts of one class are named and a word is left over, so the group is emptied.
test.each<[keyof typeof ESCUELAS, string[], string]>([
  ['secundaria', ['1°', 'A', 'MATUTINO'], 'Primero A Matutino'],
  ['secundaria', ['1ro', 'a', 'TM'], 'Primero A Matutino'],
  ['secundaria', ['', '2ºB T.V.', ''], 'Segundo B Vespertino'],
  ['secundaria', ['', 'TERCER GRADO GRUPO "C"', 'vespertina'], 'Tercero C Vespertino'],
  ['secundaria', ['1', 'A', 'TARDE'], 'Primero A Vespertino'],
  ['secundaria', ['', '2BV', ''], 'Segundo B Vespertino'],
  ['secundaria', ['III', 'C', 'V'], 'Tercero C Vespertino'],
  ['secundaria', ['2', '2-A', 'Mat.'], 'Segundo A Matutino'],
  ['secundaria', ['1° SECUNDARIA', 'A', 'M'], 'Primero A Matutino'],
  ['secundaria', ['1', 'M', 'V'], 'Primero M Vespertino'],
  ['secundaria', ['1', 'A', ''], 'Primero A ?'],
  ['secundaria', ['', 'A', 'TM'], '? A Matutino'],
  ['secundaria', ['3', '1°A', 'TM'], '? A Matutino'],
  ['secundaria', ['2', 'D', 'TV'], 'Segundo ? Vespertino'],
  ['secundaria', ['', '201', 'TV'], 'Segundo ? Vespertino'],
  ['secundaria', ['3', 'Única', 'TM'], 'Tercero ? Matutino'],
  ['secundaria', ['1', 'A BIS', 'TM'], 'Primero ? Matutino'],
  ['secundaria', ['7', 'A', 'TM'], '? A Matutino'],
  ['secundaria', ['1', 'A', 'Nocturno'], 'Primero A ?'],
  ['secundaria', ['', 'A', 'TM', '2°'], 'Segundo A Matutino'],
  ['conNumeros', ['1', '1', ''], '1° 1 Matutino'],
  ['conNumeros', ['1', '2', ''], '1° 2 Matutino'],
  ['conNumeros', ['', '2-1', ''], '2° 1 Matutino'],
  ['conNumeros', ['', '1-1', ''], '1° 1 Matutino'],
  ['conNumeros', ['', '203', ''], '2° 3 Matutino'],
  ['conNumeros', ['', '1', '', '2°'], '2° 1 Matutino'],
  ['conNumeros', ['', '2', ''], '? 2 Matutino'],
  ['conGradoEnElGrupo', ['2', 'A', ''], 'Segundo Grado 2A Turno Matutino'],
  ['conGradoEnElGrupo', ['', '2° A', 'MATUTINO'], 'Segundo Grado 2A Turno Matutino'],
  ['conGradoEnElGrupo', ['3', '2A', ''], '? ? Turno Matutino'],
  ['conTurnoEnElGrupo', ['1', 'A', 'TV'], 'Primero 1A Vespertino Vespertino'],
  ['conTurnoEnElGrupo', ['', '1A', ''], 'Primero ? ?'],
  ['conTurnoEnElGrupo', ['2', 'A', ''], 'Segundo 2A Matutino Matutino'],
  ['conTurnoAlFinal', ['1', '01', 'TV'], 'Primer Semestre 101V Vespertino'],
  ['conLetraAntes', ['', 'A-2', ''], 'Segundo A-2 Matutino'],
  ['conLetraAntes', ['1', 'B', ''], 'Primero B-1 Matutino'],
  ['porGrados', ['', '201', ''], 'Segundo 201 Matutino'],
  ['porGrados', ['2', '101', ''], '? ? Matutino'],
  ['porGrados', ['1°', '02', ''], 'Primero 102 Matutino'],
  ['conDoce', ['1', '2', ''], 'Primero 2 Matutino'],
  ['prepa', ['', '101', ''], 'Primer Semestre 101 Matutino'],
  ['porAnios', ['', '201', ''], '? 201 Matutino'],
  ['porAnios', ['3°', '201', ''], '3er Sem 201 Matutino'],
  ['colegio', ['2', 'B', ''], '? B Matutino'],
  ['colegio', ['2 PREPA', 'B', ''], '2° Bachillerato B Matutino'],
  ['colegio', ['2 BACH.', 'B', ''], '2° Bachillerato B Matutino'],
  ['colegio', ['2', 'B', '', 'SECUNDARIA'], '2° Secundaria B Matutino'],
  ['conGradoEnElGrupo', ['', '1C', 'TV'], 'Primer Grado ? ?'],
  ['chica', ['PROPEDEUTICO', 'UNICA', ''], 'Propedéutico Única Matutino'],
  ['romana', ['2° SEMESTRE', 'B', ''], 'II Sem B Matutino'],
  ['conLetras', ['1', 'A', 'V'], 'Primero A V'],
  ['conLetras', ['', '2B', 'MATUTINO'], 'Segundo B M'],
  ['secundaria', ['', '1° B MA. ELENA RÍOS', ''], 'Primero B ?'],
  ['secundaria', ['2', 'A', '', 'V'], 'Segundo A Vespertino'],
  ['conUnGrado', ['', 'A', ''], '? A Matutino'],
  ['conUnGrado', ['', '1A', ''], 'Primero A Matutino'],
  ['chica', ['', '', ''], '? Única Matutino'],
])('in a school of the kind "%s" %j means %s', (escuela, dichos, esperada) => {
  expect(leer(escuela, dichos)).toBe(esperada);
});

test('in the second semester a group may have kept its number', () => {
  // In February getMonth gives 1, which lies within the second half of the school year. As no
  // group of this school begins with 2, "101" may now be of semester 1 or 2.
  const enFebrero = '2027-02-02T08:00';
  expect(leer('prepa', ['', '101', ''], enFebrero)).toBe('? 101 Matutino');
  // The grade that is said settles it, and "01" finds "101" by the digits after its first.
  expect(leer('prepa', ['2do SEM', '01', ''], enFebrero)).toBe('Segundo Semestre 101 Matutino');
});
