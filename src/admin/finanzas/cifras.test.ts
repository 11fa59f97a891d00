import { expect, test, vi } from 'vitest';
import { porId } from '../../runtime/elementos';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { cargarCifras } from './cifras';
import pagina from './finanzas.page';

test.each([
  ['54%', 'some of them owe', { Alumnos_Con_Cargos: 169, Alumnos_Con_Adeudo: 77 }],
  ['--%', 'nobody says how many owe', { Alumnos_Con_Cargos: 169 }],
  ['--%', 'nobody has been charged', { Alumnos_Con_Cargos: 0, Alumnos_Con_Adeudo: 0 }],
])("the cycle's students up to date are %s where %s", async (dice, _, balance) => {
  abrirPagina('https://tesmor.example/admin/finanzas.html');
  document.body.innerHTML = pagina.body.markup;
  const deTodosLosCiclos = { Alumnos_Con_Adeudo: 115 };
  vi.stubGlobal('fetch', async (direccion: string) =>
    Response.json({ success: true, data: direccion.includes('resumen-financiero') ? balance : deTodosLosCiclos }),
  );
  await cargarCifras();
  expect(porId('kpi-solvencia-pct').textContent).toBe(dice);
});

test.each([
  ['0%', 'nothing has come in yet', { Ingresos_Mes: 0, Meta_Mes: 5000 }],
  ['25%', 'a quarter has', { Ingresos_Mes: 1250, Meta_Mes: 5000 }],
  ['--%', 'the server names no goal', { Ingresos_Mes: 1250, IndiceCobranza: 2 }],
])('the monthly goal says %s where %s', async (dice, _, data) => {
  abrirPagina('https://tesmor.example/admin/finanzas.html');
  document.body.innerHTML = pagina.body.markup;
  vi.stubGlobal('fetch', async () => Response.json({ success: true, data }));
  await cargarCifras();
  expect(porId('kpi-meta-pct').textContent).toBe(dice);
});
