import { expect, test, vi } from 'vitest';
import { porId } from '../../runtime/elementos';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import pagina from './finanzas.page';

test('who comes back from the cash desk in another tab sees what was paid there', async () => {
  abrirPagina('https://tesmor.example/admin/finanzas.html');
  document.body.innerHTML = pagina.body.markup;
  let pagos: object[] = [];
  vi.stubGlobal('fetch', async (direccion: string) =>
    Response.json({
      success: true,
      data: direccion.includes('kpis')
        ? { Ingresos_Hoy: 333.33 * pagos.length }
        : /recientes/.test(direccion)
          ? pagos
          : [],
    }),
  );
  await import('./finanzas.entry');
  const transacciones = porId('tabla-transacciones-body');
  await vi.waitFor(() => expect(transacciones.textContent).toContain('No se han registrado transacciones'));
  pagos = [{ folio: 'REC-000007', monto: 333.33 }];
  document.dispatchEvent(new Event('visibilitychange'));
  await vi.waitFor(() => expect(transacciones.textContent).toContain('REC-000007'));
  expect(porId('kpi-cobranza-dia').textContent).toBe('$333.33');
});
