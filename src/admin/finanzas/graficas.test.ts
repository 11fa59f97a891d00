import { expect, test, vi } from 'vitest';
import { porId } from '../../runtime/elementos';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import pagina from './finanzas.page';
import { cargarGraficas } from './graficas';

vi.mock('../../runtime/grafica/lienzo', () => ({}));

test.each([
  ['0%', 'nobody has paid yet', { IndiceCobranza: 0 }],
  ['--%', 'the server leaves the index out', {}],
])('the monthly goal says %s where %s', async (dice, _, estadisticas) => {
  abrirPagina('https://tesmor.example/admin/finanzas.html');
  document.body.innerHTML = pagina.body.markup;
  vi.stubGlobal('fetch', async () => Response.json({ success: true, data: { estadisticas } }));
  await cargarGraficas();
  expect(porId('kpi-meta-pct').textContent).toBe(dice);
});
