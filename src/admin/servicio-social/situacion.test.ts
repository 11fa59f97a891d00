import { expect, test } from 'vitest';
import type { Prestador } from '../comun/datos/servicio-social';
import { avanceDe, situacionDe, tieneEstatus } from './situacion';

const FILTROS = ['EN_PROCESO', 'LISTOS', 'LIBERADO'];

test.each([
  ['EN_PROCESO', 479, 'En proceso', 100, ['EN_PROCESO']],
  ['EN_PROCESO', 480, 'Listo para liberar', 100, ['EN_PROCESO', 'LISTOS']],
  ['LISTOS', 300, 'En proceso', 63, []],
  ['LISTOS', 600, 'Listo para liberar', 100, ['LISTOS']],
  ['LIBERADO', 480, 'Liberado', 100, ['LIBERADO']],
])('%s with %d hours reads "%s"', (estatus, horas, texto, avance, filtros) => {
  const prestador = { estatus, horas } as Prestador;
  expect(situacionDe(prestador).texto).toBe(texto);
  expect(avanceDe(prestador)).toBe(avance);
  expect(FILTROS.filter((filtro) => tieneEstatus(prestador, filtro))).toEqual(filtros);
});
