import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { abrirPrueba } from './servidor-de-prueba';

const servidor = await abrirPrueba();

/** Writes an address whatever its variable parts are called. */
const plana = (direccion: string) => direccion.replace(/:\w+/g, '*');
const leer = (archivo: string) => readFileSync(archivo, 'utf8');

/** What the school's server answers whoever asks. */
const sabidas = leer('local-server/direcciones.txt').split('\n');
const escritas = [...leer('docs/servidor.md').matchAll(/`([A-Z]+ \/api\/[^`]+)`/g)].map(([, una = '']) => plana(una));
/** What this server answers, and with it all that pages ask for. */
const deAqui = servidor.direcciones().map(({ direccion }) => plana(direccion));

/** Examples, and where this server's own answers lead: to a document, to the outside calendar's question. */
const SOLO_DE_AQUI = /^[A-Z]+ (?!\/api\/)|\/api\/muestrario\/|\/justificaciones\/\*\/documento$|\/consentimiento$/;

test('who builds the school’s server reads in docs/servidor.md of each address that only these pages ask for', () => {
  const faltan = deAqui.filter((una) => ![...sabidas, ...escritas].includes(una) && !SOLO_DE_AQUI.test(una));
  expect(faltan).toEqual([]);
});

test('docs/servidor.md names no address that nothing asks for', () => {
  expect(escritas.filter((una) => !deAqui.includes(una))).toEqual([]);
});
