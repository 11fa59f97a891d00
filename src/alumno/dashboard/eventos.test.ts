import { expect, test } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { esMiIdentidad } from './eventos';

test.each([
  ['the internal id, as a number', { idAlumnado: 57 }, true],
  ['the control number, written with a hyphen', { matricula: '12-04' }, true],
  ['the CURP alone', { curp: 'ruxa100101mdfbbb09' }, true],
  ["another student's internal id, which is this one's control number", { idAlumnado: 1204, matricula: '57' }, false],
  ['nobody', { idAlumnado: '', matricula: '—' }, false],
])('an event that names %s', (_, datos, esMio) => {
  const alumno = { Id_Alumnado: 57, Nro_de_Control: '1204', CURP: 'RUXA100101MDFBBB09' };
  abrirPagina('https://tesmor.example/alumnos/dashboard.html', { tesmor_cached_student: JSON.stringify({ alumno }) });
  expect(esMiIdentidad(datos)).toBe(esMio);
});
