/*
 * Sends lists of students through the two steps of an import and compares both the replies and the
 * records. The preflight route answers each row with a state, its discrepancies and what it knows
 * of the guardian; the importar route then writes, and counts or names what it refused. Each case
 * opens a school of its own through abrirControl, so records last from one request to the next
 * within a case and no further. The store that comes with it is the one the routes write to: tests
 * change its records directly, between two requests, and read the results from it.
 */
import { expect, test } from 'vitest';
import { leerArchivo } from '../../../src/admin/alumnos/importar/archivo';
import { normalizarTextoBusqueda } from '../../../src/runtime/formato/busqueda';
import { digitoDeCurp } from '../../../src/runtime/formato/curp';
import { type Alumno, nombreDeTutor } from '../../modelo/tipos';
import { abrirPrueba } from '../../servidor-de-prueba';
import { ponerContrasena } from '../../tienda/personas/cuentas';
import { hojaDelPadron } from '../../vistas/personal/hoja-padron';

/**
 * The row on which most tests build by spreading it and overriding a field. Its name has the
 * surnames first, as in a list, and the record turns it round to "Sofía Núñez Ávila". The CURP
 * fits the name and the birth date (NUAS, 120305), and its eleventh character, M for a woman, is
 * what an empty Sexo can be filled from.
 */
const nueva = {
  _fila: 12,
  Nro_de_Control: '00260001',
  Nombre_Completo: 'Núñez Ávila Sofía',
  curp: 'NUAS120305MDFXVFA6',
  Sexo: '',
};
/**
 * A class as a list writes it. The record has the shift as Id_Turno with the code MAT, not as
 * idTurno with the word Matutino, so tests that read the store look for MAT.
 */
const clase = { Id_Grado: '1', Id_Grupo: 'A', idTurno: 'Matutino' };

/**
 * The two records are the store's own objects, not copies: an import that updates the student
 * changes inscrito as well. Take a structuredClone before the request wherever a test compares
 * before and after.
 */
async function abrirControl() {
  const control = (await abrirPrueba()).como('control', 'personal');
  const [inscrito] = control.tienda.alumnos.values();
  const [tutora] = control.tienda.tutores.values();
  // Besides stopping early on an empty school, this narrows both types, so that the tests can use
  // the records without optional chaining.
  if (!inscrito || !tutora) throw new Error('the school is empty');
  return { ...control, inscrito, tutora };
}

test('the analysis tells what was repaired, what is wrong, and who is known', async () => {
  const { pedir, inscrito, tutora } = await abrirControl();
  // Row by row: an empty Sexo to be filled in; no CURP, with the number of the row above; a CURP
  // with H against a Sexo of M; a student already enrolled, without a CURP; and a guardian whose
  // known telephone comes with the prefix +52, which must not hide the match.
  const informe = await pedir('POST', '/api/alumnos/import/preflight', {
    alumnos: [
      nueva,
      { ...nueva, _fila: 13, curp: '', Sexo: 'Mujer' },
      { ...nueva, _fila: 14, Nro_de_Control: 'B1', curp: 'SOGL110630HDFTLSA7', Sexo: 'M' },
      { _fila: 15, Nro_de_Control: inscrito.Nro_de_Control, Nombre_Completo: inscrito.Nombre_Completo },
      { _fila: 16, Nro_de_Control: 'B2', Tutor_Telefono: `+52 ${tutora.Telefono}`, NomTutor: tutora.Nombre },
    ],
  });
  // toMatchObject lets objects have further properties, but arrays must agree in length. So an
  // empty _discrepancias asserts that there are none, and the second row must have exactly two, in
  // this order.
  expect(informe).toMatchObject({
    estado: 200,
    total: 5,
    autoreparados: 1,
    existentes: 1,
    discrepancias: 3,
    rows: [
      { _estado: 'REPARADO_IA', data: { Sexo: 'M', _fila: 12 } },
      { _estado: 'DISCREPANCIA', _discrepancias: [{ campo: 'curp' }, { campo: 'Nro_de_Control', tipo: 'CRITICA' }] },
      { _discrepancias: [{ tipo: 'DISCREPANCIA_BIOLOGICA', sugerencia: 'H' }] },
      { _estado: 'EXISTENTE', _existeEnBd: true, _discrepancias: [] },
      { _tutorInfo: { existeEnBd: true, nombre: tutora.Nombre, crearaCuenta: false } },
    ],
  });
});

// What identifies a student: a CURP is enough, even with another number. A number is not: it needs
// the same name beside it, and then a missing CURP or the eight characters of PELA1105 do no harm.
// A complete CURP that differs outweighs both number and name.
test.each<[string, object, string]>([
  ['the same CURP', { Nro_de_Control: 'B7' }, 'EXISTENTE'],
  ['the same number and name, and no CURP', { curp: '' }, 'EXISTENTE'],
  ['the same number and name, and half a CURP', { curp: 'PELA1105' }, 'EXISTENTE'],
  ['the same number, and no CURP and another name', { curp: '', Nombre_Completo: 'RÍOS VEGA MARTA' }, 'DISCREPANCIA'],
  ['the same number, and another CURP', { curp: 'RIVM110101MDFSGRA3' }, 'DISCREPANCIA'],
])('a row with %s %j is %s', async (_, fila, estado) => {
  const { pedir, inscrito } = await abrirControl();
  const { Nro_de_Control, Nombre_Completo, CURP } = inscrito;
  // The row starts as an exact copy of the enrolled student, and fila comes last, so that only the
  // named fields differ.
  const alumnos = [{ Nro_de_Control, Nombre_Completo, curp: CURP, ...fila }];
  const { rows } = await pedir('POST', '/api/alumnos/import/preflight', { alumnos });
  expect(rows).toMatchObject([{ _estado: estado, _existeEnBd: estado === 'EXISTENTE' }]);
  if (estado === 'EXISTENTE') return;
  // The two refused cases have different messages. With another name, the number is said to belong
  // to the enrolled student; with the same name, the message gives the CURP on record and points
  // to the student's file.
  const esOtro = 'Nombre_Completo' in fila;
  expect(rows[0]._discrepancias).toContainEqual({
    campo: 'Nro_de_Control',
    tipo: 'CRITICA',
    mensaje: esOtro
      ? `El número de control ${Nro_de_Control} es de ${Nombre_Completo}.`
      : expect.stringMatching(`^${Nombre_Completo} .* con otra CURP .${CURP}.\\. .* en su ficha, en Alumnos`),
  });
  // skipExisting passes over students who are known. A row in conflict with a record is not one of
  // them, so it must come back as a failure and not be silently skipped.
  const respuesta = await pedir('POST', '/api/alumnos/importar', { alumnos, skipExisting: true });
  expect(respuesta).toMatchObject({ fallidos: 1, detalle: [{ success: false }] });
});

// The numbers are what is added to the right check digit, and how many rows must fail. A
// near-identical CURP is refused only if the name is the same and the digit is wrong, which points
// to a typing error. With a right digit it may be a namesake's own CURP.
test.each([
  ['the same name', (nombre: string) => nombre, 1, 1],
  ["a twin's name", () => 'RÍOS VEGA MARTA', 1, 0],
  ['the same name, with a CURP that the registry may have given,', (nombre: string) => nombre, 0, 0],
])(
  'with a number of another program, and a CURP that differs at its end, %s is refused or not, row %#',
  async (_, escribir, falla, fallidos) => {
    const { pedir, inscrito } = await abrirControl();
    const { Nombre_Completo, CURP } = inscrito;
    // Keeps the first 16 characters, puts Z in the seventeenth place and computes the eighteenth
    // anew, since the check digit depends on all the others.
    const letras = `${CURP.slice(0, 16)}Z`;
    // With falla 1 the digit is off by one, and the remainder keeps it a single digit: 9 becomes
    // 0, not 10. With falla 0 the CURP is valid.
    const curp = `${letras}${(Number(digitoDeCurp(letras)) + falla) % 10}`;
    const fila = {
      ...clase,
      Nro_de_Control: 'B7',
      Nombre_Completo: escribir(Nombre_Completo),
      curp,
      Sexo: inscrito.Sexo,
    };
    const { rows } = await pedir('POST', '/api/alumnos/import/preflight', { alumnos: [fila] });
    const mensaje = expect.stringMatching(`^Parece ser ${Nombre_Completo}, de .*, con otra CURP .${CURP}.`);
    // An empty list is expected for the twin too, whose check digit is wrong. A bad digit alone is
    // therefore no discrepancy; it counts only beside the same name.
    expect(rows[0]._discrepancias).toEqual(fallidos ? [expect.objectContaining({ tipo: 'CRITICA', mensaje })] : []);
    expect(await pedir('POST', '/api/alumnos/importar', { alumnos: [fila] })).toMatchObject({ fallidos });
  },
);

test('who was enrolled with a mistyped CURP is enrolled again neither by a list nor by hand, and known once it is right', async () => {
  const { tienda, pedir } = await abrirControl();
  // Only the day of birth differs from the right CURP, 06 for 05. The girl is thus on record under
  // a CURP that no later, correct list will contain.
  await pedir('POST', '/api/alumnos/importar', { alumnos: [{ ...nueva, ...clase, curp: 'NUAS120306MDFXVFA6' }] });
  const fila = { ...nueva, ...clase, Nro_de_Control: 'B7' };
  // A function, because the same row is analysed twice: before the record is corrected, when it
  // must be refused, and after, when it must be recognised.
  const analizar = () => pedir('POST', '/api/alumnos/import/preflight', { alumnos: [fila] });
  const mensaje = expect.stringMatching(/^Parece ser Sofía Núñez Ávila, de 1 A, con otra CURP .NUAS120306MDFXVFA6./);
  expect(await analizar()).toMatchObject({ rows: [{ _discrepancias: [{ campo: 'curp', tipo: 'CRITICA', mensaje }] }] });
  expect(await pedir('POST', '/api/alumnos/importar', { alumnos: [fila] })).toMatchObject({ fallidos: 1 });
  // The form for a single student keeps the same rule as the list: it answers 409 and gives the
  // same sentence in details.
  expect(await pedir('POST', '/api/alumnos', fila)).toMatchObject({ estado: 409, details: [mensaje] });

  const { Id_Alumnado } = tienda.alumnoConControl(nueva.Nro_de_Control) ?? {};
  // Once the record has the right CURP, the row is known by it, although its number is still B7
  // and the record's is another. This route takes Id_Alumnado, whereas the deletion further down
  // is called with the control number.
  await pedir('PUT', `/api/alumnos/${Id_Alumnado}`, { ...nueva, ...clase });
  expect(await analizar()).toMatchObject({ existentes: 1 });
});

// The counterpart to the refusals above: a small difference must not make one person of two. Here
// the names differ by a final A and the CURPs by the eleventh character, H and M, and both rows
// have to be enrolled.
test('twins whose names and CURPs differ in a letter are two students', async () => {
  const { pedir } = await abrirControl();
  const alumnos = [
    { ...clase, Nro_de_Control: 'B7', Nombre_Completo: 'PEÑA LUNA DANIEL', curp: 'PELD120305HDFXNNA7' },
    { ...clase, Nro_de_Control: 'B8', Nombre_Completo: 'PEÑA LUNA DANIELA', curp: 'PELD120305MDFXNNA7' },
  ];
  expect(await pedir('POST', '/api/alumnos/importar', { alumnos })).toMatchObject({ exitosos: 2 });
});

// Each number says whose CURP a row gets. With [1, 1, 2] Ana's row has that of Luis, as does his
// own, and only hers may be blamed. With [1, 2, 0] nobody has the right one, and each message
// names the owner of the CURP in that row.
test.each([
  ['copied into the row above', [1, 1, 2], [/^La CURP .* es de SOTO GIL LUIS, en la fila 13\.$/, undefined, undefined]],
  ['copied into the row below', [0, 1, 1], [undefined, undefined, /SOTO GIL LUIS, en la fila 13/]],
  ['moved by a row', [1, 2, 0], [/SOTO GIL LUIS/, /RÍOS VEGA MARTA/, /PEÑA LUNA ANA/]],
])("a CURP that was %s is only its own name's", async (_, orden, esperados) => {
  const { pedir } = await abrirControl();
  const nombres = ['PEÑA LUNA ANA', 'SOTO GIL LUIS', 'RÍOS VEGA MARTA'];
  // The first four letters come from the names beside them, such as SOGL from SOTO GIL LUIS. That
  // link, not the order of the rows, tells which of two rows with the same CURP is the rightful
  // one.
  const curps = ['PELA110514MDFXNNA1', 'SOGL110630HDFTLSA7', 'RIVM110101MDFSGRA3'];
  // Rows are numbered from 12, so Luis, at index 1, is in row 13, the number that the messages
  // have to give.
  const alumnos = nombres.map((Nombre_Completo, lugar) => ({
    _fila: 12 + lugar,
    Nro_de_Control: `B${lugar}`,
    Nombre_Completo,
    curp: curps[orden[lugar] ?? 0],
  }));
  const { rows } = await pedir('POST', '/api/alumnos/import/preflight', { alumnos });
  // Takes the first discrepancy of each row and drops it unless it is CRITICA, so lesser remarks
  // on a row do not upset the comparison.
  const mensajes = rows.map(({ _discrepancias: [una] }: { _discrepancias: { tipo: string; mensaje: string }[] }) =>
    una?.tipo === 'CRITICA' ? una.mensaje : undefined,
  );
  expect(mensajes).toEqual(esperados.map((uno) => uno && expect.stringMatching(uno)));
});

test("a list without numbers that gives two students each other's CURP means neither of them", async () => {
  const { tienda, pedir } = await abrirControl();
  const [uno, otro] = [...tienda.alumnos.values()].filter(({ Estado_Alu }) => Estado_Alu === 'Activo');
  // Name and CURP point to two different enrolled students, and there is no number to decide
  // between them. Taking either would write one student's data into the other's record, so both
  // rows must count as unknown.
  const alumnos = [
    { Nombre_Completo: uno?.Nombre_Completo, curp: otro?.CURP },
    { Nombre_Completo: otro?.Nombre_Completo, curp: uno?.CURP },
  ];
  const { rows } = await pedir('POST', '/api/alumnos/import/preflight', { alumnos });
  expect(rows).toMatchObject([{ _existeEnBd: false }, { _existeEnBd: false }]);
});

test('a list whose lines were numbered anew means the same students, and gives nobody another number', async () => {
  const { tienda, pedir } = await abrirControl();
  const antes = structuredClone([...tienda.alumnos.values()].filter(({ Estado_Alu }) => Estado_Alu === 'Activo'));
  // Each student gets the number of the next one, and the remainder gives the last the number of
  // the first. Every number in the list therefore belongs to somebody else, while name and CURP
  // still agree.
  const alumnos = antes.map(({ Nombre_Completo, CURP }, lugar) => ({
    Nro_de_Control: antes[(lugar + 1) % antes.length]?.Nro_de_Control,
    Nombre_Completo,
    curp: CURP,
  }));
  const { existentes, rows } = await pedir('POST', '/api/alumnos/import/preflight', { alumnos });
  expect(existentes).toBe(antes.length);
  // The analysis puts the student's own number back into data and reports no discrepancy. It also
  // gives the present class, with the shift under idTurno, the key of a row, instead of the
  // record's Id_Turno.
  const { Nro_de_Control, Id_Grado, Id_Grupo, Id_Turno } = antes[0] ?? {};
  expect(rows[0]).toMatchObject({
    data: { Nro_de_Control },
    _discrepancias: [],
    _claseActual: { Id_Grado, Id_Grupo, idTurno: Id_Turno },
  });
  // With skipExisting false the rows are applied to the records. The raw list is sent here, not
  // the corrected data of the analysis, so the import itself has to keep the numbers right.
  await pedir('POST', '/api/alumnos/importar', { alumnos, skipExisting: false });
  expect([...tienda.alumnos.values()].filter(({ Estado_Alu }) => Estado_Alu === 'Activo')).toEqual(antes);
});

test("nobody's record is overwritten by whoever has the same CURP in a list, with another name and number", async () => {
  const { tienda, pedir, inscrito } = await abrirControl();
  const antes = structuredClone(inscrito);
  // A CURP alone identifies a student only while nothing speaks against it. Here both the name and
  // the number are another's, so the row counts as a wrong CURP and not as an update of its owner.
  const alumnos = [{ ...clase, Nro_de_Control: 'B7', Nombre_Completo: 'RÍOS VEGA MARTA', curp: antes.CURP }];
  const { rows } = await pedir('POST', '/api/alumnos/import/preflight', { alumnos });
  const mensaje = `La CURP ${antes.CURP} es de ${antes.Nombre_Completo}.`;
  expect(rows).toMatchObject([{ _existeEnBd: false, _discrepancias: [{ campo: 'curp', tipo: 'CRITICA', mensaje }] }]);
  expect(await pedir('POST', '/api/alumnos/importar', { alumnos, skipExisting: false })).toMatchObject({ fallidos: 1 });
  expect(tienda.alumnos.get(antes.Id_Alumnado)).toEqual(antes);
});

test.each<[string, (nombre: string) => string]>([
  ['no names', () => ''],
  [
    'names in capitals without accents, the given name first',
    (nombre) => normalizarTextoBusqueda(nombre).toUpperCase(),
  ],
])('a list with %s moves students and leaves the rest of their records as it is', async (_, escribir) => {
  const { tienda, pedir, inscrito } = await abrirControl();
  const antes = structuredClone(inscrito);
  // The row has no address. Were the one on record empty to begin with, the comparison at the end
  // could not show whether the import had wiped it.
  expect(antes.Domicilio).not.toBe('');
  const Nombre_Completo = escribir(antes.Nombre_Completo);
  const Sexo = antes.Sexo === 'H' ? 'M' : 'H'; // as where "M" is a man
  const alumnos = [{ Nro_de_Control: antes.Nro_de_Control, Nombre_Completo, curp: '', Sexo, Id_Grupo: 'C' }];
  await pedir('POST', '/api/alumnos/importar', { alumnos, skipExisting: false });
  // Only the group may change. The empty CURP, the missing or plainer name and the opposite Sexo
  // are all in the row, and none of them may reach a record that already has a value.
  expect(tienda.alumnos.get(antes.Id_Alumnado)).toEqual({ ...antes, Id_Grupo: 'C' });
});

// The names come with the surnames first and are stored with the given name first and capitals
// only where they belong: "DE LA CRUZ ÁVILA LUCÍA" becomes "Lucía de la Cruz Ávila".
test.each([
  ['NÚÑEZ ÁVILA SOFÍA', 'Sofía Núñez Ávila'],
  ['DE LA CRUZ ÁVILA LUCÍA', 'Lucía de la Cruz Ávila'],
  ['NÚÑEZ O´FARRILL SOFÍA', 'Sofía Núñez O´Farrill'],
])('a list brings the accents that the school lacks, and takes none away: %s', async (escrito, nombre) => {
  const { tienda, pedir } = await abrirControl();
  const importar = (Nombre_Completo: string) =>
    pedir('POST', '/api/alumnos/importar', { alumnos: [{ ...nueva, ...clase, Nombre_Completo }], skipExisting: false });
  const sinAcentos = normalizarTextoBusqueda(escrito).toUpperCase();
  // The order matters. The first import enrols her without accents, the second has to add them,
  // and the third, plain again, must not remove them.
  for (const uno of [sinAcentos, escrito, sinAcentos]) await importar(uno);
  expect(tienda.alumnoConControl('00260001')?.Nombre_Completo).toBe(nombre);
});

test('the register, exported and imported again, changes nothing', async () => {
  const { tienda, pedir } = await abrirControl();
  // Copies students, guardians and links together. The maps are spread into arrays of pairs, so
  // the comparison covers keys and order as well as the records.
  const registro = () => structuredClone([[...tienda.alumnos], [...tienda.tutores], tienda.vinculos]);
  const antes = registro();
  const hoja = await hojaDelPadron(tienda, [...tienda.alumnos.values()]);
  const { documento } = await leerArchivo(new File([new Uint8Array(hoja)], 'padron.xlsx'));
  // Goes the whole way of a real import: the sheet is read by the module that the pages use, the
  // document is analysed, and the data of the analysis is what is sent.
  const { rows } = await pedir('POST', '/api/alumnos/import/preflight', documento);
  const alumnos = rows.map(({ data }: { data: object }) => data);
  // These two settings let an import write the most: known students are updated and guardians get
  // accounts. Nothing changed under them says more than it would if known students were skipped.
  const envio = { alumnos, skipExisting: false, crearCuentasTutores: true };
  // Without this check the test would also pass if rows were refused, since a refused row leaves
  // the register as it was, too.
  expect(await pedir('POST', '/api/alumnos/importar', envio)).toMatchObject({ fallidos: 0 });
  expect(registro()).toEqual(antes);
});

test('a table without headings is read where it arrives', async () => {
  const { pedir } = await abrirControl();
  // The first line is a title and yields no row, but it counts, so the student is in _fila 2. The
  // leading 1 is the place in the list and must not be taken for the control number, and the name
  // has to end before the slash.
  const tabla = ['Escuela Orvic', '1 00260001 NÚÑEZ ÁVILA SOFÍA / NUAS120305MDFXVFA6'].join('\n');
  const cuerpo = { base64: Buffer.from(tabla).toString('base64'), nombreArchivo: 'lista.csv', mimeType: 'text/csv' };
  const { rows } = await pedir('POST', '/api/alumnos/import/preflight', cuerpo);
  expect(rows).toMatchObject([
    { _fila: 2, data: { Nro_de_Control: '00260001', Nombre_Completo: 'NÚÑEZ ÁVILA SOFÍA' } },
  ]);
});

// Telephones with six digits, with eleven, which is one too many, and with a country code followed
// by nine; then a good telephone without a name. An account needs both a name and a complete
// number.
test.each([
  { Tutor_Telefono: '551234' },
  { Tutor_Telefono: '55987765432' },
  { Tutor_Telefono: '+1 915 555 014' },
  { Tutor_Nombre: '', NomTutor: '' },
])('nobody gets an account who has %j', async (falla) => {
  const { tienda, pedir } = await abrirControl();
  const antes = tienda.tutores.size;
  // The row starts with a usable guardian, and falla, spread last, spoils one part of it.
  const alumnos = [{ ...nueva, ...clase, Tutor_Nombre: 'ROSA', Tutor_Telefono: '5599990000', ...falla }];
  const { rows } = await pedir('POST', '/api/alumnos/import/preflight', { alumnos });
  expect(rows).toMatchObject([{ _tutorInfo: { crearaCuenta: false } }]);
  await pedir('POST', '/api/alumnos/importar', { alumnos, crearCuentasTutores: true });
  // The guardian's data must not cost the child the place: no guardian is added, yet the student
  // is enrolled.
  expect([tienda.tutores.size, tienda.alumnoConControl('00260001')?.Nombre_Completo]).toEqual([
    antes,
    'Sofía Núñez Ávila',
  ]);
});

test('who was taken off the lists by mistake is enrolled again by the same list, with the old record', async () => {
  const { tienda, pedir } = await abrirControl();
  const alumnos = [{ ...nueva, ...clase }];
  await pedir('POST', '/api/alumnos/importar', { alumnos });
  const sofia = tienda.alumnoConControl('00260001');
  await pedir('DELETE', '/api/alumnos/00260001');
  // A deletion keeps the record and only marks it. It also shows that sofia was found at all,
  // which the last check relies on.
  expect(sofia?.Estado_Alu).toBe('Eliminado');
  expect(await pedir('POST', '/api/alumnos/import/preflight', { alumnos })).toMatchObject({
    existentes: 0,
    rows: [{ _discrepancias: [{ tipo: 'BAJA' }] }],
  });
  // A student who was taken off does not count as existing, so skipExisting does not pass over
  // her, and the BAJA remark does not stop the import.
  await pedir('POST', '/api/alumnos/importar', { alumnos, skipExisting: true });
  // toContain compares by identity. It passes only if the very record from before is back in the
  // class; a new one with the same data would fail.
  expect(tienda.alumnosDe({ Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' })).toContain(sofia);
});

test('a list that is sent twice enrols nobody twice, and a refused row stops no other', async () => {
  const { tienda, pedir, tutora } = await abrirControl();
  const antes = tienda.alumnos.size;
  // The first row has a guardian who is already on record, in capitals, and has to be linked to
  // that record. The second has a CURP that is too short and has to fail without taking the first
  // one with it.
  const envio = {
    alumnos: [
      {
        ...nueva,
        ...clase,
        Tutor_Telefono: tutora.Telefono,
        Tutor_Nombre: tutora.Nombre.toUpperCase(),
        Parentesco: 'Tía',
      },
      { ...nueva, ...clase, _fila: 13, Nro_de_Control: 'B1', curp: 'CORTA' },
    ],
    skipExisting: true,
    crearCuentasTutores: true,
  };
  const primera = await pedir('POST', '/api/alumnos/importar', envio);
  expect(primera).toMatchObject({
    success: true,
    message: '1 alumno importado. 1 fila rechazada.',
    detalle: [{ success: true }, { success: false, fila: 13, nroControl: 'B1', error: expect.stringMatching(/CURP/) }],
  });
  const alumna = tienda.alumnoConControl('00260001');
  expect(alumna).toMatchObject({ Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' });
  const { Nombre } = tutora;
  expect(tienda.tutoresDe(alumna?.Id_Alumnado ?? 0)).toMatchObject([{ Id: tutora.Id, Nombre }]);

  // Sent again, the good row is counted as already enrolled and the bad one is refused once more.
  // The size of the store then shows that two imports added one record.
  expect(await pedir('POST', '/api/alumnos/importar', envio)).toMatchObject({
    message: '0 alumnos importados. 1 ya estaba inscrito. 1 fila rechazada.',
  });
  expect(tienda.alumnos.size).toBe(antes + 1);

  // Another girl with Sofía's number. With skipExisting false a match by number alone would
  // overwrite her record, so the row is refused, and with no row accepted success is false.
  const ajena = { ...nueva, ...clase, Nombre_Completo: 'OTRA', curp: 'PELA110514MDFXNNA1' };
  const sinOmitir = { alumnos: [ajena], skipExisting: false };
  expect(await pedir('POST', '/api/alumnos/importar', sinOmitir)).toMatchObject({ success: false });
  expect(alumna?.Nombre_Completo).toMatch(/SOFÍA/i);
});

test.each([
  ['no surnames', ({ Nombre }) => Nombre],
  ['one surname', ({ Apellido_Paterno, Nombre }) => `${Apellido_Paterno} ${Nombre}`],
  ["the mother's name", () => 'ROSA QUIROZ TREJO'],
] satisfies [string, (alumno: Alumno) => string][])(
  'who is enrolled keeps the name where a list has %s, and gets back a lost one',
  async (_, escribir) => {
    const { tienda, pedir, inscrito } = await abrirControl();
    const antes = structuredClone(inscrito);
    const importar = (Nombre_Completo: string) =>
      pedir('POST', '/api/alumnos/importar', {
        alumnos: [{ Nro_de_Control: antes.Nro_de_Control, Nombre_Completo, curp: antes.CURP }],
        skipExisting: false,
      });
    // Number and CURP say who it is, so a poorer name in the list, or even the mother's, must not
    // replace the one on record.
    await importar(escribir(antes).toUpperCase());
    expect(tienda.alumnos.get(antes.Id_Alumnado)).toEqual(antes);
    // Damages the live record: only the given name is left and both surnames are empty. The same
    // kind of list, now with the full name, must fill it again, in the original spelling although
    // it arrives in capitals.
    Object.assign(inscrito, { Nombre_Completo: antes.Nombre, Apellido_Paterno: '', Apellido_Materno: '' });
    await importar(antes.Nombre_Completo.toUpperCase());
    expect(tienda.alumnos.get(antes.Id_Alumnado)).toEqual(antes);
  },
);

test("a guardian's full name is parted as the child's surnames tell, whatever comes first", async () => {
  const { pedir } = await abrirControl();
  // The surnames of the child are the key to the guardian's name. In the CURP of the first one the
  // particles do not count: DE LA CRUZ gives CU and MONTES DE OCA gives M.
  const hijos = {
    'DE LA CRUZ MONTES DE OCA ANA': 'CUMA110514MDFRNNA1',
    'GARCÍA LÓPEZ LUIS': 'GALL110630HDFRPSA7',
  };
  const [ana, luis] = Object.entries(hijos).map(([Nombre_Completo, curp]) => ({ Nombre_Completo, curp }));
  // In MA. ELENA MONTES DE OCA SAN JUAN the child's second surname is found in the middle: what
  // precedes it is the given name, and what follows is the other surname. Where it comes first,
  // the given name is last. GARCIA matches GARCÍA without its accent, and a single surname counts
  // as the paternal one.
  const tutores: [object | undefined, string, string][] = [
    [ana, 'JUAN DE LA CRUZ REYES', 'JUAN|DE LA CRUZ|REYES'],
    [ana, 'MA. ELENA MONTES DE OCA SAN JUAN', 'MA. ELENA|MONTES DE OCA|SAN JUAN'],
    [ana, 'Montes de Oca Díaz María Elena', 'MARÍA ELENA|MONTES DE OCA|DÍAZ'],
    [luis, 'GARCIA DEL ANGEL JOSÉ', 'JOSÉ|GARCIA|DEL ANGEL'],
    [luis, 'GARCÍA LÓPEZ PEDRO', 'PEDRO|GARCÍA|LÓPEZ'],
    [luis, 'LÓPEZ MONTES DE OCA ROSA', 'ROSA|LÓPEZ|MONTES DE OCA'],
    [luis, 'ELENA SOTO LÓPEZ', 'ELENA|SOTO|LÓPEZ'],
    [luis, 'IRMA DÍAZ DE LA ROSA', 'IRMA|DÍAZ|DE LA ROSA'],
    [luis, 'ROSA LÓPEZ', 'ROSA|LÓPEZ|'],
    [luis, 'ROSA', 'ROSA||'],
  ];
  const alumnos = tutores.map(([hijo, NomTutor]) => ({ ...hijo, NomTutor }));
  const { rows } = await pedir('POST', '/api/alumnos/import/preflight', { alumnos });
  // The bars keep empty parts visible: ROSA|| is a name without surnames, which a join with spaces
  // would hide.
  const partes = rows.map(({ _tutorInfo: { nombre, apPaterno, apMaterno } }: { _tutorInfo: Record<string, string> }) =>
    [nombre, apPaterno, apMaterno].join('|'),
  );
  expect(partes).toEqual(tutores.map(([, , esperadas]) => esperadas));
});

test("a guardian's new telephone corrects the one record until there is an account in use: that keeps its own but for the one with which it was opened, and the office adds the father", async () => {
  const { tienda, pedir } = await abrirControl();
  const tutora = { NomTutor: 'ROSA ÁVILA DÍAZ', Tutor_Telefono: '5599990000' };
  const importar = (cambios: object) =>
    pedir('POST', '/api/alumnos/importar', {
      alumnos: [{ ...nueva, ...clase, ...tutora, ...cambios }],
      crearCuentasTutores: true,
    });
  await importar({});
  const { Id_Alumnado = 0 } = tienda.alumnoConControl('00260001') ?? {};
  // A copy, taken before the later lists. The checks below compare whole records with it, so they
  // also show that nothing but the telephone has changed.
  const [antes] = structuredClone(tienda.tutoresDe(Id_Alumnado));
  // ROSA ÁVILA is taken for the same woman as ROSA ÁVILA DÍAZ. Her record gets the new number but
  // keeps the second surname, which the shorter name lacks.
  for (const Tutor_Telefono of ['5599991111', '55999922223'])
    await importar({ NomTutor: 'ROSA ÁVILA', Tutor_Telefono }); // the second one has a digit too many
  expect(tienda.tutoresDe(Id_Alumnado)).toEqual([{ ...antes, Telefono: '5599991111' }]);
  const cuenta = tienda.cuentaPorId(`tutor-${antes?.Id}`);
  // A password makes this an account in use, and from here on a list can no longer change its
  // telephone at will. If there were no account, the check on usuario below would fail.
  if (cuenta) ponerContrasena(cuenta, 'Orvic318');
  const { message } = await importar({ Tutor_Telefono: '5599990000' });
  // The import does not fail over this; it keeps the account's number and says so by name, so that
  // the office can act.
  expect(message).toMatch(/1 tutor conserva el teléfono de su cuenta, .*: Rosa Ávila Díaz\./);
  expect([cuenta?.usuario, tienda.tutoresDe(Id_Alumnado)]).toEqual([
    '5599991111',
    [{ ...antes, Telefono: '5599991111' }],
  ]);
  // Sets the account's user name to another number than the telephone on record. A list that has
  // this very number may then correct the telephone, because it agrees with the account.
  if (cuenta) cuenta.usuario = '5599993333';
  await importar({ Tutor_Telefono: '5599993333' });
  expect(tienda.tutoresDe(Id_Alumnado)).toEqual([{ ...antes, Telefono: '5599993333' }]);
  // With an account in use, another guardian is not linked by a list alone. The message names him,
  // the child and the account, and refers the office to Tutores.
  const conElPadre = await importar({ NomTutor: 'PEDRO NÚÑEZ', Tutor_Telefono: '5599992222' });
  expect(conElPadre.message).toMatch(
    /no vincula a Pedro Núñez \(Sofía Núñez Ávila, en la cuenta de Rosa Ávila Díaz\): .*vincúlalo en Tutores/,
  );
  expect(tienda.tutoresDe(Id_Alumnado)).toHaveLength(1);
});

test.each([
  ['her old number hears no more of either', false, ['5599990000', '5599990000']],
  ['the account that she uses keeps its own', true, ['5599990000', '5599991111']],
])(
  'a mother whom a list had with a telephone for each daughter is one person once it has the same for both, whoever is their father: %s',
  async (_, usaSuCuenta, telefonos) => {
    const { tienda, pedir } = await abrirControl();
    const hermana = {
      ...nueva,
      Nro_de_Control: '00260002',
      Nombre_Completo: 'Soto Ávila Zoe',
      curp: 'SOAZ110101MDFTVXA9',
    };
    // Looks everything up anew at each call, since an import may replace a link and not only
    // change the guardian behind it.
    const tutoras = () =>
      ['00260001', '00260002'].map((control) => tienda.tutoresDe(tienda.alumnoConControl(control)?.Id_Alumnado ?? 0));
    const importar = (...deCadaUna: string[]) =>
      pedir('POST', '/api/alumnos/importar', {
        alumnos: [nueva, hermana].map((hija, lugar) => ({
          ...{ ...hija, ...clase, NomTutor: 'ROSA ÁVILA DÍAZ' },
          Tutor_Telefono: deCadaUna[lugar],
        })),
        crearCuentasTutores: true,
      });
    await importar('5599990000', '5599991111');
    // The account of the second daughter's guardian, whose number the next list drops. Whether it
    // is in use decides the outcome: unused, it gives way to the first number; in use, it keeps
    // its own.
    const cuenta = tienda.cuentaPorId(`tutor-${tutoras()[1]?.[0]?.Id}`);
    if (cuenta && usaSuCuenta) ponerContrasena(cuenta, 'Orvic318');
    expect((await importar('5599990000', '5599990000')).message).not.toContain('no vincula');
    // Each daughter must have exactly one guardian, hence the single-element arrays: a leftover
    // link with the old number would show as a second telephone.
    expect(tutoras().map((suyas) => suyas.map(({ Telefono }) => Telefono))).toEqual(telefonos.map((uno) => [uno]));
  },
);

// ROSA LUNA could be short for ROSA LUNA DÍAZ, and a shared number would normally support that.
// Since each already has her own daughter on record, treating them as one person could take a
// child from a mother.
test('of two mothers of similar names to whom a later list gives one filler number each goes on seeing her own daughter', async () => {
  const { tienda, pedir } = await abrirControl();
  const marta = { Nro_de_Control: '00260002', Nombre_Completo: 'Ríos Vega Marta', curp: 'RIVM110101MDFSGRA3' };
  const hijas = [
    { ...nueva, NomTutor: 'ROSA LUNA' },
    { ...marta, NomTutor: 'ROSA LUNA DÍAZ' },
  ];
  const importar = async (...telefonos: string[]) => {
    const alumnos = hijas.map((hija, lugar) => ({ ...hija, ...clase, Tutor_Telefono: telefonos[lugar] }));
    await pedir('POST', '/api/alumnos/importar', { alumnos, crearCuentasTutores: true });
    return hijas.map((hija) => tienda.tutoresDe(tienda.alumnoConControl(hija.Nro_de_Control)?.Id_Alumnado ?? 0));
  };
  const madres = (await importar('5599990000', '5599991111')).flat();
  expect(madres).toHaveLength(2);
  const ven = await importar('5500000000', '5500000000');
  // Checks by identity that each girl still has the same record among her guardians. Further
  // guardians are allowed, so this asserts only that nobody lost her own daughter.
  for (const [lugar, madre] of madres.entries()) expect(ven[lugar]).toContain(madre);
});

// A foreign number keeps its plus and country code and loses the punctuation. Ten digits after a
// plus are taken as a complete local number, so there only the plus is dropped.
test.each([
  ['+1 (915) 555-0142', '+19155550142'],
  ['+55 9988 7766', '5599887766'],
])('a mother whose telephone a list has as %s is on record with %s', async (Tutor_Telefono, Telefono) => {
  const { tienda, pedir } = await abrirControl();
  const alumnos = [{ ...nueva, ...clase, NomTutor: 'ROSA LUNA', Tutor_Telefono }];
  await pedir('POST', '/api/alumnos/importar', { alumnos, crearCuentasTutores: true });
  const hija = tienda.alumnoConControl(nueva.Nro_de_Control);
  expect(tienda.tutoresDe(hija?.Id_Alumnado ?? 0)).toMatchObject([{ Telefono }]);
});

// The telephone alone decides nothing; the holder must have a tie to the child, Sofía Núñez Ávila.
// Elena shares a surname with her, if Abila is read as Ávila, and Irma shares none but answers for
// a girl with the same two surnames. Without such a tie the guardian stays empty.
test.each<[string, deAntes: [hija: string, tutora: string][], sera: string]>([
  ['no stranger who got it from an earlier list', [['RÍOS VEGA MARTA', 'ROSA VEGA DÍAZ']], ''],
  ['the mother of a half-sister, though misspelt', [['SOTO ÁVILA ZOE', 'ELENA ABILA DÍAZ']], 'Elena Abila Díaz'],
  ['the grandmother who answers for a sister', [['NÚÑEZ ÁVILA ZOE', 'IRMA LARA']], 'Irma Lara'],
  [
    'the mother, though a stranger has it, too',
    [
      ['RÍOS VEGA MARTA', 'ROSA VEGA DÍAZ'],
      ['SOTO ÁVILA ZOE', 'ELENA ÁVILA DÍAZ'],
    ],
    'Elena Ávila Díaz',
  ],
])('a telephone without a name means %s', async (_, deAntes, sera) => {
  const { tienda, pedir } = await abrirControl();
  const Tutor_Telefono = '5599990000';
  const antes = deAntes.map(([Nombre_Completo, NomTutor], lugar) => {
    // Accents are split off and removed first, so that RÍOS gives RI. RÍOS VEGA MARTA thus becomes
    // RIVM, followed by a fixed date and filler.
    const [a = '', b = '', c = ''] = Nombre_Completo.normalize('NFD').replace(/\p{M}/gu, '').split(' ');
    // Four letters, thirteen fixed characters and the index make the 18 of a CURP, and the index
    // keeps those of one list apart.
    const curp = `${a.slice(0, 2)}${b[0]}${c[0]}110101MDFXXXA${lugar}`;
    return { Nro_de_Control: `0026001${lugar}`, Nombre_Completo, curp, ...clase, NomTutor, Tutor_Telefono };
  });
  await pedir('POST', '/api/alumnos/importar', { alumnos: antes, crearCuentasTutores: true });
  const alumnos = [{ ...nueva, ...clase, Tutor_Telefono }];
  const { rows } = await pedir('POST', '/api/alumnos/import/preflight', { alumnos });
  expect(rows[0]._tutorInfo).toMatchObject({ nombreCompleto: sera, existeEnBd: sera !== '' });
  await pedir('POST', '/api/alumnos/importar', { alumnos, crearCuentasTutores: true });
  const suyos = tienda.tutoresDe(tienda.alumnoConControl(nueva.Nro_de_Control)?.Id_Alumnado ?? 0);
  // Joined, an empty string means that there is no guardian, and two guardians would show as a
  // comma, so one comparison checks both who and how many.
  expect(suyos.map(nombreDeTutor).join()).toBe(sera);
});

/**
 * The surnames carry the tests below: Ávila ties this mother to Sofía Núñez Ávila, and Vega ties
 * the other to Marta Ríos Vega. Change them and a slipped column can no longer be told from a
 * correct one.
 */
const ELENA = 'ELENA ÁVILA DÍAZ';
const ROSA = 'ROSA VEGA';

/** Imports two girls of one class, each time with other guardians. */
async function abrirDosFamilias() {
  const { tienda, pedir } = await abrirControl();
  const marta = { Nro_de_Control: '00260002', Nombre_Completo: 'Ríos Vega Marta', curp: 'RIVM110101MDFSGRA3' };
  // Names added here get an empty telephone from the next import on. It is handed out with the
  // functions, so that a test can change it between two lists.
  const sinTelefono = new Set<string>();
  // Derives the number from the length of the name, so a guardian has the same one in each list:
  // ROSA VEGA has 9 letters and spaces and gets the ending 19. Two names of equal length would
  // share a telephone, so do not put them in one test.
  const telefonoDe = (nombre: string) => (sinTelefono.has(nombre) ? '' : `55999900${10 + nombre.length}`);
  const hijas = [nueva, marta];
  const enLaEscuela = () => hijas.map(({ curp }) => [...tienda.alumnos.values()].find(({ CURP }) => CURP === curp));
  return {
    sinTelefono,
    async importar(...tutores: [deSofia: string, deMarta: string]): Promise<string> {
      const alumnos = hijas.map((hija, lugar) => {
        const NomTutor = tutores[lugar] ?? '';
        return { ...hija, ...clase, NomTutor, Tutor_Telefono: telefonoDe(NomTutor) };
      });
      return (await pedir('POST', '/api/alumnos/importar', { alumnos, crearCuentasTutores: true })).message;
    },
    /** Has each guardian open an account with the girl's CURP. */
    async activar(...tutores: [deSofia: string, deMarta: string]): Promise<void> {
      // Takes the two steps of a guardian's registration: the search by CURP returns a token, and
      // activation needs it along with the name, the telephone and the student.
      for (const [lugar, hija] of enLaEscuela().entries()) {
        const { alumnos } = await pedir('POST', '/api/tutor-registro/buscar-alumno', { termino: hija?.CURP });
        const nombreCompleto = tutores[lugar] ?? '';
        const suyos = { nombreCompleto, telefono: telefonoDe(nombreCompleto), idAlumnado: hija?.Id_Alumnado };
        const hecho = await pedir('POST', '/api/tutor-registro/activar', { ...suyos, token: alumnos[0].token });
        expect(hecho).toMatchObject({ success: true });
      }
    },
    tutores: () =>
      enLaEscuela().map((hija) => tienda.tutoresDe(hija?.Id_Alumnado ?? 0).map(({ Nombre }) => Nombre.toUpperCase())),
  };
}

const aunPuedenVer = (quienes: string) =>
  `Aún puede ver al alumno su tutor anterior: ${quienes}. Si ya no debe, desvincula al alumno en Tutores.`;
const YA_ESTABAN = '0 alumnos importados. 2 ya estaban inscritos.';
const YA_NO_VEN =
  'Ya no ven al alumno de otra familia con quien los tenía una lista anterior: Rosa Vega (Sofía Núñez Ávila) y Elena Ávila Díaz (Marta Ríos Vega).';

// Mothers can be sorted out by surname, so a corrected list unties the wrong ones. The
// grandmothers share a surname with neither girl; nothing proves that they are strangers, so they
// stay linked and are only named.
test.each<[string, deSofia: string, deMarta: string, dicho: string, quedan: string[][]]>([
  ['unties mothers from', ELENA, ROSA, YA_NO_VEN, [['ELENA'], ['ROSA']]],
  [
    'names grandmothers who can still see',
    'IRMA SOTO',
    'LUZ QUIROZ GIL',
    aunPuedenVer('Luz Quiroz Gil (Sofía Núñez Ávila) e Irma Soto (Marta Ríos Vega)'),
    [
      ['IRMA', 'LUZ'],
      ['LUZ', 'IRMA'],
    ],
  ],
])(
  'a list that corrects a slipped column %s a stranger’s child, also if they have opened their accounts meanwhile',
  async (_, deSofia, deMarta, dicho, quedan) => {
    // Runs with and without accounts, each time in a new school, because a guardian who has
    // registered must not make a wrong link permanent.
    for (const abrenCuenta of [false, true]) {
      const { importar, activar, tutores } = await abrirDosFamilias();
      // The guardians are passed in exchanged order, which is the slipped column; the next import
      // puts them right.
      expect(await importar(deMarta, deSofia)).toBe('2 alumnos importados.');
      if (abrenCuenta) await activar(deSofia, deMarta);
      expect(await importar(deSofia, deMarta)).toBe(`${YA_ESTABAN} ${dicho}`);
      expect(tutores()).toEqual(quedan);
      // The same list once more has nothing left to correct, so the notice must not be repeated.
      expect(await importar(deSofia, deMarta)).toBe(YA_ESTABAN);
    }
  },
);

test('a list that corrects a slipped column unties the stranger also where it has no telephone of the mother', async () => {
  const { importar, sinTelefono, tutores } = await abrirDosFamilias();
  await importar(ROSA, ELENA);
  sinTelefono.add(ELENA);
  // Elena cannot be linked for lack of a telephone, but the correction does not wait for her: Rosa
  // is untied from Sofía, who is left with no guardian for now.
  expect(await importar(ELENA, ROSA)).toBe(`${YA_ESTABAN} ${YA_NO_VEN}`);
  expect(tutores()).toEqual([[], ['ROSA']]);
});

// Here a later list is no proof that the earlier one was wrong. Parents stay beside each other
// without a word, a stepfather stays but is named where the mother replaces him, and mothers stay
// when it is the new list that has slipped.
test.each<[string, antes: [string, string], despues: [string, string], nombra: string, quedan: string[][]]>([
  [
    'the mothers, where the next list has the fathers',
    [ELENA, ROSA],
    ['PEDRO NÚÑEZ', 'RAÚL RÍOS SOTO'],
    '',
    [
      ['PEDRO', 'ELENA'],
      ['RAÚL', 'ROSA'],
    ],
  ],
  [
    'a stepfather, where it has the mother, and him beside his own daughter',
    ['RAÚL RÍOS SOTO', ROSA],
    [ELENA, 'RAÚL RÍOS SOTO'],
    'Raúl Ríos Soto (Sofía Núñez Ávila)',
    [
      ['ELENA', 'RAÚL'],
      ['RAÚL', 'ROSA'],
    ],
  ],
  [
    'a stepfather, where it has nobody, and him beside his own daughter',
    ['RAÚL RÍOS SOTO', ROSA],
    ['', 'RAÚL RÍOS SOTO'],
    '',
    [['RAÚL'], ['RAÚL', 'ROSA']],
  ],
  [
    'the mothers, where a column of it has slipped',
    [ELENA, ROSA],
    [ROSA, ELENA],
    'Elena Ávila Díaz (Sofía Núñez Ávila) y Rosa Vega (Marta Ríos Vega)',
    [
      ['ROSA', 'ELENA'],
      ['ELENA', 'ROSA'],
    ],
  ],
])('a list leaves %s', async (_, antes, despues, nombra, quedan) => {
  const { importar, tutores } = await abrirDosFamilias();
  await importar(...antes);
  const dicho = await importar(...despues);
  // Cuts off the fixed opening and compares the rest, which has to be empty where nobody is to be
  // named. The && keeps the empty string as it is.
  expect(dicho.slice(YA_ESTABAN.length)).toBe(nombra && ` ${aunPuedenVer(nombra)}`);
  expect(tutores()).toEqual(quedan);
});

test.each<[string, listas: [string, string][], quedan: [string, string], deOtra: string]>([
  [
    'brings a new one',
    [
      ['elena@a.mx', 'rosa@a.mx'],
      ['elena@b.mx', 'rosa@a.mx'],
    ],
    ['elena@b.mx', 'rosa@a.mx'],
    '',
  ],
  [
    'corrects a slipped column',
    [
      ['rosa@a.mx', 'elena@a.mx'],
      ['elena@a.mx', 'rosa@a.mx'],
    ],
    ['elena@a.mx', 'rosa@a.mx'],
    'Elena Ávila Díaz y Rosa Vega',
  ],
  [
    'corrects one with an empty cell',
    [
      ['rosa@a.mx', ''],
      ['', 'rosa@a.mx'],
    ],
    ['', 'rosa@a.mx'],
    'Rosa Vega',
  ],
  [
    'leaves them where it has none',
    [
      ['elena@a.mx', 'rosa@a.mx'],
      ['', 'rosa@'],
    ],
    ['elena@a.mx', 'rosa@a.mx'],
    '',
  ],
])(
  "guardians' e-mails: a later list %s, and gives nobody that of an account in use",
  async (_, listas, quedan, deOtra) => {
    const { tienda, pedir } = await abrirControl();
    const marta = { Nro_de_Control: '00260002', Nombre_Completo: 'Ríos Vega Marta', curp: 'RIVM110101MDFSGRA3' };
    const hijas = [
      { ...nueva, NomTutor: ELENA, Tutor_Telefono: '5599990000' },
      { ...marta, NomTutor: ROSA, Tutor_Telefono: '5599991111' },
    ];
    // Kept outside importar, which returns the e-mails, so that the message of the latest import
    // can be read afterwards.
    let dicho = '';
    const importar = async (correos: string[]) => {
      const alumnos = hijas.map((hija, lugar) => ({ ...hija, ...clase, Tutor_Email: correos[lugar] }));
      const { rows } = await pedir('POST', '/api/alumnos/import/preflight', { alumnos });
      // As pages do: what the list lacks is what the analysis has found.
      for (const [lugar, uno] of alumnos.entries()) uno.Tutor_Email ||= rows[lugar]._tutorInfo.email;
      dicho = (await pedir('POST', '/api/alumnos/importar', { alumnos, crearCuentasTutores: true })).message;
      return hijas
        .flatMap((hija) => tienda.tutoresDe(tienda.alumnoConControl(hija.Nro_de_Control)?.Id_Alumnado ?? 0))
        .map(({ Email }) => Email);
    };
    // All lists but the last only prepare the records; the results of the last one are what is
    // compared.
    for (const lista of listas.slice(0, -1)) await importar(lista);
    expect(await importar(listas.at(-1) ?? [])).toEqual(quedan);
    // Picks the names from the notice about addresses that had been another guardian's. Without
    // such a notice the result is an empty string, which the cases that expect none compare with.
    expect(/el correo que era de otro tutor: (.*?)\./.exec(dicho)?.[1] ?? '').toBe(deOtra);
    const deRosa = tienda.cuentaDe('5599991111', 'tutor');
    if (deRosa) ponerContrasena(deRosa, 'Orvic318');
    // Now Rosa's account is in use, and the list has her address in Elena's row. Rosa keeps it,
    // and Elena ends up with none rather than with an address that belongs to somebody else's
    // account.
    expect(await importar(['rosa@a.mx', quedan[0]])).toEqual(['', 'rosa@a.mx']);
  },
);

test.each([
  ['e-mail', 'Email', ['vieja@a.mx', 'elena@a.mx', 'elena@b.mx']],
  ['telephone', 'Telefono', ['5599990000', '5599991111', '5599992222']],
] as const)(
  "a guardian's %s that the office has corrected stays until a list has a new one",
  async (_, campo, [viejo, corregido, nuevo]) => {
    const { tienda, pedir } = await abrirControl();
    const importar = async (escrito: string) => {
      // The computed key comes last. For the telephone it replaces the fixed number, and for the
      // e-mail it adds a field beside it.
      const contacto = { Tutor_Telefono: '5599993333', [`Tutor_${campo}`]: escrito };
      const alumnos = [{ ...nueva, ...clase, NomTutor: ELENA, ...contacto }];
      const { rows } = await pedir('POST', '/api/alumnos/import/preflight', { alumnos });
      await pedir('POST', '/api/alumnos/importar', { alumnos, crearCuentasTutores: true });
      const [tutora] = tienda.tutoresDe(tienda.alumnoConControl('00260001')?.Id_Alumnado ?? 0);
      // The analysis ran before the import, so visto is what was on record until then. Its keys
      // are in lower case, hence the conversion.
      return { tutora, visto: rows[0]._tutorInfo[campo.toLowerCase()] };
    };
    const { tutora } = await importar(viejo);
    // Stands for a correction by the office, made on the record itself. The old value in the next
    // list is nothing new and must not undo it, whereas a value that no list had before replaces
    // it.
    Object.assign(tutora ?? {}, { [campo]: corregido });
    expect(await importar(viejo)).toMatchObject({ tutora: { [campo]: corregido }, visto: corregido });
    expect(await importar(nuevo)).toMatchObject({ tutora: { [campo]: nuevo } });
  },
);

test('a mother keeps her e-mail, which the row of one of her children lacks', async () => {
  const { tienda, pedir } = await abrirControl();
  const eva = { Nro_de_Control: '00260002', Nombre_Completo: 'Núñez Ávila Eva', curp: 'NUAE110101MDFXVVA3' };
  const tutora = { ...clase, NomTutor: ELENA, Tutor_Telefono: '5599990000' };
  const alumnos = [
    { ...nueva, ...tutora, Tutor_Email: 'elena@a.mx' },
    { ...eva, ...tutora },
  ];
  // Two rounds, because the first creates the guardian and the second updates her. In both, the
  // daughter's row without an address comes after the one that has it and must not clear it.
  for (const _ of ['a list', 'the same again']) {
    await pedir('POST', '/api/alumnos/importar', { alumnos, crearCuentasTutores: true });
    expect(tienda.cuentaDe('5599990000', 'tutor')?.persona).toMatchObject({ Email: 'elena@a.mx' });
  }
});

test("a father keeps his e-mail, though a list has the mother's beside him, too", async () => {
  const { tienda, pedir } = await abrirControl();
  const marta = { Nro_de_Control: '00260002', Nombre_Completo: 'Ríos Vega Marta', curp: 'RIVM110101MDFSGRA3' };
  const importar = async (deJuan: string) => {
    const alumnos = [
      { ...nueva, ...clase, NomTutor: ELENA, Tutor_Telefono: '5599990000', Tutor_Email: 'elena@a.mx' },
      { ...marta, ...clase, NomTutor: 'JUAN RÍOS PAZ', Tutor_Telefono: '5599991111', Tutor_Email: deJuan },
    ];
    await pedir('POST', '/api/alumnos/importar', { alumnos, crearCuentasTutores: true });
    return ['5599990000', '5599991111'].map((telefono) => tienda.cuentaDe(telefono, 'tutor')?.persona);
  };
  await importar('juan@a.mx');
  // In the second list both rows have the mother's address. She already has it, so it is not a new
  // one for Juan, and his own must survive.
  expect(await importar('elena@a.mx')).toMatchObject([{ Email: 'elena@a.mx' }, { Email: 'juan@a.mx' }]);
});
