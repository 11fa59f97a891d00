import { expect, test } from 'vitest';
import { detectTaskCategory } from './categories';

test.each([
  ['Actividad física antes del examen', 'BIENESTAR', ['actividad fisica'], 90],
  ['proyecto de negocio', 'EMPRENDIMIENTO', ['negocio'], 80],
  ['Estudiar física', 'ESTUDIO', ['estudiar', 'fisica'], 98],
  ['Regalo de cumpleaños', 'PERSONAL', ['regalo', 'cumpleanos'], 98],
  ['Correo   electrónico', 'TRABAJO', ['correo', 'correo electronico'], 98],
  ['examen, clase, curso, repaso y ensayo', 'ESTUDIO', ['examen', 'clase', 'ensayo', 'curso'], 98],
  ['Casarse', 'CREATIVO', [], 45],
  ['   ', 'CREATIVO', [], 0],
] as const)('"%s" is about %s', (text, category, terms, confidence) => {
  expect(detectTaskCategory(text, 'CREATIVO')).toEqual({
    categoriaDetectada: category,
    palabrasClaveDetectadas: terms,
    confianzaCategoria: confidence,
  });
});

test('without another default, a text without known words is personal', () => {
  expect(detectTaskCategory('algo').categoriaDetectada).toBe('PERSONAL');
});
