import { expect, test } from 'vitest';
import { correspondeALaCurp, partirNombre } from './nombre-segun-curp';

const leer = (nombre: string, curp: string) => {
  const partes = partirNombre({ nombre, curp });
  const corresponde = partes !== undefined && correspondeALaCurp(partes, curp);
  return `${corresponde ? '' : '¿'}${partes ? [partes.ApPaterno, partes.ApMaterno, partes.Nombre].join(' | ') : ''}`;
};

test.each([
  ['MUÑOZ ZÚÑIGA JOSÉ ÁNGEL', 'MUZA110514HDFXXNA1', 'MUÑOZ | ZÚÑIGA | JOSÉ ÁNGEL'],
  ['José Ángel Muñoz Zúñiga', 'MUZA110514HDFXXNA1', 'Muñoz | Zúñiga | José Ángel'],
  ['MUNOZ ZUNIGA, JOSE ANGEL', 'MUZA110514HDFXXNA1', 'MUNOZ | ZUNIGA | JOSE ANGEL'],
  ['MONTES DE OCA PAZ EMILIANO', 'MOPE110514HDFNZMA1', 'MONTES DE OCA | PAZ | EMILIANO'],
  ['EMILIANO MONTES DE OCA PAZ', 'MOPE110514HDFNZMA1', 'MONTES DE OCA | PAZ | EMILIANO'],
  ['SOTO PONCE DE LEÓN LUCÍA', 'SOPL110514MDFTNCA1', 'SOTO | PONCE DE LEÓN | LUCÍA'],
  ['OLVERA LUCÍA GUADALUPE', 'OEXL110514MDFLXCA1', 'OLVERA |  | LUCÍA GUADALUPE'],
  ['PEÑA DE LEÓN MA. DE LOS ÁNGELES', 'PELA110514MDFXNNA1', 'PEÑA | DE LEÓN | MA. DE LOS ÁNGELES'],
  ['RÍOS LARA Mª JOSÉ', 'RILJ110514MDFSRSA1', 'RÍOS | LARA | Mª JOSÉ'],
  ['GARCÍA LUNA MARÍA FERNANDA', 'GALF110514MDFRNRA1', 'GARCÍA | LUNA | MARÍA FERNANDA'],
  ['MARÍA JOSÉ DE LA CRUZ DÍAZ', 'CUDJ110514MDFRZSA1', 'DE LA CRUZ | DÍAZ | MARÍA JOSÉ'],
  ['ÑÁÑEZ AGÜERO ANA', 'XAAA110514MDFXGNA1', 'ÑÁÑEZ | AGÜERO | ANA'],
  ['PÉREZ TORRES OSCAR', 'PXTO110514HDFRRSA1', 'PÉREZ | TORRES | OSCAR'],
  ["D'AMICO LUNA ANA", 'DXLA110514MDFMNNA1', "D'AMICO | LUNA | ANA"],
  ['LUNA RUIZ JHONATAN', 'LURJ110514HDFNZNA1', 'LUNA | RUIZ | JHONATAN'],
])('%s, %s, is %s', (nombre, curp, partes) => {
  expect(leer(nombre, curp)).toBe(partes);
});

test.each([
  ['no surnames', 'LUIS', '¿'],
  ['one surname of two', 'NAVA LUIS', '¿NAVA |  | LUIS'],
  ['one surname of two, and a given name that begins as the other', 'NAVA LUIS SAÚL', '¿NAVA |  | LUIS SAÚL'],
  ["her mother's name", 'ROSA SOTO DÍAZ', '¿'],
  ['a letter mistyped', 'LUIS NEVA SOTO', '¿NEVA | SOTO | LUIS'],
])('a name with %s is not that of its CURP', (_, nombre, partes) => {
  expect(leer(nombre, 'NASL110514HDFVTSA1')).toBe(partes);
});

test('parts that were written apart stay so where the CURP tells no other way', () => {
  const partes = { ApPaterno: 'RUIZ CORTINES', ApMaterno: '', Nombre: 'ANA' };
  const escrito = { nombre: 'RUIZ CORTINES ANA', partes };
  expect(partirNombre({ ...escrito, curp: '' })).toEqual(partes);
  expect(partirNombre({ ...escrito, curp: 'PELM110514MDFXNRA1' })).toEqual(partes);
  expect(partirNombre({ ...escrito, curp: 'RUCA110514MDFZRNA1' })).toMatchObject({ ApMaterno: 'CORTINES' });
  for (const nombre of ['RUIZ ANA', 'CORTINES RUIZ ANA'])
    expect(partirNombre({ ...escrito, nombre, curp: '' })).toBeUndefined();
});

test('a name that may be read in both orders is read in that of its list', () => {
  const escrito = { nombre: 'MARIANA MARTÍNEZ MORALES', curp: 'MAMM110514MDFRRRA1' };
  expect(partirNombre(escrito)?.Nombre).toBe('MORALES');
  expect(partirNombre({ ...escrito, nombreAntes: true })?.Nombre).toBe('MARIANA');
});
