import { expect, test } from 'vitest';
import { masParecida, plantillaDe } from './plantillas';

test.each([
  ['practica', 'tipo', ['Tarea', 'Práctica'], 'Práctica'],
  ['practica', 'tipo', ['Tarea', 'Taller'], 'Taller'],
  ['practica', 'tipo', ['Tarea', 'Practica'], 'Tarea'],
  ['tarea', 'criterio', ['Exámenes', 'Trabajo en clase'], 'Trabajo en clase'],
  ['tarea', 'criterio', [], undefined],
  ['toString', 'tipo', ['Examen', 'Tarea'], 'Tarea'],
] as const)('the template %s finds its %s among %j', (clave, lista, nombres, esperado) => {
  const entradas = nombres.map((nombre) => ({ nombre }));
  expect(masParecida(plantillaDe(clave)[lista], entradas)?.nombre).toBe(esperado);
});
