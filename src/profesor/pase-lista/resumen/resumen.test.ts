import { expect, test } from 'vitest';
import { porId } from '../../../runtime/elementos';
import { abrirClaseDePrueba, alumno } from '../clase-de-prueba';
import { abrirResumen } from './resumen';

test.each([
  ['', '0% Asistencia', 'is-warn', 'Riesgo moderado'],
  ['PPPPA', '80% Asistencia', 'is-ok', 'Riesgo moderado'],
  ['PPPPPRA', '86% Asistencia', 'is-ok', 'Nivel óptimo'],
  ['PPPJ', '100% Asistencia', 'is-ok', '3 presentes, 1 justificado, 0 retardos'],
])('a class marked "%s" is summed up by its attendance', (marcas, porcentaje, tono, lectura) => {
  const estados: Record<string, string> = { P: 'PRESENTE', R: 'RETARDO', A: 'AUSENTE', J: 'JUSTIFICADO' };
  abrirClaseDePrueba([...marcas].map((marca, i) => alumno(i + 1, { estado_actual: estados[marca] })));
  abrirResumen();
  expect(porId('copiloto-ia-content').querySelector(`.${tono}`)?.textContent).toBe(porcentaje);
  expect(porId('copiloto-ia-content').textContent).toContain(lectura);
});
