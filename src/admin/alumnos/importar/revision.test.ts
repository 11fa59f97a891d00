import { expect, test } from 'vitest';
import type { Conflicto, Fila, Informe } from '../../comun/datos/importacion';
import { hayClasesPorElegir } from './clase-escrita';
import { quitarContactosComunes } from './contacto-comun';
import { compararNombres } from './nombre-y-curp';
import { hayNumerosSinCifras } from './numero-sin-cifras';
import {
  alumnoPorInscribir,
  asignarClase,
  type CampoEditable,
  cambiaDeClase,
  corregir,
  darClase,
  fallaDelTutor,
  leerCorreccion,
  leFaltaClase,
  loQueSeJunta,
  porInscribir,
  recontar,
  repararSexo,
} from './revision';

const conflicto = (campo: string, tipo = 'CRITICA', sugerencia = ''): Conflicto => ({
  campo,
  tipo,
  sugerencia,
  mensaje: '',
});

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

const fila = (cambios: Partial<Fila> = {}): Fila => ({
  fila: 2,
  datos: { Nro_de_Control: 'A1', Nombre_Completo: 'PEÑA LUNA ANA' },
  estado: 'DISCREPANCIA',
  reparaciones: [],
  conflictos: [],
  inscrito: false,
  razon: '',
  claseActual: { Id_Grado: '', Id_Grupo: '', idTurno: '' },
  tutor: SIN_TUTOR,
  contactoComun: '',
  claseDada: undefined,
  ...cambios,
});

test('a row is repaired once nothing is wrong with it, and who is enrolled stays so', () => {
  const una = fila({ conflictos: [conflicto('Nro_de_Control'), conflicto('curp')] });
  corregir(una, 'Nro_de_Control', 'A2');
  expect(una).toMatchObject({ estado: 'DISCREPANCIA', reparaciones: [] });
  corregir(una, 'curp', 'PELA110514MDFXNNA1');
  expect(una).toMatchObject({ estado: 'REPARADO_IA', reparaciones: [{ valorReparado: 'PELA110514MDFXNNA1' }] });

  const inscrita = fila({ estado: 'EXISTENTE', inscrito: true });
  corregir(inscrita, 'Nombre_Completo', 'PEÑA LUNA EVA');
  const informe = { filas: [una, inscrita], total: 8 } as Informe;
  recontar(informe);
  expect(informe.cuentas).toMatchObject({ autoreparados: 1, existentes: 1, discrepancias: 0, aprobacion: '12.5%' });
});

test.each<[string, Sexo: string, estado: string, conflictos: Conflicto[]]>([
  ['an "M" for masculino is wrong', 'M', 'DISCREPANCIA', []],
  ['the right sex stays', 'H', 'REPARADO_IA', []],
  ['a sex that the list left out is known', '', 'REPARADO_IA', []],
  ['what the old CURP contradicted is settled', 'H', 'REPARADO_IA', [conflicto('Sexo', 'DISCREPANCIA_BIOLOGICA', 'M')]],
])("with a boy's CURP corrected, %s", (_, Sexo, estado, conflictos) => {
  const uno = fila({ datos: { curp: 'SOGL1106', Sexo }, conflictos: [conflicto('curp', 'FORMATO'), ...conflictos] });
  corregir(uno, 'curp', 'SOGL110630HDFTLSA7');
  expect(uno.estado).toBe(estado);
  expect(repararSexo(uno)).toBe(estado === 'DISCREPANCIA');
  expect(uno).toMatchObject({ estado: 'REPARADO_IA', datos: { Sexo: 'H' } });
});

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

test('the chosen class wins over the one of the list, and the guardian who was found goes along', () => {
  const una = fila({
    datos: { Id_Grado: '1', Id_Grupo: 'A', Tutor_Telefono: '5511112222' },
    tutor: { ...SIN_TUTOR, nombre: 'ROSA', telefono: '5599998888' },
  });
  expect(leFaltaClase(una, { Id_Grado: '3', Id_Grupo: '', idTurno: '' })).toBe(true);
  const elegida = { Id_Grado: '3', Id_Grupo: '', idTurno: 'MAT' };
  expect(leFaltaClase(una, elegida)).toBe(false);
  expect(alumnoPorInscribir(una, elegida)).toMatchObject({
    Id_Grado: '3',
    Id_Grupo: 'A',
    idTurno: 'MAT',
    Tutor_Nombre: 'ROSA',
    Tutor_Telefono: '5511112222',
    Parentesco: 'Tutor',
  });
});

const PLANTEL = {
  Id_Grado: [
    { id: '1SEM', nombre: 'Primer Semestre' },
    { id: '3', nombre: 'Tercero' },
    { id: '10', nombre: 'Propedéutico' },
  ],
  Id_Grupo: [
    { id: 'A', nombre: 'Grupo A' },
    { id: '301', nombre: '301' },
  ],
  idTurno: [
    { id: 'MAT', nombre: 'Matutino' },
    { id: 'VES', nombre: 'Vespertino' },
  ],
};

test.each([
  ['M', 'MAT'],
  ['VESP.', 'VES'],
  ['Nocturno', 'Nocturno'],
])('the shift "%s" of a list is the school\'s %s', (idTurno, codigo) => {
  const una = fila({ datos: { Id_Grado: '3', Id_Grupo: 'A', idTurno }, estado: 'VALIDO' });
  expect(hayClasesPorElegir([una], PLANTEL)).toBe(codigo === idTurno);
  expect(una.datos.idTurno).toBe(codigo);
});

test.each([
  ['1°', '1SEM'],
  ['1er semestre', '1SEM'],
  ['PRIMERO', '1SEM'],
  ['3º', '3'],
  ['Propedeutico', '10'],
  ['7°', undefined],
  ['0', undefined],
])('the grade "%s" of a list is the school\'s %s', (Id_Grado, codigo) => {
  const una = fila({ datos: { Id_Grado, Id_Grupo: 'a', idTurno: 'MATUTINO' }, estado: 'VALIDO' });
  expect(hayClasesPorElegir([una], PLANTEL)).toBe(!codigo);
  const sinElegir = { Id_Grado: '', Id_Grupo: '', idTurno: '' };
  expect(leFaltaClase(una, sinElegir)).toBe(!codigo);
  expect(una.estado).toBe(codigo ? 'VALIDO' : 'DISCREPANCIA');
  if (codigo) expect(una.datos).toEqual({ Id_Grado: codigo, Id_Grupo: 'A', idTurno: 'MAT' });

  asignarClase([una], { ...sinElegir, Id_Grado: '3' });
  expect(una).toMatchObject({ estado: codigo ? 'VALIDO' : 'REPARADO_IA', conflictos: [], datos: { Id_Grado: '3' } });
});

const SIN_ELEGIR = { Id_Grado: '', Id_Grupo: '', idTurno: '' };

test.each<[string, Fila['datos'], string]>([
  ['a class in one cell', { Id_Grupo: '1°A' }, '1SEM A'],
  ['a class in one cell with its shift', { Id_Grupo: '1ro A matutino' }, '1SEM A'],
  ['a class in one cell beside its grade', { Id_Grado: '1', Id_Grupo: '1-A' }, '1SEM A'],
  ['a class in one cell that contradicts the grade', { Id_Grado: '3', Id_Grupo: '1°A' }, ''],
  ['a group whose number begins with its grade', { Id_Grupo: '301' }, '3 301'],
  ['an empty cell', { Id_Grado: '1', Id_Grupo: '' }, ''],
])('with %s, only who has no class waits for one, and gets his own', (_, datos, clase) => {
  const [una, otra] = [datos, { Id_Grado: '3', Id_Grupo: 'A' }].map((suyos) =>
    fila({ datos: { ...suyos, idTurno: 'MAT' }, estado: 'VALIDO' }),
  ) as [Fila, Fila];
  expect(hayClasesPorElegir([una, otra], PLANTEL)).toBe(!clase);
  expect([una, otra].map((cada) => leFaltaClase(cada, SIN_ELEGIR))).toEqual([!clase, false]);
  if (clase) expect(`${una.datos.Id_Grado} ${una.datos.Id_Grupo}`).toBe(clase);

  darClase(una, { Id_Grado: '10', Id_Grupo: 'A', idTurno: 'MAT' }, '');
  expect(una).toMatchObject({ estado: 'REPARADO_IA', conflictos: [] });
  const paraTodos = { ...SIN_ELEGIR, Id_Grado: '3' };
  expect([una, otra].map((cada) => alumnoPorInscribir(cada, paraTodos).Id_Grado)).toEqual(['10', '3']);
});

test('who is enrolled needs no class in the list', () => {
  const inscrita = fila({ estado: 'EXISTENTE', inscrito: true });
  expect(hayClasesPorElegir([inscrita, fila({ datos: { Id_Grado: '3' } })], PLANTEL)).toBe(false);
  expect(leFaltaClase(inscrita, SIN_ELEGIR)).toBe(false);
});

test.each<[string, Partial<Fila>, boolean]>([
  ['another group', { datos: { Id_Grupo: 'B' } }, true],
  ['no group', { datos: { Id_Grado: '3' } }, false],
  ['another group, and was given one here', { datos: { Id_Grupo: 'B' }, claseDada: SIN_ELEGIR }, false],
  ['a group, and is new', { datos: { Id_Grupo: 'B' }, claseActual: SIN_ELEGIR }, false],
])('who has %s in the list is moved by it: %j %s', (_, cambios, cambia) => {
  const claseActual = { Id_Grado: '3', Id_Grupo: 'A', idTurno: 'MAT' };
  expect(cambiaDeClase(fila({ claseActual, ...cambios }), SIN_ELEGIR)).toBe(cambia);
});

test('a control number that Excel has cut is none, in each row', () => {
  const filas = ['2.026E+11', '2,026E+11', '3E12'].map((Nro_de_Control) =>
    fila({ datos: { Nro_de_Control }, estado: 'VALIDO', conflictos: [] }),
  );
  expect(hayNumerosSinCifras(filas)).toBe(true);
  expect(filas.map(({ estado }) => estado)).toEqual(['DISCREPANCIA', 'DISCREPANCIA', 'VALIDO']);
  expect(porInscribir({ filas } as Informe, true)).toEqual([filas[2]]);
});

test('a choice that would put several groups into one says which', () => {
  const escuela = ['A', 'b', 'B', ''].map((Id_Grupo) => fila({ datos: { Id_Grado: '1', Id_Grupo } }));
  const elegir = (clase: object) => loQueSeJunta(escuela, { Id_Grado: '', Id_Grupo: '', idTurno: '', ...clase });
  expect(elegir({ Id_Grado: '2', idTurno: 'MAT' })).toEqual([]);
  expect(elegir({ Id_Grado: '2', Id_Grupo: 'A' })).toEqual(['grupos (A y B)']);
});

test.each<[string, Partial<Fila['tutor']>, RegExp | '']>([
  ['551234', {}, /551234/],
  ['55 1234 5678', {}, ''],
  ['', {}, /falta su teléfono/],
  ['', { existe: true }, ''],
  ['551234', { existe: true }, ''],
])('a guardian with the telephone "%s" %j', (Tutor_Telefono, conocido, falla) => {
  const una = fila({ datos: { NomTutor: 'ROSA LUNA', Tutor_Telefono }, tutor: { ...SIN_TUTOR, ...conocido } });
  expect(fallaDelTutor(una)).toEqual(falla && expect.stringMatching(falla));
  const enviada = alumnoPorInscribir(una, { Id_Grado: '1', Id_Grupo: 'A', idTurno: 'MAT' });
  expect(enviada).toMatchObject(
    falla && Tutor_Telefono ? { NomTutor: '', Tutor_Telefono: '' } : { NomTutor: 'ROSA LUNA', Tutor_Telefono },
  );
});

test('a guardian without a name gets no account either, and where nobody is named nothing is missing', () => {
  const tutor = { ...SIN_TUTOR, apPaterno: 'LUNA', nombreCompleto: 'LUNA' };
  expect(fallaDelTutor(fila({ datos: { Tutor_Telefono: '5512345678' }, tutor }))).toMatch(/nombre/);
  expect(fallaDelTutor(fila())).toBe('');
});

const LUIS = 'NASL110514HDFVTSA1';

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
      const filas = [
        ['MARIA ROSA LOPEZ DIAZ', LUIS],
        [tutora, curp],
      ].map(([NomTutor = '', suya = '']) =>
        fila({ datos: { NomTutor, curp: suya, [campo]: comun }, tutor: { ...SIN_TUTOR, existe: true } }),
      );
      quitarContactosComunes(filas);
      for (const una of filas) {
        expect(fallaDelTutor(una)).toEqual(seQuita ? expect.stringContaining(falla) : '');
        expect(alumnoPorInscribir(una, SIN_ELEGIR)[campo]).toBe(seQuita ? '' : comun);
      }
    }
  },
);

test('a mother is not taken for another one whom the school knows by an e-mail that the list gives to everybody', () => {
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
