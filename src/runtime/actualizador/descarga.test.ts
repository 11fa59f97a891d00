import { expect, test, vi } from 'vitest';
import { triggerDirectDownload } from './descarga';

const URL_APK = 'https://archivos.example/tesmor-v1.0.24.apk';

/** A phone on which the given ways of opening an address work. */
function telefono(abiertos: { sistema?: boolean; navegador?: boolean }) {
  const pedidos: string[] = [];
  vi.stubGlobal('TesmorTelefono', {
    Plugins: {
      ScreenSecurity: {
        openExternalUrl: async ({ url }: { url: string }) => {
          pedidos.push(`sistema ${url}`);
          return { opened: abiertos.sistema };
        },
      },
      Browser: {
        open: async ({ url }: { url: string }) => {
          pedidos.push(`navegador ${url}`);
          if (!abiertos.navegador) throw new Error('sin navegador');
        },
      },
    },
  });
  vi.stubGlobal('open', (url: string) => {
    pedidos.push(`ventana ${url}`);
    return {};
  });
  return pedidos;
}

test('the first way that works ends the search', async () => {
  const pedidos = telefono({ sistema: false, navegador: true });
  expect(await triggerDirectDownload(URL_APK)).toBe(true);
  expect(pedidos).toEqual([`sistema ${URL_APK}`, `navegador ${URL_APK}`]);
});

test('a way that fails hands over to the next', async () => {
  const pedidos = telefono({});
  expect(await triggerDirectDownload(URL_APK)).toBe(true);
  expect(pedidos.at(-1)).toBe(`ventana ${URL_APK}`);
});

test.each(['javascript:alert(1)', '/sin-servidor.apk', 'https://'])('%s is no installer', async (direccion) => {
  const pedidos = telefono({ sistema: true });
  expect(await triggerDirectDownload(direccion)).toBe(false);
  expect(pedidos).toEqual([]);
});
