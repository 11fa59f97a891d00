// @vitest-environment happy-dom
import { CFB, read, utils, write } from '@e965/xlsx';
import { expect, test, vi } from 'vitest';
import { leerArchivo } from './archivo';
import { lasMismas, loQueDice } from './clases/pistas';
import { entregarPlantilla } from './plantilla';

type Hojas = Record<string, unknown[][]>;

function libro(hojas: Hojas, nombre = 'lista.xlsx'): File {
  const libro = utils.book_new();
  for (const [titulo, filas] of Object.entries(hojas))
    utils.book_append_sheet(libro, utils.aoa_to_sheet(filas, { sheetStubs: true }), titulo);
  return new File([new Uint8Array(write(libro, { type: 'array' }))], nombre);
}

const SIN_NADA = Array.from({ length: 40 }, () => [null, null, null]);
const PORTADA = Array.from({ length: 10 }, (_, linea) => [linea === 3 ? 'SUBSECRETARÍA DE EDUCACIÓN' : '']);

const leerAlumnos = async (archivo: File) => {
  const { documento } = await leerArchivo(archivo);
  return 'alumnos' in documento ? documento.alumnos : [];
};

test.each([
  'No. de control',
  'N° de control',
  'Nº Control',
  'No. de matrícula',
  'Número de matrícula',
  'Núm. matrícula',
  'Matrícula escolar',
])('a column headed "%s" holds the control numbers', async (titulo) => {
  const filas = [
    ['No.', titulo, 'Alumno', 'No. de alumno'],
    [1, 'A1', 'PEÑA LUNA ANA', 7],
  ];
  expect(await leerAlumnos(libro({ Lista: filas }))).toMatchObject([
    { Nro_de_Control: 'A1', Nombre_Completo: 'PEÑA LUNA ANA' },
  ]);
});

test.each([
  'Tel. celular',
  'Teléfono(s)',
  'Tel. de contacto',
  'No. de celular',
  'Teléfono 1',
  'Tel. tutor(a)',
  'Teléfono particular',
  'Número de celular (10 dígitos)',
])('a column headed "%s" holds telephones', async (titulo) => {
  const filas = [
    ['Matrícula', 'Alumno', 'Tutor(a)', titulo],
    ['A1', 'PEÑA LUNA ANA', 'ROSA LUNA', '5587654321'],
  ];
  expect(await leerAlumnos(libro({ Lista: filas }))).toMatchObject([
    { NomTutor: 'ROSA LUNA', Tutor_Telefono: '5587654321' },
  ]);
});

test.each(['PADRE Y/O TUTOR', 'Madre o tutor', 'Padre de familia', 'Padres', 'Papá', 'Tutor 1'])(
  'a column headed "%s" holds the guardians\' names, and a CURP is no control number',
  async (titulo) => {
    const filas = [
      ['No. de control', 'Alumno', 'CURP', titulo, 'Contacto del tutor'],
      ['PELA110514MDFXNNA1', 'PEÑA LUNA ANA', 'PELA110514MDFXNNA1', 'ROSA LUNA', 'tardes'],
    ];
    expect(await leerAlumnos(libro({ Lista: filas }))).toMatchObject([{ Nro_de_Control: '', NomTutor: 'ROSA LUNA' }]);
  },
);

test.each([
  ['a2601@secundaria12.edu.mx', 'a2602@secundaria12.edu.mx', undefined],
  ['rosa.luna@gmail.com', 'elena.gil@gmail.com', 'rosa.luna@gmail.com'],
  ['rosa@taller-luna.mx', 'elena.gil@hotmail.com', 'rosa@taller-luna.mx'],
])('with %s and %s in a list, the first guardian has %s', async (uno, otro, esperado) => {
  const filas = [
    ['Matrícula', 'Alumno', 'Correo', 'Tutor'],
    ['A1', 'PEÑA LUNA ANA', uno, 'ROSA LUNA'],
    ['A2', 'SOTO GIL LUIS', otro, 'ELENA GIL'],
  ];
  const [ana] = await leerAlumnos(libro({ Lista: filas }));
  expect(ana?.Tutor_Email).toBe(esperado);
});

test.each([
  ['FINADO', 'ROSA LUNA'],
  ['Pedro Peña (†finado)', '1.- ROSA LUNA'],
  ['NO TIENE', '2) ROSA LUNA'],
  ['---', 'ROSA LUNA'],
])('where the father is "%s", the telephone is that of the mother, "%s"', async (padre, madre) => {
  const filas = [
    ['Matrícula', 'Alumno', 'Padre', 'Madre', 'Teléfono'],
    ['A1', 'PEÑA LUNA ANA', padre, madre, '5587654321'],
  ];
  expect(await leerAlumnos(libro({ Lista: filas }))).toMatchObject([{ NomTutor: 'ROSA LUNA' }]);
});

test.each([
  ["the students' own", ['ana.pl11@gmail.com', 'luisito@gmail.com', 'marta_rv@live.com.mx'], ['Correo']],
  ["the guardians'", ['rosaluna@gmail.com', 'gil77@gmail.com', 'mamademarta@live.com.mx'], []],
])('addresses that are %s are read, or left out, as such', async (_, correos, sinLeer) => {
  const alumnos = [
    ['PEÑA LUNA ANA', 'PELA110514MDFXNNA1', 'ROSA LUNA'],
    ['SOTO GIL LUIS', 'SOGL110630HDFTLSA7', 'ELENA GIL'],
    ['RÍOS VEGA MARTA', 'RIVM110101MDFSGRA3', 'INÉS VEGA'],
  ];
  const filas = [['Alumno', 'CURP', 'Tutor', 'Correo'], ...alumnos.map((uno, lugar) => [...uno, correos[lugar]])];
  const { documento, sinLeer: quedaron } = await leerArchivo(libro({ Lista: filas }));
  expect(quedaron.columnas).toEqual(sinLeer);
  expect(JSON.stringify(documento).includes('@')).toBe(!sinLeer.length);
});

test("among guardians' addresses a student's own is left out, and a namesake's stays", async () => {
  const filas = [
    ['Alumno', 'CURP', 'Tutor', 'Correo'],
    ['PEÑA LUNA ANA', 'PELA110514MDFXNNA1', 'ROSA LUNA', 'Ana.pl11@gmail.com'],
    ['SOTO GIL LUIS', 'SOGL110630HDFTLSA7', 'LUISA GIL', 'luisa77@gmail.com'],
    ['RÍOS VEGA MARTA', 'RIVM110101MDFSGRA3', 'INÉS VEGA', 'mamademarta@live.com.mx'],
    ...Array.from({ length: 6 }, (_, lugar) => [`DÍAZ PAZ IVÁN ${lugar}`, '', 'EVA PAZ', `evapaz${lugar}@gmail.com`]),
  ];
  const correos = (await leerAlumnos(libro({ Lista: filas }))).map(({ Tutor_Email }) => Tutor_Email);
  expect(correos.slice(0, 3)).toEqual(['', 'luisa77@gmail.com', 'mamademarta@live.com.mx']);
});

test.each<[string, unknown[][], object[]]>([
  [
    'ten lines above the headings, and a footer',
    [
      ...PORTADA,
      ['No. Control', 'Apellido paterno', 'Apellido materno', 'Nombre(s)', 'C.U.R.P.', 'Tel', 'Celular'],
      [20260001, 'PEÑA', 'LUNA', 'ANA', '', '55 1234 5678', ''],
      [],
      ['', '', '', 'Total de alumnos: 1'],
    ],
    [{ _fila: 12, Nro_de_Control: '20260001', Nombre_Completo: 'PEÑA LUNA ANA', Tutor_Telefono: '55 1234 5678' }],
  ],
  [
    'a table above it that counts the groups',
    [
      ['Grado', 'Grupo', 'Alumnos'],
      ['1°', 'A', 30],
      ['Matrícula', 'CURP', 'Nombre'],
      ['A1', 'PELA110514MDFXNNA1', 'PEÑA LUNA ANA'],
    ],
    [{ _fila: 4, Nro_de_Control: 'A1', Nombre_Completo: 'PEÑA LUNA ANA' }],
  ],
  [
    '"Nombre" beside the surnames is the given name',
    [
      ['Matrícula', 'Apellidos', 'Nombre'],
      ['A1', 'PEÑA LUNA', 'ANA'],
      ['A2', 'ROSA', 'ROSA MARÍA'],
    ],
    [{ _fila: 2, Nombre_Completo: 'PEÑA LUNA ANA' }, { Nombre_Completo: 'ROSA ROSA MARÍA' }],
  ],
  [
    '"Nombre" beside the surnames repeats them',
    [
      ['Matrícula', 'Paterno', 'Materno', 'Nombre'],
      ['A1', 'PEÑA', 'LUNA', 'PEÑA LUNA ANA'],
    ],
    [{ Nombre_Completo: 'PEÑA LUNA ANA' }],
  ],
  [
    '"Nombre(s)" alone is the full name, with accents out of a PDF',
    [
      ['Sexo', 'Nombre(s)'],
      ['M', 'PEÑA LUNA ANA'.normalize('NFD')],
    ],
    [{ Nombre_Completo: 'PEÑA LUNA ANA', Sexo: 'M' }],
  ],
  [
    "headings in the school's own words",
    [
      [
        'Matrícula',
        'Nombre de la escuela',
        'Nombre del alumno(a)',
        'Nombre del padre o tutor',
        'Alumno becado',
        'Tel. de los tutores',
      ],
      ['A1', 'BENITO JUÁREZ', 'PEÑA LUNA ANA', 'ROSA LUNA', 'SÍ', '5587654321'],
    ],
    [{ Nombre_Completo: 'PEÑA LUNA ANA', NomTutor: 'ROSA LUNA', Tutor_Telefono: '5587654321' }],
  ],
  [
    'the full name beside the surnames, whatever the guardian is called there',
    [
      [
        'Matrícula',
        'Paterno',
        'Materno',
        'Nombres',
        'Nombre completo del alumno',
        'Tutor',
        'Nombre de la madre o tutora',
      ],
      ['A1', 'PEÑA', 'LUNA', 'ANA', 'ANA PEÑA LUNA', 'PEDRO PEÑA', 'ROSA LUNA'],
    ],
    [{ Nombre_Completo: 'PEÑA LUNA ANA', NomTutor: 'PEDRO PEÑA' }],
  ],
  [
    'its class above, in cells that head no column of the name',
    [
      ['GRADO', 1, 'GRUPO', 'A'],
      ['No.', 'Matrícula', 'Alumno', '', '', 'Sexo'],
      [1, '26001', 'PEÑA', 'LUNA', 'ANA', 'M'],
    ],
    [{ Nombre_Completo: 'PEÑA LUNA ANA' }],
  ],
  [
    'its class and its size above the second and third part of the name',
    [
      ['', '', 'GRUPO "C"', '35 ALUMNOS'],
      ['Matrícula', 'Alumno', '', '', 'Sexo'],
      ['26001', 'PEÑA', 'LUNA', 'ANA', 'M'],
    ],
    [{ Nombre_Completo: 'PEÑA LUNA ANA' }],
  ],
  [
    'headings of the class beside those that part the guardian from the student',
    [
      ['Grado', 'Grupo', 'Datos del alumno', '', 'Datos del tutor'],
      ['', '', 'Nombre', 'CURP', 'Nombre', 'Teléfono'],
      [1, 'A', 'PEÑA LUNA ANA', 'PELA110514MDFXNNA1', 'ROSA LUNA', '5587654321'],
    ],
    [{ Id_Grupo: 'A', Nombre_Completo: 'PEÑA LUNA ANA', NomTutor: 'ROSA LUNA' }],
  ],
  [
    'a heading of the class between such, with no value beside it',
    [
      ['Datos del alumno', '', 'Datos del tutor', 'Grupo', 'Asistencia'],
      ['Nombre', 'CURP', 'Nombre', '', 1],
      ['PEÑA LUNA ANA', 'PELA110514MDFXNNA1', 'ROSA LUNA', '1° A', '/'],
    ],
    [{ Id_Grupo: '1° A', Nombre_Completo: 'PEÑA LUNA ANA', NomTutor: 'ROSA LUNA' }],
  ],
  [
    'each group named above it, in the cells of a name that has three columns',
    [
      ['Matrícula', 'Paterno', 'Materno', 'Nombre'],
      ['GRADO 1', '', 'GRUPO', 'A'],
      ['A1', 'PEÑA', 'LUNA', 'ANA'],
      ['GRADO 1', '', 'GRUPO', 'B'],
      ['A2', 'SOTO', 'GIL', 'LUIS'],
    ],
    [
      { Id_Grado: 'GRADO 1', Id_Grupo: 'GRUPO A' },
      { Id_Grado: 'GRADO 1', Id_Grupo: 'GRUPO B' },
    ],
  ],
  [
    'one surname alone, beside what may be a class: "1 H"',
    [
      ['No.', 'Matrícula', 'Alumno', 'Sexo'],
      [1, '26001', 'TORRES', 'H'],
      [2, '26002', 'MEDINA', 'M'],
    ],
    [{ Nombre_Completo: 'TORRES' }, { Nombre_Completo: 'MEDINA' }],
  ],
  [
    'no headings: what stands in the columns tells',
    [
      ['5° A'],
      ['PEÑA LUNA ANA', 'PELA110514MDFXNNA1', '55 1234 5678', 'M'],
      ['SOTO GIL LUIS', 'SOGL110630HDFTLSA7', '(55) 8765 4321', 'H'],
    ],
    [
      { _fila: 2, Nombre_Completo: 'PEÑA LUNA ANA', curp: 'PELA110514MDFXNNA1', Sexo: 'M' },
      { _fila: 3, Tutor_Telefono: '(55) 8765 4321' },
    ],
  ],
])('a list with %s', async (_, filas, esperadas) => {
  const alumnos = await leerAlumnos(libro({ Portada: SIN_NADA, Lista: filas }));
  expect(alumnos).toMatchObject(esperadas);
  expect(alumnos).toHaveLength(esperadas.length);
});

const LUIS = { Nombre_Completo: 'NAVA SOTO LUIS', curp: 'NASL110514HDFVTSA1' };

test.each<[string, unknown[], unknown[], object, string[]]>([
  ['one heading over the whole name', ['Nombre del alumno', '', ''], ['NAVA', 'SOTO', 'LUIS'], {}, []],
  ['one heading over the surnames', ['Apellidos', '', 'Nombre(s)'], ['NAVA', 'SOTO', 'LUIS'], {}, []],
  ...[
    ['Apellido paterno', 'Apellido materno', 'Nombre del alumno'],
    ['1er. Apellido', '2do. Apellido', 'Alumno'],
    ['Ap. Pat.', 'Ap. Mat.', 'Nombre'],
    ['Apellido paterno del alumno', 'Apellido materno del alumno', 'Nombre(s) del alumno'],
  ].map((titulos): [string, unknown[], unknown[], object, string[]] => [
    titulos.join(),
    titulos,
    ['NAVA', 'SOTO', 'LUIS'],
    { ApPaterno: 'NAVA', ApMaterno: 'SOTO', Nombre: 'LUIS' },
    [],
  ]),
  ['headings of its own', ['Familia 1', 'Familia 2', 'De pila'], ['NAVA', 'SOTO', 'LUIS'], {}, []],
  [
    'the name of the mother, who answers',
    ['Nombre completo', 'Teléfono', 'Nombre completo del alumno'],
    ['ROSA SOTO DÍAZ', '5512345678', 'NAVA SOTO LUIS'],
    {},
    ['Nombre completo'],
  ],
  ['a remark without a heading', ['Nombre del alumno', ''], ['NAVA SOTO LUIS', 'REPITE'], {}, ['C (sin título)']],
])('the whole name is read under %s', async (_, titulos, celdas, partes, sinLeer) => {
  const lista = [
    ['Matrícula', ...titulos, 'CURP'],
    ['A1', ...celdas, LUIS.curp],
  ];
  const { documento, sinLeer: quedaron } = await leerArchivo(libro({ Lista: lista }));
  expect(documento).toMatchObject({ alumnos: [{ ...LUIS, ...partes }] });
  expect(quedaron.columnas).toEqual(sinLeer);
});

test.each([
  [['Nombre de la madre', 'Nombre del padre', 'Teléfono de la madre', 'Teléfono del padre'], ['551', '552'], 'ROSA'],
  [['Mamá', 'Papá', 'Celular mamá', 'WhatsApp papá'], ['', '552'], 'PEDRO'],
  [['Padre', 'Madre', 'Tel. de la madre'], ['552'], 'PEDRO'],
  [['Padre', 'Madre', 'Tel. madre 1', 'Tel. madre 2', 'Tel. casa padre'], ['552', '553', '554'], 'PEDRO'],
  [['Tutor', 'Madre', 'Correo de la mamá', 'Teléfono del tutor'], ['', '551'], 'ROSA'],
])('under %j with %j the guardian is %s, who has a telephone', async (titulos, datos, NomTutor) => {
  const lista = [
    ['CURP', 'Nombre', ...titulos],
    [LUIS.curp, LUIS.Nombre_Completo, 'ROSA', 'PEDRO', ...datos],
  ];
  const Tutor_Telefono = datos.find(Boolean);
  expect(await leerAlumnos(libro({ Lista: lista }))).toMatchObject([{ NomTutor, Tutor_Telefono }]);
});

test('beside women written as "F" an "M" is a man, and the letter O in a CURP\'s date is a zero', async () => {
  const lista = [
    ['Matrícula', 'Alumno', 'CURP', 'Sexo', 'Nombre del tutor'],
    ['A1', 'PEÑA LUNA ANA', 'PELA11O514MDFXNNA1', 'F', 'ROSA LUNA'],
    ['A2', LUIS.Nombre_Completo, LUIS.curp, 'M', ''],
  ];
  const { documento, sinLeer } = await leerArchivo(libro({ Lista: lista }));
  const ana = { curp: 'PELA110514MDFXNNA1', Sexo: 'F', NomTutor: 'ROSA LUNA' };
  expect(documento).toMatchObject({ alumnos: [ana, { ...LUIS, Sexo: 'H' }] });
  expect(sinLeer.columnas).toEqual([]);
});

test('beside men written as "H" an "M" is a woman, though somebody has written an "F"; other words say nothing', async () => {
  const lista = [
    ['Matrícula', 'Alumno', 'Sexo'],
    ...['M', 'H', 'F', 'NIÑA', 2].map((letra, lugar) => [`A${lugar}`, 'PEÑA ANA', letra]),
  ];
  expect((await leerAlumnos(libro({ Lista: lista }))).map(({ Sexo }) => Sexo)).toEqual(['M', 'H', 'F', '', '']);
});

test("the group's tutor above the headings is nobody's guardian", async () => {
  const lista = [
    ['GRADO', '1', 'GRUPO', 'TUTOR', 'MTRA. ROSA SOTO'],
    ['Matrícula', 'Paterno', 'Materno', 'Nombre', 'CURP'],
    ['A1', 'NAVA', 'SOTO', 'LUIS', LUIS.curp],
  ];
  expect(await leerAlumnos(libro({ Lista: lista }))).toMatchObject([LUIS]);
});

const enWindows = (texto: string) => Uint8Array.from(texto, (letra) => letra.charCodeAt(0));
const enPares = (texto: string) =>
  new Uint8Array(Uint16Array.from(`\ufeff${texto}`, (letra) => letra.charCodeAt(0)).buffer);
const pagina = (...filas: string[][]) =>
  `<table>${filas.map((fila) => `<tr>${fila.map((celda) => `<td>${celda}</td>`).join('')}</tr>`).join('')}</table>`;

const LISTA = [
  ['Matrícula', 'Nombre', 'Grupo'],
  ['00123456', 'PEÑA LUNA ANA', '1-2'],
];
const enLineas = (entre: string) => LISTA.map((fila) => fila.join(entre)).join('\r\n');

test.each([
  ['a CSV in UTF-8', 'lista.csv', new TextEncoder().encode(enLineas(','))],
  ['a CSV of Excel in Mexico', 'lista.csv', enWindows(enLineas(','))],
  ["Excel's Unicode text", 'lista.csv', enPares(enLineas('\t'))],
  ['a page that a school system calls .xls', 'lista.xls', enWindows(pagina(...LISTA))],
  ['a plain list that is called .xls', 'lista.xls', new TextEncoder().encode(enLineas('\t'))],
])('%s says what was typed', async (_, nombre, bytes) => {
  expect(await leerAlumnos(new File([bytes], nombre))).toEqual([
    { _fila: 2, Nro_de_Control: '00123456', Nombre_Completo: 'PEÑA LUNA ANA', Id_Grupo: '1-2' },
  ]);
});

test('a workbook that shows zeros before a number keeps them', async () => {
  const hoja = utils.aoa_to_sheet([
    ['Matrícula', 'Nombre', 'Celular'],
    [{ t: 'n', v: 123456, z: '00000000' }, 'PEÑA LUNA ANA', 5512345678],
  ]);
  const archivo = new File([new Uint8Array(write(utils.book_new(hoja), { type: 'array' }))], 'lista.xlsx');
  expect(await leerAlumnos(archivo)).toMatchObject([{ Nro_de_Control: '00123456', Tutor_Telefono: '5512345678' }]);
});

test.each([
  [['Teléfono del tutor', 'Teléfono celular', 'Correo electrónico'], '551', 'rosa@ejemplo.com', ['Teléfono celular']],
  [
    ['Teléfono celular', 'Tipo de sangre', 'Correo electrónico del tutor'],
    '551',
    'rosa@ejemplo.com',
    ['Tipo de sangre'],
  ],
])(
  'under %j stands how to reach the guardian, and what is not read is named',
  async (titulos, tel, correo, sinLeer) => {
    const filas = [
      ['No.', 'Matrícula', 'Nombre', ...titulos],
      [1, 'A1', 'PEÑA LUNA ANA', '551', '552', 'rosa@ejemplo.com'],
    ];
    const lectura = await leerArchivo(libro({ Lista: filas }));
    expect(lectura).toMatchObject({
      documento: { alumnos: [{ Tutor_Telefono: tel, Tutor_Email: correo }] },
      sinLeer: { columnas: sinLeer, hojas: [] },
    });
  },
);

const ENCABEZADO_DOBLE = [
  ['ALUMNO', '', '', '', 'PADRE', '', '', 'MADRE O TUTORA'],
  ['Matrícula', 'Nombre', 'CURP', 'Folio', 'Nombre', 'CURP', 'Teléfono', 'Nombre', 'CURP', 'Teléfono'],
];
const ANA = ['A1', 'PEÑA LUNA ANA', 'PELA110514MDFXNNA1'];

test.each<[string, unknown[][], object, string[]]>([
  [
    'the father before the mother, each with his own data',
    [
      ...ENCABEZADO_DOBLE,
      [...ANA, 17, 'PEDRO PEÑA', '', '5511112222', 'ROSA LUNA', 'LUDR800101MDFNZS05', '5587654321'],
    ],
    {
      Nro_de_Control: 'A1',
      Nombre_Completo: ANA[1],
      curp: ANA[2],
      NomTutor: 'PEDRO PEÑA',
      Tutor_CURP: '',
      Tutor_Telefono: '5511112222',
    },
    ['Folio', 'Nombre', 'CURP', 'Teléfono'],
  ],
  [
    'the mother where no father is named',
    [...ENCABEZADO_DOBLE, [...ANA, 17, '', '', '', 'ROSA LUNA', 'LUDR800101MDFNZS05', '5587654321']],
    { Nombre_Completo: ANA[1], curp: ANA[2], NomTutor: 'ROSA LUNA', Tutor_CURP: 'LUDR800101MDFNZS05' },
    ['Folio'],
  ],
  [
    'surnames twice, and a telephone of the student himself',
    [
      ['Datos del alumno', '', '', '', '', 'Datos del padre, madre o tutor'],
      ['ID', 'No. de control', 'Paterno', 'Nombre', 'Celular', 'Paterno', 'Nombre', 'Celular'],
      [1, 'A1', 'PEÑA', 'ANA', '551', 'LUNA', 'ROSA', '5587654321'],
    ],
    {
      Nro_de_Control: 'A1',
      Nombre_Completo: 'PEÑA ANA',
      Tutor_Nombre: 'ROSA',
      Tutor_ApPaterno: 'LUNA',
      Tutor_Telefono: '5587654321',
    },
    ['ID', 'Celular'],
  ],
  [
    'headings of which only some stand below others',
    [
      ['Matrícula', 'Nombre del alumno', '', '', 'CURP', 'Tutor', ''],
      ['', 'Paterno', 'Materno', 'Nombre(s)', '', 'Nombre', 'Tel.'],
      ['A1', 'PEÑA', 'LUNA', 'ANA', ANA[2], 'ROSA LUNA', '5587654321'],
    ],
    { Nro_de_Control: 'A1', Nombre_Completo: ANA[1], curp: ANA[2], NomTutor: 'ROSA LUNA' },
    [],
  ],
  [
    'the guardian by law, whose telephone it is, before the parents',
    [
      ['Matrícula', 'Nombre', 'Nombre de la madre', 'Tutor', 'Teléfono del tutor'],
      ['A1', ANA[1], 'ROSA LUNA', 'JUAN SOTO', '5587654321'],
    ],
    { NomTutor: 'JUAN SOTO', Tutor_Telefono: '5587654321' },
    ['Nombre de la madre'],
  ],
  [
    'CURP and telephone behind the name of each of the parents',
    [
      ['Celular', 'Nombre', 'CURP', 'Padre', 'CURP', 'Teléfono', 'Madre', 'CURP', 'Teléfono'],
      ['551', ANA[1], ANA[2], 'PEDRO PEÑA', 'PELP800101HDFXNDA5', '', 'ROSA LUNA', '', '5587654321'],
    ],
    { curp: ANA[2], NomTutor: 'PEDRO PEÑA', Tutor_CURP: 'PELP800101HDFXNDA5', Tutor_Telefono: '' },
    ['Celular', 'Madre', 'Teléfono'],
  ],
  [
    'a number for emergencies, where somebody else may answer',
    [
      ['Matrícula', 'Nombre', 'Nombre del tutor', 'Teléfono', 'Teléfono de emergencia'],
      ['A1', ANA[1], 'ROSA LUNA', '5587654321', '5511112222'],
    ],
    { NomTutor: 'ROSA LUNA', Tutor_Telefono: '5587654321' },
    ['Teléfono de emergencia'],
  ],
  [
    "a number for emergencies before the mother's own",
    [
      ['Matrícula', 'Nombre', 'Mamá', 'Tel. emergencia', 'Cel. mamá'],
      ['A1', ANA[1], 'ROSA LUNA', '5511112222', '5587654321'],
    ],
    { NomTutor: 'ROSA LUNA', Tutor_Telefono: '5587654321' },
    ['Tel. emergencia'],
  ],
  [
    'two guardians by their numbers, each with his own telephone',
    [
      ['Matrícula', 'Nombre', 'Tutor 1', 'Tutor 2', 'Cel. tutor 1', 'Cel. tutor 2'],
      ['A1', ANA[1], 'ROSA LUNA', 'PEDRO PEÑA', '', '5587654321'],
    ],
    { NomTutor: 'PEDRO PEÑA', Tutor_Telefono: '5587654321' },
    ['Tutor 1'],
  ],
  [
    "the parent who has a telephone, where a second row of headings parts the student's name alone",
    [
      ['Matrícula', 'Alumno', '', 'Padre', 'Teléfono', 'Madre', 'Teléfono'],
      ['', 'Apellidos', 'Nombre(s)'],
      ['A1', 'PEÑA LUNA', 'ANA', 'PEDRO PEÑA', '', 'ROSA LUNA', '5587654321'],
    ],
    { Nombre_Completo: ANA[1], NomTutor: 'ROSA LUNA', Tutor_Telefono: '5587654321' },
    ['Padre'],
  ],
  [
    "the guardian's name in parts, as the student's",
    [
      ['Matrícula', 'Nombre del alumno', '', 'Nombre del padre o tutor', '', 'Teléfono'],
      ['', 'Apellidos', 'Nombre(s)', 'Apellidos', 'Nombre(s)'],
      ['A1', 'PEÑA LUNA', 'ANA', 'LUNA', 'ROSA', '5587654321'],
    ],
    { Nombre_Completo: ANA[1], Tutor_ApPaterno: 'LUNA', Tutor_Nombre: 'ROSA', Tutor_Telefono: '5587654321' },
    [],
  ],
  [
    'a telephone at home, for who has no other',
    [
      ['Matrícula', 'Nombre', 'Tutor del alumno', 'Tel. casa del tutor', 'Celular'],
      ['A1', ANA[1], 'ROSA LUNA', '5511112222', '5587654321'],
    ],
    { NomTutor: 'ROSA LUNA', Tutor_Telefono: '5587654321' },
    ['Tel. casa del tutor'],
  ],
  ...['5587654321', ''].map((suyo): [string, unknown[][], object, string[]] => [
    `behind the guardian's name "${suyo}", and not the student's own telephone before it`,
    [
      ['Matrícula', 'Nombre', 'Teléfono', 'Tutor', 'Teléfono'],
      ['A1', ANA[1], '5511112222', 'ROSA LUNA', suyo],
    ],
    { NomTutor: 'ROSA LUNA', Tutor_Telefono: suyo },
    ['Teléfono'],
  ]),
  [
    'a mother without a telephone, which the list says in words',
    [
      ['Matrícula', 'Nombre', 'Mamá', 'Tel. mamá', 'Papá', 'Tel. papá'],
      ['A1', ANA[1], 'ROSA LUNA', 'no tiene', 'PEDRO PEÑA', '5587654321'],
    ],
    { NomTutor: 'PEDRO PEÑA', Tutor_Telefono: '5587654321' },
    ['Mamá'],
  ],
  [
    "the student's CURP in other words, behind his mother's",
    [
      ['Matrícula', 'Alumno', 'Mamá', 'CURP de mamá', 'Clave Única de Registro (18 letras):'],
      ['A1', ANA[1], 'ROSA LUNA', 'LUDR800101MDFNZS05', ANA[2]],
    ],
    { curp: ANA[2], Tutor_CURP: 'LUDR800101MDFNZS05' },
    [],
  ],
  [
    "the student's name and CURP, though the one that is headed so is his mother's",
    [
      ['Matrícula', 'Alumno', 'Mamá', 'CURP', 'Clave única'],
      ['A1', ANA[1], 'ROSA LUNA DÍAZ', 'LUDR800101MDFNZS05', ANA[2]],
    ],
    { Nombre_Completo: ANA[1], curp: ANA[2], NomTutor: 'ROSA LUNA DÍAZ', Tutor_CURP: 'LUDR800101MDFNZS05' },
    [],
  ],
  [
    'the CURP that is headed so, beside a "Clave única" that is another number',
    [
      ['Clave única', 'Alumno', 'CURP'],
      ['260014', ANA[1], ANA[2]],
    ],
    { curp: ANA[2] },
    ['Clave única'],
  ],
  [
    'the father who has a telephone of his own, beside the mother who has but that at home',
    [
      ['Matrícula', 'Nombre', 'Mamá', 'Tel. casa', 'Papá', 'Celular'],
      ['A1', ANA[1], 'ROSA LUNA', '5511112222', 'PEDRO PEÑA', '5587654321'],
    ],
    { NomTutor: 'PEDRO PEÑA', Tutor_Telefono: '5587654321' },
    ['Mamá', 'Tel. casa'],
  ],
  [
    "the student's name, though there is but the CURP of who enrols him",
    [
      ['Matrícula', 'Alumno', 'Quien inscribe', 'CURP de quien inscribe'],
      ['A1', ANA[1], 'ELENA SOTO GIL', 'SOGE800101MDFTLL05'],
    ],
    { Nombre_Completo: ANA[1] },
    ['Quien inscribe', 'CURP de quien inscribe'],
  ],
  [
    'the first of both parents in one cell, with his telephone',
    [
      ['Matrícula', 'Nombre', 'Padres', 'Teléfonos', 'Correo'],
      ['A1', ANA[1], 'PEDRO PEÑA / ROSA LUNA', '55 1111 2222 / 55 8765 4321', 'pedro@ejemplo.com'],
    ],
    { NomTutor: 'PEDRO PEÑA', Tutor_Telefono: '55 1111 2222', Tutor_Email: 'pedro@ejemplo.com' },
    ['Padres', 'Teléfonos'],
  ],
  [
    'the mother in one cell with a father who has died, and her telephone with a sign in it',
    [
      ['Matrícula', 'Nombre', 'Padres', 'Teléfono'],
      ['A1', ANA[1], 'PEDRO PEÑA (FINADO)\nROSA LUNA', '55/8765/4321'],
    ],
    { NomTutor: 'ROSA LUNA', Tutor_Telefono: '55/8765/4321' },
    [],
  ],
  [
    'an address in its parts',
    [
      ['No.', 'Matrícula', 'Nombre', 'Calle', 'Número', 'Colonia', 'Municipio de nacimiento'],
      [1, 'A1', ANA[1], 'AV. JUÁREZ', 12, 'CENTRO', 'TOLUCA'],
    ],
    { Domicilio: 'AV. JUÁREZ 12, CENTRO' },
    ['Municipio de nacimiento'],
  ],
  [
    'street and number in one column, and the class in short',
    [
      ['Matrícula', 'Nombre', 'Gdo.', 'Gpo.', 'Calle y número', 'Colonia', 'C.P.'],
      ['A1', ANA[1], '1', 'B', 'AV. JUÁREZ 12', 'CENTRO', '06000'],
    ],
    { Id_Grado: '1', Id_Grupo: 'B', Domicilio: 'AV. JUÁREZ 12, CENTRO, 06000' },
    [],
  ],
])('of a list with several columns of one meaning is read: %s', async (_, filas, esperado, sinLeer) => {
  const { documento, sinLeer: quedaron } = await leerArchivo(libro({ Lista: [['ORVIC 318'], ...filas] }));
  expect(documento).toMatchObject({ alumnos: [esperado] });
  expect(quedaron.columnas.map((una) => una.replace(/ \(.*/, ''))).toEqual(sinLeer);
});

function libroDeExcel(filas: unknown[][], como: object): File {
  const hoja = Object.assign(utils.aoa_to_sheet(filas), como);
  return new File([new Uint8Array(write(utils.book_new(hoja), { type: 'array' }))], 'lista.xlsx');
}

test('a group that is written once, in merged cells, is that of all rows beside it', async () => {
  const filas = [
    ['Matrícula', 'Nombre', 'Grupo', 'Tutor'],
    ['A1', 'PEÑA LUNA ANA', 'B', 'ROSA LUNA'],
    ['', '', '', 'PEDRO PEÑA'],
    ['A2', 'SOTO GIL LUIS'],
    ['A3', 'RÍOS VEGA MARTA'],
  ];
  const unidas = ['A2:A3', 'B2:B3', 'C2:C4'].map(utils.decode_range);
  expect(await leerAlumnos(libroDeExcel(filas, { '!merges': unidas }))).toEqual([
    { _fila: 2, Nro_de_Control: 'A1', Nombre_Completo: 'PEÑA LUNA ANA', Id_Grupo: 'B', NomTutor: 'ROSA LUNA' },
    { _fila: 4, Nro_de_Control: 'A2', Nombre_Completo: 'SOTO GIL LUIS', Id_Grupo: 'B', NomTutor: '' },
    { _fila: 5, Nro_de_Control: 'A3', Nombre_Completo: 'RÍOS VEGA MARTA', Id_Grupo: '', NomTutor: '' },
  ]);
});

test.each([
  ['PEÃ‘A LÃ“PEZ MARÃ\x8dA', 'PEÑA LÓPEZ MARÍA'], // as Excel shows a CSV in UTF-8, and saves it
  ['PEÃ\x91A LÃ\x93PEZ JosÃ©', 'PEÑA LÓPEZ José'],
  ['PEÑA LÃPEZ ÂNGELA', 'PEÑA LÃPEZ ÂNGELA'],
])('the name %j of a list is %s', async (escrito, nombre) => {
  const filas = [
    ['Matrícula', 'Nombre', 'CURP'],
    ['A1', escrito, LUIS.curp],
  ];
  expect(await leerAlumnos(libro({ Lista: filas }))).toMatchObject([{ Nombre_Completo: nombre }]);
});

test.each([
  [
    'in the title above',
    'ESCUELA SECUNDARIA 3 TURNO VESPERTINO',
    ['Matrícula', 'Nombre', 'Grupo'],
    '1 A',
    ['vespertino'],
  ],
  ['under a heading that nobody knows', 'LISTA', ['Matrícula', 'Nombre', 'Jornada'], 'Tarde', ['Tarde']],
  ['nowhere, as the title has both', 'TURNO MATUTINO Y VESPERTINO', ['Matrícula', 'Nombre', 'Notas'], 'A', []],
  ['in its own column, whatever the title says', 'TURNO VESPERTINO', ['Matrícula', 'Nombre', 'Turno'], 'MATUTINO', []],
])('the shift is found %s', async (_, arriba, titulos, dicho, esperado) => {
  const { delTurno } = await leerArchivo(libro({ Lista: [[arriba], titulos, ['A1', 'PEÑA LUNA ANA', dicho]] }));
  expect(delTurno.flatMap((una) => loQueDice(una))).toEqual(esperado);
});

test('of groups below each other nobody is lost whose own row names his grade', async () => {
  const titulos = ['Matrícula', 'Nombre', 'Grado'];
  const grupo = (letra: string, numero: string) => [
    [`GRUPO ${letra}`],
    titulos,
    [numero, 'PEÑA LUNA ANA', '1er grado'],
  ];
  const todos = await leerAlumnos(libro({ Lista: [...grupo('A', '7'), ...grupo('B', '8')] }));
  expect(todos.map(({ Nro_de_Control, Id_Grupo }) => `${Nro_de_Control} ${Id_Grupo}`)).toEqual([
    '7 GRUPO A',
    '8 GRUPO B',
  ]);
});

test('of groups below each other nobody is lost who stands above a heading with more columns', async () => {
  const filas = [
    ['1° A'],
    ['Matrícula', 'Nombre'],
    ['A1', 'PEÑA LUNA ANA'],
    ['2° A'],
    ['Matrícula', 'Nombre', 'Domicilio'],
    ['A2', 'SOTO GIL LUIS', 'AV. JUÁREZ 12'],
  ];
  const todos = await leerAlumnos(libro({ Lista: filas }));
  expect(todos.map(({ Nro_de_Control, Domicilio }) => [Nro_de_Control, Domicilio])).toEqual([
    ['A1', ''],
    ['A2', 'AV. JUÁREZ 12'],
  ]);
});

test.each([
  [
    ['Grado', 'Grupo', 'Nombre'],
    ['1°', 'A'],
  ],
  [
    ['Salón', 'Matrícula', 'Nombre'],
    ['1° A', '26'],
  ],
  [
    ['Matrícula', 'Nombre', 'Notas'],
    ['', 'PEÑA LUNA ANA', 'VIENE DEL GRUPO 2° C'],
  ],
])('nobody is taken for a line above a group who has his class in his own row, under %j', async (titulos, celdas) => {
  const filas = [titulos, ['1° B', '26', 'SOTO GIL LUIS'], [...celdas, 'PEÑA LUNA ANA'].slice(0, 3)];
  expect((await leerAlumnos(libro({ Lista: filas }))).at(-1)?.Nombre_Completo).toBe('PEÑA LUNA ANA');
});

test('whom a filter hides, and who has left, is set aside', async () => {
  const filas = [
    ['Matrícula', 'Nombre', 'Estatus'],
    ['A1', 'PEÑA LUNA ANA', 'ALTA'],
    ['A2', 'SOTO GIL LUIS', 'ALTA'],
    ['A3', 'RÍOS VEGA MARTA', 'Baja temporal'],
  ];
  const lectura = await leerArchivo(libroDeExcel(filas, { '!rows': [{}, {}, { hidden: true }] }));
  expect(lectura.documento).toEqual({ alumnos: [expect.objectContaining({ Nro_de_Control: 'A1' })] });
  expect(lectura.apartados.map(({ _fila }) => _fila)).toEqual([3, 4]);
});

test('wherever a list notes who has left, who lives in Baja California, sees little or gets a small grant is there', async () => {
  const filas = [
    ['Matrícula', 'Nombre', 'Estado', 'Estatus', 'Obs.', 'Fecha de baja', '', 'Beca', 'Gdo. y gpo.', 'Turno'],
    ['A1', 'PEÑA LUNA ANA', 'BAJA CALIFORNIA SUR', 'ALTA', 'Baja visión', '00/00/0000', 'PLANTA BAJA', 'BAJA', '3A'],
    ['A2', 'SOTO GIL LUIS', 'Sonora', 'BAJA'],
    ['A3', 'RÍOS VEGA MARTA', 'Sonora', 'ALTA', 'BAJA 12/09'],
    ['A4', 'DÍAZ PAZ IVÁN', 'Sonora', 'ALTA', '', '12/09/2026'],
    ['A5', 'NAVA SOTO LUIS', 'Sonora', 'ALTA', '', '', 'Causó baja'],
    ['A6', 'SOSA NAVA ZOE (BAJA)', 'Sonora', 'ALTA'],
    ['A7', 'GIL PAZ EVA - BAJA 12/09', 'Sonora', 'ALTA'],
    ...['TRASLADO', 'Se trasladó a Puebla', 'SE DIO DE BAJA', 'Deserción', 'Cambio de escuela'].map((nota, lugar) => [
      ...[`B${lugar}`, 'SOTO PAZ HUGO', 'Sonora', 'ALTA', nota],
    ]),
    ...[['BAJA'], ['3A BAJA'], ['', 'Baja temporal']].map((clase, lugar) => [
      ...[`C${lugar}`, 'GIL SOTO HUGO', 'Sonora', 'ALTA', '', '', '', '', ...clase],
    ]),
    ['A8', 'CRUZ GIL INÉS', 'Sonora', 'ALTA', 'Traslado de la Sec. 5'],
    ['A9', 'PAZ CRUZ LUIS', 'Sonora', 'ALTA', 'Baja agudeza visual'],
  ];
  expect(await leerAlumnos(libro({ Lista: filas }))).toMatchObject(
    ['A1', 'A8', 'A9'].map((Nro_de_Control) => ({ Nro_de_Control })),
  );
});

test('whoever signs a list or is counted below it is no student, and a student called like that is one', async () => {
  const filas = [
    ['No.', 'Nombre', 'CURP'],
    [1, 'MAESTRO LUNA ANA', 'MALA110514MDFSNNA1'],
    ['HOMBRES', 0, 'MUJERES'],
    ['H', 0, 1],
    ['PROFESOR:', 'JUAN PÉREZ'],
    ...[
      'CICLO ESCOLAR 2026-2027',
      'C.C.T. 15EBH0043K',
      'GPO. B VESPERTINO',
      '1er PARCIAL',
      'ESC. SEC. TÉC. No. 12',
      'Elaboró',
      'Sria. Eva Gil',
      'CONTROL ESCOLAR',
      'Psic. Luz Díaz',
    ].map((uno) => ['', uno]),
  ];
  expect(await leerAlumnos(libro({ Lista: filas }))).toMatchObject([{ Nombre_Completo: 'MAESTRO LUNA ANA' }]);
});

test.each([
  ...['SEGUNDO GIL LUIS', 'SOTO GIL LUIS 2° A', 'TITULAR DÍAZ EVA', 'TOTAL GIL ANA', 'PEÑA LUNA ANA: REPITE'],
  ...['GRADO GIL LUIS', 'IBÁÑEZ GIL LUIS'],
])('in a list without CURPs "%s" is taken for a student, or named before whoever signs it', async (nombre) => {
  const titulos = ['Nombre del alumno', 'Sexo'];
  const filas = [
    ...[['PRIMER GRADO GRUPO A'], ['MTRA. ANA GIL'], titulos, ['PAZ GIL EVA', 'M'], ['TOTAL', 2]],
    ...[['PRIMER GRADO GRUPO B'], ['MTRA. ANA GIL'], titulos, ['RÍOS GIL ZOE', 'M'], [nombre, 'H'], ['TOTAL', 2]],
  ];
  const { documento, lineas } = await leerArchivo(libro({ Lista: filas }));
  const alumnos = 'alumnos' in documento ? documento.alumnos.map(({ Nombre_Completo }) => Nombre_Completo) : [];
  expect([...alumnos, ...lineas]).toEqual(['PAZ GIL EVA', 'RÍOS GIL ZOE', nombre, 'MTRA. ANA GIL']);
});

test.each(['BAJAS:', 'Lista de espera'])(
  'who stands below "%s" is set aside, and the next group is not',
  async (linea) => {
    const titulos = ['Matrícula', 'Nombre'];
    const filas = [
      ...[['1° A'], titulos, ['A1', 'PEÑA LUNA ANA']],
      ...[['', linea], titulos, ['A2', 'SOTO GIL LUIS'], [], ['A3', 'RÍOS VEGA MARTA']],
      ...[['1° B'], titulos, ['A4', 'DÍAZ PAZ IVÁN'], ['', '', 'Altas: 1, bajas: 0'], ['A5', 'NAVA SOTO LUIS']],
    ];
    const { documento, apartados } = await leerArchivo(libro({ Lista: filas }));
    expect(documento).toMatchObject({ alumnos: ['A1', 'A4', 'A5'].map((Nro_de_Control) => ({ Nro_de_Control })) });
    expect(apartados).toMatchObject([{ Nro_de_Control: 'A2' }, { Nro_de_Control: 'A3' }]);
  },
);

test('numbers and remarks beside a name are no part of it', async () => {
  const filas = [
    ['Matrícula', 'Alumno', 'Tutor'],
    ['A1', '1.- PEÑA LUNA ANA *', 'ROSA LUNA (MAMÁ)'],
  ];
  expect(await leerAlumnos(libro({ Lista: filas }))).toMatchObject([
    { Nombre_Completo: ANA[1], NomTutor: 'ROSA LUNA' },
  ]);
});

test('of a workbook with a sheet for each group the longest is read, and the others are named', async () => {
  const grupo = (...nombres: string[]) => [
    ['Matrícula', 'Nombre'],
    ...nombres.map((nombre, lugar) => [`A${lugar}`, nombre]),
  ];
  const hojas = {
    Turnos: [
      ['Turno', 'Grado'],
      ['MATUTINO', '1°'],
    ],
    '1A': grupo('PEÑA LUNA ANA'),
    '1B': grupo('SOTO GIL LUIS', 'RÍOS VEGA MARTA'),
    '1C': grupo('DÍAZ PAZ IVÁN'),
  };
  const { documento, sinLeer } = await leerArchivo(libro(hojas));
  expect(documento).toMatchObject({ alumnos: [{}, {}] });
  expect(sinLeer).toEqual({ columnas: [], hojas: ['1A', '1C'], claves: [] });
  expect(await leerArchivo(libro(hojas), '1C')).toMatchObject({ hoja: '1C', sinLeer: { hojas: ['1A', '1B'] } });
});

test.each<[string, unknown[][], string, string[]]>([
  [
    'groups that stand beside one another',
    [
      ['1° A', '', '', '', '1° B'],
      ['#', 'Estudiante', 'Matrícula', '', '#', 'Estudiante', 'Matrícula'],
      [1, 'PEÑA LUNA ANA', '26-1', '', 1, 'SOTO GIL LUIS', '26-2'],
      [2, 'RÍOS VEGA MARTA', '26-3', '', 2, 'PAZ GIL EVA', '26-4'],
    ],
    'PEÑA LUNA ANA, RÍOS VEGA MARTA',
    ['2 desde G3'],
  ],
  [
    'a group that has more columns than the one above it',
    [
      ['No.', 'CURP', 'Alumno'],
      [1, 'PELA110514MDFXNNA1', 'PEÑA LUNA ANA'],
      ['1° B'],
      ['No.', 'Alumno', 'CURP', 'Tutor', 'CURP del tutor', 'Teléfono'],
      [1, 'SOTO GIL LUIS', 'SOGL110630HDFTLSA7', 'EVA SOTO GIL', 'SOGE050101MDFTLVA5'],
    ],
    'SOTO GIL LUIS',
    ['1 desde B2'],
  ],
  [
    'a list beside which the same students stand with their parents',
    [
      ['Matrícula', 'Alumno', 'CURP', '', 'Matrícula', 'Alumno', 'Madre', 'CURP'],
      ['26-1', 'PEÑA LUNA ANA', 'PELA110514MDFXNNA1', '', '26-1', 'PEÑA LUNA ANA', 'ROSA LUNA', 'LUDR800101MDFNZS05'],
    ],
    'PEÑA LUNA ANA',
    [],
  ],
  [
    "a list below the school's own data and above a table of parents",
    [
      ['Clave', 'Zona', 'Alumnos'],
      ['21DES0014K', 12, 1],
      ['No.', 'Alumno', 'Clave', 'Sexo'],
      [1, 'PEÑA LUNA ANA', '26-1', 'M'],
      ['', 'MTRA. EVA GIL', '5587654321'],
      ['No.', 'Nombre del padre', 'Domicilio', 'Teléfono', 'Correo'],
    ],
    'PEÑA LUNA ANA',
    [],
  ],
])('of %s one list is read, and it is said where others are', async (_, filas, nombres, claves) => {
  const { documento, sinLeer } = await leerArchivo(libro({ Lista: filas }));
  expect('alumnos' in documento && documento.alumnos.map((uno) => uno.Nombre_Completo).join(', ')).toBe(nombres);
  expect(sinLeer.claves).toEqual(claves);
});

test('what tells the class on one sheet tells it on the next one, too', async () => {
  const hoja = (salon: string) => [
    ['Matrícula', 'Nombre', 'Salón', 'Beca'],
    ['A1', 'PEÑA LUNA ANA', salon, 'A'],
  ];
  const archivo = libro({ '1° TM': hoja('A'), '1° TV': hoja('B') });
  const [una, otra] = await Promise.all([leerArchivo(archivo, '1° TM'), leerArchivo(archivo, '1° TV')]);
  const usadas = una.pistas.filter(({ titulo }) => titulo !== 'Beca');
  expect(lasMismas(otra.pistas, usadas).flatMap((pista) => loQueDice(pista))).toEqual(['B', '1° TV']);
});

test('a space in the last cell that a sheet can have is no reason to read them all', async () => {
  const lista = libro({
    Lista: [
      ['Matrícula', 'Alumno'],
      ['A1', 'PEÑA LUNA ANA'],
    ],
  });
  const partes = CFB.read(new Uint8Array(await lista.arrayBuffer()), { type: 'array' });
  const hoja = CFB.find(partes, 'sheet1.xml') ?? expect.fail();
  const escrita = new TextDecoder()
    .decode(new Uint8Array(hoja.content))
    .replace('A1:B2', 'A1:XFD1048576')
    .replace('</sheetData>', '<row r="1048576"><c r="XFD1048576" t="str"><v> </v></c></row></sheetData>');
  CFB.utils.cfb_add(partes, '/xl/worksheets/sheet1.xml', new TextEncoder().encode(escrita));
  const larga = new Uint8Array(CFB.write(partes, { type: 'array', fileType: 'zip' }) as ArrayBuffer);
  expect(await leerAlumnos(new File([larga], 'lista.xlsx'))).toMatchObject([{ Nro_de_Control: 'A1' }]);
});

test('the template, as it comes, is one student with eleven data', async () => {
  let hecha: Blob | undefined;
  vi.spyOn(URL, 'createObjectURL').mockImplementation((hoja) => {
    hecha = hoja as Blob;
    return 'blob:';
  });
  await entregarPlantilla();
  const alumnos = await leerAlumnos(new File([hecha ?? ''], 'plantilla.xlsx'));
  expect(alumnos).toHaveLength(1);
  expect(Object.values(alumnos[0] ?? {}).filter(Boolean)).toHaveLength(12);

  const llena = read(new Uint8Array(await (hecha ?? new Blob()).arrayBuffer()));
  utils.sheet_add_aoa(llena.Sheets.Alumnos ?? {}, [['A1', 'PEÑA LUNA ANA']], { origin: -1 });
  const leer = () => leerAlumnos(new File([new Uint8Array(write(llena, { type: 'array' }))], 'plantilla.xlsx'));
  expect(await leer()).toMatchObject([{ Nro_de_Control: 'A1' }]);

  utils.sheet_add_aoa(llena.Sheets.Alumnos ?? {}, [['A2', 'RÍOS VEGA MARTA']], { origin: 'A2' }); // over the example
  expect(await leer()).toMatchObject([
    { Nombre_Completo: 'RÍOS VEGA MARTA', curp: '', Domicilio: '', Tutor_Telefono: '' },
    { Nro_de_Control: 'A1' },
  ]);
});

test('what cannot be read here goes to the server whole, and what holds nothing goes nowhere', async () => {
  expect(await leerArchivo(libro({ Hoja: [['uno'], ['dos'], ['tres']] }))).toMatchObject({
    documento: { nombreArchivo: 'lista.xlsx', base64: expect.stringMatching(/^UEs/) },
  });
  expect((await leerArchivo(new File(['%PDF-1.4'], 'LISTA.PDF'))).documento).toEqual({
    base64: btoa('%PDF-1.4'),
    nombreArchivo: 'LISTA.PDF',
    mimeType: 'application/pdf',
  });
  await expect(leerArchivo(libro({ Hoja: SIN_NADA }))).rejects.toMatchObject({ titulo: 'Archivo Vacío' });
  const soloTitulos = [
    ['Matrícula', 'Nombre'],
    ['', 'Total'],
  ];
  await expect(leerArchivo(libro({ Hoja: soloTitulos }))).rejects.toMatchObject({ titulo: 'Sin Alumnos' });
  vi.spyOn(console, 'warn').mockReturnValue();
  const roto = new File([new Uint8Array([0x50, 0x4b, 3, 4, 9, 9])], 'lista.xlsx');
  await expect(leerArchivo(roto)).rejects.toMatchObject({ titulo: 'Error' });
  const cerrado = CFB.utils.cfb_new();
  CFB.utils.cfb_add(cerrado, '/EncryptionInfo', new Uint8Array([4, 0, 4, 0, 64, 0, 0, 0]));
  CFB.utils.cfb_add(cerrado, '/EncryptedPackage', new Uint8Array(5000));
  const conClave = new File([new Uint8Array(CFB.write(cerrado, { type: 'array' }) as ArrayBuffer)], 'lista.xlsx');
  await expect(leerArchivo(conClave)).rejects.toMatchObject({ titulo: 'Archivo con contraseña' });
});
