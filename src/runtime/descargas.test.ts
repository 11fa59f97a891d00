import { expect, test, vi } from 'vitest';
import { descargar, nombreEnCabecera } from './descargas';

const PADRON = { direccion: '/api/alumnos/exportar/excel', archivo: 'padron.xlsx', siSeNiega: 'No se pudo exportar.' };
const EXCEL = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';

const archivo = () => new Response('PK', { headers: { 'Content-Type': EXCEL } });

/** Gives what reaches the person's downloads when the server answers so. */
async function bajar(servidor: () => Response): Promise<string[]> {
  const bajados: string[] = [];
  vi.stubGlobal('fetch', async () => servidor());
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
    bajados.push(this.download);
  });
  await descargar(PADRON).catch((error: Error) => bajados.push(error.message));
  return bajados;
}

test.each([
  ['a file', archivo, 'padron.xlsx'],
  ['a reason', () => Response.json({ success: false, message: 'Sin permiso.' }, { status: 403 }), 'Sin permiso.'],
  ['a refusal without a reason', () => Response.json({ success: false }), 'No se pudo exportar.'],
  [
    'the page of a hotel',
    () => new Response('<h1>Bienvenido</h1>', { headers: { 'Content-Type': 'text/html' } }),
    'Error del servidor. Status: 200',
  ],
  [
    'nothing',
    () => {
      throw new TypeError('Failed to fetch');
    },
    'No hay conexión con el servidor. Revisa tu internet e inténtalo de nuevo.',
  ],
])('who asks for a file and is answered with %s gets just that', async (_, servidor, llega) => {
  expect(await bajar(servidor)).toEqual([llega]);
});

test('whoever leaves the page while a file is being made is asked first, and not any more once it is there', async () => {
  const seDeja = () => dispatchEvent(new Event('beforeunload', { cancelable: true }));
  let contestar = (_: Response) => {};
  vi.stubGlobal(
    'fetch',
    () =>
      new Promise<Response>((listo) => {
        contestar = listo;
      }),
  );
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockReturnValue();
  const bajado = descargar(PADRON);
  expect(seDeja()).toBe(false);
  contestar(archivo());
  await bajado;
  expect(seDeja()).toBe(true);
});

test.each([
  ['attachment; filename="Boleta 3A.pdf"', 'Boleta 3A.pdf'],
  ['attachment; filename=boleta.pdf; size=9', 'boleta.pdf'],
  ['attachment; filename="Constancia.pdf"; filename*=UTF-8\'\'Constancia%20Mu%C3%B1oz.pdf', 'Constancia Muñoz.pdf'],
  ['attachment; filename*=UTF-8\'\'%E0%A4%A; filename="a \\"b\\".pdf"', 'a "b".pdf'],
  ['inline', undefined],
])('the header %s names the file %s', (cabecera, nombre) => {
  expect(nombreEnCabecera(cabecera)).toBe(nombre);
});
