import { expect, test } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { anotarPago, estaEnProceso, faltaSaber, type PagoEnCamino, pagosEnCamino } from './pagos-en-camino';

const AHORA = Date.parse('2026-10-13T10:20:00');
const MINUTO = 60_000;
const DIA = 24 * 60 * MINUTO;

test.each<[PagoEnCamino['estado'], hace: number, enProceso: boolean, seConsulta: boolean]>([
  ['en el banco', MINUTO, true, false],
  ['en el banco', 11 * MINUTO, true, true],
  ['en proceso', 3 * DIA, true, true],
  ['pagado', MINUTO, true, false],
  ['pagado', DIA, false, false], // and still owed: the bank has given it back
])('a payment "%s" since %i ms: its charge waits: %s, the bank is asked: %s', (estado, hace, enProceso, seConsulta) => {
  const pago = { secreto: 's', cargos: ['7'], estado, cuando: AHORA - hace };
  expect(estaEnProceso({ id: '7' }, [pago], AHORA)).toBe(enProceso);
  expect(estaEnProceso({ id: '8' }, [pago], AHORA)).toBe(false);
  expect(faltaSaber(pago, AHORA)).toBe(seConsulta);
});

test('a payment is known to its guardian in every tab until it has ended, and to nobody else on the device', () => {
  abrirPagina('https://secundaria7.tesmor.example/tutor/estado-cuenta.html');
  const entra = (id: number) => localStorage.setItem('tesmor_cached_tutor', JSON.stringify({ id }));
  const suyos = () => pagosEnCamino().map(({ secreto }) => secreto);
  entra(1);
  anotarPago('uno', { secreto: 'uno', cargos: ['7'], estado: 'en proceso' });
  entra(2);
  expect(suyos()).toEqual([]);
  anotarPago('otro', { secreto: 'otro', cargos: ['9'], estado: 'en proceso' });
  entra(1);
  expect(suyos()).toEqual(['uno']);
  anotarPago('uno');
  expect(suyos()).toEqual([]);
});
