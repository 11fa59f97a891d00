import { expect, test, vi } from 'vitest';
import { campoPorId, porId } from '../../runtime/elementos';
import pagina from './gestionar-asistencia.page';

test("who comes back in the morning marks today's list, and who looks at other days stays there", async () => {
  vi.useFakeTimers({ now: new Date('2026-10-13T14:00:00'), toFake: ['Date'] });
  document.body.innerHTML = pagina.body.markup;
  const { diasDe, prepararFechas } = await import('./rango');
  const alPasarElDia = vi.fn();
  prepararFechas(vi.fn(), alPasarElDia);
  const amanecer = (dia: string) => {
    vi.setSystemTime(`${dia}T07:00`);
    document.dispatchEvent(new Event('visibilitychange'));
    return alPasarElDia.mock.calls.length;
  };
  expect(amanecer('2026-10-13')).toBe(0);
  expect(amanecer('2026-10-14')).toBe(1);
  expect(porId('hoy').textContent).toBe('miércoles, 14 de octubre de 2026');
  expect([campoPorId('fecha').value, diasDe().fechaFin]).toEqual(['2026-10-14', '2026-10-14']);

  for (const id of ['fecha-inicio', 'fecha-fin']) campoPorId(id).value = '2026-10-12';
  porId('aplicar-rango').click();
  expect(amanecer('2026-10-15')).toBe(1);
  expect(campoPorId('rango-desde').value).toBe('2026-10-12');
});
