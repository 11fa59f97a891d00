/*
 * Checks how the rows of a list change through corrections, repairs and the passes that follow the
 * analysis, and what is then sent for each student. The rows are built in memory from defaults
 * that each test overrides. The functions that correct or mark rows change them in place, so a
 * test keeps its row, calls one or more of them in turn and looks at the same object again. Later
 * expectations in a test therefore rest on the steps before them.
 */
import { expect, test } from 'vitest';
import type { Clase, Conflicto, Fila, Informe } from '../../../comun/datos/importacion';
import { quitarContactosComunes } from './contacto-comun';
import { compararNombres } from './nombre-y-curp';
import { senalarNumerosSinCifras } from './numero-sin-cifras';
import {
  alumnoPorInscribir,
  type CampoEditable,
  cambiaDeClase,
  corregir,
  fallaDelTutor,
  leerCorreccion,
  porInscribir,
  recontar,
  repararSexo,
  resolverRepetido,
} from './revision';

/**
 * `mensaje` is empty, which matters only to `resolverRepetido`, as it reads the text; its test
 * puts one in. A sex conflict needs a `sugerencia`, or `repararSexo` passes over it.
 */
const conflicto = (campo: string, tipo = 'CRITICA', sugerencia = ''): Conflicto => ({
  campo,
  tipo,
  sugerencia,
  mensaje: '',
});

/**
 * Shared by all rows that bring no guardian of their own, so a test that wants another one spreads
 * this into a new object instead of changing it.
 */
const SIN_TUTOR = {
  detectado: false,
  existe: false,
  esNuevo: false,
  nombreCompleto: '',
  nombre: '',
  apPaterno: '',
  apMaterno: '',
  parentesco: '',
  telefono: '',
  email: '',
  curp: '',
};

const clase = (Id_Grado = '', Id_Grupo = '', idTurno = ''): Clase => ({ Id_Grado, Id_Grupo, idTurno });

/**
 * The merge is shallow: a test that passes `datos` replaces them whole, so the row then has no
 * name or control number unless it brings them. `conflictos` and `reparaciones` are new arrays in
 * each call, so a push into one row doesn't reach the next.
 */
const fila = (cambios: Partial<Fila> = {}): Fila => ({
  fila: 2,
  datos: { Nro_de_Control: 'A1', Nombre_Completo: 'PEÑA LUNA ANA' },
  estado: 'DISCREPANCIA',
  reparaciones: [],
  conflictos: [],
  inscrito: false,
  razon: '',
  claseActual: clase(),
  claseEscrita: { nombre: '', posibles: [] },
  clase: clase(),
  tutor: SIN_TUTOR,
  contactosComunes: [],
  claseDada: undefined,
  ...cambios,
});

test('a row is repaired once nothing is wrong with it, and who is enrolled stays so', () => {
  // Two conflicts, so that the first correction leaves one behind: only the second may turn the
  // row to REPARADO_IA, and only that one is noted in `reparaciones`.
  const una = fila({ conflictos: [conflicto('Nro_de_Control'), conflicto('curp')] });
  corregir(una, 'Nro_de_Control', 'A2');
  expect(una).toMatchObject({ estado: 'DISCREPANCIA', reparaciones: [] });
  corregir(una, 'curp', 'PELA110514MDFXNNA1');
  expect(una).toMatchObject({ estado: 'REPARADO_IA', reparaciones: [{ valorReparado: 'PELA110514MDFXNNA1' }] });

  const inscrita = fila({ estado: 'EXISTENTE', inscrito: true });
  corregir(inscrita, 'Nombre_Completo', 'PEÑA LUNA EVA');
  // The share goes by `total`, not by the rows at hand: one repaired of 8 gives 12.5%, where the
  // two rows would give 50%.
  const informe = { filas: [una, inscrita], total: 8 } as Informe;
  recontar(informe);
  expect(informe.cuentas).toMatchObject({ autoreparados: 1, existentes: 1, discrepancias: 0, aprobacion: '12.5%' });
});

// The corrected CURP has H for the sex. "M" therefore raises a new conflict, an empty sex is
// filled in, and the old conflict that suggested "M" is dropped before the comparison, so it can't
// outlive the CURP it came from.
test.each<[string, Sexo: string, estado: string, conflictos: Conflicto[]]>([
  ['an "M" for masculino is wrong', 'M', 'DISCREPANCIA', []],
  ['the right sex stays', 'H', 'REPARADO_IA', []],
  ['a sex that the list left out is known', '', 'REPARADO_IA', []],
  ['what the old CURP contradicted is settled', 'H', 'REPARADO_IA', [conflicto('Sexo', 'DISCREPANCIA_BIOLOGICA', 'M')]],
])("with a boy's CURP corrected, %s", (_, Sexo, estado, conflictos) => {
  const uno = fila({ datos: { curp: 'SOGL1106', Sexo }, conflictos: [conflicto('curp', 'FORMATO'), ...conflictos] });
  corregir(uno, 'curp', 'SOGL110630HDFTLSA7');
  expect(uno.estado).toBe(estado);
  // Only the row that is still in conflict has something to settle; after that all four cases end
  // alike.
  expect(repararSexo(uno)).toBe(estado === 'DISCREPANCIA');
  expect(uno).toMatchObject({ estado: 'REPARADO_IA', datos: { Sexo: 'H' } });
});

// Only the first case is settled: number 7 is left to a single row, and the message speaks of
// another row. In the second two rows still have it; in the third somebody outside the list does,
// which no correction of another row can change. The wording "en la fila" is what tells these
// apart.
test.each([
  ['7 está también en la fila 2.', 'A9', 'REPARADO_IA'],
  ['7 está también en la fila 2.', '7', 'DISCREPANCIA'],
  ['El número de control 7 es de Eva Paz.', 'A9', 'DISCREPANCIA'],
])('of "%s", once the other row has another number and a third one %s, the row is %s', (mensaje, tercero, estado) => {
  const [una, otra, tercera] = ['A8', '7', tercero].map((Nro_de_Control) => fila({ datos: { Nro_de_Control } }));
  otra?.conflictos.push({ ...conflicto('Nro_de_Control'), mensaje });
  resolverRepetido([una, otra, tercera] as Fila[], '7');
  expect(otra?.estado).toBe(estado);
});

// A pattern stands for a refusal, whose reason it has to match; a string is the value as it is
// kept. "a9" is refused only because it is put in capitals before it is compared with the A9 of
// row 7.
test.each<[CampoEditable, string, string | RegExp]>([
  ['Sexo', 'Masculino', 'H'],
  ['Sexo', 'mujer', 'M'],
  ['Sexo', 'x', /hombre/],
  ['curp', ' pela110514 mdfxnna1', 'PELA110514MDFXNNA1'],
  ['Nro_de_Control', 'a9', /fila 7/],
])('%s typed as "%s"', (campo, escrito, esperado) => {
  const una = fila();
  const otra = fila({ fila: 7, datos: { Nro_de_Control: 'A9' } });
  const leer = () => leerCorreccion([una, otra], una, campo, escrito);
  if (esperado instanceof RegExp) expect(leer).toThrow(esperado);
  else expect(leer()).toBe(esperado);
});

// `enviada` is the group that goes out. It is empty for who stays in his class, and in no case the
// "b" that the list itself has. A class given by hand is sent but doesn't count as a move by the
// list; an object with empty parts is enough for `claseDada` to count as given.
test.each<[string, Partial<Fila>, cambia: boolean, enviada: string]>([
  ['another group', { clase: clase('3', 'B', 'MAT') }, true, 'B'],
  ['the same group', { clase: clase('3', 'A', 'MAT') }, false, ''],
  ['another group that was given here', { clase: clase('3', 'B', 'MAT'), claseDada: clase() }, false, 'B'],
  ['a group for the first time', { clase: clase('3', 'B', 'MAT'), inscrito: false }, false, 'B'],
])('who gets %s is moved by the list, and sent with it, only where that is so', (_, cambios, cambia, enviada) => {
  const una = fila({ inscrito: true, claseActual: clase('3', 'A', 'MAT'), datos: { Id_Grupo: 'b' }, ...cambios });
  expect(cambiaDeClase(una)).toBe(cambia);
  expect(alumnoPorInscribir(una).Id_Grupo).toBe(enviada);
});

test('a control number that Excel has cut is none, in each row', () => {
  // The third has no plus sign, so it passes for an ordinary number and is the only row left to
  // enrol.
  const filas = ['2.026E+11', '2,026E+11', '3E12'].map((Nro_de_Control) =>
    fila({ datos: { Nro_de_Control }, estado: 'VALIDO', conflictos: [] }),
  );
  senalarNumerosSinCifras(filas);
  expect(filas.map(({ estado }) => estado)).toEqual(['DISCREPANCIA', 'DISCREPANCIA', 'VALIDO']);
  expect(porInscribir({ filas } as Informe, true)).toEqual([filas[2]]);
});

test('the guardian who was found goes along, with what the list says of her', () => {
  // Both sources have a telephone: the list's wins, and the name, which only the analysis has,
  // fills the gap.
  const datos = { Tutor_Telefono: '5511112222' };
  const una = fila({ datos, tutor: { ...SIN_TUTOR, nombre: 'ROSA', telefono: '5599998888' } });
  expect(alumnoPorInscribir(una)).toMatchObject({ ...datos, Tutor_Nombre: 'ROSA', Parentesco: 'Tutor' });
});

test.each<[string, Partial<Fila['tutor']>, RegExp | '']>([
  ['551234', {}, /551234/],
  ['55987765432', {}, /55987765432 le faltan o le sobran/],
  ['55 1234 5678', {}, ''],
  ['+52 55 1234 567', {}, /55 1234 567 le faltan/],
  ['+1 915 555 014', {}, /555 014 le faltan/],
  ['+34 612 34 56 78', {}, ''],
  ['', {}, /falta su teléfono/],
  ['', { existe: true }, ''],
  ['551234', { existe: true }, ''],
])('a guardian with the telephone "%s" %j', (Tutor_Telefono, conocido, falla) => {
  const una = fila({ datos: { NomTutor: 'ROSA LUNA', Tutor_Telefono }, tutor: { ...SIN_TUTOR, ...conocido } });
  // An empty `falla` makes the whole expression the empty string, so these cases demand that there
  // is no fault at all.
  expect(fallaDelTutor(una)).toEqual(falla && expect.stringMatching(falla));
  const enviada = alumnoPorInscribir(una);
  // A faulty telephone takes the whole guardian out of what is sent. Without any contact the name
  // still goes along, though a fault is reported, and a guardian whom the school knows is sent
  // even with a short number.
  expect(enviada).toMatchObject(
    falla && Tutor_Telefono ? { NomTutor: '', Tutor_Telefono: '' } : { NomTutor: 'ROSA LUNA', Tutor_Telefono },
  );
});

test('a guardian without a name gets no account either, and where nobody is named nothing is missing', () => {
  // A surname alone is not enough, even as the full name that the analysis gives: the fault is
  // judged by `NomTutor` in the list or by a first name.
  const tutor = { ...SIN_TUTOR, apPaterno: 'LUNA', nombreCompleto: 'LUNA' };
  expect(fallaDelTutor(fila({ datos: { Tutor_Telefono: '5512345678' }, tutor }))).toMatch(/nombre/);
  expect(fallaDelTutor(fila())).toBe('');
});

const LUIS = 'NASL110514HDFVTSA1';

// The cut CURP can't be compared, so "LUIS" passes beside it, while beside the whole one he lacks
// his surnames. The correction ends in REPARADO_IA even for rows that were VALIDO, since only the
// conflicts that are left decide.
test.each<[string, curp: string, estado: string, nombre: string]>([
  ['LUIS NAVA SOTO', LUIS, 'VALIDO', 'NAVA SOTO LUIS'],
  ['LUIS', LUIS, 'DISCREPANCIA', 'LUIS'],
  ['LUIS', 'NASL1105', 'VALIDO', 'LUIS'],
  ['ROSA SOTO DÍAZ', LUIS, 'DISCREPANCIA', 'ROSA SOTO DÍAZ'],
])('the name %s beside the CURP %s is %s until it is corrected', (Nombre_Completo, curp, estado, nombre) => {
  const uno = fila({ datos: { Nombre_Completo, curp }, estado: 'VALIDO' });
  compararNombres([uno]);
  expect(uno).toMatchObject({ estado, datos: { Nombre_Completo: nombre } });
  corregir(uno, 'Nombre_Completo', 'NAVA SOTO LUIS');
  expect(uno).toMatchObject({ estado: 'REPARADO_IA', conflictos: [] });
});

// The contact goes only where the guardians seem to be of different families. "MA. ROSA" and
// "ROSA" still pass for the same mother; the child NASA… shares the letters NAS, from both
// surnames, with Luis, so another guardian's name does no harm there.
test.each([
  ['LUCIA LOPEZ VEGA', 'GALA110514MDFRPNA1', true],
  ['MA. ROSA LOPEZ', 'GALA110514MDFRPNA1', false],
  ['ROSA LOPEZ', 'GALA110514MDFRPNA1', false],
  ['LUCIA LOPEZ VEGA', 'NASA120514MDFVTNA1', false],
])(
  "with a contact of Luis's mother MARIA ROSA LOPEZ DIAZ, %s, whose child is %s, leaves her none: %s",
  (tutora, curp, seQuita) => {
    for (const [campo, comun, falla] of [
      ['Tutor_Telefono', '55 5555 5555', 'el teléfono 5555555555 también a otras familias'],
      ['Tutor_Email', 'SinCorreo@gmail.com', 'el correo sincorreo@gmail.com también a otras familias'],
    ] as const) {
      // Both guardians begin as known to the school, for whom `fallaDelTutor` reports nothing. A
      // fault can show only if the call has taken that away, and it is expected in both rows, not
      // just in the second.
      const filas = [
        ['MARIA ROSA LOPEZ DIAZ', LUIS],
        [tutora, curp],
      ].map(([NomTutor = '', suya = '']) =>
        fila({ datos: { NomTutor, curp: suya, [campo]: comun }, tutor: { ...SIN_TUTOR, existe: true } }),
      );
      quitarContactosComunes(filas);
      for (const una of filas) {
        expect(fallaDelTutor(una)).toEqual(seQuita ? expect.stringContaining(falla) : '');
        expect(alumnoPorInscribir(una)[campo]).toBe(seQuita ? '' : comun);
      }
    }
  },
);

test('a mother is not taken for another one whom the school knows by an e-mail that the list gives to everybody', () => {
  // Both rows get this same object, and only one of them may lose the match: changing it in place
  // would spoil the other row, too.
  const deOtra = { ...SIN_TUTOR, nombre: 'María', apPaterno: 'López', telefono: '5511112222', existe: true };
  const [suya, ajena] = [
    ['MARIA LOPEZ', LUIS, '5511112222'],
    ['MARIA LOPEZ VEGA', 'GALA110514MDFRPNA1', '5533334444'],
  ].map(([NomTutor = '', curp = '', Tutor_Telefono = '']) =>
    fila({ datos: { NomTutor, curp, Tutor_Telefono, Tutor_Email: 'sincorreo@gmail.com' }, tutor: deOtra }),
  ) as [Fila, Fila];
  quitarContactosComunes([suya, ajena]);
  expect(suya.tutor).toMatchObject({ existe: true, nombre: 'María' });
  expect(ajena.tutor).toMatchObject({ existe: false, esNuevo: true, nombre: '', telefono: '' });
});
