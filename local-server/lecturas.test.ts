/*
 * Compares source texts without running them: the words in the local server's code against the
 * field names that `src` files with `/datos` in their path read from raw answers. A word counts
 * wherever it stands, even in a comment, so a pass does not prove that the field is sent.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { filesIn } from '../build/files.mts';

/**
 * Tests are left out, so a name in `DE_OTROS` counts by that list and not by standing here.
 */
const fuentesDe = (carpeta: string) =>
  filesIn(carpeta)
    .filter((archivo) => archivo.endsWith('.ts') && !archivo.endsWith('.test.ts'))
    .map((archivo) => ({ archivo: `${carpeta}/${archivo}`, texto: readFileSync(`${carpeta}/${archivo}`, 'utf8') }));

/** What devices keep, and what only the school's own server says. */
const DE_OTROS = [
  'NomTutorLegacy',
  'TipoBiometria',
  'scoreSaludInstitucional',
  'tenantId',
  'tenantName',
  'timestamp',
  'tourAction',
];
const dichas = new Set([...DE_OTROS, ...fuentesDe('local-server').flatMap(({ texto }) => texto.match(/\w+/g) ?? [])]);

/** A field as readers name it: `texto(crudo, 'Nombre', 'nombre')`, `crudo.Id_Alumnado`. */
const LECTURA =
  /\b(?:texto|numero|siNo|primero|cantidad|cantidadSabida)\(\s*[\w.?]+,\s*((?:'\w+'[,\s]*)+)\)|\b(?:crud[oa])\.(\w+)/g;

test('pages read no field that the local server never writes: a misspelt one would stay empty', () => {
  // One known name among several is enough. For `crudo.Id_Alumnado` the group `nombres` is
  // undefined, and the name comes from behind the dot.
  const perdidas = fuentesDe('src')
    .filter(({ archivo }) => /\/datos\b/.test(archivo))
    .flatMap(({ archivo, texto }) =>
      [...texto.matchAll(LECTURA)]
        .filter(
          ([leida, nombres = leida.split('.')[1] ?? '']) => !nombres.match(/\w+/g)?.some((uno) => dichas.has(uno)),
        )
        .map(({ 0: leida, index }) => `${archivo}:${texto.slice(0, index).split('\n').length}: ${leida}`),
    );
  expect(perdidas).toEqual([]);
});
