// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { botonPorId, porId } from '../../../runtime/elementos';
import { abrirPagina } from '../../../runtime/pagina-de-prueba';
import pagina from '../horario.page';
import { abrirModalEscanearIA, prepararEscaneo } from './escaneo';

abrirPagina('https://secundaria7.tesmor.example/profesor/horario.html');
document.body.innerHTML = pagina.body.markup;
prepararEscaneo();

const pegar = (name: string, bytes = 3, type = 'image/png') => {
  const evento = new Event('paste');
  const items = [{ type, getAsFile: () => new File([new Uint8Array(bytes)], name, { type }) }];
  document.dispatchEvent(Object.assign(evento, { clipboardData: { items } }));
};
const escaneo = () => porId('escaneo').textContent;

test('the answer about one picture never shows as that of the next', async () => {
  const respuestas: (() => void)[] = [];
  const clases = [{ dia: 'Lunes', materiaSugerida: 'Física' }];
  const servidor = () => new Promise((listo) => respuestas.push(() => listo(Response.json({ success: true, clases }))));
  vi.stubGlobal('fetch', servidor);
  pegar('antes-de-abrir.png');
  abrirModalEscanearIA();
  pegar('primera.png');
  await vi.waitFor(() => expect(escaneo()).toContain('primera.png · 0.0 KB'));
  botonPorId('btn-analizar-ia').click();
  pegar('', 10 * 2 ** 20);
  await vi.waitFor(() => expect(escaneo()).toContain('horario_capturado.jpg · 10240.0 KB'));
  respuestas[0]?.();
  await vi.waitFor(() => expect(botonPorId('btn-analizar-ia').disabled).toBe(false));
  expect(escaneo()).toContain('horario_capturado.jpg');
  botonPorId('btn-analizar-ia').click();
  respuestas[1]?.();
  await vi.waitFor(() => expect(escaneo()).toContain('1 clase(s) detectada(s) por la IA'));
});

test.each([
  ['Imagen muy pesada', 10 * 2 ** 20 + 1, 'image/png'],
  ['Archivo no válido', 3, 'application/pdf+image'],
])('%s: what was there stays', async (titulo, bytes, tipo) => {
  abrirModalEscanearIA();
  pegar('buena.png');
  await vi.waitFor(() => expect(escaneo()).toContain('buena.png'));
  pegar('mala', bytes, tipo);
  await vi.waitFor(() => expect(document.querySelector('.swal2-title')?.textContent).toBe(titulo));
  expect(escaneo()).toContain('buena.png');
});

test('hours are read however they are written, and none is guessed', async () => {
  const clases = [
    { dia: 'Lunes', horaInicio: '7:00', horaFin: '07:50:00' },
    { dia: 'Lunes', horaInicio: 'primera', horaFin: '2:50 PM' },
  ];
  vi.stubGlobal('fetch', async () => Response.json({ success: true, clases }));
  abrirModalEscanearIA();
  pegar('horario.png');
  await vi.waitFor(() => expect(botonPorId('btn-analizar-ia').disabled).toBe(false));
  botonPorId('btn-analizar-ia').click();
  await vi.waitFor(() => expect(escaneo()).toContain('2 clase(s) detectada(s) por la IA'));
  const horas = [...porId('escaneo').querySelectorAll<HTMLInputElement>('[type="time"]')].map(({ value }) => value);
  expect(horas).toEqual(['07:00', '07:50', '08:00', '14:50']);
});
