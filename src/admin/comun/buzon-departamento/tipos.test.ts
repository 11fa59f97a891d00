import { expect, test } from 'vitest';
import { nombrarTipo } from './tipos';

test.each([
  ['DOCENTE_PASE_PENDIENTE', 'Pase pendiente'],
  ['INCIDENCIA_DISCIPLINARIA', 'Incidencia disciplinaria'],
  ['', ''],
])('an alert of the kind "%s" reads "%s"', (codigo, texto) => expect(nombrarTipo(codigo)).toBe(texto));
