import { expect, test, vi } from 'vitest';
import { porId } from '../../../runtime/elementos';
import { abrirPagina } from '../../../runtime/pagina-de-prueba';
import { pantalla } from '../marcado';
import { prepararEntradas } from './entradas';

test('a late answer to an older filter is forgotten, and who came in meanwhile is not', async () => {
  abrirPagina('https://tesmor.example/admin/caja-notificaciones.html');
  document.body.innerHTML = pantalla.markup;
  const contestar = new Map<string, (nombre: string) => void>();
  vi.stubGlobal('fetch', (direccion: string) => {
    const { pathname, searchParams } = new URL(direccion, location.href);
    const pedida = pathname.endsWith('/feed') ? `feed ${searchParams.get('severidad') ?? ''}` : 'nuevas';
    return new Promise((listo) =>
      contestar.set(pedida, (Nombre_Alumno) => {
        const data = [{ Nombre_Alumno, Tipo_Movimiento: 'ENTRADA', Hora: '07:00:00' }];
        listo(Response.json({ success: true, data, total: data.length }));
      }),
    );
  });
  const elegir = (severidad: string) =>
    document.querySelector<HTMLInputElement>(`[name="severidad"][value="${severidad}"]`)?.click();
  const nombres = () => [...porId('feed-accesos').querySelectorAll('strong')].map(({ textContent }) => textContent);
  const entradas = prepararEntradas(() => true);
  const alAbrir = entradas.cargar();
  contestar.get('feed ')?.('ANA');
  await alAbrir;

  elegir('critical');
  elegir('warning');
  const alSeguir = entradas.seguir();
  contestar.get('nuevas')?.('EVA');
  await alSeguir;
  contestar.get('feed warning')?.('LUIS');
  await vi.waitFor(() => expect(nombres()).toEqual(['EVA', 'LUIS']));

  contestar.get('feed critical')?.('SARA');
  const despues = entradas.seguir();
  contestar.get('nuevas')?.('IVÁN');
  await despues;
  expect(nombres()).toEqual(['IVÁN', 'EVA', 'LUIS']);
});

test('whoever was missing and sits in class by now is missing no longer, and of others the family has been told', async () => {
  abrirPagina('https://tesmor.example/admin/caja-notificaciones.html');
  document.body.innerHTML = pantalla.markup;
  const falta = (Nombre_Alumno: string, Estado_Notificacion: string) => ({
    Nombre_Alumno,
    Estado_Notificacion,
    Tipo_Movimiento: 'FALTA',
    Hora: '07:11:00',
  });
  const demas = Array.from({ length: 60 }, (_, lugar) => falta(`OTRO ${lugar}`, 'Pendiente'));
  let faltas = [falta('ANA', 'Pendiente'), falta('EVA', 'Pendiente'), ...demas];
  vi.stubGlobal('fetch', async (direccion: string) => {
    const { pathname, searchParams } = new URL(direccion, location.href);
    const data = pathname.endsWith('/feed') ? faltas.slice(0, Number(searchParams.get('limite'))) : [];
    return Response.json({ success: true, data, total: faltas.length });
  });
  const entradas = prepararEntradas(() => true);
  await entradas.cargar();
  expect(await entradas.seguir()).toBe(false);
  faltas = [falta('EVA', 'Enviada'), ...demas];
  expect(await entradas.seguir()).toBe(true);
  const texto = porId('feed-accesos').textContent;
  expect(texto).not.toContain('ANA');
  expect(texto).toMatch(/EVA.*Enviada.*Mostrando 49 de 61/s);
});
