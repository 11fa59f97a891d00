// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import type { Plantel } from './clase-escrita';
import { clasesDe, type Filas, leer, plantel } from './clases-de-prueba';

/**
 * As there is one shift, it is certain even where no line says it. Cases that are about shifts use
 * a school with two.
 */
const SECUNDARIA = plantel('A, B, C', 'Matutino');

/**
 * The keys are the ways in which a line may write the first grade, and each list goes on in the
 * same manner. For 3 C the line "PRIMER GRADO GRUPO A" becomes "TERCER GRADO GRUPO C", and "1o."
 * becomes "3o.", as only its digit is replaced.
 */
const GRADOS: Record<string, string[]> = {
  PRIMERO: ['PRIMERO', 'SEGUNDO', 'TERCERO'],
  PRIMER: ['PRIMER', 'SEGUNDO', 'TERCER'],
  '1er': ['1er', '2do', '3er'],
  1: ['1', '2', '3'],
};

/** Writes for another class the line that stands above 1 A. */
const paraGrupo = (linea: string, grado: number, letra: string): string =>
  linea
    .replace(/PRIMERO?|\b1(er\b)?/g, (escrito) => GRADOS[escrito]?.[grado - 1] ?? escrito)
    .replace(/\bA\b|(?<=\d)A/g, letra);

/**
 * Rows of students have to follow this order. Their CURP stays empty, so they must be known as
 * students by the other cells.
 */
const TITULOS = ['No.', 'Matrícula', 'Nombre', 'CURP'];

/** Writes groups below each other as schools print them: with covers, signatures, totals, and pages that go on. */
function listaDe(lineas: Filas): Filas {
  // From one group to the next the letter changes alone, then the grade and the letter, then both
  // again. A class that went on too long would show, and the names tell in which group it
  // happened.
  const grupos = [
    [1, 'A', 'ANA'],
    [1, 'B', 'EVA'],
    [2, 'A', 'IVÁN'],
    [3, 'C', 'ZOE'],
  ] as const;
  // The place of the group goes into the Matrícula, so that no two students share one: the second
  // student of the third group has "2622".
  return grupos.flatMap(([grado, letra, nombre], lugar) => {
    // Cells may be numbers, such as the 35 beside "TOTAL", and are made text before the grade and
    // letter are replaced.
    const arriba = lineas.map((fila) => fila.map((celda) => paraGrupo(String(celda), grado, letra)));
    // The three students of a group differ in their numbers alone, so they give one and the same
    // entry when names and classes are compared.
    const alumno = (numero: number) => [numero, `26${lugar}${numero}`, `PEÑA LUNA ${nombre}`, ''];
    // The order is that of a printed list: cover, head, titles and students, then a second page
    // that repeats head and titles for the same group. Several rows here resemble a class without
    // being one: "SEC. 3 B. JUÁREZ" and the totals of "H" and "M" have a digit beside a letter,
    // and "ASESOR DEL GRUPO" has the word for a group. None of them may change the class of those
    // below.
    return [
      ...[['SEC. 3 B. JUÁREZ', '', 'ESC. SEC. TÉC. 3'], ['CICLO ESCOLAR 2026-2027'], ...arriba, TITULOS, alumno(1)],
      ...[['MUJERES'], alumno(2), ['', '', 'Página 2'], ...arriba, TITULOS, alumno(3)],
      ...[
        ['TOTAL DE ALUMNOS: 3'],
        ['H', 1, 'M', 2],
        ['', '', 'Elaboró'],
        ['', '', 'Sria. Ana Gil'],
        ['', 'PROFR. JUAN PÉREZ', '', 'ELENA GIL'],
        ['', 'ASESOR DEL GRUPO', 'DIRECTORA'],
      ],
    ];
  });
}

// The first text only names the case, and the rows after it are what stands above the group. The
// plain strings become a row of one cell that is also the name. There the "|" in "GRADO: 1o. |
// GRUPO: "A"" stays part of the text and parts no cells.
test.each<[string, ...Filas]>([
  ...[
    ...['1° A', '1o. "A"', '1er. A', '1A', '1-A', 'PRIMERO A', 'PRIMER GRADO GRUPO A', 'GRADO: 1o. | GRUPO: "A"'],
    ...['GRUPO A DE PRIMERO', 'SECUNDARIA 1 A', 'LISTA DE ALUMNOS DEL 1° A 2026-2027', '1° A, MTRA. LUZ DÍAZ'],
    ...['1° A LIC. JUAN B. PÉREZ', '1° A ORIENTADORA: LUZ DÍAZ', '1° A PROFESOR JUAN PÉREZ', '1° A 35 ALUMNOS'],
    ...['LISTA DEL 1° A SEGUNDO PARCIAL', 'GRUPO 1A PARCIAL: 2', '1° A 3er. TRIMESTRE', '1° A AULA 12'],
    ...[
      '1° A ASESOR: JUAN PÉREZ',
      '1° DE SECUNDARIA, SECCIÓN A (35 ALUMNOS)',
      'GRUPO 1AM',
      'GRUPO 1A SEMANA DEL 5 AL 9 DE OCTUBRE',
    ],
  ].map((linea): [string, unknown[]] => [linea, [linea]]),
  ['a cell for each word', ['GRADO:', '1°', 'GRUPO:', 'A', 'TURNO:', 'MATUTINO']],
  ['a cell for each word of a semester', ['SEMESTRE:', '1', 'GRUPO:', 'A', 'TURNO:', 'MATUTINO']],
  ['the teacher in the place of a name', ['PROFESOR:', '', 'LUZ DÍAZ PECH', 'GRADO:', '1', 'GRUPO:', 'A']],
  ['the teacher behind the semester', ['SEMESTRE:', '1', 'LUZ DÍAZ PECH', 'GRUPO:', 'A']],
  ['a semester beside its group', ['SEM. 1', 'GPO. A']],
  ['a semester behind the bimester', ['2° BIMESTRE', 'SEM. 1', 'GPO. A']],
  ['a period before a comma', ['1° A', 'PERIODO: 2, UNIDAD 3']],
  ['the month beside it', ['1° A', 'MES', 'MAYO']],
  ['the size before it', ['TOTAL', 35, '1° A MATUTINO']],
  ['the subject in the place of a name', ['', '', 'MATEMÁTICAS II', '1° A']],
  ['the subject below it', ['1° A'], ['', '', 'MATEMÁTICAS II']],
  ['the school beside it', ['SEC. 3 B. JUÁREZ', '', '1° A']],
  ['the teacher beside it', ['1o.', 'A', 'LUZ DÍAZ']],
  ['the school year beside it, in the place of a name', ['', '', 'PRIMERO "A"', '2026-2027']],
  ['the teacher above it', ['ASESORA DEL GRUPO: LUZ DÍAZ'], ['1° A']],
  ['the teacher below it', ['1° A'], ['MTRA. LUZ DÍAZ']],
  ['a student who speaks for it', ['1° A'], ['JEFA DE GRUPO: EVA PAZ']],
  ['several lines', ['PRIMER GRADO'], ['GRUPO "A"']],
  ['several lines of two cells', ['GRADO', '1'], ['GRUPO', 'A'], ['TURNO', 'MATUTINO']],
  ['the weeks below it', ['1° A'], ['', '', '', 'SEM 1', 'SEM 2', 'SEM 3']],
  ['the weeks beside it', ['1° A', '', '', 'SEM 1', 'SEM 2', 'SEM 3']],
  ['the hours below it', ['1° A'], ['HORARIO DE 2 A 6']],
  ['the partial grades below it', ['1° A'], ['', '', '', '1er PARCIAL', '2do PARCIAL']],
  ['the grade last', ['GRUPO A'], ['PRIMER GRADO']],
  ['the trimester before it', ['PRIMER TRIMESTRE 1 A']],
  ['what the list is', ['LISTA OFICIAL DE PRIMERO A']],
])('below the line "%s" everybody is in his class, and nobody is asked', async (_, ...lineas) => {
  const clases = await clasesDe(listaDe(lineas), SECUNDARIA);
  // The set joins the three students of a group. If one of them got another class, there would be
  // a fifth entry.
  expect(new Set(clases.map(({ alumno, clase }) => `${alumno}: ${clase}`))).toEqual(
    new Set([
      'PEÑA LUNA ANA: Primero A Matutino',
      'PEÑA LUNA EVA: Primero B Matutino',
      'PEÑA LUNA IVÁN: Segundo A Matutino',
      'PEÑA LUNA ZOE: Tercero C Matutino',
    ]),
  );
  // Four groups of three students. The set above would hide it if one were lost or read twice.
  expect(clases).toHaveLength(12);
});

// Each case has its lines, its school, and for each line what is quoted and what is certain. The
// quote follows the order of the parts and not that of the line, so "GRUPO AZUL DE 2o." comes back
// as "2o. GRUPO AZUL". "1101" is no group of the first school and is read as "1" and "101", which
// leaves the first grade and an open group. In "MATE 1 GRUPO A" the word "MATE" fits nothing, so
// the group isn't taken as known though A exists.
test.each<[string[], Plantel, string[]]>([
  [['1° "A" LUZ DÍAZ', '1° "B" EVA PAZ'], SECUNDARIA, ['1° "A": Primero A Matutino', '1° "B": Primero B Matutino']],
  [['1° A', '7mo A'], SECUNDARIA, ['1° A: Primero A Matutino', '7mo A: ? A Matutino']],
  [['1° ROJO', '2° AZUL'], SECUNDARIA, ['1° ROJO: Primero ? Matutino', '2° AZUL: Segundo ? Matutino']],
  [['GRUPO: 1101', 'GRUPO: 2101'], SECUNDARIA, ['GRUPO: 1101: Primero ? Matutino', 'GRUPO: 2101: Segundo ? Matutino']],
  [
    ['1° ROJO', 'GRUPO AZUL DE 2o.', 'TERCERO ROJO'],
    plantel('Rojo, Azul', 'Matutino'),
    ['1° ROJO: Primero Rojo Matutino', '2o. GRUPO AZUL: Segundo Azul Matutino', 'TERCERO ROJO: Tercero Rojo Matutino'],
  ],
  [
    ['GRUPO: 2 SEMESTRE: 1', 'GPO. 1 SEM. 2'],
    plantel('1, 2', 'Matutino', '1er Sem, 2do Sem'),
    ['SEMESTRE: 1 GRUPO: 2: 1er Sem 2 Matutino', 'SEM. 2 GPO. 1: 2do Sem 1 Matutino'],
  ],
  [
    ['MATE 1 GRUPO A', 'MATE 2 GRUPO A', 'GRUPO A 3° INSCRITOS'],
    SECUNDARIA,
    [
      'MATE 1 GRUPO A: Primero ? Matutino',
      'MATE 2 GRUPO A: Segundo ? Matutino',
      '3° INSCRITOS GRUPO A: Tercero ? Matutino',
    ],
  ],
  [
    ['GRUPO 3 AMPR', 'GRUPO: MIGUEL HIDALGO 1°', '2° SEC. A', '1 SEM. A'],
    plantel('3AMPR, Miguel Hidalgo, A', 'Matutino'),
    [
      'GRUPO 3 AMPR: Tercero 3AMPR Matutino',
      '1° GRUPO: MIGUEL HIDALGO: Primero Miguel Hidalgo Matutino',
      '2° SEC. A: Segundo A Matutino',
      '1 SEM. A: Primero A Matutino',
    ],
  ],
  [
    ['1101', '2102'],
    plantel('1101, 1102, 2101, 2102', 'Matutino'),
    ['1101: Primero 1101 Matutino', '2102: Segundo 2102 Matutino'],
  ],
  [
    ['1° GRUPO ÚNICO', '2°'],
    plantel('Única', 'Matutino'),
    ['1° GRUPO ÚNICO: Primero Única Matutino', '2°: Segundo Única Matutino'],
  ],
  [
    ['1° A T.M.', '1° A VESPERTINO'],
    plantel('A, B', 'Matutino, Vespertino'),
    ['1° A T.M.: Primero A Matutino', '1° A VESPERTINO: Primero A Vespertino'],
  ],
])(
  'the lines %j are read as a column would be, and what the school does not know is quoted',
  async (lineas, escuela, esperadas) => {
    // Each line gets titles and one student of its own, so that the results stand in the order of
    // the lines.
    const filas = lineas.flatMap((linea, lugar) => [[linea], TITULOS, [1, `26${lugar}`, 'PEÑA LUNA ANA', '']]);
    const clases = await clasesDe(filas, escuela);
    expect(clases.map(({ escrita, clase }) => `${escrita}: ${clase}`)).toEqual(esperadas);
  },
);

// In these cases "+" stands for a student, and any other text for a line. What matters is what a
// line leaves to the next groups: "GRUPO: B" has no semester of its own and keeps "SEMESTRE: III",
// until "SEMESTRE: V" replaces it. "REPETIDORES" ends the class above without naming another, so
// grade and group are open. Below "1° B Y 1° C" both groups are possible, and only the grade and
// shift are certain.
test.each<[string, string[], Plantel, string[]]>([
  [
    'a colour alone is a group of the grade above it',
    ['PRIMER GRADO', 'ROJO', '+', 'AZUL', '+', 'SEGUNDO GRADO', 'ROJO', '+'],
    plantel('Rojo, Azul', 'Matutino'),
    ['Primero Rojo Matutino', 'Primero Azul Matutino', 'Segundo Rojo Matutino'],
  ],
  [
    'a Roman numeral is a semester, which holds until the next one',
    ['SEMESTRE: III', 'GRUPO: A', '+', 'GRUPO: B', '+', 'SEMESTRE: V', 'GRUPO: A', '+', 'IV SEMESTRE', 'GRUPO: A', '+'],
    plantel('A, B', 'Matutino', '3er Sem, 4to Sem, 5to Sem'),
    ['3er Sem A Matutino', '3er Sem B Matutino', '5to Sem A Matutino', '4to Sem A Matutino'],
  ],
  [
    'a group below a grade that stands among other words does not get the grade of the one before',
    ['SEGUNDO GRADO', 'GRUPO A', '+', 'GRADO 3 LUZ DÍAZ', 'GRUPO B', '+'],
    SECUNDARIA,
    ['Segundo A Matutino', 'Tercero B Matutino'],
  ],
  [
    'semesters behind their groups are read, and the number of those in a group is none of its grade',
    ['GPO. A | SEM. 1', '+', 'TOTAL DEL GRUPO: 2', 'GPO. A | SEM. 2', '+', 'GPO. A | SEM. 3', '+'],
    plantel('A, B', 'Matutino', '1er Sem, 2do Sem, 3er Sem'),
    ['1er Sem A Matutino', '2do Sem A Matutino', '3er Sem A Matutino'],
  ],
  [
    'groups are known by the names that the school gives them, such as DELTA and 3AMPR',
    ['PRIMERO', 'DELTA', '+', 'ALFA', '+', '3AMPR', '+'],
    plantel('Alfa, Delta, 3AMPR', 'Matutino'),
    ['Primero Delta Matutino', 'Primero Alfa Matutino', 'Tercero 3AMPR Matutino'],
  ],
  [
    'classes that are called the same but for a word stay apart',
    ['1° A', '+', '1° A BIS', '+', '2° A', '+'],
    SECUNDARIA,
    ['Primero A Matutino', 'Primero ? Matutino', 'Segundo A Matutino'],
  ],
  [
    'those who repeat a year are asked about',
    ['1° A', '+', '1° B', '+', 'REPETIDORES', '+'],
    SECUNDARIA,
    ['Primero A Matutino', 'Primero B Matutino', '? ? Matutino'],
  ],
  [
    'those below two classes, or below none, are asked about',
    ['1° A', '+', '1° B Y 1° C', '+', 'ALUMNOS SIN GRUPO', '+'],
    SECUNDARIA,
    ['Primero A Matutino', 'Primero ? Matutino', '? ? Matutino'],
  ],
  [
    'a class that is named below its students says nothing of the next one',
    ['1° B LUZ DÍAZ', '+', 'ALUMNOS DEL 1° B', '2° A EVA PAZ', '+'],
    SECUNDARIA,
    ['Primero B Matutino', 'Segundo A Matutino'],
  ],
])('%s', async (_, lineas, escuela, esperadas) => {
  // Here " | " does part cells, unlike in the lists above. The place in the case makes the
  // Matrícula of each student different.
  const filas = lineas.map((linea, lugar) =>
    linea === '+' ? [1, `26${lugar}`, 'PEÑA LUNA ANA', ''] : linea.split(' | '),
  );
  // The titles stand once above everything, so a new class has to be found without titles that
  // repeat below it.
  const clases = await clasesDe([TITULOS, ...filas], escuela);
  // Whole lists are compared, so a line that was read as a student, or a student as a line, would
  // fail by the count as well.
  expect(clases.map(({ clase }) => clase)).toEqual(esperadas);
});

test('a shift holds until another line says one, and a student whose remark names a group is no line', async () => {
  // The first cell, for the number in the list, stays empty. Remarks come behind the CURP, under
  // the added title "Notas".
  const alumno = (numero: string, ...notas: string[]) => ['', numero, 'PEÑA LUNA ANA', '', ...notas];
  // The second student has neither number nor Matrícula, and his remark names 2° C. If his row
  // were taken for a line, he would be missing from the result.
  const filas = [
    ...[['TURNO MATUTINO'], ['1° A'], [...TITULOS, 'Notas'], alumno('1'), alumno('', 'VIENE DEL GRUPO 2° C'), ['1° B']],
    ...[alumno('2'), ['ESCUELA SECUNDARIA 3, VESPERTINO'], ['1° A'], alumno('3')],
  ];
  // With two shifts in the school, the shift can come from the lines alone. "1° B" says none and
  // keeps "MATUTINO" from the top, and the 1° A below the line with "VESPERTINO" is another class
  // than the first.
  const clases = await clasesDe(filas, plantel('A, B, C', 'Matutino, Vespertino'));
  expect(clases.map(({ clase }) => clase)).toEqual([
    ...['Primero A Matutino', 'Primero A Matutino', 'Primero B Matutino', 'Primero A Vespertino'],
  ]);
});

test('a student without a CURP who is called like a grade, or comes from a school with a class, is no line', async () => {
  // There is no column for the CURP or for a number in the list. "TERCERO GIL ANA" begins like a
  // grade, and "Prim. B. Juárez 6° A" holds a whole class, yet both belong to students. The titles
  // stand below "1° A" and don't come again below "1° B".
  const filas = [
    ...[
      ['1° A'],
      ['Matrícula', 'Procedencia', 'Nombre'],
      ['260011', '', 'TERCERO GIL ANA'],
      ['260012', '', 'PAZ GIL EVA'],
    ],
    ...[['1° B'], ['260013', 'Prim. B. Juárez 6° A', 'PEÑA LUNA ANA'], ['260014', '', 'SOTO GIL LUIS']],
  ];
  const clases = await clasesDe(filas, SECUNDARIA);
  expect(clases.map(({ clase }) => clase)).toEqual([
    ...['Primero A Matutino', 'Primero A Matutino', 'Primero B Matutino', 'Primero B Matutino'],
  ]);
});

// Each case has the end of its name, the titles and three students, of whom at least one could be
// mistaken for a line: by a surname like "SEGUNDO", by a group in a remark or beside the name, by
// a name of one word, or by digits and letters in an address that look like a class.
test.each<[string, unknown[], Filas]>([
  [
    'is called Segundo',
    ['No.', 'Nombre', 'Sexo'],
    [
      [1, 'PEÑA LUNA ANA', 'M'],
      [2, 'SEGUNDO GIL LUIS', 'H'],
      [3, 'SOTO GIL EVA', 'M'],
    ],
  ],
  [
    'has another group in a remark',
    ['No.', 'Nombre', 'Sexo', 'Notas'],
    [
      [1, 'PEÑA LUNA ANA', 'M', ''],
      [2, 'RÍOS GIL LUIS', 'H', 'GRUPO: 2° C'],
      [3, 'SOTO GIL EVA', 'M', ''],
    ],
  ],
  [
    'has his class behind his name, and no number,',
    ['Nombre', 'Sexo', 'Salón'],
    [
      ['PEÑA LUNA ANA', 'M', '1° A'],
      ['RÍOS GIL LUIS', 'H', '1° A'],
      ['EVA', 'M', '1° A'],
    ],
  ],
  [
    'has his class behind his name, and neither number nor sex,',
    ['Nombre', 'Domicilio', 'Salón'],
    [
      ['PEÑA LUNA ANA', 'Calle 5', '1° A'],
      ['RÍOS GIL LUIS', 'Calle 6', '1° A'],
      ['SOTO GIL EVA', 'Calle 7', '1° A'],
    ],
  ],
  [
    'has another group beside his name',
    ['No.', 'Nombre', 'Sexo'],
    [
      [1, 'PEÑA LUNA ANA (1° A)', 'M'],
      [2, 'RÍOS GIL LUIS (VIENE DEL GRUPO C)', 'H'],
      [3, '3.- SOTO GIL EVA', 'M'],
    ],
  ],
  [
    'has one name, or none',
    ['No.', 'Nombre', 'Sexo', 'Matrícula'],
    [
      [1, 'ANA', 'M', '2611'],
      [2, '', 'H', '2612'],
      [3, 'SOTO GIL EVA', 'M', '2613'],
    ],
  ],
  [
    'has one name, or an initial behind it, and no number before it,',
    ['Nombre', 'Matrícula'],
    [
      ['PEÑA LUNA ANA', '2611'],
      ['EVA', '2612'],
      ['LUNA GIL JOSÉ V', '2613'],
    ],
  ],
  [
    'has one name, and numbers behind it that may be groups elsewhere,',
    ['Nombre', 'Domicilio', 'Teléfono del tutor'],
    [
      ['PEÑA LUNA ANA', 'Priv. 1 Núm. 2 B', '222 123 45 67'],
      ['EVA', 'Av. Juárez 203', '55 1234 5678'],
      ['LUNA GIL JOSÉ V', 'Calle 5', '(222) 101-2034'],
    ],
  ],
  [
    'has no number of his own yet',
    ['No.', 'Matrícula', 'Nombre', 'Sexo'],
    [
      [1, '2611', 'PEÑA LUNA ANA', 'M'],
      [2, 'PENDIENTE', 'RÍOS GIL LUIS', 'H'],
      [3, '2613', 'SOTO GIL EVA', 'M'],
    ],
  ],
  [
    'stands first in his group, with its class beside him,',
    ['Salón', 'No.', 'Nombre', 'Sexo'],
    [
      ['1° A', 1, 'PEÑA LUNA ANA', 'M'],
      ['', 2, 'RÍOS GIL LUIS', 'H'],
      ['', 3, 'SOTO GIL EVA', 'M'],
    ],
  ],
])('in a list without CURPs a student who %s is no line', async (_, titulos, alumnos) => {
  // The same three students stand below both classes. Those who have "1° A" in a cell of their own
  // have it in the second half too, where the line above them says "1° B".
  const clases = await clasesDe([['1° A'], titulos, ...alumnos, ['1° B'], titulos, ...alumnos], SECUNDARIA);
  // Three of each class are expected, so a row that is dropped fails the test as much as one that
  // changes the class of those after it. That holds for the student without a name too.
  expect(clases.map(({ clase }) => clase)).toEqual([
    ...Array(3).fill('Primero A Matutino'),
    ...Array(3).fill('Primero B Matutino'),
  ]);
});

test('a level holds for the groups below it', async () => {
  const alumno = (numero: string) => ['', numero, 'PEÑA LUNA ANA'];
  // A line without a group gives a level only if it says nothing else. So "PREPARATORIA ANEXA"
  // changes nothing and 1° B stays in "Secundaria", while "BACHILLERATO" alone holds for the group
  // below it.
  const filas = [
    ...[['SECUNDARIA'], ['PRIMER GRADO'], ['GRUPO A'], TITULOS, alumno('1')],
    ...[['PREPARATORIA ANEXA'], ['1° B'], alumno('2')],
    ...[['BACHILLERATO'], ['1° A MATUTINO'], alumno('3')],
  ];
  // Both grades have the number 1, so "1°" fits either, and only the level tells them apart.
  const clases = await clasesDe(filas, plantel('A, B', 'Matutino', '1° Secundaria, 1° Bachillerato'));
  expect(clases.map(({ clase }) => clase)).toEqual([
    ...['1° Secundaria A Matutino', '1° Secundaria B Matutino', '1° Bachillerato A Matutino'],
  ]);
});

// Each text is one way to head the column that numbers the students.
test.each(['No.', 'N°', 'N.L.', 'NP', 'Núm. de lista', 'No. prog.'])(
  "the line above one group alone is a clue, as it may be last year's, and the lines' numbers below %s are none",
  async (numeracion) => {
    // Only the first title changes, so the cells below keep their columns.
    const titulos = [numeracion, ...TITULOS.slice(1)];
    // No school is given here, and there is a single group with one student.
    const { alumnos, pistas, sinLeer } = await leer([['GRUPO 1° A'], titulos, [1, '261', 'PEÑA LUNA ANA', '']]);
    // The class above isn't written into the student. It comes back as a clue instead, which
    // clasesDe adds to the other texts in the tests above.
    expect(alumnos.map(({ Id_Grupo }) => Id_Grupo)).toEqual([undefined]);
    // The second clue is the name of the sheet, which is "Sheet1" because the workbook is made
    // without naming it.
    expect(pistas.map(({ titulo }) => titulo)).toEqual(['GRUPO 1° A', 'Hoja Sheet1']);
    expect(sinLeer.columnas).toEqual([]);
  },
);
