import { expect, test, vi } from 'vitest';
import { porId } from '../../../runtime/elementos';
import { abrirPagina } from '../../../runtime/pagina-de-prueba';
import { prepararBuzon } from './buzon';
import { JEFATURA } from './departamentos';
import { buzonDeDepartamento, insigniaDelBuzon } from './marcado';

test('a list that was on its way when an alert was marked does not bring it back', async () => {
  abrirPagina('https://tesmor.example/admin/jefe-docentes.html');
  document.body.innerHTML = insigniaDelBuzon(JEFATURA).markup + buzonDeDepartamento(JEFATURA).markup;
  const alertas = [{ Id: 1, Titulo: 'Pase pendiente', Leida: false }];
  let enCamino: Promise<void> | undefined;
  const contestar = async (_: string, { method }: RequestInit) => {
    const respuesta = Response.json({
      success: true,
      alertas,
      unreadCount: alertas.filter((una) => !una.Leida).length,
    });
    if (method === 'PUT') for (const una of alertas) una.Leida = true;
    else await enCamino;
    return respuesta;
  };
  vi.stubGlobal('fetch', vi.fn(contestar));
  const leida = () => porId(JEFATURA.lista).querySelector<HTMLButtonElement>('article button');
  const buzon = prepararBuzon(JEFATURA);
  await Promise.all([buzon.cargar(), buzon.cargar()]); // a link to the inbox opens it while its page loads it
  expect(fetch).toHaveBeenCalledOnce();

  let llegar = () => {};
  enCamino = new Promise((listo) => {
    llegar = listo;
  });
  const tarde = buzon.cargar();
  leida()?.click();
  await vi.waitFor(() => expect(leida()).toBeNull());
  llegar();
  await tarde;
  expect(leida()).toBeNull();
  expect(porId(JEFATURA.insignia).classList).toContain('hidden');
});
