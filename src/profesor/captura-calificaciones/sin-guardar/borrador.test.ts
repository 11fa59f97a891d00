import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../../../runtime/pagina-de-prueba';
import { clase } from '../clases/clase-de-prueba';
import type { AlumnoCalificado } from '../datos';
import { calificacionesPorEnviar } from '../rapida/publicar';
import { apuntar, borradorDe, escritoDe, hayBorrador, mientrasSeGuarda, olvidar } from './borrador';

const deA = clase([
  { Id_Alumnado: 1, Calificacion_Final: 8 },
  { Id_Alumnado: 2 },
  { Id_Alumnado: 3, Calificacion_Final: 70 },
]);
const [ana, beto, eva] = deA.alumnos as [AlumnoCalificado, AlumnoCalificado, AlumnoCalificado];

beforeEach(() => {
  vi.resetModules();
  abrirPagina('https://secundaria7.tesmor.example/profesor/captura-calificaciones.html');
  olvidar(deA, borradorDe(deA));
});

test('what is typed survives the page, for its own class only', async () => {
  apuntar(deA, [[beto, { calificacion: '9' }]]);
  const otraPagina = await import('./borrador');
  expect(otraPagina.borradorDe(deA)).toEqual({ 2: { calificacion: '9' } });
  expect(otraPagina.borradorDe({ ...deA, idGrado: '1' })).toEqual({});
});

test('a grade typed back to what is saved is no change', () => {
  apuntar(deA, [[ana, { calificacion: '8.0', observaciones: '' }]]);
  expect(hayBorrador(deA)).toBe(false);
});

test('a save takes what it sent, and nothing that was typed meanwhile', async () => {
  apuntar(deA, [
    [ana, { calificacion: '9' }],
    [beto, { calificacion: '7' }],
  ]);
  const enviado = borradorDe(deA);
  await mientrasSeGuarda(deA, async () => {
    apuntar(deA, [[ana, { calificacion: '8.0' }]]); // back to the old one, which the save is about to replace
    apuntar(deA, [[eva, { observaciones: 'Mejora' }]]);
    olvidar(deA, enviado);
  });
  expect(borradorDe(deA)).toEqual({ 1: { calificacion: '8.0' }, 3: { observaciones: 'Mejora' } });
  expect(escritoDe(beto, borradorDe(deA)).calificacion).toBe('');
});

test('online the whole table is sent; from a copy only what was written on this device', () => {
  apuntar(deA, [
    [ana, { observaciones: ' Bien ' }],
    [beto, { observaciones: 'Falta nota' }],
  ]);
  const enviar = (soloEscritas: boolean) => calificacionesPorEnviar(deA, borradorDe(deA), { soloEscritas });
  const deAna = { idAlumnado: '1', calificacionFinal: 8, criterios: [], observaciones: 'Bien' };
  const deEva = { idAlumnado: '3', calificacionFinal: 7, criterios: [], observaciones: null };
  expect(enviar(false)).toEqual([deAna, deEva]);
  expect(enviar(true)).toEqual([deAna]);
});
