import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { filesIn } from '../build/files.mts';

const fuentesDe = (carpeta: string) =>
  filesIn(carpeta)
    .filter((archivo) => archivo.endsWith('.ts') && !archivo.endsWith('.test.ts'))
    .map((archivo) => ({ archivo: `${carpeta}/${archivo}`, texto: readFileSync(`${carpeta}/${archivo}`, 'utf8') }));

/** What devices keep, and what only the school's own server says or asks for. */
const DE_OTROS =
  'NomTutorLegacy TipoBiometria beaconName clientPlatform mimeType scoreSaludInstitucional tenantId tenantName timestamp tourAction';

const palabras = [DE_OTROS, ...fuentesDe('local-server').map(({ texto }) => texto)].flatMap(
  (texto) => texto.match(/\w+/g) ?? [],
);
const dichas = new Set(palabras);
const enMinusculas = new Set(palabras.map((una) => una.toLowerCase()));
const datos = fuentesDe('src').filter(({ archivo }) => /\/datos\b/.test(archivo));

const lugarDe = (texto: string, index: number) => texto.slice(0, index).split('\n').length;

/** A field as readers name it: `texto(crudo, 'Nombre', 'nombre')`, `crudo.Id_Alumnado`. */
const LECTURA =
  /\b(?:texto|numero|siNo|primero|cantidad|cantidadSabida)\(\s*[\w.?]+,\s*((?:'\w+'[,\s]*)+)\)|\bcrud[oa]\.(\w+)/g;

test('pages read no field that the local server never writes: a misspelt one would stay empty', () => {
  const perdidas = datos.flatMap(({ archivo, texto }) =>
    [...texto.matchAll(LECTURA)]
      .filter(([, nombres, nombre = '']) => !(nombres ?? nombre).match(/\w+/g)?.some((uno) => dichas.has(uno)))
      .map(({ 0: leida, index }) => `${archivo}:${lugarDe(texto, index)}: ${leida}`),
  );
  expect(perdidas).toEqual([]);
});

test('pages send no field that the local server never reads: what people wrote there would be lost', () => {
  const perdidos = datos.flatMap(({ archivo, texto }) =>
    [...texto.matchAll(/\bcuerpo: \{([^{}]*)\}/g)].flatMap(({ 1: cuerpo = '', index }) =>
      [...cuerpo.matchAll(/(?:^|[,\n])\s*(\w+)(?=\s*(?:[:,]|$))/g)]
        .filter(([, campo = '']) => !enMinusculas.has(campo.toLowerCase()))
        .map(([, campo]) => `${archivo}:${lugarDe(texto, index)}: ${campo}`),
    ),
  );
  expect(perdidos).toEqual([]);
});
